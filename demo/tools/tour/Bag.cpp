// Loot becomes something: gains in the HUD, the bag and all that is done with what is in it.

#include "client/features/inventory/UIPopupInventory.h"
#include "client/features/inventory/UIWidgetInventory.h"
#include "client/features/inventory/detail/UIPopupItemDetail.h"
#include "client/player/ZonePlayer.h"
#include "client/protocol/Inventory.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "demo/server/Goods.h"
#include "demo/server/Health.h"
#include "demo/server/Player.h"
#include "demo/server/Zone.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

// Gives loot to the player on the demo server, then works through the bag by touches: equipping,
// drinking, opening boxes, sorting, swapping, expanding, throwing away and taking apart. Changes
// go through the server, so steps that depend on one wait until the client's own inventory or
// health shows it. The parts build on each other: Gain supplies items that later parts touch, and
// the bag opened by EquipAndCompare stays in use through UseUp, OpenBoxes and Arrange. Overflow
// comes last, because it sends the client a hand-made list of items instead of what the server's
// goods hold.
constexpr int32_t Gold = 1;
constexpr int32_t Dawnbringer = 141;
constexpr int32_t BrokenDawnbringer = 142;
constexpr int32_t WolfFang = 143;
constexpr int32_t SentinelHelmet = 211;
constexpr int32_t FestivalRing = 302;
constexpr int32_t Healing = 401;
constexpr int32_t Vigour = 405;
constexpr int32_t LuckyBox = 414;
constexpr int32_t ChoiceBox = 415;
constexpr int32_t Crystal = 508;

// Takes the first entry of that id, so the bag must hold at least one.
InventoryManager::ItemPtr Mine(int32_t itemId) {
    return InventoryManager::Instance().GetItemsByItemID(itemId).at(0);
}

// Works only while the bag's widget is the active one, since the result is dereferenced without a
// check.
UIWidgetInventory& Bag() {
    return *UIManager::Instance().GetActiveUI<UIWidgetInventory>();
}

// The slot is looked up at each touch, because sorting, swapping and using move items about. The
// pause keeps two touches in a row apart.
void Touch(Guide& guide, int32_t itemId) {
    guide.Tap(guide.FindInBag(itemId)->RectTransform());
    guide.Wait(0.3);
}

void ShowDetails(Guide& guide, int32_t itemId, std::string_view stage) {
    Touch(guide, itemId);
    guide.Push("btn_detail");
    guide.Reach(stage, 0.5);
}

void Gain(Guide& guide) {
    {
        // The inner braces end the life of goods before the stage below is reached, so all gains
        // belong to one batch marked as a drop.
        demo::Goods goods(guide.ServerPlayer(), {eItemFromType::Drop});
        goods.Give(demo::ExperienceItem, 150);
        goods.Give(Gold, 2500);
        for (int32_t item : {Crystal, Healing, Dawnbringer, WolfFang}) goods.Give(item);
    }
    guide.Reach("gains", 1);
}

void EquipAndCompare(Guide& guide) {
    guide.Push("btn_menu_Inventory");
    guide.Reach("bag", 0.5);
    guide.Push("tapshowequip");
    // The finger goes down here and comes up only after the held stage and another half second,
    // which makes this a long press and not a tap.
    guide.Press(guide.FindInBag(Dawnbringer)->RectTransform());
    guide.Reach("held", 0.5);
    guide.Wait(0.5);
    guide.Release();
    guide.Reach("details", 0.5);
    guide.Push("btn_compare");
    guide.Reach("compared", 0.5);
    guide.Push("btn_useitem");
    // The item is fetched anew at each check, so the wait sees the state that the client holds at
    // that moment.
    guide.Await("the sword", [] { return Mine(Dawnbringer)->IsEquipedItem(); });
    guide.Reach("equipped", 1.5);
    ShowDetails(guide, BrokenDawnbringer, "broken");
    // The details of one item are closed before the next is touched in the grid.
    guide.Hit(Key::Escape);
    ShowDetails(guide, FestivalRing, "timed");
    guide.Hit(Key::Escape);
    ShowDetails(guide, SentinelHelmet, "part");
    guide.Push("btn_setitem");
    guide.Reach("set", 0.5);
    guide.Push("btn_confirm");
}

void UseUp(Guide& guide) {
    demo::Player& me = guide.ServerPlayer();
    auto health = [] { return ZonePlayer::Instance().PC()->CharacterStatus.HP(); };
    // Read before the wound, as the wait below needs a value to fall under.
    int32_t whole = health();
    demo::ChangeHealth(me.CurrentZone(), me.Body(), -150, 0, me.Body().zId);
    guide.Await("the wound", [health, whole] { return health() < whole; });
    guide.Push("tapshowuse");
    // Read only after the wound has reached the client. If health falls from 500 to 350, the
    // potion must lift it above 350; read earlier, the mark would be 500, which a small potion
    // might not pass.
    int32_t before = health();
    // One touch only chooses an item, as in ShowDetails; the second one uses it.
    Touch(guide, Healing);
    Touch(guide, Healing);
    guide.Await("the potion to heal", [health, before] { return health() > before; });
    Touch(guide, Vigour);
    Touch(guide, Vigour);
    guide.Reach("drunk", 0.2);
    guide.Push("btn_detail");
    guide.Reach("tonic", 0.5);
    guide.Hit(Key::Escape);
}

void OpenBoxes(Guide& guide) {
    ShowDetails(guide, LuckyBox, "box");
    guide.Push("btn_boxdetail");
    guide.Reach("contents", 0.3);
    guide.Push("btn_useitem");
    guide.Push("btn_add10");
    guide.Reach("count", 0.3);
    guide.Push("btn_yes");
    guide.Reach("results", 1);
    guide.Push("btn_yes");
    Touch(guide, ChoiceBox);
    Touch(guide, ChoiceBox);
    guide.Reach("choice", 0.5);
    guide.Hit(Key::Escape);
    guide.Hit(Key::Escape);
}

void Arrange(Guide& guide) {
    guide.Push("tapshowall");
    guide.Push("btn_sort");
    guide.Reach("sorted", 0.5);
    guide.Push("btn_swap");
    Touch(guide, Crystal);
    guide.Reach("swap", 0.3);
    Touch(guide, Healing);
    // Waits for the button to be there again, so that the swap is over before the grid is
    // scrolled.
    guide.Await("btn_swap");
    Ref<InventoryScrollView> grid = Bag().Element<InventoryScrollView>("scrollview");
    // The target is the size of the list, one past its last index: with 12 entries it is 12, while
    // the last entry is 11. That brings the end of the grid, where the locked slot is, into reach.
    grid->MoveToScroll(static_cast<int>(grid->GetDataList().size()));
    guide.Push("obj_locksot");
    guide.Reach("expansion", 0.3);
    guide.Push("btn_change");
    guide.Reach("for-diamonds", 0.3);
    // Read before the yes, so that the wait can tell the larger bag from the old one.
    int slots = InventoryManager::Instance().SlotMax();
    guide.Push("btn_yes");
    guide.Await("more slots", [slots] { return InventoryManager::Instance().SlotMax() > slots; });
    Touch(guide, Crystal);
    guide.Push("btn_itemdelete");
    guide.Push("btn_right");
    guide.Reach("how-many", 0.3);
    guide.Push("btn_ok");
    guide.Reach("throw-away", 0.3);
    guide.Push("btn_yes");
    // Nothing leads here yet.
    Bag().ItemDecomposition(InventoryManager::Instance().GetItems(
        [](const InstanceItem& item) { return item.IsEquipment() && !item.IsEquipedSetItem(); }));
    guide.Wait(0.5);
    // These are positions in the list, not item ids. The results of GetSlot are dereferenced, so
    // the list needs slots up to the tenth.
    for (int slot : {0, 2, 9}) guide.Tap(*Bag().Element<ReusableScrollRect>("nestedScrollView")->GetSlot(slot));
    guide.Reach("disassembly", 0.3);
    guide.Push("btn_no");
    guide.Push("btn_close");
    UIManager::Instance().ShowUI<UIPopupInventory>();
    guide.Reach("popup", 0.5);
    guide.Push("btnBack");
}

// The sample's server never lets a bag overflow so far.
void Overflow(Guide& guide) {
    demo::Player& me = guide.ServerPlayer();
    // The size goes first, so that the client counts 20 slots when the items arrive.
    me.Send(SC_InventorExpand{.result = ePacketCommonResult::Success, .currentInventoryCount = 20});
    SC_InventoryItem full{.result = ePacketCommonResult::Success};
    // Indices 0 to 19 fill the normal list, 20 and 21 go to the one for items over the limit. Even
    // indices are fangs and odd ones potions: 20 becomes a fang with serial 1020 in slot 20. The
    // serials differ for each entry.
    for (int i = 0; i < 22; ++i) {
        (i < 20 ? full.itemList : full.overSlotItemList)
            .push_back({.itemId = i % 2 ? Healing : WolfFang, .count = 1, .serial = 1000 + i, .slotIndex = i});
    }
    me.Send(full);
    guide.Wait(0.3);
    guide.Push("btn_menu_Inventory");
    guide.Reach("overflow", 0.5);
}

const Tour bag(
    "bag",
    [](Guide& guide) {
        Gain(guide);
        EquipAndCompare(guide);
        UseUp(guide);
        OpenBoxes(guide);
        Arrange(guide);
        Overflow(guide);
    },
    Tour::Begin::InZone);

}
}
