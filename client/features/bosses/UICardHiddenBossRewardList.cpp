/*
 * Fills a card of the reward list with an item's icon and name. Init sets up the icon slot once,
 * and UpdateItemData then gives it the item of each entry.
 */
#include "client/features/bosses/UICardHiddenBossRewardList.h"

#include "client/ui/cards/UICardItemSlot.h"

namespace vanta {

REGISTER_KIND(UICardHiddenBossRewardList, "UI/HiddenBoss/UICardHiddenBossRewardList.prefab");

void UICardHiddenBossRewardList::Init() {
    using Slot = UICardItemSlot;
    Element<UICardItemSlot>("item_icon")
        ->SetUp(Slot::LongPressDetailInfo | Slot::SimpleTooltip | Slot::GradeBackground | Slot::AttachedOption |
                Slot::Broken);
}

void UICardHiddenBossRewardList::UpdateItemData(const ListData& data) {
    UICardItemSlot::ItemPtr item = data.Shared<InstanceItem>();
    // Cards are reused, so one that was hidden must be made active again.
    Object().SetActive(item != nullptr);
    if (!item) return;
    Element<UICardItemSlot>("item_icon")->SetData(item);
    SetText("item_text", item->GetNameLocalized());
}

}
