#pragma once

#include "client/features/quickslots/QuickInfos.h"
#include "client/ui/UIBase.h"

namespace vanta {

class InstanceItem;

// What a quick slot holds, as it shows it. There is one kind of view for each kind of content.
class UIQuickslotView : public UICard, public PoolableUI {
public:
    virtual void SetContent(const QuickInfos& content) = 0;
    // As a touch does.
    virtual void Use() = 0;
    // The bag holds some of it, or the player has learned it.
    virtual bool CanUse() const = 0;
    // An item of the bag has changed; one that is gone has a count of 0.
    virtual void OnItemChanged(const InstanceItem& item) = 0;
};

}
