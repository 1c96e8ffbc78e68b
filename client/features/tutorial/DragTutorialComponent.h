#pragma once

#include "client/Namespace.h"
#include "engine/base/Event.h"
#include "engine/input/PointerEvent.h"
#include "engine/ui/ElementPart.h"

namespace vanta {

// Teaches the player to pull a quick slot down, which makes it automatic: the element follows the finger a little way.
class DragTutorialComponent : public ElementPart, public DragHandler {
public:
    // It has been pulled all the way.
    Event<bool> onEndDrag;

    // From now on it can be pulled, from where it is.
    void Ready();

    void OnDrag(PointerEvent& event) override;
    void OnDragEnd(PointerEvent& event) override;

private:
    Vector2 _normalPosition;
    Vector2 _autoPosition;
    bool _isReady = false;
};

}
