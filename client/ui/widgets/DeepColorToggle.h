#pragma once

#include "client/Namespace.h"
#include "engine/ui/Toggle.h"

namespace vanta {

// All that stands in its target has the normal colour while it is on and the disabled one while it is off, whatever a
// finger does.
class DeepColorToggle : public Toggle {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        Toggle::Members(member);
        member("UseStateTransition", &DeepColorToggle::UseStateTransition);
    }

    bool UseStateTransition = true;

    // Both at once.
    void SetTargetColor(bool enable);
    void SetFadeColor(const Color& color) { Fade(color, 0); }
    // Listens to itself again, after its listeners have been cleared.
    void SetColorEvent();

protected:
    void ShowState(ControlState state, bool atOnce) override;
    void OnEnabled() override;

private:
    void Fade(const Color& color, float seconds);

    Subscription _changed;
};

}
