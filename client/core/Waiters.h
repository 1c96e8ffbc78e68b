#pragma once

#include <functional>

#include "client/Namespace.h"
#include "engine/base/Routine.h"

namespace engine {
class Component;
}

namespace vanta {

// The waits of the game's routines: `co_await Waiters::Seconds(0.5f)`.
struct Waiters {
    // Rounded to a tenth of a second, halves to the even tenth. NaN and infinity count as 0.
    static engine::Seconds Seconds(float seconds);
    static engine::EndOfFrame EndOfFrame() { return {}; }
};

// An action that runs later, as a routine of the host: it never runs if the host's object goes inactive before.
RoutineHandle StartRoutine(Component& host, std::function<void()> action, float delay);
RoutineHandle StartRoutine(Component& host, std::function<bool()> checker, std::function<void()> action);
RoutineHandle StartRoutineWaitForFrame(Component& host, std::function<void()> action);

template <class Wait>
Routine WaitAndDo(Wait wait, std::function<void()> action) {
    co_await wait;
    if (action) action();
}

}
