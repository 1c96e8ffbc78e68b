#pragma once

#include <memory>

#include "client/core/item/InstanceItem.h"
#include "client/data/records/CashStore.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// One of the items that a product consists of.
class UICardBMPackage : public UICard {
public:
    // All of them.
    static void ShowItems(CachedCards<UICardBMPackage>& cards, const BMStoreData& product);

    void SetData(const std::shared_ptr<InstanceItem>& item);

protected:
    // The item's details close, too.
    void OnHide() override;
};

}
