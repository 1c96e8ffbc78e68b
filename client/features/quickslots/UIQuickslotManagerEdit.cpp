// Editing the slots: what the player picks elsewhere goes into one, or two exchange what they hold.

#include "client/combat/SkillInfoManager.h"
#include "client/core/Neighbours.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/chat/world/UIHUDChatting.h"
#include "client/features/inventory/UIWidgetInventory.h"
#include "client/features/quickslots/UIQuickslotContainer.h"
#include "client/features/quickslots/UIQuickslotManager.h"
#include "client/features/skills/UIWidgetSkill.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"

namespace vanta {
namespace {

constexpr int CannotBeInSlot = 300;

}

void UIQuickslotManager::NotifyQuickslot(bool active, bool forceOff) {
    if (!active && !forceOff && IsModifyMode()) return;
    ForEachSlot([&](UIQuickslot& slot) { slot.OnChangeModifyMode(active); });
    SetRemoveButton(-1);
    if (!active) ClearQuickslotPicking(true);
}

void UIQuickslotManager::SetQuickslotPicking(const InstanceItem& item) {
    bool isConsumed = CellOf(item.itemData(), &ItemData::ItemCategory) == eItemCategory::Consume;
    if (isConsumed) return SetQuickslotPicking({eQuickSlotEntityType::ConsumeItem, item.itemId});
    SetQuickslotPicking({eQuickSlotEntityType::Item, item.itemId, item.serial});
}

void UIQuickslotManager::SetQuickslotPicking(const SkillInfo& skill) {
    SetQuickslotPicking({eQuickSlotEntityType::Skill, skill.SkillBaseId()});
}

void UIQuickslotManager::SetQuickslotPicking(const QuickInfos& info) {
    ClearQuickslotPicking(CanQuickslot(info) && HasLevelFor(info));
    _toSet = info;
}

void UIQuickslotManager::ClearQuickslotPicking(bool canReg) {
    _toSet = {};
    SetRemoveButton(-1);
    ForEachSlot([&](UIQuickslot& slot) { slot.OnQuickslotItemPicking(canReg); });
}

void UIQuickslotManager::EquipQuickslot(int slotId) {
    if (!IsQuickslotItemPicking()) return ClearQuickslotPicking(true);
    Ref<UIQuickslot> slot = FindSlot(slotId);
    bool isThere = slot && slot->Content() == _toSet && _toSet.entityType == eQuickSlotEntityType::Skill;
    if (!slot || isThere || !CanQuickslot(_toSet) || !HasLevelFor(_toSet)) {
        return UIManager::Instance().ShowSystemMessage(CannotBeInSlot);
    }
    SendSetQuickslot(slotId, _toSet, eQuickSlotActionType::Add);
    ClearQuickslotPicking(true);
    SetAllDeselect();
}

void UIQuickslotManager::MoveQuickslot(int fromId, int toId) const {
    Ref<UIQuickslot> from = FindSlot(fromId);
    Ref<UIQuickslot> to = FindSlot(toId);
    if (!from || !to) return;
    QuickInfos moved = from->Content();
    QuickInfos replaced = to->Content();
    // If one of them could not be put into the other slot, it would be lost.
    if (!CanQuickslot(moved) || !(replaced.IsEmpty() || CanQuickslot(replaced))) {
        return UIManager::Instance().ShowSystemMessage(CannotBeInSlot);
    }
    if (!replaced.IsEmpty()) SendSetQuickslot(fromId, replaced, eQuickSlotActionType::Add);
    SendSetQuickslot(toId, moved, eQuickSlotActionType::Add);
}

void UIQuickslotManager::SetRemoveButton(int slotId) {
    Ref<UIQuickslot> slot = FindSlot(slotId);
    if (slot && slot->IsEmptySlot()) slot = nullptr;
    _chosenSlotId = slot ? slotId : -1;
    _chosen = slot ? slot->Content() : QuickInfos();
    for (const Ref<UIQuickslotContainer>& container : _containers) {
        if (container) container->ShowRemove(container->FindSlot(_chosenSlotId));
    }
    // The buttons appear where it is.
    if (Ref<UIHUDChatting> chat = UIManager::Find<UIHUDChatting>()) chat->SetCovered(static_cast<bool>(slot));
}

void UIQuickslotManager::CheckChoice() {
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

bool UIQuickslotManager::CanQuickslot(const QuickInfos& info) {
    if (info.entityType == eQuickSlotEntityType::Skill) {
        const SkillInfo* skill = SkillInfoManager::Instance().GetPlayerSkill(info.entityId);
        return skill && skill->CanQuickslot();
    }
    Row<ItemData> row = info.ItemRow();
    return !info.IsEmpty() && row && row->QuickSlotUse &&
           DataManager::Get<LoaderItemData>().IsEnableUse(info.entityId, GamePlayer::Get().CharacterClass());
}

bool UIQuickslotManager::HasLevelFor(const QuickInfos& info) {
    return info.entityType == eQuickSlotEntityType::Skill ||
           ZonePlayer::Instance().Level() >= CellOf(info.ItemRow(), &ItemData::UseLvLimit);
}

}
