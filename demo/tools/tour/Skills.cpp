// The player's hands: skills and potions in the quick slots, the skill book, and buffs.

#include "client/combat/SkillInfoManager.h"
#include "client/features/buffs/UIWidgetBuff.h"
#include "client/features/inventory/UIWidgetInventory.h"
#include "client/features/quickslots/UIQuickslot.h"
#include "client/features/quickslots/UIQuickslotManager.h"
#include "client/features/skills/UICardSkillSlot.h"
#include "client/features/skills/UIWidgetSkill.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "demo/server/Goods.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

// Skills up to Bandage, then a class, then items: the ids belong to different tables and must not
// be mixed.
constexpr int32_t Oath = 1015;
constexpr int32_t ShieldMastery = 1021;
constexpr int32_t Bandage = 9102;
constexpr int32_t TempleKnight = 11;
// The same item id as Elixir in Shops.cpp.
constexpr int32_t TonicOfVigour = 405;
constexpr int32_t HoneyCake = 420;
constexpr int32_t FestivalLantern = 423;
constexpr int32_t BookOfOath = 431;
constexpr int32_t BookOfToughness = 438;
constexpr int32_t WeaponScroll = 416;
constexpr int32_t GuardsSword = 131;

// Needs the quick slots to be on the screen. The slot is looked up for each touch.
const Rectangle& SlotAt(int id) {
    return UIQuickslotManager::Find()->FindSlot(id)->RectTransform();
}

// A drag in two steps of 15, 30 in all, so that the slot gets movement between press and release
// and does not take it for a touch.
void PullDown(Guide& guide, int slot) {
    guide.Press(SlotAt(slot));
    for (int i = 0; i < 2; ++i) guide.Move({0, -15});
    guide.Release();
    guide.Wait(0.2);
}

// Goes straight to the inventory, so the bag need not be open. The wait afterwards keeps the uses
// in ShowBuffs 1.2 apart; at(0) throws if the item is missing.
void Use(Guide& guide, int32_t itemId) {
    InventoryManager::Instance().UseItem(InventoryManager::Instance().GetItemsByItemID(itemId).at(0), false);
    guide.Wait(1.2);
}

// Needs the open bag. The bag is told of the item first and gets 0.3 to respond before its slot is
// asked for.
void PickFromBag(Guide& guide, int32_t itemId) {
    UIWidgetInventory& bag = *UIManager::Instance().GetActiveUI<UIWidgetInventory>();
    bag.SetTutorialEquipItem(itemId);
    guide.Wait(0.3);
    guide.Tap(bag.GetItemSlot(InventoryManager::Instance().GetItemsByItemID(itemId).at(0)->serial)->RectTransform());
    guide.Wait(0.3);
}

void PickFromBook(Guide& guide, int32_t skillId) {
    UIWidgetSkill& book = *UIManager::Instance().GetActiveUI<UIWidgetSkill>();
    // The cards may not be there right after the book or a tab opens, so this looks for the card
    // up to ten times, 0.1 apart, for 1 in all.
    for (int i = 0; i < 10 && !book.GetSkillCard(skillId); ++i) guide.Wait(0.1);
    guide.Tap(book.GetSkillCard(skillId)->RectTransform());
    guide.Wait(0.5);
}

void EditSlots(Guide& guide) {
    PullDown(guide, 1);
    PullDown(guide, 25);
    guide.Hit(Key::Digit4);
    guide.Reach("automatic", 1);
    guide.Push("btn_character");
    guide.Push("btn_menu_Inventory");
    guide.Wait(0.5);
    PickFromBag(guide, demo::HealingPotion);
    guide.Tap(SlotAt(20));
    // A touch on the slot is not yet the result: the next item is picked once slot 20 is really
    // filled.
    guide.Await("the potion", [] { return !UIQuickslotManager::Find()->FindSlot(20)->IsEmptySlot(); });
    PickFromBag(guide, GuardsSword);
    guide.Tap(SlotAt(21));
    guide.Await("the sword", [] { return !UIQuickslotManager::Find()->FindSlot(21)->IsEmptySlot(); });
    // The scroll is picked without a slot being touched afterwards, since the stage is there to
    // show that it does not belong in one.
    PickFromBag(guide, WeaponScroll);
    guide.Reach("not-for-slots", 0.3);
    // With nothing picked from the bag to put down, the touch chooses what is in slot 1, and the
    // touch on slot 4 moves it there.
    guide.Tap(SlotAt(1));
    guide.Reach("chosen", 0.5);
    guide.Tap(SlotAt(4));
    // Learn depends on this: it waits for slot 1 to be filled, which would hold at once if the old
    // skill were still there.
    guide.Await("the move", [] { return UIQuickslotManager::Find()->FindSlot(1)->IsEmptySlot(); });
    guide.Push("btn_close");
    guide.Push("btn_character");
    guide.Tap("img_potion");
    guide.Reach("potions", 1);
}

void Learn(Guide& guide) {
    Use(guide, BookOfOath);
    // The book must have taken effect before the skill is looked for, as the next steps put it
    // into a slot.
    guide.Await("the lesson", [] { return SkillInfoManager::Instance().IsLearnedSkill(Oath); });
    guide.Push("btn_menu_Skill");
    guide.Wait(0.5);
    PickFromBook(guide, Oath);
    guide.Reach("book", 0.5);
    guide.Tap(SlotAt(1));
    guide.Await("the skill", [] { return !UIQuickslotManager::Find()->FindSlot(1)->IsEmptySlot(); });
    // A passive skill is shown in the book and, unlike the oath, not put into a slot.
    PickFromBook(guide, ShieldMastery);
    guide.Reach("passive", 0.5);
    guide.Push("tab_Class_Common");
    PickFromBook(guide, Bandage);
    guide.Reach("common", 0.5);
    guide.Push("tab_Class_Item");
    guide.Reach("of-items", 0.5);
    guide.Push("btn_close");
    // The first touch leaves the skill waiting for a target, the second one sets it off. That the
    // cooldown runs is the proof that it was used.
    guide.Tap(SlotAt(1));
    guide.Reach("waits-for-target", 0.5);
    guide.Tap(SlotAt(1));
    guide.Await("the oath", [] { return SkillInfoManager::Instance().GetPlayerSkill(Oath)->IsCoolTime(); });
    guide.Reach("cooling", 1.5);
}

void ShowBuffs(Guide& guide) {
    for (int32_t item : {TonicOfVigour, HoneyCake, FestivalLantern, BookOfToughness}) Use(guide, item);
    guide.Wait(1);
    // A second cake while the first is still fresh, so the bag must hold more than one.
    Use(guide, HoneyCake);
    guide.Push("btn_evntbuff");
    guide.Reach("event", 0.3);
    guide.Push("btn_detailinfo");
    guide.Wait(0.5);
    UIWidgetBuff& window = *UIManager::Instance().GetActiveUI<UIWidgetBuff>();
    guide.Tap(*window.Element<ReusableScrollRect>("scrollbuff")->GetSlot(0));
    guide.Reach("buffs", 0.5);
    guide.Push("tap_DeBuff");
    guide.Wait(0.5);
    // Looked up again after the change of tab, because slot 0 now stands for the first entry of
    // the other list.
    guide.Tap(*window.Element<ReusableScrollRect>("scrollbuff")->GetSlot(0));
    guide.Reach("lasting", 0.5);
    guide.Hit(Key::Escape);
    guide.Hit(Key::Escape);
}

const Tour skills(
    "skills",
    [](Guide& guide) {
        // EditSlots must run before Learn, which needs the free slot 1. The change of class comes
        // last, so the steps before it play with the former class and its skills.
        guide.Reach("slots", 0.5);
        EditSlots(guide);
        Learn(guide);
        ShowBuffs(guide);
        // Only the server can change a class.
        ZonePlayer::Instance().ClassChange(TempleKnight);
        guide.Reach("class-up", 2.5);
    },
    Tour::Begin::InZone);

}
}
