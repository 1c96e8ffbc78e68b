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
    // So soon, in seconds, nobody has noticed that a button now does something else.
    static constexpr double NoticeTime = 1;

    // For a button that comes to do something else in the same place. Unless a click brings that, or follows elsewhere,
    // whoever touches it before it can be noticed has meant the former.
    void ChangeMeaning();

    void OnPress(PointerEvent& event) override;
    void OnClick(PointerEvent& event) override;

private:
    bool IsChangeNoticed() const;

    // By real time.
    double _changeTime = -NoticeTime;
};

}
