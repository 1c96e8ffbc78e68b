#pragma once

#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// What a boss may leave, for both kinds of bosses.
class UICardHiddenBossRewardList : public UICard, public IReusableItem {
public:
    // An InstanceItem; nothing hides the card.
    void UpdateItemData(const ListData& data) override;

protected:
    void Init() override;
};

}
