// The popups of the cash store: adverts that are hidden for the day, purchases in each currency, and the offers that
// achievements open for a while.

#include "client/data/DataManager.h"
#include "client/data/loaders/shop/LoaderBMStoreData.h"
#include "client/features/bmstore/UIPopupBMAdvert.h"
#include "client/features/bmstore/UIPopupBMPopupStore.h"
#include "client/features/bmstore/UIPopupBMProbability.h"
#include "client/features/bmstore/UIPopupBMProductDesc.h"
#include "client/features/bmstore/UIPopupBMProductSummary.h"
#include "client/features/bmstore/UIPopupBMStoreBuy.h"
#include "client/features/bmstore/UIWindowBMStore.h"
#include "client/ui/UIManager.h"
#include "demo/server/Goods.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

// Visits the cash store for its adverts, buys in each of four currencies, and then takes the
// offers that pop up outside it. Windows are recognised by their type through IsOpen, and buttons
// whose name may occur in several popups are tapped inside one given window. SeeAdverts leaves the
// store open with the adverts hidden, which is what the purchases need, and these close it again
// before the offers are sought.
constexpr int32_t Sword = 111;

// Serves as a check made at once and also, by its name alone, as the condition that Await asks
// again and again.
template <class T>
bool IsOpen() {
    return static_cast<bool>(UIManager::Instance().GetActiveUI<T>());
}

// The window must be open, since its reference is used without a check. Looking inside it matters
// for names such as btn_close, which the store and several popups share.
template <class T>
void Touch(Guide& guide, const char* button) {
    guide.Tap(*UIManager::Instance().GetActiveUI<T>()->template Element<Rectangle>(button));
    guide.Wait(0.5);
}

void EnterStore(Guide& guide) {
    guide.Push("btn_menu_BMStore");
    guide.Await("the store", IsOpen<UIWindowBMStore>);
    // The adverts open after the store, so this second also gives weight to the later check that
    // none has come.
    guide.Wait(1);
}

// Takes three visits: the first leafs through the adverts and follows one, the second ticks the
// box for today, and the third proves that they stay away.
void SeeAdverts(Guide& guide) {
    EnterStore(guide);
    guide.Reach("store");
    Guide::Expect("the store opens with adverts", IsOpen<UIPopupBMAdvert>());
    guide.Push("btn_AdvertNext");
    guide.Reach("next-advert", 0.5);
    guide.Push("btn_AdvertPrev");
    guide.Reach("advert", 0.5);
    Touch<UIPopupBMAdvert>(guide, "scrollsnap_banner");
    guide.Await("what it advertises", IsOpen<UIPopupBMStoreBuy>);
    guide.Reach("advertised", 0.5);
    // The first push turns the purchase down, the second closes the store, so that it can be
    // entered anew.
    guide.Push("btn_no");
    guide.Push("btn_close");
    EnterStore(guide);
    guide.Push("toggle_NotToday");
    guide.Reach("not-today");
    Touch<UIPopupBMAdvert>(guide, "btn_close");
    guide.Push("btn_close");
    EnterStore(guide);
    Guide::Expect("the adverts are hidden for the day", !IsOpen<UIPopupBMAdvert>());
}

// From the page on which it is.
void Choose(Guide& guide, int productId) {
    // The store must be open already.
    Ref<UIWindowBMStore> store = UIManager::Instance().GetActiveUI<UIWindowBMStore>();
    store->ShowPageOf(*DataManager::Get<LoaderBMStoreData>().GetBMStoreData(productId));
    // The card exists only once its page has been built, so tapping it right after the change of
    // page would be too early.
    guide.Await("the product", [&] { return store->GetProductCard(productId) != nullptr; });
    guide.Wait(0.3);
    guide.Tap(*store->GetProductCard(productId)->Element<Rectangle>("btn_select"));
    guide.Await("the question", IsOpen<UIPopupBMStoreBuy>);
    guide.Wait(0.3);
}

void BuyInEachCurrency(Guide& guide) {
    constexpr struct {
        int productId;
        const char* currency;
    } Purchases[] = {{1, "diamonds"}, {2, "money"}, {18, "mileage"}, {26, "gold"}};
    for (const auto& [productId, currency] : Purchases) {
        Choose(guide, productId);
        // Not every product lets the amount be raised; where the button is dead, the picture shows
        // a single one.
        if (SceneObject::FindActive("btn_plus")->Get<Button>()->IsInteractable()) guide.Push("btn_plus");
        guide.Reach(Format("buy-for-{0}", currency));
        guide.Push("btn_yes");
        // Without this wait the next Choose could take the old question for the new one.
        guide.Await("the purchase", [] { return !IsOpen<UIPopupBMStoreBuy>(); });
    }
    // Product 1 once more, only to look at its number pad and contents: btn_no ends it without a
    // purchase.
    Choose(guide, 1);
    guide.Push("btn_howMany");
    guide.Reach("pad");
    guide.Push("btn_ok");
    Touch<UIPopupBMStoreBuy>(guide, "btn_detail");
    guide.Reach("contents", 0.5);
    guide.Push("btn_Detail");
    guide.Reach("item", 0.5);
    guide.Push("btn_textSummarize");
    guide.Reach("details", 0.5);
    Touch<UIPopupBMProductSummary>(guide, "btn_close");
    guide.Push("btn_no");
    guide.Push("btn_close");
}

void TakeOffers(Guide& guide) {
    guide.Reach("countdown", 1);
    guide.Push("btn_PopupStore");
    guide.Await("the offers", IsOpen<UIPopupBMPopupStore>);
    guide.Reach("offers", 1);
    Touch<UIPopupBMPopupStore>(guide, "btn_policy");
    guide.Reach("notes");
    Touch<UIPopupBMProductSummary>(guide, "btn_close");
    Touch<UIPopupBMPopupStore>(guide, "btn_Close");

    demo::Player& player = guide.ServerPlayer();
    // Swords are given until no place is left; a bag that is full from the start gets none. The
    // goods object ends with the loop, before the offer is awaited.
    for (demo::Goods goods(player); !goods.IsFull();) goods.Give(Sword);
    // No button is pushed for this: the full bag itself brings the offer.
    guide.Await("the offer for a full bag", IsOpen<UIPopupBMPopupStore>);
    guide.Reach("new-offer", 1);
    guide.Push("btn_Buy");
    guide.Reach("offer-price", 0.3);
    guide.Push("btn_yes");
    guide.Reach("offer-bought", 1);
    Touch<UIPopupBMPopupStore>(guide, "btn_Close");
}

void SeeTexts(Guide& guide) {
    // Both popups are opened through UIManager, not by a button.
    UIManager::Instance().ShowUI<UIPopupBMProductDesc>();
    guide.Reach("description", 0.5);
    Touch<UIPopupBMProductDesc>(guide, "btn_close");
    UIManager::Instance().ShowUI<UIPopupBMProbability>();
    guide.Reach("chances", 0.5);
    Touch<UIPopupBMProbability>(guide, "btn_close");
}

const Tour offers(
    "offers",
    [](Guide& guide) {
        SeeAdverts(guide);
        BuyInEachCurrency(guide);
        TakeOffers(guide);
        SeeTexts(guide);
    },
    Tour::Begin::InZone);

}
}
