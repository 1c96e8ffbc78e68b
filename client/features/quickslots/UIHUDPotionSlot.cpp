#include "client/features/quickslots/UIHUDPotionSlot.h"

#include <utility>

#include "client/core/Client.h"
#include "client/core/text/Localization.h"
#include "client/core/util/BitFlag.h"
#include "client/core/util/DevicePrefs.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/quickslots/HUDPotionSlotComponents.h"
#include "client/features/quickslots/UIQuickslot.h"
#include "client/features/quickslots/UIQuickslotConsumeItem.h"
#include "client/features/quickslots/UIQuickslotManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/PlayerInfo.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"
#include "engine/motion/ClipPlayer.h"

namespace vanta {

REGISTER_KIND(UIHUDPotionSlot, "UI/Quickslots/UIHUDPotionSlot.prefab");

namespace {

const ConstantConfig& HPPotions() {
    return DataManager::Get<LoaderConstantConfig>().Expect("HPPotionSlot");
}

}

void UIHUDPotionSlot::SetPotionSlotData() {
    LoadPotionData();
    SavePotionData();
    SetAuto();
    ShowPotions();
}

void UIHUDPotionSlot::OnUpdateCount(const std::vector<std::shared_ptr<InstanceItem>>& items) {
    for (Ref<UIQuickslotConsumeItem> potion : {_consumeFrontItem, _consumeBackItem}) {
        auto* changed = FindBy(items, potion->GetItemID(), &InstanceItem::itemId);
        if (!changed) continue;
        potion->RefreshCountAndCooldown(**changed);
    }
    RefreshDisabled();
}

bool UIHUDPotionSlot::IsHPMiddlePotionOpenLevel(bool bClick) {
    int32_t level = DataManager::Get<LoaderConstantConfig>().Expect("HPMiddlePotionOpenLevel").Value1;
    bool isOpen = PlayerInfo::Instance().TopLevel >= level;
    if (!isOpen && bClick) {
        UIManager::Instance().ShowSystemMessage(
            Localization::Format("SystemMessage_HPMiddlePotionOpenLevel_Under", level));
    }
    return isOpen;
}

void UIHUDPotionSlot::CheckMiddlePotionOpen() {
    if (IsHPMiddlePotionOpenLevel(false)) RefreshDisabled();
}

int32_t UIHUDPotionSlot::GetHPPotionID(bool inverse) {
    return VantaOptions::control.UseSmallHPPotion != inverse ? HPPotions().Value1 : HPPotions().Value2;
}

int UIHUDPotionSlot::GetHPPotionSize(int32_t potionId) {
    return potionId == HPPotions().Value1 ? 1 : 2;
}

void UIHUDPotionSlot::Choose(bool isSmall) {
    VantaOptions::control.UseSmallHPPotion = isSmall;
    VantaOptions::control.Apply();
    SavePotionData();
}

void UIHUDPotionSlot::Init() {
    _consumeFrontItem = Element<UIQuickslotConsumeItem>("img_potion");
    _consumeBackItem = Element<UIQuickslotConsumeItem>("img_back_potion");
    _consumeFrontItem->useItemOverrideAction = _consumeBackItem->useItemOverrideAction = [this] { ChangePotion(); };
}

void UIHUDPotionSlot::OnShow() {
    LoadPotionData();
    ShowPotions();
    Rest();
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!pc) return;
    ListenWhileShown(pc->CharacterInfo.OnCharacterInfoChangeDel, [this](CharacterInfo&, eUserActorDirtyFlag flag) {
        if (BitFlag::Is(flag, eUserActorDirtyFlag::Levelup)) CheckMiddlePotionOpen();
    });
}

std::string UIHUDPotionSlot::PreferenceKey() {
    const AccountInfo& account = Client::Account();
    return Format("{0}_{1}_{2}", "HUDPotionSlot_", account.UID(), account.CurrentSelectCharacterID());
}

void UIHUDPotionSlot::LoadPotionData() {
    int64_t character = Client::Account().CurrentSelectCharacterID();
    if (std::exchange(_prevCharId, character) == character) return;
    Choose(DevicePrefs::GetString(PreferenceKey()) != "false");
}

void UIHUDPotionSlot::SavePotionData() {
    DevicePrefs::SetString(PreferenceKey(), VantaOptions::control.UseSmallHPPotion ? "true" : "false");
}

void UIHUDPotionSlot::ShowPotions() {
    InventoryManager& bag = InventoryManager::Instance();
    _consumeFrontItem->SetData(bag.GetOrCreateStackcountItemData(GetHPPotionID(false)));
    _consumeBackItem->SetData(bag.GetOrCreateStackcountItemData(GetHPPotionID(true)));
    RefreshDisabled();
}

void UIHUDPotionSlot::RefreshDisabled() {
    auto isDisabled = [](const UIQuickslotConsumeItem& potion) {
        int32_t id = potion.GetItemID();
        return InventoryManager::Instance().GetItemStackCount(id) == 0 ||
               (id != HPPotions().Value1 && !IsHPMiddlePotionOpenLevel(false));
    };
    SetActive("img_disable", isDisabled(*_consumeFrontItem));
    SetActive("img_back_disable", isDisabled(*_consumeBackItem));
}

void UIHUDPotionSlot::SetAuto() {
    bool isAuto = VantaOptions::control.UseAutoHPPotion;
    if (Ref<UIQuickslotManager> slots = UIQuickslotManager::Find()) {
        slots->AutoUse().AutoConsumePotion(isAuto, GetHPPotionID(false));
        // The other one may be in a slot that is automatic.
        Ref<UIQuickslot> other = slots->FindSlot(eQuickSlotEntityType::ConsumeItem, GetHPPotionID(true));
        if (isAuto && !(other && other->IsAuto())) slots->AutoUse().AutoConsumePotion(false, GetHPPotionID(true));
    }
    SetActive("img_auto", isAuto);
}

void UIHUDPotionSlot::ChangePotion() {
    if (IsHPMiddlePotionOpenLevel(true) && !_coAni.Running()) StartRoutine(_coAni, CoAnimation());
}

Routine UIHUDPotionSlot::CoAnimation() {
    // Its share of the clip, at whose end each potion is in the other one's place.
    constexpr float PotionChangePoint = 0.8f;
    Ref<ClipPlayer> player = Element<ClipPlayer>("ani_contents");
    const Asset<AnimationClip>& clip = player->DefaultClip();
    SetActive("img_backHP", false);
    player->Play();
    co_await Seconds(clip ? static_cast<float>(clip->Length()) * PotionChangePoint : 0);
    Choose(!VantaOptions::control.UseSmallHPPotion);
    SetAuto();
    ShowPotions();
    co_await While([player] { return player->IsPlaying(); });
    Rest();
}

void UIHUDPotionSlot::Rest() {
    UIBaseFunction::MoveChildAnimationAll(Element("ani_contents"), 0);
    Element<HUDPotionSlotComponents>("ani_contents")->ChangeSibling(2);
    SetActive("img_backHP", true);
}

}
