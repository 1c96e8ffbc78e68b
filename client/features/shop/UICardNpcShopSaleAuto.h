#pragma once

#include "client/features/cart/BriefItem.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// An item, or a group of items, for the auto-sell list. The player's tick goes into its `autoCount`.
class UICardNpcShopSaleAuto : public UICard, public IReusableItem {
public:
    // An InstanceShopItem.
    void UpdateItemData(const ListData& data) override;

protected:
    void Init() override;

private:
    std::shared_ptr<InstanceShopItem> _item;
};

}
