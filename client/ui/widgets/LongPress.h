#pragma once

#include <functional>

#include "client/Namespace.h"
#include "engine/input/PointerEvent.h"
#include "engine/ui/Rectangle.h"

namespace vanta {

// A finger that stays on a control until something else than a click comes of it. The control owns it, and ends it
// when the finger leaves.
class LongPress {
public:
    // In seconds.
    static constexpr float HoldTime = 0.7f;

    // A press as it is handed from one control to another.
    struct Held {
        Ref<PointerEvent> finger;
        // In real time.
        double began = 0;
    };

    struct Manner {
        // Where the bar is shown, if it is.
        Ref<Rectangle> barOver;
        // Once the bar is seen, a release is no click any more.
        bool barEndsClick = false;
    };

    static Held Now(PointerEvent& finger);

    void Begin(Component& control, Held held, Manner manner, const Event<>& onLongPress);
    // Without a long press.
    void End();
    // The same, and no click comes of it either.
    Held Take();
    bool IsPressing() const { return _holding.Running(); }

private:
    Routine Hold(float passed, bool endsClick, const Event<>* onLongPress);

    Held _held;
    RoutineHandle _holding;
    bool _hasBar = false;
};

}
