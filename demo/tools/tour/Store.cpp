// The cash store: what it recommends, each of its categories, what waits in the storage, and the way to the diamonds.

#include "client/features/bmstore/BMStoreContents.h"
#include "client/features/bmstore/UICardBMStorageElement.h"
#include "client/features/bmstore/UIPopupBMAdvert.h"
#include "client/features/bmstore/UIWindowBMStore.h"
#include "client/ui/UIManager.h"
#include "demo/tools/tour/Tour.h"
#include "engine/base/Unicode.h"
#include "engine/ui/PageSnap.h"

namespace vanta {
namespace {

// Valid once OpenStore has run.
UIWindowBMStore& StoreWindow() {
    return *UIManager::Instance().GetActiveUI<UIWindowBMStore>();
}

// It opens with its adverts.
void OpenStore(Guide& guide, const char* button) {
    guide.Push(button);
    // Escape must not come before the adverts are up, or it would close the store and not them.
    // The double negation turns the reference into the bool that the wait asks for.
    guide.Await("the adverts", [] { return !!UIManager::Instance().GetActiveUI<UIPopupBMAdvert>(); });
    guide.Wait(0.5);
    guide.Hit(Key::Escape);
}

void TurnBanners(Guide& guide) {
    guide.Reach("recommended", 1);
    Ref<PageSnap> banners = StoreWindow().Element<PageSnap>("scrollsnap_banner");
    // Nothing is touched here: the banners have to turn from page 0 to page 1 by themselves.
    guide.Await("the next banner", [banners] { return banners->Page() == 1; }, 10);
    // Back to page 0, so that the swipe has a page to turn to and the check for page 1 means
    // something.
    guide.Push("btn_FavBannerPrev");
    guide.Reach("first-banner", 1);
    guide.Press(*banners->Object().Get<Rectangle>());
    // Four steps of -60 make a drag of 240 to the left, which brings in the next banner.
    for (int step = 0; step < 4; ++step) guide.Move({-60, 0});
    guide.Release();
    guide.Reach("swiped", 1);
    Guide::Expect("the finger has turned it", banners->Page() == 1);
}

void Browse(Guide& guide) {
    for (eStoreCategory category :
         {eStoreCategory::Package, eStoreCategory::Event, eStoreCategory::Summon, eStoreCategory::Mileage}) {
        // The tab is found through the category and not by its place in the menu. The stage takes
        // its name from the enum: Package becomes "package".
        guide.Tap(*StoreWindow().GetMainMenu(category)->Element<Rectangle>("tab_category"));
        guide.Reach(engine::ToLower(EnumName(category)), 0.5);
    }
}

void EmptyStorage(Guide& guide) {
    guide.Push("btn_storage");
    guide.Reach("storage", 0.5);
    // The size before taking one item out: with 3 waiting, the step is over at exactly 2. At least
    // 2 are needed, so that something is left for btn_getAll.
    size_t before = BMStoreContents::Instance().GetBMStorageData().size();
    guide.Push("btn_Confirm");
    guide.Reach("no-return", 0.3);
    guide.Push("btn_yes");
    guide.Await("one less", [before] { return BMStoreContents::Instance().GetBMStorageData().size() == before - 1; });
    guide.Push("btn_getAll");
    guide.Push("btn_yes");
    // Waits for the data to be empty, so that the last stage shows the storage with nothing in it.
    guide.Await("nothing left", [] { return BMStoreContents::Instance().GetBMStorageData().empty(); });
    guide.Reach("empty", 0.5);
}

const Tour store(
    "store",
    [](Guide& guide) {
        OpenStore(guide, "btn_menu_BMStore");
        TurnBanners(guide);
        Browse(guide);
        EmptyStorage(guide);
        // Closes the store, so that btn_cash opens it afresh. The adverts come again, which is why
        // OpenStore serves both ways in.
        guide.Hit(Key::Escape);
        OpenStore(guide, "btn_cash");
        // Checks that this button leads straight to the diamonds and not to the recommended page.
        Guide::Expect("it shows the diamonds", StoreWindow().CurrentStoreSubCategory() == eStoreSubCategory::Container);
        guide.Reach("diamonds", 0.5);
    },
    Tour::Begin::InZone);

}
}
