#pragma once

#include <functional>

#include "client/Namespace.h"
#include "client/core/DisposableObject.h"
#include "client/protocol/enums/Contents.h"
#include "engine/base/ArgumentList.h"

namespace vanta {

// An action that runs once, in the first condition pass in which its condition is true; and the base of the other
// schedules. One that has run for the last time, or has been removed, is disposed of and never runs again.
class EventScheduleOnce : public DisposableObject {
public:
    // A null condition is always true.
    EventScheduleOnce(std::function<bool()> condition, std::function<void()> action);

    virtual EventScheduleType GetEventScheduleType() const { return EventScheduleType::Condition; }
    // When it is added to a scheduler.
    virtual void Reset() {}
    virtual bool CheckCondition(const ArgumentList& args);
    // Whether the run that has just ended was the last.
    virtual bool CheckSuspend() const { return true; }
    virtual void Execute();

private:
    std::function<bool()> _condition;
    std::function<void()> _action;
};

// Under this name, too, a condition has one run; what repeats is an EventTimeSchedule or a trigger.
class EventScheduleRepeat : public EventScheduleOnce {
public:
    using EventScheduleOnce::EventScheduleOnce;
};

// Runs after a delay in real time. The next delay counts from the pass in which it ran. An exception from the action is
// logged, and counts as a run: no caller waits for it, and the passes of all features follow each other in one loop.
class EventTimeSchedule : public EventScheduleOnce {
public:
    static constexpr int Infinity = -1;

    // Runs `repeat` times; once with 0, and forever with a negative number.
    EventTimeSchedule(float delay, std::function<void()> action, int repeat);

    EventScheduleType GetEventScheduleType() const override { return EventScheduleType::Time; }
    void Reset() override;
    bool CheckCondition(const ArgumentList& args) override;
    bool CheckSuspend() const override { return _count == 0; }
    void Execute() override;

private:
    float _delay;
    int _repeat;
    float _time = 0;
    int _count = 0;
};

// Runs in the passes whose first argument is its trigger: the same enumeration and the same value.
template <class T>
class EventTriggerSchedule : public EventScheduleOnce {
public:
    EventTriggerSchedule(T trigger, std::function<void()> action, bool executeOnce)
        : EventScheduleOnce(nullptr, std::move(action)), _trigger(trigger), _executeOnce(executeOnce) {}

    EventScheduleType GetEventScheduleType() const override { return EventScheduleType::Trigger; }
    bool CheckCondition(const ArgumentList& args) override {
        const T* trigger = args.Get<T>(0);
        return trigger && *trigger == _trigger;
    }
    bool CheckSuspend() const override { return _executeOnce; }

private:
    T _trigger;
    bool _executeOnce;
};

}
