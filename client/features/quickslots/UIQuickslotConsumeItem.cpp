/*
 * Draws one consumable by its item id: icon, total count, marks for an empty bag and for the wrong
 * class, and the cooldown of the stack that would be used next. Setting the content stores the id
 * and refreshes the view; a later change of an item refreshes it only if the ids match. The count
 * is not kept here, so each refresh reads it from the inventory.
 */
#include "client/features/quickslots/UIQuickslotConsumeItem.h"

#include "client/core/Neighbours.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UIQuickslotConsumeItem, "UI/Quickslots/UIQuickslotConsumeItem.prefab");

void UIQuickslotConsumeItem::Refresh() {
    // The id is 0 before SetData and after OnPush, and OnShow may call this in either state.
    if (_itemID == 0) return;
    int64_t count = InventoryManager::Instance().GetItemStackCount(_itemID);
    SetText("txt_count", std::to_string(count));
    SetActive("img_onempty", count == 0);
    SetActive("canNotUse", !IsForPlayersClass());
    UpdateCooldown();
}

void UIQuickslotConsumeItem::SetContent(const QuickInfos& content) {
    SetData(InventoryManager::Instance().GetOrCreateStackcountItemData(content.entityId));
}

void UIQuickslotConsumeItem::SetData(const InventoryStackCountItem& stack) {
    _itemID = stack.itemId;
    Element<DynamicIcon>("img_icon")->SetIcon(CellOf(stack.itemData, &ItemData::IconId));
    Refresh();
}

void UIQuickslotConsumeItem::Use() {
    // The class is checked here because CanUse looks at the count only.
    if (auto item = Next(); item && IsForPlayersClass()) InventoryManager::Instance().UseItem(item, false);
}

bool UIQuickslotConsumeItem::CanUse() const {
    return InventoryManager::Instance().GetItemStackCount(_itemID) > 0;
}

void UIQuickslotConsumeItem::OnItemChanged(const InstanceItem& item) {
    if (item.itemId == _itemID) Refresh();
}

void UIQuickslotConsumeItem::Init() {
    // The override is looked up at each click, so it may be set or changed after Init.
    SetButtonClickHandler("img_icon", [this] { useItemOverrideAction ? useItemOverrideAction() : Use(); });
}

std::optional<UIQuickslotCoolingView::Cooldown> UIQuickslotConsumeItem::GetCooldown() const {
    constexpr int MsOfMinute = 60'000;
    std::shared_ptr<InstanceItem> item = Next();
    int left = item ? item->GetLeftCooldownMs() : 0;
    if (left <= 0) return std::nullopt;
    // Whole units are cut off, not rounded: 150'000 ms shows 2 minutes, exactly 60'000 shows 60,
    // and from 1'000 down one decimal appears.
    std::string text = left > MsOfMinute ? Localization::Format("{0} 분", left / MsOfMinute)
                       : left > 1000     ? std::to_string(left / 1000)
                                         : Format("{0:F1}", item->GetLeftCooldownSec());
    return Cooldown{item->GetLeftCooldownPer(), std::move(text)};
}

std::shared_ptr<InstanceItem> UIQuickslotConsumeItem::Next() const {
    return _itemID == 0 ? nullptr : InventoryManager::Instance().GetNextToUse(_itemID);
}

bool UIQuickslotConsumeItem::IsForPlayersClass() const {
    eCharacterClass own = GamePlayer::Get().CharacterClass();
    // While the player has no class yet, nothing is marked as unusable.
    return own == eCharacterClass::None || DataManager::Get<LoaderItemData>().IsEnableUse(_itemID, own);
}

}
