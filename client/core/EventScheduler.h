#pragma once

#include <functional>
#include <memory>
#include <type_traits>
#include <vector>

#include "client/core/EventSchedule.h"

namespace vanta {

// Actions, each with the rule that says when it runs. Its owner runs them in passes, one type of rule at a time.
class EventScheduler {
public:
    using Schedule = std::shared_ptr<EventScheduleOnce>;

    // Adding a schedule twice has no effect.
    Schedule Add(Schedule schedule);
    Schedule Add(std::function<bool()> condition, std::function<void()> action);
    Schedule Add(float delay, std::function<void()> action, int repeatNum);
    template <class T>
        requires std::is_enum_v<T>
    Schedule Add(T trigger, std::function<void()> action, bool executeOnce = false) {
        return Add(std::make_shared<EventTriggerSchedule<T>>(trigger, std::move(action), executeOnce));
    }
    void Remove(const Schedule& schedule);
    void Clear();

    // Visits the schedules present at the call, in the order of adding. An exception from an action ends the pass and
    // propagates to the caller, unless it is a time schedule's.
    void Execute(EventScheduleType type, const ArgumentList& args = {});
    template <class T>
    void ExecuteTrigger(T trigger) {
        Execute(EventScheduleType::Trigger, ArgumentList(trigger));
    }

private:
    bool Holds(const Schedule& schedule) const;
    void DropDisposed();

    std::vector<Schedule> _schedules;
    // While a pass iterates over the list, nothing is removed from it.
    bool _isInPass = false;
};

}
