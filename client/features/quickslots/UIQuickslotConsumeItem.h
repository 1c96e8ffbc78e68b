#pragma once

#include <cstdint>
#include <functional>
#include <memory>

#include "client/features/quickslots/UIQuickslotView.h"

namespace vanta {

class InstanceItem;
class InventoryStackCountItem;

// All stacks of a consumable, in a quick slot or as one of the potions beside them.
class UIQuickslotConsumeItem : public UIQuickslotView {
public:
    // What a touch does instead of using it.
    std::function<void()> useItemOverrideAction;

    void Refresh() override;

    void SetData(const InventoryStackCountItem& stack);
    // 0 for none.
    int32_t GetItemID() const { return _itemID; }
    void UseItem();
    // An item of the bag has changed. False if it is another one's, or a stack that is used up.
    bool RefreshCountAndCooldown(const InstanceItem& item);

    void OnPush() override { _itemID = 0; }

protected:
    void Init() override;
    void OnShow() override { Refresh(); }
    std::optional<Cooldown> GetCooldown() const override;

private:
    // Of the stack that is used next, or null.
    std::shared_ptr<InstanceItem> Next() const;
    bool IsForPlayersClass() const;

    int32_t _itemID = 0;
};

}
