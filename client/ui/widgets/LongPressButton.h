#pragma once

#include <optional>

#include "client/ui/widgets/LongPress.h"
#include "engine/ui/Button.h"

namespace vanta {

// A tap is a click, and a hold a long press. A release between the two, while the bar is visible, is neither.
class LongPressButton : public WithLongPress<Button> {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        Button::Members(member);
        member("UseProgressBar", &LongPressButton::UseProgressBar);
    }

    // If false, this is a plain button.
    bool UseProgressBar = true;

    // Where the bar is shown instead of over the button; null shows no bar.
    void SetRectTransform(Ref<Rectangle> rect) { _barOver = rect; }

    void ContinuePress(LongPress::Held held) override {
        if (UseProgressBar) BeginPress(held, {.barOver = _barOver.value_or(&Element()), .barEndsClick = true});
    }

private:
    std::optional<Ref<Rectangle>> _barOver;
};

}
