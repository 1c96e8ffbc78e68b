/*
 * Keeps the quick slots of the HUD in step with their contents and passes actions on to them.
 * CreateQuickslotUI puts the manager under the UI manager and starts to load two containers and
 * the potions, which arrive later, so code here has to cope with a container that is still null.
 * Once enabled, it redraws the slots after replies and renewals of QuickslotContents and tells
 * them about changes in the bag. When another player hits, it can unfold the upper row, and a
 * routine folds it again later.
 */
#include "client/features/quickslots/UIQuickslotManager.h"

#include "client/core/Client.h"
#include "client/features/hud/UIHUDClassInfo.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/quickslots/UIHUDPotionSlot.h"
#include "client/features/quickslots/UIQuickslotContainer.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "engine/base/Clock.h"

namespace vanta {
namespace {

constexpr std::string_view ManagerObject = "QuickslotManager";
constexpr int SlotsInRow = UIQuickslotContainer::_SLOT_PER_SET_;
// In seconds.
constexpr float TimeAfterPvP = 60;

}

Ref<UIQuickslotManager> UIQuickslotManager::Find() {
    UIManager* ui = UIManager::Existing();
    Ref<SceneObject> object = ui ? ui->Object().Child(ManagerObject) : nullptr;
    return object ? object->Get<UIQuickslotManager>() : nullptr;
}

void UIQuickslotManager::CreateQuickslotUI() {
    UIManager& ui = UIManager::Instance();
    Ref<UIQuickslotManager> manager = Find();
    // An existing manager is reused; containers that it has no place for are closed in
    // AddContainer.
    if (!manager) manager = SceneObject::Create(ManagerObject, &ui.Object())->Add<UIQuickslotManager>();
    auto add = [manager](UIQuickslotContainer& container) {
        // The HUD may be deleted while a template loads. The manager is null by then, and the late
        // container is closed.
        manager ? manager->AddContainer(container) : container.Close();
    };
    for (int i = 0; i < 2; ++i) ui.CreateUIAsync<UIQuickslotContainer>(add, false);
    ui.CreateUIAsync<UIHUDPotionSlot>([manager](UIHUDPotionSlot& potions) {
        if (manager) manager->_potionSlot = &potions;
    });
}

void UIQuickslotManager::DeleteQuickslot() {
    Ref<UIQuickslotManager> manager = Find();
    if (!manager) return;
    for (const Ref<UIQuickslotContainer>& container : manager->_containers) {
        if (container) container->DeleteSelf();
    }
    if (manager->_potionSlot) manager->_potionSlot->DeleteSelf();
    // The manager goes last, since the other objects are reached through its fields.
    manager->Object().Destroy();
}

void UIQuickslotManager::QuickslotClear() {
    ForEachSlot(&UIQuickslot::SlotRemove);
}

Ref<UIQuickslot> UIQuickslotManager::FindSlot(int slotIndex) const {
    for (const Ref<UIQuickslotContainer>& container : _containers) {
        if (Ref<UIQuickslot> slot = container ? container->FindSlot(slotIndex) : nullptr) return slot;
    }
    return {};
}

Ref<UIQuickslot> UIQuickslotManager::FindSlot(eQuickSlotEntityType entityType, int32_t entityId) const {
    return FindSlot(QuickslotContents::Instance().Find(entityType, entityId));
}

void UIQuickslotManager::RemoveSkillSlot(int32_t skillId) const {
    ForEachSlot([&](UIQuickslot& slot) {
        // SlotRemove only sends a request, so the contents do not change under this loop.
        if (slot.Holds(eQuickSlotEntityType::Skill, skillId)) slot.SlotRemove();
    });
}

void UIQuickslotManager::OnActiveQuickSlot(int index, bool extend) const {
    // Indexes run from 0 to 9, and the upper row reacts only while it is shown.
    if (index < 0 || index >= 2 * SlotsInRow || (extend && !IsExpandedQuickslot())) return;
    const Ref<UIQuickslotContainer>& container = GetContainer(index < SlotsInRow);
    if (!container) return;
    int row = extend ? UIQuickslotContainer::_SET_ : container->CurrentSlotPage();
    // Index 7 with page 2 shown means the right container and slot 2 * 5 + 7 % 5 = 12, which has
    // id 37. With `extend` the row is 4, and the slot 22.
    container->GetSlotByIndex(row * SlotsInRow + index % SlotsInRow)->OnActiveSlot();
}

void UIQuickslotManager::SetSlotAutoColor(bool canAutoField) const {
    ForEachSlot([&](UIQuickslot& slot) { slot.OnAreaChange(canAutoField); });
}

void UIQuickslotManager::UpdatePotionSlotAutoData() const {
    // The potion is chosen even if the potion slots have not loaded; if they have, they are
    // updated after the choice.
    QuickslotAutoUse::ChooseHPPotion(VantaOptions::control.UseSmallHPPotion);
    if (_potionSlot) _potionSlot->SetPotionSlotData();
}

bool UIQuickslotManager::IsExpandedQuickslot() const {
    const Ref<UIQuickslotContainer>& right = GetContainer(false);
    return right && right->IsActiveTopQuickslot();
}

void UIQuickslotManager::ToggleExpandQuickslot() {
    // The player's own choice replaces a pending automatic folding, which would otherwise undo it
    // later.
    _coAutoClose.Stop();
    // With the option on, the row is unfolded whatever its state, so the toggle cannot fold it.
    ExpandQuickslot(VantaOptions::control.QuickSlotExpend || !IsExpandedQuickslot());
    // Both have the same state.
    if (const Ref<UIQuickslotContainer>& right = GetContainer(false)) right->SaveQuickslotPreferences();
}

void UIQuickslotManager::ExpandForPvP() {
    // Set before the return below, because a routine that is already waiting reads this field, and
    // a new hit has to renew its time.
    _closeTime = TimeAfterPvP;
    // If the player has expanded it, it stays.
    if (IsExpandedQuickslot()) return;
    // This is not saved as the character's preference, as it is only temporary.
    ExpandQuickslot(true);
    StartRoutine(_coAutoClose, CloseAfterPvP());
}

void UIQuickslotManager::OnEnabled() {
    QuickslotContents& contents = QuickslotContents::Instance();
    // The old subscriptions are dropped first, so that enabling it again does not handle each
    // event twice.
    _events.clear();
    _events.push_back(contents.OnReplied.Subscribe(Guarded([this] {
        ForEachSlot(&UIQuickslot::Refresh);
        CheckChoice();
    })));
    // Unlike a reply, a renewal also follows the battles anew, for the player that exists by then.
    _events.push_back(contents.OnRenewed.Subscribe(Guarded([this] {
        ForEachSlot(&UIQuickslot::Refresh);
        CheckChoice();
        FollowBattles();
    })));
    // If there is no player yet, this does nothing, and the next renewal tries again.
    FollowBattles();
    _events.push_back(
        InventoryManager::Instance().OnItemsChanged.Subscribe(Guarded([this](const InventoryManager::Items& items) {
            ForEachSlot([&](UIQuickslot& slot) { slot.OnItemsChanged(items); });
        })));
}

void UIQuickslotManager::FollowBattles() {
    ZonePlayer* player = ZonePlayer::Existing();
    if (!player) return;
    // The assignment replaces the subscription to an earlier player. The option is read at each
    // hit, so a change of it counts from the next one.
    _hits = player->Battles().OnHitByPlayer.Subscribe(Guarded([this](int32_t) {
        if (VantaOptions::control.PvPQuickSlotAuto) ExpandForPvP();
    }));
}

void UIQuickslotManager::AddContainer(UIQuickslotContainer& container) {
    // The first container to load becomes the right one, at index 0, and the second the left one,
    // at index 1. The side is given before it is stored, so ForEachSlot meets only slots that have
    // their ids.
    for (bool isLeft : {false, true}) {
        if (_containers[isLeft]) continue;
        container.SetLeftOrRight(isLeft);
        _containers[isLeft] = &container;
        return;
    }
    // The HUD has been created again.
    container.Close();
}

void UIQuickslotManager::ForEachSlot(const std::function<void(UIQuickslot&)>& action) const {
    for (const Ref<UIQuickslotContainer>& container : _containers) {
        if (!container) continue;
        for (const Ref<UIQuickslot>& slot : container->GetAllSlots()) action(*slot);
    }
}

void UIQuickslotManager::ExpandQuickslot(bool expand) const {
    // The right container stands for both. Until it has loaded, the row counts as folded, and a
    // call to fold it does nothing.
    if (expand == IsExpandedQuickslot()) return;
    for (const Ref<UIQuickslotContainer>& container : _containers) {
        if (container) container->SetActiveTopQuickslot(expand);
    }
    if (Ref<UIHUDClassInfo> badge = UIManager::Find<UIHUDClassInfo>()) badge->OnExpanded();
}

Routine UIQuickslotManager::CloseAfterPvP() {
    // Remembered before the first wait, to be compared after the last one.
    int64_t character = Client::Account().CurrentSelectCharacterID();
    while (ZonePlayer::FindPC() && ZonePlayer::Instance().Battles().IsPvPState()) co_await NextFrame();
    // Another blow gives it its whole time again.
    while (_closeTime > 0) {
        co_await NextFrame();
        // The time runs down only after the PvP state has ended, so the row stays for the whole
        // fight.
        _closeTime -= Clock::FrameTime();
    }
    // Another one has a row of its own.
    if (Client::Account().CurrentSelectCharacterID() != character) co_return;
    // With the option on, the row is already unfolded and stays so.
    ExpandQuickslot(VantaOptions::control.QuickSlotExpend);
}

}
