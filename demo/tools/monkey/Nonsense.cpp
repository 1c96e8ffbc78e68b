/*
 * Makes well-formed packets with random contents by walking the member list that each packet type
 * declares. Learn stores the latest genuine body of a kind and lets a Learner file its values by
 * member name. NextFrame has an Inventor either alter such a body or fill a new packet, drawing
 * largely on the filed values. A registry of function pointers by packet id leads from raw bytes
 * to the right type; ServerPackets must have filled it before NextFrame is called, which needs at
 * least one kind.
 */
#include "demo/tools/monkey/Nonsense.h"

#include <cmath>
#include <limits>

#include "client/wire/Codec.h"
#include "client/wire/PacketData.h"
#include "demo/tools/monkey/OddTexts.h"

namespace vanta {
namespace {

// How much of a packet is replaced.
enum class Change { Some, All };

constexpr size_t KeptExamples = 40;
constexpr int64_t ExtremeNumbers[] = {-1, 1'000'000, INT32_MAX, INT32_MIN, INT64_MAX, INT64_MIN};
constexpr double ExtremeFractions[] = {-1, 1e9, -1e9, INFINITY, NAN};

// Goes through the members of a packet, at any depth. Those of lists and maps go by the name of the list.
class Learner {
public:
    explicit Learner(Nonsense& nonsense) : _nonsense(nonsense) {}

    // The branch is chosen at compile time by the kind of type. A member "ids" holding the list 3,
    // 5 adds both numbers under "ids". Booleans and enums match no branch and leave no example.
    template <class T>
    void Visit(std::string_view name, const T& value) {
        if constexpr (Record<T>) {
            T::Members([&](int, const char* member, auto place) { Visit(member, value.*place); });
        } else if constexpr (IsList<T> || IsMap<T>) {
            for (const auto& item : value) Visit(name, item);
        } else if constexpr (PairValue<T>) {
            Visit(name, value.first);
            Visit(name, value.second);
        } else if constexpr (TextValue<T>) {
            Keep(_nonsense.texts[name], std::string(std::string_view(value)));
        } else if constexpr (std::is_floating_point_v<T>) {
            Keep(_nonsense.fractions[name], static_cast<double>(value));
        } else if constexpr (std::is_integral_v<T> && !std::is_same_v<T, bool>) {
            Keep(_nonsense.numbers[name], static_cast<int64_t>(value));
        }
    }

private:
    template <class T>
    void Keep(std::vector<T>& examples, T value) {
        // Repeated values are not stored, so a common one does not crowd out the rest.
        if (std::ranges::find(examples, value) != examples.end()) return;
        if (examples.size() < KeptExamples) return examples.push_back(std::move(value));
        // A full list gives up a random entry, so later packets still have an influence.
        examples[_nonsense.random.Below(KeptExamples)] = std::move(value);
    }

    Nonsense& _nonsense;
};

// The writing counterpart of Learner: it walks the same members under the same names, which is how
// it finds their examples.
class Inventor {
public:
    Inventor(Nonsense& nonsense, Change change) : _nonsense(nonsense), _random(nonsense.random), _change(change) {}

    template <class T>
    void Visit(std::string_view name, T& value) {
        if constexpr (Record<T>) {
            T::Members([&](int number, const char* member, auto place) {
                // Members numbered 0 keep the value they had.
                if (number != 0) Visit(member, value.*place);
            });
        } else if constexpr (IsList<T>) {
            // The size changes before the elements are visited, so added ones get their turn too.
            if (IsChosen()) value.resize(AnyCount());
            for (auto& item : value) Visit(name, item);
        } else if constexpr (IsMap<T>) {
            // Maps are only added to; an entry already there changes only if an invented key meets
            // it.
            for (int more = IsChosen() ? AnyCount() : 0; more > 0; --more) AddTo(name, value);
        } else if constexpr (PairValue<T>) {
            Visit(name, value.first);
            Visit(name, value.second);
        } else if constexpr (!TextValue<T> && OptionalValue<T>) {
            // Emptying and filling are separate draws. In a new packet a quarter of these stay
            // empty, and in a genuine one an empty member may become filled.
            if (IsChosen()) value = {};
            if (_random.Below(4) > 0) Visit(name, value ? *value : value.emplace());
        } else if (IsChosen()) {
            value = Any<T>(name);
        }
    }

private:
    bool IsChosen() { return _change == Change::All || _random.Below(8) == 0; }
    int AnyCount() { return _random.Below(30) == 0 ? _random.Below(300) : _random.Below(4); }

    template <class Key, class Value>
    void AddTo(std::string_view name, OrderedMap<Key, Value>& map) {
        Key key{};
        Visit(name, key);
        // The key is invented before the entry is made. If it exists already, its value is visited
        // again and the map does not grow.
        Visit(name, map.GetOrAdd(key));
    }

    template <class T>
    T Any(std::string_view name) {
        if constexpr (std::is_same_v<T, DateTime>) {
            return AnyDate();
        } else if constexpr (TextValue<T>) {
            // The fallback is drawn even if there is an example, because value_or evaluates its
            // argument first. Drawing it only when needed would shift all random numbers that
            // follow.
            return Example(_nonsense.texts, name).value_or(std::string(OddTexts[_random.Below(std::size(OddTexts))]));
        } else if constexpr (std::is_same_v<T, bool>) {
            return _random.Below(2) == 0;
        } else if constexpr (std::is_floating_point_v<T>) {
            return static_cast<T>(Example(_nonsense.fractions, name).value_or(AnyFraction()));
        } else if constexpr (DeclaredEnum<T>) {
            const std::vector<T>& values = EnumValues<T>();
            // One draw in 12 takes any number from 0 to 127 instead, which need not be a declared
            // value.
            if (!values.empty() && _random.Below(12) > 0) return values[_random.Below(values.size())];
            return static_cast<T>(_random.Below(128));
        } else {
            int64_t number = Example(_nonsense.numbers, name).value_or(AnyNumber());
            // Larger ones cannot be sent.
            if constexpr (std::is_same_v<T, uint32_t>) number &= INT32_MAX;
            // Narrower types keep the low bits only: 1'000'000 becomes 16960 in 16 bits.
            return static_cast<T>(number);
        }
    }

    // What such a member has held before, mostly.
    template <class T>
    std::optional<T> Example(const std::map<std::string_view, std::vector<T>>& examples, std::string_view name) {
        auto found = examples.find(name);
        if (found == examples.end() || _random.Below(3) == 0) return std::nullopt;
        // No list in the map is empty, as Learner adds a value as soon as it creates one.
        return found->second[_random.Below(found->second.size())];
    }
    int64_t AnyNumber() {
        int kind = _random.Below(10);
        if (kind < 7) return _random.Below(12);
        // Drawing the power of two first makes small and large numbers alike likely: an exponent
        // of 10 gives 0 to 1023.
        return kind < 9 ? _random.Below(1 << _random.Below(31))
                        : ExtremeNumbers[_random.Below(std::size(ExtremeNumbers))];
    }
    double AnyFraction() {
        if (_random.Below(10) > 0) return _random.Between(-300.0f, 300.0f);
        return ExtremeFractions[_random.Below(std::size(ExtremeFractions))];
    }
    DateTime AnyDate() {
        int kind = _random.Below(10);
        if (kind < 2) return kind == 0 ? DateTime() : DateTime::Max();
        static constexpr double Spans[] = {1, 60, 3600, 86400, 86400 * 400};
        // The factor may be negative, so dates fall on both sides of now, from within a second to
        // as far as 400 days.
        double seconds = _random.Between(-1.0f, 1.0f) * Spans[_random.Below(std::size(Spans))];
        return DateTime::UtcNow() + TimeSpan::FromSeconds(seconds);
    }

    Nonsense& _nonsense;
    Random& _random;
    const Change _change;
};

// A kind of packet. Without an example the packet is new.
struct Kind {
    ePacketId id;
    void (*learn)(Nonsense& nonsense, std::string_view body);
    std::string (*invent)(Nonsense& nonsense, const std::string* body);
};

template <Packet T>
void LearnFrom(Nonsense& nonsense, std::string_view body) {
    Learner(nonsense).Visit({}, DataProtoModel::Read<T>(body));
}

template <Packet T>
std::string Invent(Nonsense& nonsense, const std::string* body) {
    T packet = body ? DataProtoModel::Read<T>(*body) : T();
    Inventor(nonsense, body ? Change::Some : Change::All).Visit({}, packet);
    PacketData frame;
    frame.Serialize(packet);
    return std::string(frame.GetBuffers());
}

// Created at the first call, so it exists no matter how early a ServerPackets constructor runs.
std::map<ePacketId, Kind>& Kinds() {
    static std::map<ePacketId, Kind> kinds;
    return kinds;
}

template <class T>
Kind KindOfPacket(int) {
    if constexpr (Packet<T>) return {T::Info.packetType, LearnFrom<T>, Invent<T>};
    return {};
}

struct ServerPackets {
    ServerPackets(std::initializer_list<Kind> kinds) {
        for (const Kind& kind : kinds) {
            // Types that are no packets come with null pointers and are dropped here, as are ids
            // whose names do not begin with "SC".
            if (kind.invent && EnumName(kind.id).starts_with("SC")) Kinds().emplace(kind.id, kind);
        }
    }
};

}

void Nonsense::Learn(std::string_view frame) {
    auto kind = Kinds().find(PacketHeader::Read(frame).id);
    if (kind == Kinds().end()) return;
    std::string& body = _genuine[kind->first];
    // The frame is only a view, so the body is copied before it is kept.
    body = frame.substr(PacketHeader::HEADER_SIZE);
    kind->second.learn(*this, body);
}

std::string Nonsense::NextFrame() {
    if (!_genuine.empty() && random.Below(2) == 0) {
        const auto& [id, body] = *std::next(_genuine.begin(), random.Below(_genuine.size()));
        // The lookup cannot fail, because Learn stores only kinds that it has found in the
        // registry.
        return Kinds().at(id).invent(*this, &body);
    }
    return std::next(Kinds().begin(), random.Below(Kinds().size()))->second.invent(*this, nullptr);
}

}

#define KeyedType KindOfPacket
#define WireTypes ServerPackets
#include "client/wire/EveryType.inc"
