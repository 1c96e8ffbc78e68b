/*
 * Answers from the current state of the input whether a touch has just begun, and where, and keeps
 * no state itself.
 */
#include "client/ui/NewTouch.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/input/PointerEvents.h"

namespace vanta {

bool NewTouch::IsAnywhere() {
    return std::ranges::count(Input::Instance().Touches(), TouchPhase::Began, &Touch::phase) > 0;
}

bool NewTouch::IsBeside(const Rectangle& box) {
    // Each touch is judged alone: one inside the box does not hide another outside.
    return std::ranges::any_of(Input::Instance().Touches(), [&box](const Touch& touch) {
        return touch.phase == TouchPhase::Began && !box.Contains(touch.position) &&
               !PointerEvents::Instance().IsDoubleTap(touch.position);
    });
}

bool NewTouch::IsLongAgo() {
    return Input::Instance().IdleTime() > 60;
}

}
