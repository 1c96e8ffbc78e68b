#pragma once

#include "client/Namespace.h"
#include "engine/input/PointerEvent.h"
#include "engine/ui/Rectangle.h"

namespace vanta {

// Detects a long press: a finger that is held on a control.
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
        // Once the bar is visible, a release no longer counts as a click.
        bool barEndsClick = false;
    };

    static Held Now(PointerEvent& finger);

    void Begin(Component& control, Held held, Manner manner, const Event<>& onLongPress);
    // Ends the press without firing a long press.
    void End();
    // The same, and suppresses the click as well.
    Held Take();
    bool IsPressing() const { return _holding.Running(); }

private:
    Routine Hold(float passed, bool endsClick, const Event<>* onLongPress);

    Held _held;
    RoutineHandle _holding;
    bool _hasBar = false;
};

template <class Base>
class WithLongPress : public Base {
public:
    Event<> onLongPress;

    bool IsPressing() const { return _press.IsPressing(); }
    // Takes the press off this control; continues here a press that began on this or another control.
    LongPress::Held TakePress() { return _press.Take(); }
    virtual void ContinuePress(LongPress::Held held) = 0;

    void OnPress(PointerEvent& event) override {
        Base::OnPress(event);
        ContinuePress(LongPress::Now(event));
    }
    void OnRelease(PointerEvent& event) override {
        Base::OnRelease(event);
        _press.End();
    }
    void OnLeave(PointerEvent& event) override {
        Base::OnLeave(event);
        _press.End();
    }

protected:
    void BeginPress(LongPress::Held held, LongPress::Manner manner) { _press.Begin(*this, held, manner, onLongPress); }
    void OnDisabled() override {
        Base::OnDisabled();
        _press.End();
    }

private:
    LongPress _press;
};

}
