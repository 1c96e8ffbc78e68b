#pragma once

#include <cstdint>
#include <functional>
#include <memory>

#include "client/features/quickslots/UIQuickslotCoolingView.h"

namespace vanta {

class InstanceItem;
class InventoryStackCountItem;

// All stacks of a consumable, in a quick slot or as one of the potions beside them.
class UIQuickslotConsumeItem : public UIQuickslotCoolingView {
public:
    // What a touch does instead of using it.
    std::function<void()> useItemOverrideAction;

    void Refresh() override;

    void SetContent(const QuickInfos& content) override;
    void SetData(const InventoryStackCountItem& stack);
    // 0 for none.
    int32_t GetItemID() const { return _itemID; }
    void Use() override;
    bool CanUse() const override;
    void OnItemChanged(const InstanceItem& item) override;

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
