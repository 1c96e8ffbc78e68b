#pragma once

#include "client/Namespace.h"
#include "engine/ui/Toggle.h"

namespace vanta {

// Its check is there, with all that is in it, only while it is on. While it is off, what has the normal colour in its
// target has the disabled one.
class ToggleEx : public Toggle {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        Toggle::Members(member);
        member("useTargetGraphicColor", &ToggleEx::useTargetGraphicColor);
    }

    bool useTargetGraphicColor = true;

    // Takes the look; to be called after SetOnSilently.
    void ToggleChanged(bool isOn);
    // Listens to itself again, after its listeners have been cleared.
    void SetToggleExEvent();

protected:
    void OnEnabled() override;

private:
    Subscription _changed;
};

}
