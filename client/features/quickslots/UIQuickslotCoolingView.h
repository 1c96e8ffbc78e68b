#pragma once

#include <optional>
#include <string>

#include "client/features/quickslots/UIQuickslotView.h"

namespace vanta {

// Over the icon it tells how long its content has to rest.
class UIQuickslotCoolingView : public UIQuickslotView {
protected:
    struct Cooldown {
        // What is left of it, from 1 to 0.
        float share = 0;
        std::string text;
    };

    // Nullopt if it can be used.
    virtual std::optional<Cooldown> GetCooldown() const = 0;
    // Call it when one may have begun or ended, and when the view is shown.
    void UpdateCooldown() { StartRoutine(_cooldownCo, CountDown()); }

private:
    Routine CountDown();

    RoutineHandle _cooldownCo;
};

}
