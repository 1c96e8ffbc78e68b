/*
 * Shows the two health potions and lets a touch swap them. ChangePotion checks the level and
 * starts CoAnimation, which stores the new choice partway through the clip, refills both views by
 * SetPotionSlotData and finally lets Rest put the elements back. So the views keep their places
 * between swaps and exchange their items instead. While shown, it also follows the renewed slots,
 * the bag and the character's level.
 */
#include "client/features/quickslots/UIHUDPotionSlot.h"

#include "client/core/text/Localization.h"
#include "client/core/util/BitFlag.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/quickslots/HUDPotionSlotComponents.h"
#include "client/features/quickslots/QuickslotContents.h"
#include "client/features/quickslots/UIQuickslotConsumeItem.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/PlayerAlarms.h"
#include "client/player/PlayerInfo.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Lists.h"
#include "engine/motion/ClipPlayer.h"

namespace vanta {

REGISTER_KIND(UIHUDPotionSlot, "UI/Quickslots/UIHUDPotionSlot.prefab");

namespace {

// `Value1` is the item id of the small potion; the code here takes a potion with another id for
// the greater one.
const ConstantConfig& HPPotions() {
    return DataManager::Get<LoaderConstantConfig>().Expect("HPPotionSlot");
}

}

void UIHUDPotionSlot::SetPotionSlotData() {
    InventoryManager& bag = InventoryManager::Instance();
    _consumeFrontItem->SetData(bag.GetOrCreateStackcountItemData(GetHPPotionID(false)));
    _consumeBackItem->SetData(bag.GetOrCreateStackcountItemData(GetHPPotionID(true)));
    SetActive("img_auto", VantaOptions::control.UseAutoHPPotion);
    // Comes last, since it asks the two views for the ids they have just been given.
    RefreshDisabled();
}

void UIHUDPotionSlot::OnUpdateCount(const std::vector<std::shared_ptr<InstanceItem>>& items) {
    for (Ref<UIQuickslotConsumeItem> potion : {_consumeFrontItem, _consumeBackItem}) {
        auto* changed = FindBy(items, potion->GetItemID(), &InstanceItem::itemId);
        // The changed items may include neither potion. RefreshDisabled then reads the totals from
        // the bag, not from this list.
        if (!changed) continue;
        potion->OnItemChanged(**changed);
    }
    RefreshDisabled();
}

bool UIHUDPotionSlot::IsHPMiddlePotionOpenLevel(bool bClick) {
    int32_t level = DataManager::Get<LoaderConstantConfig>().Expect("HPMiddlePotionOpenLevel").Value1;
    // The level itself is enough: with 30 in the table, a `TopLevel` of 30 opens the potion and 29
    // does not.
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

int UIHUDPotionSlot::GetHPPotionSize(int32_t potionId) {
    return potionId == HPPotions().Value1 ? 1 : 2;
}

void UIHUDPotionSlot::Choose(bool isSmall) {
    // Stored first, because GetHPPotionID(false) below must already give the new choice. Without a
    // player in a zone the choice is kept all the same, and just the alarm is left out.
    QuickslotAutoUse::ChooseHPPotion(isSmall);
    // The alarm has counted the other one so far.
    ZonePlayer* player = ZonePlayer::Existing();
    int64_t count = InventoryManager::Instance().GetItemStackCount(GetHPPotionID(false));
    if (player) player->Alarms().CheckHPPotionAlram(count);
}

void UIHUDPotionSlot::Init() {
    _consumeFrontItem = Element<UIQuickslotConsumeItem>("img_potion");
    _consumeBackItem = Element<UIQuickslotConsumeItem>("img_back_potion");
    // Both views get the same action, so it does not matter which of the two potions is touched.
    _consumeFrontItem->useItemOverrideAction = _consumeBackItem->useItemOverrideAction = [this] { ChangePotion(); };
}

void UIHUDPotionSlot::OnShow() {
    ListenWhileShown(QuickslotContents::Instance().OnRenewed, [this] { SetPotionSlotData(); });
    ListenWhileShown(InventoryManager::Instance().OnItemsChanged,
                     [this](const InventoryManager::Items& items) { OnUpdateCount(items); });
    SetPotionSlotData();
    // CoAnimation hides `img_backHP` and leaves it to Rest to show it again, so the display starts
    // from the resting state here.
    Rest();
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!pc) return;
    ListenWhileShown(pc->CharacterInfo.OnCharacterInfoChangeDel, [this](CharacterInfo&, eUserActorDirtyFlag flag) {
        if (BitFlag::Is(flag, eUserActorDirtyFlag::Levelup)) CheckMiddlePotionOpen();
    });
}

// A potion is greyed out when the bag has none, and the greater one also below its level: five of
// them at too low a level still count as disabled. The level is asked without a message, since
// this runs on bag changes, not on a touch.
void UIHUDPotionSlot::RefreshDisabled() {
    auto isDisabled = [](const UIQuickslotConsumeItem& potion) {
        int32_t id = potion.GetItemID();
        return InventoryManager::Instance().GetItemStackCount(id) == 0 ||
               (id != HPPotions().Value1 && !IsHPMiddlePotionOpenLevel(false));
    };
    SetActive("img_disable", isDisabled(*_consumeFrontItem));
    SetActive("img_back_disable", isDisabled(*_consumeBackItem));
}

void UIHUDPotionSlot::ChangePotion() {
    // The level comes first, so a touch below it brings the message. A touch during a running swap
    // is ignored; otherwise the choice would flip back halfway.
    if (IsHPMiddlePotionOpenLevel(true) && !_coAni.Running()) StartRoutine(_coAni, CoAnimation());
}

Routine UIHUDPotionSlot::CoAnimation() {
    // Its share of the clip, at whose end each potion is in the other one's place.
    constexpr float PotionChangePoint = 0.8f;
    Ref<ClipPlayer> player = Element<ClipPlayer>("ani_contents");
    const Asset<AnimationClip>& clip = player->DefaultClip();
    SetActive("img_backHP", false);
    player->Play();
    // A clip of 0.5 seconds waits 0.4 before the choice changes and plays on for the last 0.1.
    // Without a clip the change comes with no delay.
    co_await Seconds(clip ? static_cast<float>(clip->Length()) * PotionChangePoint : 0);
    Choose(!VantaOptions::control.UseSmallHPPotion);
    SetPotionSlotData();
    // The clip moves the elements until it ends, so Rest must wait for it.
    co_await While([player] { return player->IsPlaying(); });
    Rest();
}

// Takes back what the clip has moved. After a swap the views already hold each other's items, so
// the chosen potion stays in front although the elements return to their first places.
void UIHUDPotionSlot::Rest() {
    UIBaseFunction::MoveChildAnimationAll(Element("ani_contents"), 0);
    Element<HUDPotionSlotComponents>("ani_contents")->ChangeSibling(2);
    SetActive("img_backHP", true);
}

}
