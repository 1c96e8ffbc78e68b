#pragma once

#include "client/Namespace.h"
#include "engine/ui/Toggle.h"

namespace vanta {

// Tints its target and the descendants with the normal colour while on and the disabled colour while off, regardless of
// touches.
class DeepColorToggle : public Toggle {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        Toggle::Members(member);
        member("UseStateTransition", &DeepColorToggle::UseStateTransition);
    }

    bool UseStateTransition = true;

    // Both apply immediately.
    void SetTargetColor(bool enable);
    void SetFadeColor(const Color& color) { Fade(color, 0); }
    // Resubscribes to its own event, after its listeners have been cleared.
    void SetColorEvent();

protected:
    void ShowState(ControlState state, bool atOnce) override;
    void OnEnabled() override;

private:
    void Fade(const Color& color, float seconds);

    Subscription _changed;
};

}
