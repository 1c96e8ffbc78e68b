#pragma once

#include "client/Namespace.h"
#include "client/protocol/enums/CashStore.h"
#include "engine/base/DateTime.h"

// The game's rules use the server's clock, never the device's. No time zone is involved.
namespace vanta::TroskUtil {

// The time that the server last sent, plus the real time since.
DateTime ServerTime();
void SetServerTime(DateTime time);

// The time of day in the world, which follows from the server's.
TimeSpan IngameTime();
// How many times as fast as the server's it runs.
double IngameTimeScale();
TimeSpan DayStartTime();
TimeSpan NightStartTime();

// The midnight that is a day, a week, or a month and a day ahead. Without a cycle, the start of today.
DateTime GetNearestMidnightTime(eUpdateCycle cycle);

}
