#pragma once

#include "client/core/item/ItemUtil.h"
#include "client/ui/cards/UICardItemSlot.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// The first few of a dungeon's rewards or drops, in their order.
class DungeonRewards {
public:
    static constexpr int32_t RewardCardItemSlotOptions =
        UICardItemSlot::LongPressDetailInfo | UICardItemSlot::SimpleTooltip | UICardItemSlot::StackText |
        UICardItemSlot::GradeBackground | UICardItemSlot::AttachedOption | UICardItemSlot::Broken;
    static constexpr int MaxRewardItemSlotCount = 4;

    explicit DungeonRewards(Ref<SceneObject> content);

    void Show(ItemUtil::Items items);
    // All of them, in a popup.
    void OpenList() const;

private:
    ItemUtil::Items _items;
    CachedCards<UICardItemSlot> _cards;
};

}
