#pragma once

#include "client/Namespace.h"
#include "engine/ui/Toggle.h"

namespace vanta {

// Its check mark, with its descendants, is shown only while it is on. While it is off, the graphics in its target that
// have the normal colour get the disabled one.
class ToggleEx : public Toggle {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        Toggle::Members(member);
        member("useTargetGraphicColor", &ToggleEx::useTargetGraphicColor);
    }

    bool useTargetGraphicColor = true;

    // Updates the visuals; call it after SetOnSilently.
    void ToggleChanged(bool isOn);
    // Resubscribes to its own event, after its listeners have been cleared.
    void SetToggleExEvent();

protected:
    void OnEnabled() override;

private:
    Subscription _changed;
};

}
