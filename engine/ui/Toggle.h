#pragma once

#include "engine/base/Event.h"
#include "engine/ui/Control.h"
#include "engine/ui/ToggleGroup.h"

namespace engine {

// A switch, also a tab or a card that can be selected.
class Toggle : public Control, public ClickHandler {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        Control::Members(member);
        member("check", &Toggle::check);
        member("on", &Toggle::IsOn, &Toggle::SetOnSilently);
        member("group", &Toggle::Group, &Toggle::SetGroup);
    }

    // It has been switched. Also raised, with `on`, when its group keeps it on against the player's or the code's wish.
    Event<bool> Changed;
    // It has been switched on, and was off before.
    Event<> SwitchedOn;

    bool IsOn() const { return _on; }
    void SetOn(bool on) { Switch(on, true); }
    void SetOnSilently(bool on) { Switch(on, false); }

    // One that is on when it joins switches the others off, as soon as it is active. Null leaves the group.
    const Ref<ToggleGroup>& Group() const { return _group; }
    void SetGroup(Ref<ToggleGroup> group);

    // Visible only while it is on.
    Ref<Graphic> check;

    void OnClick(PointerEvent& event) override;

protected:
    void OnEnabled() override;

private:
    friend class ToggleGroup;

    void Switch(bool on, bool tell);
    // Ignores the group's rules.
    void Set(bool on, bool tell);
    void ShowCheck(float seconds);

    Ref<ToggleGroup> _group;
    bool _on = false;
};

}
