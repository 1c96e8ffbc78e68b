/*
 * Decides when a schedule is due and runs its action. In a pass EventScheduler calls
 * CheckCondition, Execute and CheckSuspend in that order; a time schedule needs this, as its
 * CheckCondition already restarts the delay and counts the coming run.
 */
#include "client/core/EventSchedule.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"

namespace vanta {

EventScheduleOnce::EventScheduleOnce(std::function<bool()> condition, std::function<void()> action)
    : _condition(std::move(condition)), _action(std::move(action)) {}

bool EventScheduleOnce::CheckCondition(const ArgumentList&) {
    return !_condition || _condition();
}

void EventScheduleOnce::Execute() {
    if (_action) _action();
}

EventTimeSchedule::EventTimeSchedule(float delay, std::function<void()> action, int repeat)
    : EventScheduleOnce(nullptr, std::move(action)), _delay(delay), _repeat(repeat) {}

void EventTimeSchedule::Reset() {
    _time = static_cast<float>(Clock::RealTime());
    _count = _repeat;
}

bool EventTimeSchedule::CheckCondition(const ArgumentList&) {
    auto now = static_cast<float>(Clock::RealTime());
    if (now < _time + _delay) return false;
    _time = now;
    // From 2 the second run reaches 0 and is the last; 0 stays, so the first is; -1 never gets
    // there.
    if (_count > 0) --_count;
    return true;
}

void EventTimeSchedule::Execute() {
    try {
        EventScheduleOnce::Execute();
    } catch (...) {
        Log::CurrentException("a time schedule");
    }
}

}
