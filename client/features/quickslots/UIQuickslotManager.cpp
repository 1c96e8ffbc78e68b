#include "client/features/quickslots/UIQuickslotManager.h"

#include <functional>

#include "client/combat/SkillInfoManager.h"
#include "client/core/Neighbours.h"
#include "client/features/hud/UIHUDClassInfo.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/quickslots/UIHUDPotionSlot.h"
#include "client/features/quickslots/UIQuickslotContainer.h"
#include "client/features/quickslots/UIQuickslotSkill.h"
#include "client/features/skills/UIWidgetSkill.h"
#include "client/net/NetworkManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Clock.h"

namespace vanta {
namespace {

using Type = eQuickSlotEntityType;
using Action = eQuickSlotActionType;

constexpr std::string_view ManagerObject = "QuickslotManager";
constexpr int SlotsInRow = UIQuickslotContainer::_SLOT_PER_SET_;
// In seconds.
constexpr float TimeAfterPvP = 60;

void UpdateSkillCard(int32_t skillId) {
    if (Ref<UIWidgetSkill> book = UIManager::Find<UIWidgetSkill>()) book->UpdateSkillslot(skillId);
}

}

Ref<UIQuickslotManager> UIQuickslotManager::Find() {
    UIManager* ui = UIManager::Existing();
    Ref<SceneObject> object = ui ? ui->Object().Child(ManagerObject) : nullptr;
    return object ? object->Get<UIQuickslotManager>() : nullptr;
}

void UIQuickslotManager::CreateQuickslotUI() {
    UIManager& ui = UIManager::Instance();
    Ref<UIQuickslotManager> manager = Find();
    if (!manager) manager = SceneObject::Create(ManagerObject, &ui.Object())->Add<UIQuickslotManager>();
    auto add = [manager](UIQuickslotContainer& container) {
        manager ? manager->AddContainer(container) : container.Close();
    };
    for (int i = 0; i < 2; ++i) ui.CreateUIAsync<UIQuickslotContainer>(add, false);
    ui.CreateUIAsync<UIHUDPotionSlot>([manager](UIHUDPotionSlot& potions) {
        if (!manager) return;
        manager->_potionSlot = &potions;
        if (manager->IsResourceReady()) potions.SetPotionSlotData();
    });
}

void UIQuickslotManager::DeleteQuickslot() {
    Ref<UIQuickslotManager> manager = Find();
    if (!manager) return;
    for (const Ref<UIQuickslotContainer>& container : manager->_containers) {
        if (container) container->DeleteSelf();
    }
    if (manager->_potionSlot) manager->_potionSlot->DeleteSelf();
    manager->Object().Destroy();
}

void UIQuickslotManager::SetQuickslot(const std::vector<QuickSlotPacket>& slots) {
    _coAutoClose.Stop();
    FillSlots(slots);
}

void UIQuickslotManager::FillSlots(const std::vector<QuickSlotPacket>& slots) {
    ForEachSlot([](UIQuickslot& slot) { slot.Clear(); });
    _autoUse.Clear();
    AddEvent();
    SkillInfoManager& skills = SkillInfoManager::Instance();
    // It may be another character, without some of the slots.
    skills.ResetQuickSlotAuto();
    for (const QuickSlotPacket& slot : slots) {
        SkillInfo* skill = slot.entityType == Type::Skill ? skills.GetPlayerSkill(slot.entityId) : nullptr;
        if (skill) {
            skill->IsAuto = slot.isAuto;
            skill->quickSlotIndex = slot.quickSlotIndex;
        }
        if (slot.entityType == Type::ConsumeItem && slot.isAuto) _autoUse.AddAutoConsume(slot.entityId, false);
    }
    skills.UpdateSlotSkill();
    StartRoutine(_setSlotWait, SetSlotsCo(slots));
}

void UIQuickslotManager::OnReconnected(const std::vector<QuickSlotPacket>& slots) {
    if (!slots.empty()) return FillSlots(slots);
    AddEvent();
    ForEachSlot([](UIQuickslot& slot) { slot.Refresh(); });
    if (_potionSlot) _potionSlot->SetPotionSlotData();
}

void UIQuickslotManager::SetQuickslot(const SC_QuickSlotAction* reply) {
    if (!reply) {
        // An icon may have been pulled.
        ForEachSlot([](UIQuickslot& slot) { slot.SetAuto(slot.IsAuto()); });
        return SetAllDeselect();
    }
    Action action = reply->actionType;
    if (action == Action::Add || action == Action::Remove) {
        for (int id : {reply->removedSlotIndex, reply->slotIndex}) {
            Ref<UIQuickslot> slot = FindSlot(id);
            if (!slot) continue;
            Release(*slot);
            if (action == Action::Remove || id == reply->removedSlotIndex) slot->Clear();
        }
    }
    SkillInfoManager& skills = SkillInfoManager::Instance();
    SkillInfo* skill = reply->entityType == Type::Skill ? skills.GetPlayerSkill(reply->entityId) : nullptr;
    if (skill && action != Action::Add) {
        skill->IsAuto = action == Action::AutoOn;
        skill->quickSlotIndex = reply->slotIndex;
    }
    skills.UpdateSlotSkill();
    if (skill) UpdateSkillCard(reply->entityId);
    if (reply->entityType == Type::ConsumeItem) {
        if (action == Action::AutoOn) _autoUse.AddAutoConsume(reply->entityId, true);
        if (action == Action::AutoOff) StopAutoConsume(reply->entityId);
    }

    if (action == Action::Add) {
        SetSlot({reply->slotIndex, reply->entityType, reply->itemSerial, reply->entityId});
    } else if (Ref<UIQuickslot> slot = FindSlot(reply->slotIndex)) {
        slot->SetAuto(action == Action::AutoOn);
    }
    if (!IsQuickslotItemPicking()) SetAllDeselect();
    SetRemoveButton(-1);
}

void UIQuickslotManager::QuickslotClear() {
    ForEachSlot([](UIQuickslot& slot) {
        slot.SlotRemove();
        slot.Clear();
    });
    _autoUse.Clear();
}

Ref<UIQuickslot> UIQuickslotManager::FindSlot(int slotIndex) const {
    for (const Ref<UIQuickslotContainer>& container : _containers) {
        if (Ref<UIQuickslot> slot = container ? container->FindSlot(slotIndex) : nullptr) return slot;
    }
    return {};
}

Ref<UIQuickslot> UIQuickslotManager::FindSlot(eQuickSlotEntityType entityType, int32_t entityId) const {
    Ref<UIQuickslot> found;
    ForEachSlot([&](UIQuickslot& slot) {
        if (!found && slot.Holds(entityType, entityId)) found = &slot;
    });
    return found;
}

AwaitedReply UIQuickslotManager::SendSetQuickslot(int slotId, const QuickInfos& info, eQuickSlotActionType action) {
    return NetworkManager::Instance().Send(
        CS_QuickSlotAction{info.itemSerial, info.entityId, info.entityType, slotId, action});
}

void UIQuickslotManager::RemoveSkillSlot(int32_t skillId) const {
    ForEachSlot([&](UIQuickslot& slot) {
        if (slot.Holds(Type::Skill, skillId)) slot.SlotRemove();
    });
}

AwaitedReply UIQuickslotManager::SetAutoOff(eQuickSlotEntityType entityType, int32_t entityId) {
    Ref<UIQuickslotManager> slots = Find();
    Ref<UIQuickslot> slot = slots ? slots->FindSlot(entityType, entityId) : nullptr;
    return slot ? SendSetQuickslot(slot->SlotID, slot->Content(), Action::AutoOff) : AwaitedReply();
}

void UIQuickslotManager::OnActiveQuickSlot(int index, bool extend) const {
    if (index < 0 || index >= 2 * SlotsInRow || (extend && !IsExpandedQuickslot())) return;
    const Ref<UIQuickslotContainer>& container = GetContainer(index < SlotsInRow);
    if (!container) return;
    int row = extend ? UIQuickslotContainer::_SET_ : container->CurrentSlotPage();
    container->GetSlotByIndex(row * SlotsInRow + index % SlotsInRow)->OnActiveSlot();
}

void UIQuickslotManager::OnUpdateItem(const QuickslotAutoUse::Items& items) {
    if (!IsResourceReady()) return;
    for (const std::shared_ptr<InstanceItem>& item : items) {
        ForEachSlot([&](UIQuickslot& slot) { slot.OnItemUpdate(item); });
    }
    if (_potionSlot) _potionSlot->OnUpdateCount(items);
    _autoUse.OnUpdateItem(items);
}

void UIQuickslotManager::OnModelReload() const {
    ForEachSkill(&UIQuickslotSkill::OnSkillUsableChange);
}

void UIQuickslotManager::SetSlotAutoColor(bool canAutoField) const {
    ForEachSlot([&](UIQuickslot& slot) { slot.OnAreaChange(canAutoField); });
}

void UIQuickslotManager::UpdatePotionSlotAutoData() const {
    if (_potionSlot) _potionSlot->SetPotionSlotData();
}

bool UIQuickslotManager::IsExpandedQuickslot() const {
    const Ref<UIQuickslotContainer>& right = GetContainer(false);
    return right && right->IsActiveTopQuickslot();
}

void UIQuickslotManager::ToggleExpandQuickslot() {
    _coAutoClose.Stop();
    ExpandQuickslot(VantaOptions::control.QuickSlotExpend || !IsExpandedQuickslot());
    // Both have the same state.
    if (const Ref<UIQuickslotContainer>& right = GetContainer(false)) right->SaveQuickslotPreferences();
}

void UIQuickslotManager::ExpandForPvP() {
    _closeTime = TimeAfterPvP;
    // If the player has expanded it, it stays.
    if (IsExpandedQuickslot()) return;
    ExpandQuickslot(true);
    StartRoutine(_coAutoClose, CloseAfterPvP());
}

void UIQuickslotManager::AddContainer(UIQuickslotContainer& container) {
    for (bool isLeft : {false, true}) {
        if (_containers[isLeft]) continue;
        container.SetLeftOrRight(isLeft);
        _containers[isLeft] = &container;
        return;
    }
    // The HUD has been created again.
    container.Close();
}

void UIQuickslotManager::AddEvent() {
    _events.clear();
    SkillInfoManager& skills = SkillInfoManager::Instance();
    auto tell = [this](Event<int32_t>& event, auto step) {
        _events.push_back(event.Subscribe(Guarded([this, step](int32_t skillId) {
            ForEachSkill([&](UIQuickslotSkill& view) { std::invoke(step, view, skillId); });
        })));
    };
    auto clear = [](UIQuickslotSkill& view, int32_t) { view.SetSkillReserveClear(); };
    tell(skills.EventOnSkillReserve, &UIQuickslotSkill::SetSkillReserve);
    tell(skills.EventOnSkillReady, &UIQuickslotSkill::SetSkillReserve);
    tell(skills.EventOnSkillStart, &UIQuickslotSkill::SetSkillStart);
    tell(skills.EventOnSkillReserveClear, clear);
    tell(skills.EventOnSkillReadyClear, clear);
    _events.push_back(skills.EventOnSkillUse.Subscribe(Guarded([this](int32_t skillId) { OnSkillUse(skillId); })));

    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!pc) return;
    _events.push_back(
        pc->onCanUseChanged.Subscribe(Guarded([this](bool) { ForEachSkill(&UIQuickslotSkill::OnSkillUsableChange); })));
    _events.push_back(pc->seControl.OnSkillBuff.Subscribe(Guarded(
        [this](const SkillBuffInstance& buff, eOnSkillBuffType change) { _autoUse.OnSkillBuffUpdate(buff, change); })));
}

template <class Do>
void UIQuickslotManager::ForEachSlot(Do action) const {
    for (const Ref<UIQuickslotContainer>& container : _containers) {
        if (!container) continue;
        for (const Ref<UIQuickslot>& slot : container->GetAllSlots()) action(*slot);
    }
}

template <class Do>
void UIQuickslotManager::ForEachSkill(Do action) const {
    ForEachSlot([&](UIQuickslot& slot) {
        if (slot.SkillView()) std::invoke(action, *slot.SkillView());
    });
}

Routine UIQuickslotManager::SetSlotsCo(std::vector<QuickSlotPacket> slots) {
    while (!IsResourceReady()) co_await NextFrame();
    for (const QuickSlotPacket& slot : slots) SetSlot(slot);
    if (_potionSlot) _potionSlot->SetPotionSlotData();
    _autoUse.InvokeAutoUseItemAll();
}

void UIQuickslotManager::SetSlot(const QuickSlotPacket& packet) const {
    Ref<UIQuickslot> slot = FindSlot(packet.quickSlotIndex);
    if (!slot) return;
    slot->SetAuto(packet.isAuto);
    if (packet.entityType == Type::Item) {
        InventoryManager::ItemPtr item = InventoryManager::Instance().GetItem(packet.itemSerial);
        if (item && !item->CanUseItem(GamePlayer::Get().CharacterClass())) {
            return UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_NotEquipQickSlot");
        }
    }
    slot->SetContent({packet.entityType, packet.entityId, packet.itemSerial});
}

void UIQuickslotManager::Release(const UIQuickslot& slot) {
    const QuickInfos& content = slot.Content();
    if (content.entityType == Type::ConsumeItem) StopAutoConsume(content.entityId);
    if (content.entityType != Type::Skill) return;
    if (SkillInfo* skill = SkillInfoManager::Instance().GetPlayerSkill(content.entityId)) skill->IsAuto = false;
    UpdateSkillCard(content.entityId);
}

void UIQuickslotManager::StopAutoConsume(int32_t itemId) {
    _autoUse.RemoveAutoConsume(itemId);
    // It may be the potion that is drunk automatically, slot or not.
    if (_potionSlot) _potionSlot->SetPotionSlotData();
}

void UIQuickslotManager::OnSkillUse(int32_t skillId) const {
    ForEachSkill([&](UIQuickslotSkill& view) { view.SetCooldown(skillId); });
    UpdateSkillCard(skillId);
}

void UIQuickslotManager::ExpandQuickslot(bool expand) const {
    if (expand == IsExpandedQuickslot()) return;
    for (const Ref<UIQuickslotContainer>& container : _containers) {
        if (container) container->SetActiveTopQuickslot(expand);
    }
    if (Ref<UIHUDClassInfo> badge = UIManager::Find<UIHUDClassInfo>()) badge->OnExpanded();
}

Routine UIQuickslotManager::CloseAfterPvP() {
    while (ZonePlayer::FindPC() && ZonePlayer::Instance().Battles().IsPvPState()) co_await NextFrame();
    // Another blow gives it its whole time again.
    while (_closeTime > 0) {
        co_await NextFrame();
        _closeTime -= Clock::FrameTime();
    }
    ExpandQuickslot(VantaOptions::control.QuickSlotExpend);
}

}
