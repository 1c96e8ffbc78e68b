/*
 * Gathers unrelated helpers: tolerant comparisons, named stopwatches, a loader for development and
 * address look-ups. Only the stopwatches keep state between calls, in one map by name that the
 * three stopwatch functions share.
 */
#include "client/core/util/TroskUtil.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "client/data/DataManager.h"
#include "client/data/RuntimeDataStreamTools.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Stopwatch.h"
#include "engine/net/Connection.h"

namespace vanta::TroskUtil {
namespace {

constexpr float Least = std::numeric_limits<float>::denorm_min();

OrderedMap<std::string, engine::Stopwatch> stopwatches;

// 360 itself stays.
float WithinTurn(float angle) {
    if (angle >= 0 && angle <= 360) return angle;
    float rest = std::fmod(angle, 360.0f);
    // fmod keeps the sign of the angle: -90 stays -90 and becomes 270 here, while 720 gives 0.
    return rest < 0 ? rest + 360 : rest;
}

}

bool FloatEqual(float v, float k) {
    // For ordinary numbers the tolerance is far below the spacing of floats. At 1 and 1 it is
    // three times the smallest float, so neighbouring values already differ.
    return std::abs(v - k) <= (std::abs(v) + std::abs(k) + 1) * Least;
}

bool FloatApproximately(float a, float b) {
    // The comparison is strict, so the second bound is needed for two zeros to count as equal.
    return std::abs(b - a) < std::max(1e-6f * std::max(std::abs(a), std::abs(b)), 8 * Least);
}

bool DiffAngle(float angle, float angle2, float epsilon) {
    return std::abs(WithinTurn(angle) - WithinTurn(angle2)) < epsilon;
}

Vector3 GetRandomEffectPosition(Vector3 attackPos, Vector3 targetPos, float effectRadius) {
    return targetPos - (targetPos - attackPos).Normalized() * effectRadius;
}

void Stopwatch(std::string_view key, StopwatchParam param) {
    // A new name is only added, whatever the parameter says: even Clear leaves the new stopwatch
    // in the map.
    if (stopwatches.TryAdd(std::string(key), {})) return;
    if (param == StopwatchParam::Restart) stopwatches.At(key).Restart();
    if (param == StopwatchParam::Clear) StopwatchClear(key);
}

float GetStopwatchTime(std::string_view key) {
    const engine::Stopwatch* stopwatch = stopwatches.Find(key);
    // Cuts to tenths of a millisecond instead of rounding: 0.01239 seconds are 123 tenths, which
    // gives 12.3.
    return stopwatch ? static_cast<float>(std::trunc(stopwatch->Seconds() * 10'000)) / 10 : 0;
}

void StopwatchClear(std::string_view key) {
    stopwatches.Remove(key);
}

void DataLoadInTestEditor() {
    auto stream = std::make_shared<RuntimeDataStreamTools>(Folders::Get().application, eStreamEnv::clientEditor);
    DataManager::Instance().Init(stream, nullptr, true);
    DataManager::Instance().Load(eRunType::loadJson);
}

std::optional<std::string> GetLocalIP(Device::AddressKind addressFamily) {
    std::vector<std::string> addresses = Device::HostAddresses(addressFamily);
    return addresses.empty() ? std::nullopt : std::optional(addresses.front());
}

std::string GetIPBySocket(const Connection* socket) {
    if (!socket || !socket->IsConnected()) return {};
    Endpoint peer = socket->Peer();
    return Format("{0}({1})", peer.address, peer.port);
}

}
