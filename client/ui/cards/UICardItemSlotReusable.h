#pragma once

#include "client/ui/cards/UICardItemSlot.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// An item's icon as a slot of a list of InstanceItems.
class UICardItemSlotReusable : public UICardItemSlot, public IReusableItem {
public:
    // Runs after it has been bound to an entry. Cleared when it returns to its pool.
    std::function<void(UICardItemSlotReusable&)> OnUpdated;

    Ref<Toggle> selectToggle() override { return GetSelectToggle(); }
    void UpdateItemData(const ListData& data) override;
    void OnPush() override;

protected:
    void Init() override;
};

}
