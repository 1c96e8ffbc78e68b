#pragma once

#include "client/Namespace.h"
#include "client/protocol/enums/CashStore.h"
#include "engine/base/DateTime.h"

// The game's rules go by the server's clock, never by the device's. No time zone comes into it.
namespace vanta::TroskUtil {

// What the server has told last, and the real time since.
DateTime ServerTime();
void SetServerTime(DateTime time);

// The time of day in the world, which follows from the server's.
TimeSpan IngameTime();
// How many times as fast as the server's it runs.
double IngameTimeScale();
TimeSpan DayStartTime();
TimeSpan NightStartTime();

// The midnight at which what is reset in this cycle is reset next. Without a cycle, the one at which today began.
DateTime GetNearestMidnightTime(eUpdateCycle cycle);

}
