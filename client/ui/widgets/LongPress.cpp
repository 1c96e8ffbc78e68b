/*
 * Times a finger and raises onLongPress once it has been held for HoldTime without dragging. Begin
 * starts the routine on the control and may show a progress bar, and End stops both. Take also
 * cancels the click and hands the press out, so that another control's Begin can continue it.
 */
#include "client/ui/widgets/LongPress.h"

#include <algorithm>

#include "client/ui/UIManager.h"
#include "client/ui/popups/UIProgressBar.h"
#include "engine/base/Clock.h"

namespace vanta {

LongPress::Held LongPress::Now(PointerEvent& finger) {
    return {&finger, Clock::RealTime()};
}

void LongPress::Begin(Component& control, Held held, Manner manner, const Event<>& onLongPress) {
    End();
    if (!held.finger || !control.IsActiveAndEnabled()) return;
    _held = held;
    // A press that is handed over keeps the time it has had: after 0.3 seconds, 0.4 are left.
    float passed = std::clamp(static_cast<float>(Clock::RealTime() - held.began), 0.0f, HoldTime);
    _hasBar = static_cast<bool>(manner.barOver);
    if (_hasBar) {
        UIManager::Instance().ShowUI<UIProgressBar>([over = manner.barOver, passed](UIProgressBar& bar) {
            if (over) bar.PlaceOver(*over);
            bar.StartProgress(passed, HoldTime);
        });
    }
    // The event is passed by its address, so it must outlive the routine.
    control.StartRoutine(_holding, Hold(passed, _hasBar && manner.barEndsClick, &onLongPress));
}

void LongPress::End() {
    _holding.Stop();
    // The bar is closed by its type, so the flag keeps End from closing one that this press did
    // not ask for.
    if (std::exchange(_hasBar, false) && UIManager::Existing()) UIManager::Instance().CloseUI<UIProgressBar>();
}

LongPress::Held LongPress::Take() {
    End();
    if (_held.finger) _held.finger->mayClick = false;
    return _held;
}

Routine LongPress::Hold(float passed, bool endsClick, const Event<>* onLongPress) {
    // Game time counts from here on, with the start moved back by what has already passed.
    double began = Clock::GameTime() - passed;
    do {
        co_await NextFrame();
        // The release of a finger that was handed over goes to the control that it came down on.
        if (!_held.finger || _held.finger->dragging) co_return End();
        if (endsClick && Clock::HasReached(began + UIProgressBar::HiddenTime)) _held.finger->mayClick = false;
    } while (!Clock::HasReached(began + HoldTime));
    // Comes before the event, so that listeners find the bar closed and the click cancelled.
    Take();
    (*onLongPress)();
}

}
