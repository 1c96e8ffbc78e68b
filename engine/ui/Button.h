#pragma once

#include "engine/base/Event.h"
#include "engine/ui/Control.h"

namespace engine {

class Button : public Control, public ClickHandler {
public:
    Event<> Clicked;

    void OnClick(PointerEvent& event) override;
};

}
