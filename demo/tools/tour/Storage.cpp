// Marta keeps what the bag has no room for.

#include "client/features/storage/StorageContents.h"
#include "client/features/storage/UIWidgetStorageAuto.h"
#include "client/features/storage/UIWindowStorage.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacter.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

constexpr int32_t Keeper = 2008;

// Needs the open window, so Open has to come first.
UIWindowStorage& Warehouse() {
    return *UIManager::Instance().GetActiveUI<UIWindowStorage>();
}

// Uses the item at a position of the named grid: "ivenscroll" is the bag's side, "storageScroll"
// the storage's. The index counts slots from 0 and says nothing about which item lies there.
void Add(Guide& guide, std::string_view grid, int index) {
    guide.Use(Warehouse().Element<ItemScrollView>(grid)->GetSlot(index)->Object().Get<UICardItemSlot>());
}

void Open(Guide& guide) {
    ZonePlayer::Instance().Picking(&Guide::FindCharacter(Keeper));
    // The sort button belongs to the storage window, so its appearance tells that the keeper has
    // answered.
    guide.Await("btnSort");
    guide.Reach("open", 0.5);
}

void Store(Guide& guide) {
    guide.Push("tapshowetc");
    for (int index : {0, 1, 2, 3, 4, 5}) Add(guide, "ivenscroll", index);
    guide.Push("btn_add10");
    guide.Push("btn_most");
    guide.Reach("put", 0.3);
    // Counted before the button is pushed, or the items might already be in and the growth would
    // go unnoticed. How many arrive is left open: one more entry is enough.
    size_t before = StorageContents::Instance().StorageItems().Size();
    guide.Push("btn_storing_or_find");
    guide.Await("the stored items", [before] { return StorageContents::Instance().StorageItems().Size() > before; });
    guide.Reach("stored", 0.5);
}

void TakeOut(Guide& guide) {
    // Slots 0 and 2 must be filled, so Store has to run before this.
    for (int index : {0, 2}) Add(guide, "storageScroll", index);
    guide.Push("btn_howMany");
    guide.Reach("how-many", 0.3);
    guide.Push("btn_right");
    guide.Push("btn_ok");
    guide.Reach("get", 0.3);
    size_t before = StorageContents::Instance().StorageItems().Size();
    // The same button as in Store; what was added decides the direction. This time the number of
    // entries has to fall, so at least one must leave the storage completely.
    guide.Push("btn_storing_or_find");
    guide.Await("the items", [before] { return StorageContents::Instance().StorageItems().Size() < before; });
}

void ArrangeStorage(Guide& guide) {
    guide.Push("btnSort");
    guide.Reach("sorted", 0.5);
    guide.Push("btnSwap");
    // The serial follows the item through the swap, while its position changes. It is read after
    // sorting, since sorting may put another item first.
    int64_t first =
        Warehouse().Element<ItemScrollView>("storageScroll")->GetDataList().at(0).Get<InstanceItem>()->serial;
    // The first touch takes up the item in slot 0, the second puts it into slot 3. The stage
    // between them shows the item while it is chosen.
    for (int index : {0, 3}) {
        guide.Tap(*Warehouse().Element<ItemScrollView>("storageScroll")->GetSlot(index));
        guide.Wait(0.3);
        if (index == 0) guide.Reach("swap");
    }
    guide.Await("the other place",
                [first] { return StorageContents::Instance().StorageItems().Find(first)->get()->slotIndex == 3; });
    // Remembered to compare with, so the check holds whatever size the storage began with.
    int slots = StorageContents::Instance().SlotMax();
    guide.Push("btn_expand");
    guide.Reach("expansion", 0.3);
    guide.Push("btn_yes");
    guide.Await("more slots", [slots] { return StorageContents::Instance().SlotMax() > slots; });
}

// No button leads there.
void StoreByItself(Guide& guide) {
    // Shows the settings twice: first inside the storage window, then, after Escape, as a window
    // of their own.
    Warehouse().ShowAutoSetting(true);
    guide.Reach("by-itself", 0.5);
    guide.Push("btn_auto_save");
    guide.Hit(Key::Escape);
    UIManager::Instance().ShowUI<UIWidgetStorageAuto>();
    guide.Reach("by-itself-popup", 0.5);
}

const Tour storage(
    "storage",
    [](Guide& guide) {
        // Storing comes first, because taking out and arranging both need filled slots in the
        // storage.
        Open(guide);
        Store(guide);
        TakeOut(guide);
        ArrangeStorage(guide);
        StoreByItself(guide);
    },
    Tour::Begin::InZone);

}
}
