/*
 * Holds the settings that all cards of an item grid share, and replaces the grid's entries without
 * losing the selection or a long press. Each setter stores its value and calls SetUpSlots, whose
 * setup function copies the stored values to a card. UpdateEntries notes the selection and the
 * pressed entry before the data is replaced, and restores them afterwards. Selection changes reach
 * OnCreated's handler, which marks items for a swap before it raises OnSelectItem.
 */
#include "client/features/inventory/ItemScrollView.h"

#include <algorithm>
#include <utility>

#include "client/features/inventory/detail/UIPopupItemDetail.h"
#include "client/ui/UIManager.h"

namespace vanta {

Ref<UICardItemSlot> ItemScrollView::GetItemSlot(const ItemPtr& item) {
    Ref<Rectangle> slot = item ? GetSlot(reusableContent().IndexOf(item)) : nullptr;
    return slot ? slot->Object().Get<UICardItemSlot>() : nullptr;
}

void ItemScrollView::SetCustomUseFunction(std::function<void(const ItemPtr&)> useFunc,
                                          std::function<bool(const InstanceItem&)> checkFunc,
                                          std::string overrideName) {
    _useFunc = std::move(useFunc);
    _checkFunc = std::move(checkFunc);
    _useText = std::move(overrideName);
    SetUpSlots();
}

void ItemScrollView::ItemFunctions(int32_t options, bool enable, bool updateImmediately) {
    // Other flags stay as they are: taking 0b0010 from 0b0110 leaves 0b0100.
    _functions = enable ? _functions | options : _functions & ~options;
    SetUpSlots();
    if (!updateImmediately) return;
    for (const Ref<UICardItemSlot>& card : reusableContent().GetSlotObjectList<UICardItemSlot>()) card->UpdateData();
}

void ItemScrollView::SetItemTooltipPosType(ItemDetailRequest::PosType type) {
    _detail.posType = type;
    SetUpSlots();
}

void ItemScrollView::SetDetailPopupDisabledButton(bool disabled) {
    _detail.isDisabledButton = disabled;
    SetUpSlots();
}

void ItemScrollView::SetSwapping(bool swapping) {
    // The new state is stored before the calls below, so that a selection change they cause is
    // marked by it. A repeated call ends here.
    if (std::exchange(_isSwapping, swapping) == swapping) return;
    ItemFunctions(UICardItemSlot::Usable, !swapping);
    ChangeSelectCount(swapping ? 2 : 1);
    // An item selected before the mode began has no mark yet, so it gets one here, and loses it
    // when the mode ends.
    if (ItemPtr selected = GetLastSelected()) MarkForSwap(selected, swapping);
}

ItemScrollView::ItemPtr ItemScrollView::GetLastSelected() {
    return reusableContent().GetLastSelect().Shared<InstanceItem>();
}

ItemScrollView::Items ItemScrollView::GetSelectedItems() {
    Items items;
    for (const ListData& entry : reusableContent().GetSelects()) items.push_back(entry.Shared<InstanceItem>());
    return items;
}

void ItemScrollView::ShowDetailLastSelected() {
    ItemPtr item = GetLastSelected();
    if (!item) return;
    UIManager::Instance().CreateUIAsync<UIPopupItemDetail>(
        [item](UIPopupItemDetail& popup) { popup.SetItem(item, {.posType = ItemDetailRequest::PosType::Right}); });
}

void ItemScrollView::OnCreated() {
    ReusableScrollRect::OnCreated();
    reusableContent().OnSelectChanged = [this](const ListData& entry, bool selected) {
        ItemPtr item = entry.Shared<InstanceItem>();
        // A deselected item loses its mark whether or not the mode is on.
        if (item) MarkForSwap(item, selected && _isSwapping);
        OnSelectItem(item, selected);
    };
    SetUpSlots();
}

void ItemScrollView::UpdateEntries(std::vector<ListData> entries, const Items& changed) {
    ReusableContent& content = reusableContent();
    // On a card that keeps its item the press goes on by itself, and can still become a click.
    ListData pressed = content.GetPressedItem();
    int index = pressed ? content.IndexOf(pressed) : -1;
    // If 3 was pressed, the press has to move when only 3 entries remain, as 3 >= 3, or when
    // another entry is now at 3.
    bool moves = index >= 0 && (index >= std::ssize(entries) || entries[index] != pressed);
    int64_t held = moves ? content.BackupLongPressTarget() : -1;
    // What was loaded anew has other records of the same items.
    std::vector<int64_t> reloaded;
    for (const ItemPtr& item : GetSelectedItems()) {
        if (!item || item->serial == 0) continue;
        // Looks for the same serial in a different record. A selected item whose own record is
        // still listed needs no restoring by serial.
        bool isReloaded = std::ranges::any_of(entries, [&](const ListData& entry) {
            const auto* other = entry.Get<InstanceItem>();
            return other && other != item.get() && other->serial == item->serial;
        });
        if (isReloaded) reloaded.push_back(item->serial);
    }
    content.ReplaceData(std::move(entries));
    if (!reloaded.empty()) content.RestoreLastSelectedItems(reloaded);
    // Follows ReplaceData, so that IndexOf gives places in the new list.
    for (const ItemPtr& item : changed) content.UpdateData(content.IndexOf(item));
    if (moves) content.RestoreLongPressTarget(held);
}

void ItemScrollView::SetUpSlots() {
    SetSlotSetup<UICardItemSlotReusable>([this](UICardItemSlotReusable& card) {
        card.UseFunctions(UICardItemSlot::All, false);
        card.UseFunctions(_functions, true);
        card.OverrideUseFunction(_useFunc, _useText);
        card.OverrideCanUseCheckFunction(_checkFunc);
        card.detail = _detail;
        // Reads onSlotUpdated at each call, so its owner can assign it later without a new setup.
        card.OnUpdated = [this](UICardItemSlotReusable& updated) {
            if (onSlotUpdated) onSlotUpdated(updated);
        };
    });
}

void ItemScrollView::MarkForSwap(const ItemPtr& item, bool marked) {
    // The mark is kept on the item, so it holds while no card shows it. The item must not be null.
    if (std::exchange(item->swapTarget, marked) == marked) return;
    if (Ref<UICardItemSlot> slot = GetItemSlot(item)) slot->UpdateData();
}

}
