#pragma once

#include <memory>

#include "client/core/item/InstanceItem.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// An item with its name, and a button for its details.
class UICardDungeonRewardList : public UICard, public IReusableItem {
public:
    void UpdateItemData(const ListData& data) override;

protected:
    void Init() override;

private:
    void UiSetData(const std::shared_ptr<InstanceItem>& item);
    void OnItemInfo();

    std::shared_ptr<InstanceItem> _instanceItem;
};

}
