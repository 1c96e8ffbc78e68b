#pragma once

#include <functional>

#include "client/data/Row.h"
#include "client/data/records/CashStore.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// An offer of the pop-up store: the achievement that has brought it, and how long it stays.
class UICardBMBuyCondition : public UICard, public IReusableItem {
public:
    std::function<void(const PopUpStoreData&)> onClick;
    std::function<bool(const PopUpStoreData&)> isSelected;

    // A PopUpStoreData.
    void UpdateItemData(const ListData& data) override;

protected:
    void Init() override;

private:
    Row<PopUpStoreData> _offer;
};

}
