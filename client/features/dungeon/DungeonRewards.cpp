/*
 * Shows a short row of reward cards and hands the full list to a popup. Show keeps the items and
 * reloads the cards, whose callback reads them back by index.
 */
#include "client/features/dungeon/DungeonRewards.h"

#include <algorithm>
#include <utility>

#include "client/core/item/InstanceItem.h"
#include "client/features/dungeon/popups/UIPopupDungeonRewardList.h"
#include "client/ui/UIManager.h"

namespace vanta {

DungeonRewards::DungeonRewards(Ref<SceneObject> content) : _cards(content) {
    // The callback holds this, so the object must stay where it was built.
    _cards.OnReloaded = [this](int index, UICardItemSlot& card) {
        card.SetUp(RewardCardItemSlotOptions);
        card.detail.isBackBlock = true;
        card.SetData(_items[index]);
    };
}

void DungeonRewards::Show(ItemUtil::Items items) {
    // Stored before the reload, which reads _items. Capping the count by the size keeps each index
    // within it.
    _items = std::move(items);
    _cards.Reload(std::min(static_cast<int>(_items.size()), MaxRewardItemSlotCount));
}

void DungeonRewards::OpenList() const {
    UIManager::Instance().ShowUI<UIPopupDungeonRewardList>(
        [items = _items](UIPopupDungeonRewardList& list) { list.UiShow(items); });
}

}
