// What has broken is appraised, and made whole again, or not.

#include "client/features/inventory/UIWidgetInventory.h"
#include "client/features/renewed/RenewedContents.h"
#include "client/features/renewed/UIRenewedResult.h"
#include "client/features/renewed/UIRenewedWindow.h"
#include "client/ui/UIManager.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

// Item ids. The letter, the sword and the armor have to be in the bag when the tour begins, and
// the armor must already be appraised, because Appraise deals with the sword alone.
constexpr int32_t Letter = 671;
constexpr int32_t BrokenSword = 142;
constexpr int32_t BrokenArmor = 216;
constexpr int32_t BrokenRing = 310;

// Valid while the window is active, so OpenByLetter has to come first.
UIRenewedWindow& Workshop() {
    return *UIManager::Instance().GetActiveUI<UIRenewedWindow>();
}

// A renewedId of 0 marks an item that has not been appraised. Gives back the first item with the
// wanted id and state, and throws when there is none, so the tour stops here and not at a later
// touch.
InventoryManager::ItemPtr FindBroken(int32_t itemId, bool isAppraised) {
    for (const auto& item : InventoryManager::Instance().GetItemsByItemID(itemId)) {
        if ((item->renewedId != 0) == isAppraised) return item;
    }
    throw std::runtime_error(Format("there is no broken item {0}", itemId));
}

// The tab is pushed before the slot is asked for, so that the list shows equipment. The wait lets
// the window take in the choice before the caller pushes a button.
void Choose(Guide& guide, const InventoryManager::ItemPtr& item) {
    guide.Push("tapshowequip");
    guide.Tap(Workshop().Element<InventoryScrollView>("inventoryScrolView")->GetItemSlot(item)->RectTransform());
    guide.Wait(0.5);
}

void OpenByLetter(Guide& guide) {
    guide.Push("btn_menu_Inventory");
    guide.Wait(0.5);
    UIWidgetInventory& bag = *UIManager::Instance().GetActiveUI<UIWidgetInventory>();
    bag.SetTutorialEquipItem(Letter);
    guide.Wait(0.3);
    // Using the letter is what opens the workshop; at(0) throws if the bag holds no letter.
    guide.Use(bag.GetItemSlot(InventoryManager::Instance().GetItemsByItemID(Letter).at(0)->serial));
    guide.Await("btn_Estimate");
    guide.Reach("letter", 0.5);
}

void Appraise(Guide& guide) {
    InventoryManager::ItemPtr blade = FindBroken(BrokenSword, false);
    Choose(guide, blade);
    guide.Reach("chosen", 0.3);
    guide.Push("btn_Estimate");
    // Watches the field that FindBroken reads. Once it is not 0, Restore can find the same sword
    // with isAppraised set to true.
    guide.Await("its materials", [blade] { return blade->renewedId != 0; });
    guide.Reach("appraised", 2);
}

// Plays its scene, and takes a picture of it and of the card that follows.
void Restore(Guide& guide, const InventoryManager::ItemPtr& item, bool succeeds, const std::string& name) {
    Choose(guide, item);
    // The roll has to be fixed before btn_yes confirms the attempt. A roll of 0 stands for success
    // and 0.9999 for failure, so the outcome does not vary from run to run.
    guide.server.dice.Preset({succeeds ? 0 : 0.9999});
    guide.Push("btn_Restore");
    guide.Push("btn_yes");
    guide.Reach(name + "-effect", 0.5);
    guide.Await("btn_Skip");
    guide.Reach(name + "-scene", 2.7);
    guide.Await("btn_collider");
    guide.Reach(name + "-result", 0.7);
    guide.Tap({200, 300});
    // The result has been touched away, but the next step needs a window that takes touches again.
    guide.Await("the window", [] { return !RenewedContents::Instance().IsFreezing(); });
    // Success takes the broken item out of the bag, failure leaves it there. For "armor" succeeds
    // is true, so the serial must not be found; for "blade" it is false, so it must be.
    bool isBroken = static_cast<bool>(InventoryManager::Instance().GetItem(item->serial));
    Guide::Expect(name + " has come out as it was shown", isBroken != succeeds);
}

// Whatever can come of an item; chance decides between the two failures.
void ShowOutcome(Guide& guide, int32_t broken, eFailureShowTime staging, const std::string& name) {
    // The target is built here and does not come from the bag, so no restoring is asked for and no
    // dice are preset.
    RenewedContents::Instance().SetTarget(std::make_shared<InstanceItem>(broken, 1, 3));
    // The first argument is true for NONE alone: "ring" is shown as a success, while FIRST and
    // SECOND are shown as failures.
    UIManager::Instance().ShowUI<UIRenewedResult>(
        [staging](UIRenewedResult& result) { result.SetData_Stage(staging == eFailureShowTime::NONE, staging); });
    guide.Await("btn_Skip");
    guide.Reach(name, 2.2);
    guide.Push("btn_Skip");
    guide.Await("btn_collider");
    guide.Tap({200, 300});
    guide.Wait(0.3);
}

const Tour renewed(
    "renewed",
    [](Guide& guide) {
        // The order matters: the letter opens the window, and the sword must be appraised before
        // FindBroken can find it as such for the failed attempt.
        OpenByLetter(guide);
        Appraise(guide);
        Restore(guide, FindBroken(BrokenArmor, true), true, "armor");
        Restore(guide, FindBroken(BrokenSword, true), false, "blade");
        ShowOutcome(guide, BrokenRing, eFailureShowTime::NONE, "ring");
        ShowOutcome(guide, BrokenRing, eFailureShowTime::FIRST, "ring-cracks");
        ShowOutcome(guide, BrokenArmor, eFailureShowTime::SECOND, "armor-shatters");
        guide.Hit(Key::Escape);
        guide.Reach("world", 1);
    },
    Tour::Begin::InZone);

}
}
