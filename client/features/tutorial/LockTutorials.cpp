/*
 * Defines the individual guides, mostly as constructors that list scenes in the order the player
 * goes through them. A scene's number is its place in that list, so inserting or removing one
 * shifts the scenes after it, and code that checks for a certain step must follow. Missions that
 * are not about a plain item id override ReadMission to look up what their scenes need. The
 * pointing functions capture the guide and read its fields when their scene is shown, which is
 * after that lookup.
 */
#include "client/features/tutorial/LockTutorials.h"

#include <algorithm>
#include <utility>

#include "client/core/item/EnchantUtil.h"
#include "client/core/item/InstanceItem.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/crafting/LoaderCraftingData.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/bmstore/UIPopupBMStoreBuy.h"
#include "client/features/bmstore/UIWindowBMStore.h"
#include "client/features/character/UIWidgetStatEquips.h"
#include "client/features/crafting/UIScreenCraft.h"
#include "client/features/crafting/popups/UIPopupCraftResult.h"
#include "client/features/enchant/UIWindowEnchant.h"
#include "client/features/hud/UIAttackButton.h"
#include "client/features/hud/UIHUDExpAndDeviceState.h"
#include "client/features/hud/UIHUDHpMp.h"
#include "client/features/hud/menu/UIHUDMenu.h"
#include "client/features/hud/menu/UIHUDMenuDetail.h"
#include "client/features/inventory/UIWidgetInventory.h"
#include "client/features/pets/UIPetWindow.h"
#include "client/features/pets/draw/UIPopupPetDraw.h"
#include "client/features/quickslots/UIHUDPotionSlot.h"
#include "client/features/quickslots/UIQuickslotContainer.h"
#include "client/features/quickslots/UIQuickslotManager.h"
#include "client/features/skills/UIWidgetSkillDetail.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/input/UIJoystick.h"
#include "client/ui/UITopStateBar.h"

namespace vanta {

// Each guide is registered with the path of its own template, so a renamed template must be
// changed here too.
REGISTER_KIND(LockTutorialAttack, "UI/Tutorial/LockTutorialAttack.prefab");
REGISTER_KIND(LockTutorialBasic, "UI/Tutorial/LockTutorialBasic.prefab");
REGISTER_KIND(LockTutorialEquipItem, "UI/Tutorial/LockTutorialEquipItem.prefab");
REGISTER_KIND(LockTutorialEquipItem01, "UI/Tutorial/LockTutorialEquipItem01.prefab");
REGISTER_KIND(LockTutorialItemCraft, "UI/Tutorial/LockTutorialItemCraft.prefab");
REGISTER_KIND(LockTutorialItemEnchant, "UI/Tutorial/LockTutorialItemEnchant.prefab");
REGISTER_KIND(LockTutorialKillBoss, "UI/Tutorial/LockTutorialKillBoss.prefab");
REGISTER_KIND(LockTutorialKillMonster, "UI/Tutorial/LockTutorialKillMonster.prefab");
REGISTER_KIND(LockTutorialShopBuyItem, "UI/Tutorial/LockTutorialShopBuyItem.prefab");
REGISTER_KIND(LockTutorialSkill, "UI/Tutorial/LockTutorialSkill.prefab");
REGISTER_KIND(LockTutorialStatus, "UI/Tutorial/LockTutorialStatus.prefab");
REGISTER_KIND(LockTutorialSummonPet, "UI/Tutorial/LockTutorialSummonPet.prefab");
REGISTER_KIND(LockTutorialUseBuff, "UI/Tutorial/LockTutorialUseBuff.prefab");
REGISTER_KIND(LockTutorialUseConsume, "UI/Tutorial/LockTutorialUseConsume.prefab");
REGISTER_KIND(LockTutorialUsePotion, "UI/Tutorial/LockTutorialUsePotion.prefab");
REGISTER_KIND(LockTutorialUseRecall, "UI/Tutorial/LockTutorialUseRecall.prefab");
REGISTER_KIND(LockTutorialZoneMove, "UI/Tutorial/LockTutorialZoneMove.prefab");

LockTutorialAttack::LockTutorialAttack() {
    // This adds three scenes and a wait after the third, so the attack buttons are explained in
    // scenes 4 and 5, once the character has arrived.
    PressJourney();
    Explain<UIAttackButton>("btn_attack");
    Explain<UIAttackButton>("btn_auto");
}

LockTutorialBasic::LockTutorialBasic() {
    Press<UIJoystick>("joystick_bounds");
    // Unlike in the guides with a journey, auto-play is not paused here.
    PressMission(false);
}

void LockTutorialBasic::OnShow() {
    LockTutorial::OnShow();
    // The player's setting is saved only the first time. If the guide were shown again, the true
    // set below would be saved in its place.
    if (!_preSettingPadUse) _preSettingPadUse = VantaOptions::control.PadMove;
    VantaOptions::control.PadMove = true;
}

void LockTutorialBasic::OnDestroyed() {
    LockTutorial::OnDestroyed();
    // A guide that was never shown has saved nothing and leaves the setting alone.
    if (_preSettingPadUse) VantaOptions::control.PadMove = *_preSettingPadUse;
}

LockTutorialEquipItem::LockTutorialEquipItem() {
    PressItemInBag();
    Press<UIWidgetInventory>("btn_close");
}

LockTutorialItemCraft::LockTutorialItemCraft() {
    Press<UIHUDMenu>("btn_menu_Menu");
    Press<UIHUDMenuDetail>("btn_menu_Crafting");
    Press<UIScreenCraft>("tab_menu2");
    Press([this](const SceneSequence& scene, int n) { ProcessCraftMenuSelect(scene, n); });
    // The item is passed as it is when the scene comes up; ReadMission has set it by then.
    Press([this](const SceneSequence& scene, int n) { ProcessCraftTargetSelect(scene, n, _targetItemData); });
    Press<UIScreenCraft>("btn_craftingbutton");
    // The wait belongs to scene 6, the craft button, because the result popup of scene 7 needs the
    // crafting to finish first.
    AndWait();
    Press<UIPopupCraftResult>("btn_resultOk");
    Press<UITopStateBar>("btn_close");
}

void LockTutorialItemCraft::ReadMission(const TutorialData& mission) {
    // The mission's id is that of a recipe, not of an item. The base lookup is left out, so _item
    // stays null, and the scenes point at the recipe's product instead.
    Row<CraftingData> recipe = DataManager::Get<LoaderCraftingData>().GetCraftingData(mission.TypeCheckTableId);
    _targetItemData = DataManager::Get<LoaderItemData>().GetItemData(CellOf(recipe, &CraftingData::CraftingItemID));
}

LockTutorialItemEnchant::LockTutorialItemEnchant() {
    // Both functions capture only the guide, so the copies kept in the scenes outlive this
    // constructor.
    auto pointAtScroll = [this](const SceneSequence& scene, int n) { ProcessInventory(scene, n, _scrollItem); };
    auto pointAtTarget = [this](const SceneSequence& scene, int n) { ProcessEnchantInventory(scene, n, _item); };
    Press<UIHUDMenu>("btn_menu_Inventory");
    Press(pointAtScroll);
    // The scroll is touched twice, to choose it and to use it. The guide then waits before it
    // points into the enchant window.
    Press(pointAtScroll);
    AndWait();
    Press(pointAtTarget);
    Press(pointAtTarget);
    Press<UIWindowEnchant>("btnEnchant");
    AndWait();
    Press<UITopStateBar>("btn_close");
}

void LockTutorialItemEnchant::ReadMission(const TutorialData& mission) {
    // The base finds the item to enchant. It must come first, since the scroll is chosen to match
    // that item; without one there is no scroll either.
    LockTutorial::ReadMission(mission);
    if (!_item) return;
    auto suits = [&](const InstanceItem& scroll) {
        return scroll.IsEnchantScroll() && EnchantUtil::IsMatchingEnchantItem(*_item, scroll, true);
    };
    // FindItem also checks that the player's class can use the scroll, and prefers one that is not
    // locked.
    _scrollItem = FindItem(suits);
}

LockTutorialShopBuyItem::LockTutorialShopBuyItem() {
    Press<UIHUDMenu>("btn_menu_BMStore");
    Explain<UIWindowBMStore>("obj_Tutorial");
    Press([this](const SceneSequence& scene, int n) { ProcessSelectBMMainMenu(scene, n); });
    Press([this](const SceneSequence& scene, int n) { ProcessSelectBMItem(scene, n, _productId); });
    Press<UIPopupBMStoreBuy>("btn_yes");
    // The guide waits after the purchase is confirmed in scene 5, before it points at the draw's
    // OK button.
    AndWait();
    Press<UIPopupPetDraw>("btn_OK");
}

void LockTutorialShopBuyItem::ReadMission(const TutorialData& mission) {
    // Here the mission's id names a product in the store, so the bag is not searched.
    _productId = mission.TypeCheckTableId;
}

LockTutorialStatus::LockTutorialStatus() {
    Press<UIHUDHpMp>("obj_hpmp");
    Press<UIWidgetStatEquips>("toggle_stat_STR");
    // The next three scenes only explain. A touch on them leads on without reaching the control,
    // so the guide itself does not apply any stats.
    Explain<UIWidgetStatEquips>("obj_tutostat");
    Explain<UIWidgetStatEquips>("tutorialBut");
    Explain<UIWidgetStatEquips>("btnStatApply");
    Press<UIWidgetStatEquips>("btn_close");
}

LockTutorialSummonPet::LockTutorialSummonPet() {
    Press<UIHUDMenu>("btn_menu_Menu");
    Press<UIHUDMenuDetail>("btn_menu_Pet");
    Explain<UIPetWindow>("petcardscroll");
    Press([this](const SceneSequence& scene, int n) { ProcessSelectPet(scene, n); });
    Press<UIPetWindow>("btn_pet");
    // The wait follows the last scene, so the guide stays until the game resumes it.
    AndWait();
}

void LockTutorialQuickslot::OnShow() {
    LockTutorial::OnShow();
    Ref<UIQuickslotManager> slots = UIQuickslotManager::Find();
    // GetContainer is asked with the opposite of _IsRight.
    Ref<UIQuickslotContainer> container = slots ? slots->GetContainer(!_IsRight) : nullptr;
    if (!container || !container->IsActive()) return;
    // The container may have been left on another page, so it goes back to the first.
    container->SetScrollSnapPage(0);
    // A negative number means that no slot is fixed, and there is nothing to prepare.
    if (_FixedSlot < 0) return;
    // The slot number counts across sets, while the container wants the place within one: with
    // four slots to a set, slot 5 would be place 1.
    Ref<UIQuickslot> slot = container->GetSlotByIndex(_FixedSlot % UIQuickslotContainer::_SLOT_PER_SET_);
    // Automatic use is switched off first, so that pulling the slot down can switch it on.
    if (slot->IsAuto()) slot->OnAutoChanged(false);
}

void LockTutorialQuickslot::PressSlotToFill() {
    Press([this](const SceneSequence& scene, int n) { ProcessQuickSlotReg(scene, n, _FixedSlot); });
}

void LockTutorialQuickslot::PressFilledSlot() {
    // The side and the slot are read when the scene is shown, so they may be set after the
    // constructor has listed the scenes.
    Press([this](const SceneSequence& scene, int n) { ProcessQuickSlotUse(scene, n, _item, _IsRight, _FixedSlot); });
}

void LockTutorialQuickslot::PullFilledSlot() {
    Press([this](const SceneSequence& scene, int n) { ProcessQuickSlotStart(scene, n, _item, _IsRight, _FixedSlot); });
}

LockTutorialSkill::LockTutorialSkill() {
    // The bag takes scenes 1 to 3, which makes the skill button scene 4. OnScene depends on this
    // order, as it closes the bag at the step for opening the skills.
    PressItemInBag();
    Press<UIHUDMenu>("btn_menu_Skill");
    Press([this](const SceneSequence& scene, int n) { ProcessSkillWidgetSelect(scene, n, _item); });
    PressSlotToFill();
    PullFilledSlot();
    Press<UIWidgetSkillDetail>("btn_skillwindowtitle_close");
}

void LockTutorialSkill::OnScene(const SceneSequence& scene) {
    // The bag lies over the button of the skills.
    if (scene.Step == static_cast<int>(TutoSkillStep::OpenSkill)) UIManager::Instance().CloseUI<UIWidgetInventory>();
    LockTutorialQuickslot::OnScene(scene);
}

void LockTutorialSkill::ReadMission(const TutorialData& mission) {
    _item = FindItem([&mission](const InstanceItem& item) {
        // A book is matched by its item function, the skill the mission names, and not by its item
        // id, so different books can fit.
        return item.IsSkillBookItem() && item.itemData()->ItemFunction == mission.TypeCheckTableId;
    });
}

LockTutorialUseBuff::LockTutorialUseBuff() {
    Press<UIHUDMenu>("btn_menu_Inventory");
    // One touch only chooses the item. A second would use it from the bag, but here it is to go
    // into a slot, be used there and then be made automatic.
    PressItem();
    PressSlotToFill();
    PressFilledSlot();
    PullFilledSlot();
    Press<UIWidgetInventory>("btn_close");
}

LockTutorialUseConsume::LockTutorialUseConsume() {
    // Three scenes in all: open the bag, choose the item, use it.
    PressItemInBag();
}

LockTutorialUsePotion::LockTutorialUsePotion() {
    Explain<UIHUDHpMp>("obj_hpmp");
    // This scene points at nothing and only shows what the template has for it.
    Explain(nullptr);
    Explain<UIHUDExpAndDeviceState>("img_expbar");
    Explain<UIHUDPotionSlot>("img_potion");
    // The potion slot is pointed at in two scenes in a row, 4 and 5, so the bag opens in scene 6.
    Explain<UIHUDPotionSlot>("img_potion");
    PressItemInBag();
    Press<UIWidgetInventory>("btn_close");
}

}
