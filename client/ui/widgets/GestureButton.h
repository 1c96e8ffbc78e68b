/*
 * Raises an event for the begin, the moves and the end of a drag, so that a listener can follow it
 * without deriving from the button.
 */
#pragma once

#include "client/Namespace.h"
#include "engine/ui/Button.h"

namespace vanta {

// A button that also reports drags.
class GestureButton : public Button, public DragHandler {
public:
    Event<PointerEvent&> onDragBegin;
    Event<PointerEvent&> onDrag;
    Event<PointerEvent&> onDragEnd;

    void OnDragBegin(PointerEvent& event) override { onDragBegin(event); }
    void OnDrag(PointerEvent& event) override { onDrag(event); }
    void OnDragEnd(PointerEvent& event) override { onDragEnd(event); }
};

}
