#pragma once

#include "client/core/item/ItemUtil.h"
#include "client/ui/cards/UICardItemSlot.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// What a quest, or a group of them, pays: a row of items that explain themselves.
class QuestRewards {
public:
    explicit QuestRewards(Ref<SceneObject> content);

    // Empty slots fill the row up.
    void Show(ItemUtil::Items items, int leastSlots = 0);
    // For a routine to await.
    While WaitForShown() const { return _cards.WaitForReload(); }

private:
    void ShowItem(int index, UICardItemSlot& card);

    ItemUtil::Items _items;
    CachedCards<UICardItemSlot> _cards;
};

}
