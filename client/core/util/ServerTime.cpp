/*
 * Carries the server's clock forward from the last time received, using the device's real-time
 * counter, and derives the world's time of day and the reset dates from it. SetServerTime stores
 * the time and the counter's reading as a pair, and everything else goes through ServerTime, so
 * until the first call the clock runs from a default DateTime.
 */
#include "client/core/util/ServerTime.h"

#include <algorithm>
#include <cmath>

#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "engine/base/Clock.h"

namespace vanta::TroskUtil {
namespace {

DateTime receivedServerTime;
float receivedStartupTick = 0;

// The constant counts minutes.
TimeSpan StartTime(int32_t ConstantConfig::* value) {
    Row<ConstantConfig> constant =
        DataManager::Get<LoaderConstantConfig>().GetConstantCofigData("DayNightStartGameTime");
    return TimeSpan::FromMinutes(constant ? (*constant).*value : 6);
}

}

DateTime ServerTime() {
    return receivedServerTime + TimeSpan::FromSeconds(static_cast<float>(Clock::RealTime()) - receivedStartupTick);
}

void SetServerTime(DateTime time) {
    receivedServerTime = time;
    receivedStartupTick = static_cast<float>(Clock::RealTime());
}

TimeSpan IngameTime() {
    // Only the time of day is scaled, so the world's clock restarts at the server's midnight. At a
    // scale of 24, 01:30 becomes 36 hours, which wraps to 12:00.
    double ticks = static_cast<double>(ServerTime().TimeOfDay().Ticks()) * IngameTimeScale();
    return TimeSpan(static_cast<int64_t>(std::fmod(ticks, static_cast<double>(TimeSpan::TicksPerDay))));
}

double IngameTimeScale() {
    Row<ConstantConfig> constant = DataManager::Get<LoaderConstantConfig>().GetConstantCofigData("DayNightTimeScale");
    // The lower bound keeps a zero or negative constant from stopping the world's time or turning
    // it back.
    return std::max<double>(0.1, constant ? constant->Value1 : 3600);
}

TimeSpan DayStartTime() {
    return StartTime(&ConstantConfig::Value1);
}

TimeSpan NightStartTime() {
    return StartTime(&ConstantConfig::Value2);
}

DateTime GetNearestMidnightTime(eUpdateCycle cycle) {
    DateTime today = ServerTime().Date();
    switch (cycle) {
        case eUpdateCycle::Daily:
            return today + TimeSpan::FromDays(1);
        case eUpdateCycle::Weekly:
            return today + TimeSpan::FromDays(7);
        case eUpdateCycle::Monthly:
            return today.AddMonths(1) + TimeSpan::FromDays(1);
        default:
            return today;
    }
}

}
