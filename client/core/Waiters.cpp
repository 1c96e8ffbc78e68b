/*
 * Rounds delays, and starts routines that run an action after a delay, a condition or the frame's
 * end.
 */
#include "client/core/Waiters.h"

#include <cmath>

#include "engine/object/Component.h"

namespace vanta {

engine::Seconds Waiters::Seconds(float seconds) {
    if (!std::isfinite(seconds)) return engine::Seconds(0);
    // Computed as double: 0.35f gives 3.49999994 and so 0.3, where a float product would become
    // 3.5 and end as 0.4.
    return engine::Seconds(static_cast<float>(std::nearbyint(static_cast<double>(seconds) * 10) / 10));
}

RoutineHandle StartRoutine(Component& host, std::function<void()> action, float delay) {
    return host.StartRoutine(WaitAndDo(Waiters::Seconds(delay), std::move(action)));
}

RoutineHandle StartRoutine(Component& host, std::function<bool()> checker, std::function<void()> action) {
    return host.StartRoutine(WaitAndDo(Until(std::move(checker)), std::move(action)));
}

RoutineHandle StartRoutineWaitForFrame(Component& host, std::function<void()> action) {
    return host.StartRoutine(WaitAndDo(Waiters::EndOfFrame(), std::move(action)));
}

}
