/*
 * Builds one encoded message for each type registered in a list, with its members filled with
 * differing numbers. The included list at the end is compiled with its two macro names turned into
 * the helpers here, so constructing a SampleTypes object puts its entries into the shared vector
 * during static initialisation. Samples() then runs the stored functions on its first call and
 * keeps the result, so entries registered after that call are not seen.
 */
#include "tests/client/wire/Samples.h"

#include "client/wire/Codec.h"
#include "client/wire/DataProtoModel.h"

namespace vanta {
namespace {

// Gives each value another number.
class Filler {
public:
    template <class T>
    void Fill(T& value) {
        // Counts on every call, containers and records included, so the first plain member of a
        // record gets 2, not 1.
        ++_number;
        if constexpr (Record<T>) {
            T::Members([&](int number, const char*, auto member) {
                // Members numbered 0 are left at their defaults.
                if (number != 0) Fill(value.*member);
            });
        } else if constexpr (PairValue<T>) {
            Fill(value.first);
            Fill(value.second);
        } else if constexpr (IsList<T>) {
            value.resize(2);
            for (auto& item : value) Fill(item);
        } else if constexpr (IsMap<T>) {
            for (int i = 0; i < 2; ++i) AddTo(value);
        } else if constexpr (std::is_same_v<T, DateTime>) {
            value = DateTime(_number * TimeSpan::TicksPerHour);
        } else if constexpr (std::is_same_v<T, Text> || std::is_same_v<T, std::string>) {
            value = std::to_string(_number);
        } else if constexpr (OptionalValue<T>) {
            Fill(value.emplace());
        } else if constexpr (std::is_same_v<T, bool>) {
            value = true;
        } else {
            // One-byte values stay within 1 to 255 and so are never zero: 254 gives 255, and 255
            // starts again at 1.
            value = static_cast<T>(sizeof(T) == 1 ? _number % 255 + 1 : _number);
        }
    }

private:
    template <class Key, class Value>
    void AddTo(OrderedMap<Key, Value>& map) {
        Key key{};
        Fill(key);
        // The key is filled first, because filling it advances the number that the value then
        // receives. A repeated key would refill its entry instead of adding one.
        Fill(map.GetOrAdd(key));
    }

    int _number = 0;
};

struct SampleType {
    int key;
    void (*write)(WireWriter& writer);
};

template <class T>
constexpr SampleType SampleOf(int key) {
    // The lambda captures nothing and so fits a plain function pointer, which hides T from the
    // table. A fresh Filler makes a sample independent of the types before it.
    return {key, [](WireWriter& writer) {
                T value{};
                Filler().Fill(value);
                DataProtoModel::Write(value, writer);
            }};
}

// Must stay above the include at the end: within one source file, objects are initialised in the
// order of their definitions.
std::vector<SampleType> types;

struct SampleTypes {
    SampleTypes(std::initializer_list<SampleType> more) { types.insert(types.end(), more); }
};

}

const std::vector<Sample>& Samples() {
    static const std::vector<Sample> samples = [] {
        std::vector<Sample> samples;
        for (const SampleType& type : types) {
            WireWriter writer;
            type.write(writer);
            // The bytes are copied into a string because the writer ends with this round of the
            // loop.
            samples.push_back({type.key, std::string(writer.Bytes())});
        }
        return samples;
    }();
    return samples;
}

}

#define KeyedType SampleOf
#define WireTypes SampleTypes
#include "client/wire/EveryType.inc"
