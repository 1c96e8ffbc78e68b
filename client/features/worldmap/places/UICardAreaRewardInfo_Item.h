#pragma once

#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// An item that a monster can drop.
class UICardAreaRewardInfo_Item : public UICard, public IReusableItem {
public:
    // The entry is a row of ItemData.
    void UpdateItemData(const ListData& data) override;

protected:
    void Init() override;
};

}
