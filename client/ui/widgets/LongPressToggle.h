#pragma once

#include "client/ui/widgets/LongPress.h"
#include "engine/ui/Toggle.h"

namespace vanta {

// A hold is a long press; any release before that switches it.
class LongPressToggle : public Toggle {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        Toggle::Members(member);
        member("isProgressBar", &LongPressToggle::isProgressBar);
    }

    Event<> onLongPress;
    bool isProgressBar = true;

    bool IsPressing() const { return _press.IsPressing(); }
    LongPress::Held TakePress() { return _press.Take(); }
    void ContinuePress(LongPress::Held held);

    void OnPress(PointerEvent& event) override;
    void OnRelease(PointerEvent& event) override;
    void OnLeave(PointerEvent& event) override;

protected:
    void OnDisabled() override;

private:
    LongPress _press;
};

}
