/*
 * Keeps the schedules in one list and runs the due ones of a single type in each pass. Removal
 * only disposes of a schedule; DropDisposed later takes it off the list, outside any pass, so that
 * indices stay valid while actions add, remove or clear.
 */
#include "client/core/EventScheduler.h"

#include "client/core/Filling.h"
#include "engine/base/Lists.h"

namespace vanta {

EventScheduler::Schedule EventScheduler::Add(Schedule schedule) {
    if (!schedule || Holds(schedule)) return schedule;
    _schedules.push_back(schedule);
    schedule->Reset();
    return schedule;
}

EventScheduler::Schedule EventScheduler::Add(std::function<bool()> condition, std::function<void()> action) {
    return Add(std::make_shared<EventScheduleOnce>(std::move(condition), std::move(action)));
}

EventScheduler::Schedule EventScheduler::Add(float delay, std::function<void()> action, int repeatNum) {
    return Add(std::make_shared<EventTimeSchedule>(delay, std::move(action), repeatNum));
}

void EventScheduler::Remove(const Schedule& schedule) {
    if (Holds(schedule)) schedule->Dispose();
}

void EventScheduler::Clear() {
    for (const Schedule& schedule : _schedules) schedule->Dispose();
    DropDisposed();
}

void EventScheduler::Execute(EventScheduleType type, const ArgumentList& args) {
    {
        // In a pass started by an action, this restores true at its end, so the inner pass drops
        // nothing from under the outer one.
        Filling<bool> pass(_isInPass, true);
        for (size_t i = 0, count = _schedules.size(); i < count; ++i) {
            // Refers to the object, not to the list's pointer, which moves if an action adds a
            // schedule and the vector grows.
            EventScheduleOnce& schedule = *_schedules[i];
            if (schedule.IsDisposed() || schedule.GetEventScheduleType() != type) continue;
            if (!schedule.CheckCondition(args)) continue;
            schedule.Execute();
            if (schedule.CheckSuspend()) schedule.Dispose();
        }
    }
    DropDisposed();
}

bool EventScheduler::Holds(const Schedule& schedule) const {
    return Contains(_schedules, schedule);
}

void EventScheduler::DropDisposed() {
    if (!_isInPass) std::erase_if(_schedules, [](const Schedule& schedule) { return schedule->IsDisposed(); });
}

}
