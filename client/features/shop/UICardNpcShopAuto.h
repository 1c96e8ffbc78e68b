#pragma once

#include <functional>

#include "client/features/cart/BriefItem.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"
#include "engine/ui/Slider.h"

namespace vanta {

// A product for the auto-buy list: the player chooses how many bundles the bag shall have. The number goes into the
// product's `autoCount`.
class UICardNpcShopAuto : public UICard, public IReusableItem {
public:
    // An InstanceShopItem.
    void UpdateItemData(const ListData& data) override;

protected:
    void Init() override;

private:
    void OnChangedValue(int count);
    void AskForCount();

    std::shared_ptr<InstanceShopItem> _item;
    Ref<Slider> _count;
};

}
