// The first evening of a new player, up to the next start of the game.

#include <array>
#include <string>
#include <vector>

#include "client/features/enchant/UIWindowEnchant.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/quickslots/UIQuickslot.h"
#include "client/features/quickslots/UIQuickslotManager.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/ui/cards/UICardItemSlot.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "demo/server/Health.h"
#include "demo/server/Zone.h"
#include "demo/tools/holdings/Holding.h"
#include "demo/tools/tour/Chapters.h"
#include "demo/tools/tour/Tour.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

constexpr int32_t GuardGreatSword = 132;
constexpr int32_t LeatherArmor = 201;
constexpr int32_t HunterRing = 301;
constexpr int32_t PotionOfHealing = 401;
constexpr int32_t ScrollForWeapons = 416;
constexpr int32_t Wolf = 1002;
// An index for FindSlot. The potion is put there by DressBetter.
constexpr int FreeSlot = 4;

// Takes the first item of that id and looks it up at each call, so that the state is a fresh one.
// at(0) throws if the player has none.
InstanceItem& Possession(int32_t itemId) {
    return *InventoryManager::Instance().GetItemsByItemID(itemId).at(0);
}

// From the login to the first zone. A character has to be created, as the account begins without
// any.
void ArriveInTheWorld(Guide& guide) {
    guide.AwaitLogin();
    guide.Reach("login", 1);
    guide.Push("btn_lobby");
    // The one whose lessons have an enchant.
    guide.Create(eCharacterClass::Warrior, "Brenna");
    guide.Reach("character", 1);
    guide.EnterZone();
}

// Puts on two pieces by using them, waiting for each to be worn before the next. The potion goes
// another way: a tap chooses it, and a tap on the slot lays it there.
void DressBetter(Guide& guide) {
    guide.Push("btn_menu_Inventory");
    guide.Wait(0.5);
    for (int32_t item : {LeatherArmor, HunterRing}) {
        guide.Use(guide.FindInBag(item));
        guide.Await("better gear", [item] { return Possession(item).IsEquipedItem(); });
    }
    guide.Tap(guide.FindInBag(PotionOfHealing)->RectTransform());
    guide.Wait(0.3);
    guide.Tap(UIQuickslotManager::Find()->FindSlot(FreeSlot)->RectTransform());
    // Compares what the slot holds with the item id, so a slot filled with something else doesn't
    // count.
    guide.Await("the potion in its slot",
                [] { return UIQuickslotManager::Find()->FindSlot(FreeSlot)->Content().entityId == PotionOfHealing; });
    guide.Reach("gear", 0.5);
}

void EnchantTheSword(Guide& guide) {
    // Kept to compare with afterwards, so the tour need not know at which level the sword starts:
    // from 0 it has to be 1.
    int level = Possession(GuardGreatSword).enchantLevel;
    // Using the scroll opens the window with the scroll in it, so only the sword is still to be
    // added.
    guide.Use(guide.FindInBag(ScrollForWeapons));
    guide.Await("btnEnchant");
    guide.Wait(0.5);
    UIWindowEnchant& forge = *UIManager::Instance().GetActiveUI<UIWindowEnchant>();
    guide.Use(forge.GetScrollCard(Possession(GuardGreatSword)));
    guide.Push("btnEnchant");
    guide.Await("successMSG");
    guide.Reach("enchant", 0.25);
    // The reference to the window is used until here, so the window may be closed only after this.
    guide.Await("the new level", [&] { return !forge.IsDirecting(); });
    Guide::Expect("the sword is better", Possession(GuardGreatSword).enchantLevel == level + 1);
    guide.Hit(Key::Escape);
    guide.Wait(0.5);
}

// The wolves are weak.
void DieAndReturn(Guide& guide) {
    // Takes all the health at once instead of waiting for a fight to do it. A wolf has to be in
    // the zone, because its key there is given as the source of the damage.
    demo::Zone& zone = guide.ServerPlayer().CurrentZone();
    demo::Actor& body = guide.ServerPlayer().Body();
    auto* wolf = FindIf(zone.actors, [](const auto& entry) { return entry.second.body->Id == Wolf; });
    demo::ChangeHealth(zone, body, -body.HP, 0, wolf->first);
    guide.Await("btn_respawn");
    guide.Reach("death", 3);
    guide.Push("btn_respawn");
    guide.Await("life", [] { return !ZonePlayer::Instance().PC()->Dead(); });
    guide.Reach("life", 2);
}

// Used twice: right after the change, and after the restart to see that it was kept.
bool HasAllQuickSlots() {
    return UIQuickslotManager::Find()->IsExpandedQuickslot();
}

// The button switches the setting over, so the second row must be off before. It is checked only
// after the window has closed.
void ChangeASetting(Guide& guide) {
    guide.OpenFromMenu("Setting");
    guide.Await("obj_menu");
    guide.ChooseCard("obj_menu", 2);
    guide.Push("tgl_1_QuickSlotExpand");
    guide.Reach("settings", 0.5);
    guide.Push("btn_close");
    guide.Await("the second row of quick slots", HasAllQuickSlots);
}

// Collects what should outlast a restart, one line for each thing, from the kinds named below.
// Only the client's lines are returned, so a comparison shows what the player would see. They are
// sorted, so a change of order alone makes no difference.
std::vector<std::string> Belongings(Guide& guide) {
    Lines client, server;
    for (const Holding* holding : Holding::All()) {
        bool stays = Contains(std::array{"bag", "money", "pets", "quests", "quick slots"}, holding->name);
        if (stays) holding->write(guide.ServerPlayer(), client, server);
    }
    return std::move(client).Sorted();
}

// Leaves step by step: from the zone to the choice of characters, from there to the login, and
// only there out of the game.
void EndTheGame(Guide& guide) {
    guide.OpenFromMenu("Exit");
    guide.Push("btn_yes");
    guide.AwaitSelection();
    guide.Reach("lobby", 1);
    guide.Hit(Key::Escape);
    guide.AwaitLogin();
    guide.Hit(Key::Escape);
    guide.Push("btn_yes");
    // The game only marks that it wants to quit; the restart is left to GoOnTheNextDay.
    guide.Await("the end", [] { return Device::Instance().wantsQuit; });
}

// No character is created this time. The one from the evening before has to be there to choose.
void GoOnTheNextDay(Guide& guide) {
    guide.Restart();
    guide.AwaitLogin();
    guide.Push("btn_lobby");
    guide.AwaitSelection();
    guide.EnterZone();
}

const Tour evening(
    "evening",
    [](Guide& guide) {
        ArriveInTheWorld(guide);
        // The lessons report each sight by its name, and only the talk is worth a picture here.
        LearnToPlay(guide, [&](const std::string& sight) {
            if (sight == "talk") guide.Reach("lessons", 1);
        });
        // The first three quests come before the gear and the restart, and the fourth is kept for
        // the next day, to show that the story goes on from where it was.
        for (int questId = 1; questId <= 3; ++questId) PlayMainQuest(guide, questId);
        DressBetter(guide);
        EnchantTheSword(guide);
        DieAndReturn(guide);
        ChangeASetting(guide);
        // Taken just before the end, after the last change to the belongings, so that the same
        // list is expected after the restart.
        std::vector<std::string> before = Belongings(guide);
        EndTheGame(guide);
        GoOnTheNextDay(guide);
        Guide::Expect("everything is still there", Belongings(guide) == before);
        Guide::Expect("the setting is as it was left", HasAllQuickSlots());
        PlayMainQuest(guide, 4);
        guide.Reach("next-day");
    },
    Tour::Begin::AtLogin, "nobody");

}
}
