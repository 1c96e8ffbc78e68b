/*
 * Runs a routine from press to release or leaving that calls Act at intervals. _hasActed tells the
 * release whether the hold has acted already, so that only a short tap acts there.
 */
#include "client/ui/widgets/RepeatPressButton.h"

#include "engine/base/Clock.h"
#include "engine/object/SceneObject.h"

namespace vanta {

REGISTER_KIND(RepeatPressButton);

void RepeatPressButton::OnPress(PointerEvent& event) {
    DeepColorButton::OnPress(event);
    if (_repeating.Running()) return;
    _hasActed = false;
    StartRoutine(_repeating, Repeat());
}

void RepeatPressButton::OnRelease(PointerEvent& event) {
    DeepColorButton::OnRelease(event);
    _repeating.Stop();
    // A finger that goes on to scroll a list has not meant the button.
    if (!_hasActed && !event.dragging) Act();
}

void RepeatPressButton::OnLeave(PointerEvent& event) {
    DeepColorButton::OnLeave(event);
    _repeating.Stop();
}

Routine RepeatPressButton::Repeat() {
    double began = Clock::RealTime();
    for (float waited = 0;;) {
        co_await NextFrame();
        waited += Clock::FrameTime();
        // The interval is asked for anew in each frame. Without a fixed one, a hold acts at about
        // 0.5, 1, 1.3, 1.6, 1.9 and 2.05 seconds, then every 0.15.
        if (waited <= GetUpdateTime(Clock::RealTime() - began)) continue;
        waited = 0;
        Act();
    }
}

float RepeatPressButton::GetUpdateTime(double held) const {
    if (fixedUpdateTime > 0) return fixedUpdateTime;
    return held <= 1 ? 0.5f : held <= 2 ? 0.3f : 0.15f;
}

void RepeatPressButton::Act() {
    _hasActed = true;
    if (IsInteractable()) onPress();
}

}
