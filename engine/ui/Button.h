#pragma once

#include "engine/base/Event.h"
#include "engine/ui/Control.h"

namespace engine {

class Button : public Control, public ClickHandler {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        Control::Members(member);
        member("takesDoubleTap", &Button::takesDoubleTap);
    }

    Event<> Clicked;
    // The second half of a double tap clicks it, even if the first half has brought it.
    bool takesDoubleTap = false;

    void OnPress(PointerEvent& event) override;
    void OnClick(PointerEvent& event) override;
};

}
