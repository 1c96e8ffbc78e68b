// Editing the slots: what the player picks elsewhere goes into one.

#include "client/combat/SkillInfoManager.h"
#include "client/data/records/Item.h"
#include "client/features/chat/world/UIHUDChatting.h"
#include "client/features/inventory/UIWidgetInventory.h"
#include "client/features/quickslots/UIQuickslotContainer.h"
#include "client/features/quickslots/UIQuickslotManager.h"
#include "client/features/skills/UIWidgetSkill.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"

namespace vanta {

void UIQuickslotManager::NotifyQuickslot(bool active, bool forceOff) {
    // When the bag closes while the skill window is still shown, editing goes on, unless forceOff
    // ends it.
    if (!active && !forceOff && IsModifyMode()) return;
    ForEachSlot([&](UIQuickslot& slot) { slot.OnChangeModifyMode(active); });
    SetRemoveButton(-1);
    // Opening a window keeps what has been picked; closing the last one drops it.
    if (!active) ClearQuickslotPicking(true);
}

void UIQuickslotManager::SetQuickslotPicking(const InstanceItem& item) {
    // A consumable is stored by its item id alone, so that any stack of it serves. Other items
    // also carry their serial, which ties the slot to that very item.
    bool isConsumed = CellOf(item.itemData(), &ItemData::ItemCategory) == eItemCategory::Consume;
    if (isConsumed) return SetQuickslotPicking({eQuickSlotEntityType::ConsumeItem, item.itemId});
    SetQuickslotPicking({eQuickSlotEntityType::Item, item.itemId, item.serial});
}

void UIQuickslotManager::SetQuickslotPicking(const SkillInfo& skill) {
    SetQuickslotPicking({eQuickSlotEntityType::Skill, skill.SkillBaseId()});
}

void UIQuickslotManager::SetQuickslotPicking(const QuickInfos& info) {
    // Clearing comes first because it empties _toSet. What does not fit is still stored, so that a
    // touch on a slot leads to the message in EquipQuickslot.
    ClearQuickslotPicking(QuickslotContents::CanQuickslot(info) && HasLevelFor(info));
    _toSet = info;
}

void UIQuickslotManager::ClearQuickslotPicking(bool canReg) {
    _toSet = {};
    // Picking something new and having a slot chosen exclude each other.
    SetRemoveButton(-1);
    ForEachSlot([&](UIQuickslot& slot) { slot.OnQuickslotItemPicking(canReg); });
}

void UIQuickslotManager::EquipQuickslot(int slotId) {
    if (!IsQuickslotItemPicking()) return ClearQuickslotPicking(true);
    Ref<UIQuickslot> slot = FindSlot(slotId);
    // Only a skill is refused when the slot already holds it; the same item or consumable may be
    // sent again.
    bool isThere = slot && slot->Content() == _toSet && _toSet.entityType == eQuickSlotEntityType::Skill;
    if (!slot || isThere || !QuickslotContents::CanQuickslot(_toSet) || !HasLevelFor(_toSet)) {
        return UIManager::Instance().ShowSystemMessage(QuickslotContents::CannotBeInSlot);
    }
    // Sent before the clearing, which empties _toSet. The slot itself changes only when the
    // contents do, after the reply.
    SendSetQuickslot(slotId, _toSet, eQuickSlotActionType::Add);
    ClearQuickslotPicking(true);
    SetAllDeselect();
}

void UIQuickslotManager::SetRemoveButton(int slotId) {
    Ref<UIQuickslot> slot = FindSlot(slotId);
    // An empty slot counts as no choice, since there is nothing to move or remove.
    if (slot && slot->IsEmptySlot()) slot = nullptr;
    _chosenSlotId = slot ? slotId : -1;
    _chosen = slot ? slot->Content() : QuickInfos();
    for (const Ref<UIQuickslotContainer>& container : _containers) {
        // Both containers are told, and the one without the id gets null and hides its buttons.
        // For id 30 the left one gets null and the right one its slot 5.
        if (container) container->ShowRemove(container->FindSlot(_chosenSlotId));
    }
    // The buttons appear where it is.
    if (Ref<UIHUDChatting> chat = UIManager::Find<UIHUDChatting>()) chat->SetCovered(static_cast<bool>(slot));
}

void UIQuickslotManager::CheckChoice() {
    // The contents are compared, not the ids: the choice ends when the slot holds something else,
    // but a change of its automatic use alone keeps it.
    if (QuickslotContents::Instance().At(_chosenSlotId).content != _chosen) SetRemoveButton(-1);
}

void UIQuickslotManager::SetAllDeselect() {
    UIManager& ui = UIManager::Instance();
    if (Ref<UIWidgetInventory> bag = ui.GetActiveUI<UIWidgetInventory>()) bag->DeselectAll();
    if (Ref<UIWidgetSkill> book = ui.GetActiveUI<UIWidgetSkill>()) book->SetAllDeselect();
}

bool UIQuickslotManager::IsModifyMode() {
    // A hidden canvas hides them, too.
    auto isShown = [](const Ref<UIBase>& window) { return window && window->IsActive(); };
    return isShown(UIManager::Find<UIWidgetInventory>()) || isShown(UIManager::Find<UIWidgetSkill>());
}

bool UIQuickslotManager::HasLevelFor(const QuickInfos& info) {
    // Skills pass without a look at the level; for the rest the item's row gives the lowest level,
    // which itself is enough.
    return info.entityType == eQuickSlotEntityType::Skill ||
           ZonePlayer::Instance().Level() >= CellOf(info.ItemRow(), &ItemData::UseLvLimit);
}

}
