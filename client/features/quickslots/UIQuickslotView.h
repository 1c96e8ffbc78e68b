#pragma once

#include <optional>
#include <string>

#include "client/features/quickslots/QuickInfos.h"
#include "client/ui/UIBase.h"

namespace vanta {

class InstanceItem;

// What a quick slot holds: its icon, and over it how long it has to rest. There is one kind for each kind of content.
class UIQuickslotView : public UICard, public PoolableUI {
public:
    virtual void SetContent(const QuickInfos& content) = 0;
    // As a touch does.
    virtual void Use() = 0;
    // The bag holds some of it, or the player has learned it.
    virtual bool CanUse() const = 0;
    // An item of the bag has changed; one that is gone has a count of 0.
    virtual void OnItemChanged(const InstanceItem& item) = 0;

protected:
    struct Cooldown {
        // What is left of it, from 1 to 0.
        float share = 0;
        std::string text;
    };

    // Nullopt if it can be used.
    virtual std::optional<Cooldown> GetCooldown() const { return std::nullopt; }
    // Call it when one may have begun or ended, and when the view is shown.
    void UpdateCooldown() { StartRoutine(_cooldownCo, CountDown()); }

private:
    Routine CountDown();

    RoutineHandle _cooldownCo;
};

}
