#pragma once

#include <bit>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "client/Namespace.h"
#include "engine/base/Enum.h"
#include "engine/base/Maths.h"
#include "engine/base/Random.h"
#include "engine/device/Device.h"

namespace engine {
class Connection;
}

// Small helpers. Those of one subject have headers of their own beside this one.
namespace vanta::TroskUtil {

// In effect, whether they are the same.
bool FloatEqual(float v, float k);
// Within a millionth of the greater one.
bool FloatApproximately(float a, float b);
// Whether two angles, each wrapped into 0..360, are less than `epsilon` apart. 359.9 and 0.1 are far apart.
bool DiffAngle(float angle, float angle2, float epsilon);

// Where a shot stops: on its line, `effectRadius` short of the target.
Vector3 GetRandomEffectPosition(Vector3 attackPos, Vector3 targetPos, float effectRadius);

template <class List>
void Shuffle(List& list) {
    for (int n = static_cast<int>(std::size(list)); n > 1; --n) {
        std::swap(list[Random::Shared().Below(n)], list[n - 1]);
    }
}

// Decomposes `value` into flags from the ascending `values`, taking the greatest that fit; the result is ascending.
// Empty if bits are left over. 0 gives the value 0, if there is one.
template <DeclaredEnum E>
std::vector<E> GetFlags(E value, const std::vector<E>& values = EnumValues<E>()) {
    if (value == E()) return !values.empty() && values.front() == E() ? std::vector{E()} : std::vector<E>();
    std::vector<E> flags;
    auto left = static_cast<uint64_t>(value);
    for (auto flag = values.rbegin(); flag != values.rend(); ++flag) {
        auto bits = static_cast<uint64_t>(*flag);
        if (bits == 0 || (left & bits) != bits) continue;
        flags.insert(flags.begin(), *flag);
        left -= bits;
    }
    return left == 0 ? flags : std::vector<E>();
}

// The values that are a single bit.
template <DeclaredEnum E>
std::vector<E> GetFlagValues() {
    std::vector<E> values = EnumValues<E>();
    std::erase_if(values, [](E value) { return !std::has_single_bit(static_cast<uint64_t>(value)); });
    return values;
}

template <DeclaredEnum E>
std::vector<E> GetIndividualFlags(E value) {
    return GetFlags(value, GetFlagValues<E>());
}

enum class StopwatchParam { None, Restart, Clear };
// Starts the stopwatch of this name. The parameter says what happens to one that is running already.
void Stopwatch(std::string_view key, StopwatchParam param = StopwatchParam::None);
// In milliseconds, with one decimal; 0 if there is no such stopwatch.
float GetStopwatchTime(std::string_view key);
void StopwatchClear(std::string_view key);

// For development: loads all tables from their JSON form, straight from the folder of the content.
void DataLoadInTestEditor();

std::optional<std::string> GetLocalIP(Device::AddressKind addressFamily = Device::AddressKind::V4);
// "10.0.0.1(7000)"; empty without a connection.
std::string GetIPBySocket(const Connection* socket);

}
