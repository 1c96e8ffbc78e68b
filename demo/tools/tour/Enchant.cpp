// Equipment gets higher levels and new options, or breaks.

#include "client/features/enchant/UIViewEnchantSlots.h"
#include "client/features/enchant/UIWindowEnchant.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/inventory/detail/UIPopupItemDetail.h"
#include "client/ui/UIManager.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

constexpr int32_t RecruitSword = 111;
constexpr int32_t Blade = 141;
// What is left of a Blade when it breaks, an item with an id of its own.
constexpr int32_t BrokenBlade = 142;
constexpr int32_t Scroll = 416;
constexpr int32_t DoomedScroll = 602;
constexpr int32_t BlessedScroll = 603;
constexpr int32_t ArtisansScroll = 604;
constexpr int32_t Rune = 661;

// The enchant window must be open already, as the result is dereferenced at once.
UIWindowEnchant& Forge() {
    return *UIManager::Instance().GetActiveUI<UIWindowEnchant>();
}

// Finds an item by its id and its exact level, so it also serves as a check: asking for the sword
// at level 3 throws if it has not got that far. Scrolls and runes are found with the default of 0.
InventoryManager::ItemPtr Owned(int32_t itemId, int level = 0) {
    for (const auto& item : InventoryManager::Instance().GetItemsByItemID(itemId)) {
        if (item->enchantLevel == level) return item;
    }
    throw std::runtime_error(Format("there is no item {0} of level {1}", itemId, level));
}

// Puts both items into the window directly, without taps in the bag. It waits for the show of the
// last attempt to end first, as the window is not free for new items until then.
void LayIn(Guide& guide, const InventoryManager::ItemPtr& item, int32_t material) {
    guide.Await("the end of what went before", [] { return !Forge().IsDirecting(); });
    Forge().SetItem(item, true);
    Forge().SetItem(Owned(material), true);
    guide.Wait(0.5);
}

// Up to the moment when the player may look.
void Enchant(Guide& guide, const InventoryManager::ItemPtr& item, int32_t scroll, std::deque<double> dice) {
    LayIn(guide, item, scroll);
    // Preset after the items lie in their slots and right before the push, so that this attempt is
    // the one that uses them.
    guide.server.dice.Preset(std::move(dice));
    guide.Push("btnEnchant");
    guide.Await("resultPage");
    guide.Wait(0.3);
}

// Using a scroll in the bag opens the enchant window, and using the sword there adds it to the
// scroll. Both then lie ready for EnchantSafely.
void OpenByScroll(Guide& guide) {
    guide.Push("btn_menu_Inventory");
    guide.Wait(0.5);
    guide.Use(guide.FindInBag(Scroll));
    guide.Await("btnEnchant");
    guide.Reach("scroll", 0.5);
    guide.Use(Forge().GetScrollCard(*Owned(RecruitSword)));
    // Compares the pointers, so it has to be the very same sword and not just one like it.
    Guide::Expect("the sword lies in its slot", Forge().ViewSlots().EquipmentItem() == Owned(RecruitSword));
    guide.Reach("both", 0.5);
    guide.Push("attachOptionGuideButton");
    guide.Reach("chances", 0.3);
    guide.Push("guidePopupCloseButton");
}

// The window is free again after a while, but its button rests as long as the request is under way.
void AwaitReply(Guide& guide) {
    // The attempt is sent but never answered, so the item stays as it was. Its caller has to push
    // the button again for a real attempt.
    guide.server.conditions.ignored = {ePacketId::CS_EnchantItem};
    guide.Push("btnEnchant");
    guide.Await("the end of the attempt", [] { return !Forge().IsDirecting(); });
    guide.Reach("no-answer", 0);
    guide.server.conditions.ignored.clear();
    guide.Await("the end of the request", [] { return !InventoryManager::Instance().enchantReply.IsAwaited(); });
}

// Takes the sword from 0 to 1, then to 3 in one go, and with the doomed scroll back to 2.
// AttachOptions later looks for it at that level.
void EnchantSafely(Guide& guide) {
    guide.Push("btnEnchant");
    guide.Reach("safe-try", 0.1);
    guide.Await("successMSG");
    guide.Reach("safe", 0.25);
    guide.Await("the first level", [] { return !Forge().IsDirecting(); });
    // Chooses all the safe levels that remain, here from 1 to 3, instead of a single one.
    guide.Push("enchantSafeMax");
    guide.Reach("straight-to-3", 0.3);
    guide.Push("btnEnchant");
    guide.Await("all safe levels", [] { return !Forge().IsDirecting(); });
    InventoryManager::ItemPtr sword = Owned(RecruitSword, 3);
    LayIn(guide, sword, DoomedScroll);
    guide.Reach("doomed", Button::NoticeTime);
    AwaitReply(guide);
    guide.Push("btnEnchant");
    // The pointer taken at level 3 still refers to the same sword, so its new level can be read
    // from it.
    guide.Await("a lower level", [sword] { return !Forge().IsDirecting() && sword->enchantLevel == 2; });
}

// Three attempts on one blade, each with another scroll and another end: it rises from 7 to 8,
// fails but is kept at 8, and fails and breaks. Each end has its own button to close the result.
void Gamble(Guide& guide) {
    InventoryManager::ItemPtr blade = Owned(Blade, 7);
    // The lowest rolls there are, so the attempt succeeds.
    Enchant(guide, blade, BlessedScroll, {0, 0});
    guide.Reach("wait", 0.5);
    guide.Tap("resultPage");
    guide.Reach("shines", 0.4);
    guide.Reach("success", 2);
    guide.Push("btnCloseResult1");
    guide.Await("the new level", [blade] { return blade->enchantLevel == 8; });

    // A roll this high fails. This scroll keeps the blade in that case, while the ordinary one
    // below, with the same roll, does not.
    Enchant(guide, blade, ArtisansScroll, {0.9999});
    guide.Push("resultPage");
    guide.Reach("kept", 1);
    guide.Push("btnCloseResult3");

    Enchant(guide, blade, Scroll, {0.9999});
    guide.Tap("resultPage");
    guide.Reach("breaks", 1);
    guide.Reach("destroyed", 2);
    guide.Push("btnCloseResult2");
    guide.Reach("gone", 0.7);
    // The old pointer keeps the data of the blade, so its serial can still be looked up, and
    // nothing may be found under it. The remains carry the level 8 that the blade had reached.
    Guide::Expect("what is left has its level",
                  Owned(BrokenBlade, 8) && !InventoryManager::Instance().GetItem(blade->serial));
}

// Fills the slots of the sword with options and then does it once more, to cut the reels short by
// a touch.
void AttachOptions(Guide& guide) {
    InventoryManager::ItemPtr sword = Owned(RecruitSword, 2);
    LayIn(guide, sword, Rune);
    guide.Reach("options", 0.3);
    guide.Push("attachOptionGuideButton");
    guide.Reach("ranges", 0.3);
    // The third entry of the list, as children are counted from 0.
    guide.Tap(*SceneObject::FindActive("attachOptionContent")->Child(2)->Get<Rectangle>());
    guide.Reach("range", 0.5);
    guide.Hit(Key::Escape);
    guide.Push("guidePopupCloseButton");
    guide.Push("btnAttachOption");
    guide.Reach("reels", 2.5);
    guide.Reach("first", 2.5);
    guide.Await("the last reel", [] { return !Forge().IsDirecting(); });
    guide.Reach("attached", 0.5);
    Guide::Expect("all slots have an option", sword->optionStatList.size() == 3);
    guide.Push("btnAttachOption");
    guide.Push("lockClicker");
    // Checked without a wait, since the touch has to end the show at once.
    Guide::Expect("a touch ends the reels", !Forge().IsDirecting());
    guide.Hit(Key::Escape);
}

void OpenByDetails(Guide& guide) {
    // Another blade than the one that broke, which had level 7 at first.
    UIPopupItemDetail::Open(Owned(Blade, 9), {});
    guide.Push("btn_enchant");
    guide.Reach("from-details", 0.7);
    // Takes the item out of its slot again, which leaves the window empty.
    guide.Push("targetClicker");
    guide.Reach("empty", 0.3);
}

const Tour enchant(
    "enchant",
    [](Guide& guide) {
        OpenByScroll(guide);
        EnchantSafely(guide);
        Gamble(guide);
        AttachOptions(guide);
        OpenByDetails(guide);
    },
    Tour::Begin::InZone);

}
}
