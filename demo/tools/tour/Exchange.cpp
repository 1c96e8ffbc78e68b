// The exchange of an event: golden leaves for other goods.

#include "client/features/events/pages/UICardExchangeList.h"
#include "client/features/events/pages/UIPopupExchange.h"
#include "client/ui/popups/UISimplePopup.h"
#include "demo/server/Goods.h"
#include "demo/tools/tour/EventPage.h"

namespace vanta {
namespace {

constexpr int32_t GoldenLeaf = 546;
// Each value is the place of the offer in the list, counted from 0, so Boxes is the third card.
// The order must follow that of the offers on the page.
enum Offer { Dearest, Sharpness, Boxes, Fourth, LuckyBoxes, Potions };

// Returns only once the popup of the offer is there, so that the buttons pushed next are found in
// it.
void TouchOffer(Guide& guide, Offer offer) {
    UIEventListPopup& window = guide.AwaitWindow<UIEventListPopup>();
    guide.Tap(window.Object().FindAll<UICardExchangeList>().at(offer)->RectTransform());
    guide.AwaitWindow<UIPopupExchange>();
}

const Tour exchange(
    "exchange",
    [](Guide& guide) {
        OpenEvent(guide, EventPage::Exchange);
        guide.Reach("offers", 0.5);

        // This comes before any leaves are given, for the stage has to show an offer that cannot
        // be paid.
        TouchOffer(guide, Sharpness);
        guide.Reach("too-few-leaves", 0.3);
        guide.Push("btn_no");
        // The leaves are put straight into the goods on the server; the short wait lets the client
        // hear of them before the next offer opens.
        demo::Goods(guide.ServerPlayer()).Give(GoldenLeaf, 1200);
        guide.Wait(0.3);
        TouchOffer(guide, Boxes);
        guide.Push("btn_most");
        guide.Reach("as-often-as-possible", 0.3);
        guide.Push("btn_yes");
        guide.Reach("confirmation", 0.3);
        // The popup is named here because the exchange popup has a button of the same name, pushed
        // just above.
        guide.PushIn(guide.AwaitWindow<UISimplePopup>(), "btn_yes");
        guide.Reach("sold-out", 0.5);

        TouchOffer(guide, Potions);
        guide.Push("btn_add10");
        guide.Push("btn_howMany");
        guide.Push("btn_num3");
        guide.Reach("how-many", 0.3);
        guide.Push("btn_ok");
        guide.Push("btn_yes");
        guide.Reach("exchanged", 0.5);
    },
    Tour::Begin::InZone);

}
}
