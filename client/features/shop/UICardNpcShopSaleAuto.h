#pragma once

#include "client/features/cart/BriefItem.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// An item, or a group of items, for the auto-sell list. The player's tick goes into its `autoCount`.
class UICardNpcShopSaleAuto : public UIBase, public IReusableItem {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Card; }
    // An InstanceShopItem.
    void UpdateItemData(const ListData& data) override;

protected:
    void Init() override;

private:
    std::shared_ptr<InstanceShopItem> _item;
};

}
