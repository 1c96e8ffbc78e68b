#pragma once

#include "client/ui/widgets/LongPress.h"
#include "engine/ui/Toggle.h"

namespace vanta {

// A hold is a long press; any release before that toggles it.
class LongPressToggle : public WithLongPress<Toggle> {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        Toggle::Members(member);
        member("isProgressBar", &LongPressToggle::isProgressBar);
    }

    bool isProgressBar = true;

    void ContinuePress(LongPress::Held held) override {
        BeginPress(held, {.barOver = isProgressBar ? &Element() : nullptr});
    }
};

}
