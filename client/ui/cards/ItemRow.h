#pragma once

#include "client/core/item/ItemUtil.h"
#include "client/ui/cards/UICardItemSlot.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// A row of items that explain themselves: what the player receives, or has lost.
class ItemRow {
public:
    explicit ItemRow(Ref<SceneObject> content);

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
