#pragma once

#include "client/features/worldmap/places/UICardAreaRewardInfo_Item.h"
#include "client/features/worldmap/places/UICardAreaRewardInfo_Monster.h"

namespace vanta {

// A monster or an item, for a list of both.
class UICardAreaRewardInfo : public UICard, public IReusableItem {
public:
    // The player has selected the monster.
    std::function<void(int32_t monsterId)> onSelect;

    // The entry is an AreaMonster or a row of ItemData.
    void UpdateItemData(const ListData& data) override;

protected:
    void Init() override;
};

}
