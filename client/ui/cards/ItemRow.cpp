/*
 * Fills a row of reused cards: Show keeps the items and reloads the cards, which call back into
 * ShowItem for their index.
 */
#include "client/ui/cards/ItemRow.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "client/core/item/InstanceItem.h"
#include "engine/ui/ToggleGroup.h"

namespace vanta {

ItemRow::ItemRow(Ref<SceneObject> content) : _cards(content) {
    // The callback holds this object's address, so the row must stay where it was built.
    _cards.OnReloaded = [this](int index, UICardItemSlot& card) { ShowItem(index, card); };
}

void ItemRow::Show(ItemUtil::Items items, int leastSlots) {
    _items = std::move(items);
    _cards.Reload(std::max(static_cast<int>(_items.size()), leastSlots));
}

void ItemRow::ShowItem(int index, UICardItemSlot& card) {
    bool hasItem = index < std::ssize(_items);
    // Everything is switched off first, so nothing remains from the card's previous use.
    card.UseFunctions(UICardItemSlot::All, false);
    card.UseFunctions(UICardItemSlot::REWARD_ITEM_SLOT_ATTR, hasItem);
    card.detail.posType = ItemDetailRequest::PosType::Center;
    card.detail.isDisabledButton = true;
    card.GetSelectToggle()->SetOn(false);
    card.SetToggleGroup(_cards.Content()->Get<ToggleGroup>(), nullptr);
    card.SetData(hasItem ? _items[index] : nullptr);
}

}
