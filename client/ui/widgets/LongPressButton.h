#pragma once

#include "client/ui/widgets/LongPress.h"
#include "engine/ui/Button.h"

namespace vanta {

// A tap is a click, and a hold a long press. A release between the two, while the bar is seen, is neither.
class LongPressButton : public Button {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        Button::Members(member);
        member("UseProgressBar", &LongPressButton::UseProgressBar);
    }

    Event<> onLongPress;
    // Without it this is a plain button.
    bool UseProgressBar = true;

    // Where the bar is shown, in place of the button itself; with none, nowhere.
    void SetRectTransform(Ref<Rectangle> rect) { _barOver = rect; }

    bool IsPressing() const { return _press.IsPressing(); }
    LongPress::Held TakePress() { return _press.Take(); }
    void ContinuePress(LongPress::Held held);

    void OnPress(PointerEvent& event) override;
    void OnRelease(PointerEvent& event) override;
    void OnLeave(PointerEvent& event) override;

protected:
    void OnDisabled() override;

private:
    std::optional<Ref<Rectangle>> _barOver;
    LongPress _press;
};

}
