// The exchange of events: what it gives, how often, and for how many golden leaves.

#include <string>
#include <vector>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/event/LoaderEventHubPage.h"
#include "client/features/events/pages/UICardExchangeList.h"
#include "client/features/events/pages/UIPopupExchange.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/popups/UISimplePopup.h"
#include "demo/server/Events.h"
#include "tests/client/features/events/EventWorld.h"

namespace vanta {
namespace {

class ExchangeTest : public EventWorld {
protected:
    static constexpr int32_t Leaf = 546;
    // Offers of the sample, in the order of their cards. The first four can be taken once, 2, 3 and 5 times.
    enum Offer { Dearest = 4001, Second, Boxes, Fourth, LuckyBoxes, Potions, Scrolls, Cheapest };

    // The server answers.
    ExchangeTest() { Conditions().ignored.clear(); }

    // The player has so many leaves, and has taken these offers, as the server tells then.
    void Begin(int64_t leaves, std::vector<int32_t> taken) {
        // The leaves come before the taken offers. In the other order they would arrive after
        // everything limited is sold out, count as new, and give a red dot that the last test
        // expects to be absent.
        demo::Goods(ServerPlayer()).TakeAny(Leaf, Bag().GetItemStackCount(Leaf));
        if (leaves > 0) demo::Goods(ServerPlayer()).Give(Leaf, leaves);
        Me().Wait(0.1);
        demo::Events(ServerPlayer()).Find(UserEventType::EventExchange, Market).clearCount = std::move(taken);
        // The line above changes only the server's record; the client learns of it by asking.
        Events().ReqEventList();
        Me().Wait(0.2);
    }
    void OpenMarket() {
        OpenHub();
        Choose(Market);
    }
    // The offers are numbered without gaps in the order of their cards, so the distance from the
    // first is the index. The page of the market must be open.
    static UICardExchangeList& Card(Offer offer) { return *Cards<UICardExchangeList>().at(offer - Dearest); }
    void TouchOffer(Offer offer) { Touch(Card(offer), "btn_exchange"); }
    static std::string InPopup(std::string_view label) { return TextIn(*Shown<UIPopupExchange>(), label); }
    static bool CanConfirm() { return Shown<UIPopupExchange>()->Element<Button>("btn_yes")->IsInteractable(); }
    static std::string Left(int left, int all) { return Localization::Format("Event_Market_Left", left, all); }
};

// The number of times is held between 1 and the smaller of what the limit and the leaves allow.
TEST_F(ExchangeTest, AnOfferIsTakenAsOftenAsItsLimitAndTheLeavesAllow) {
    struct Case {
        const char* what;
        Offer offer;
        int64_t leaves;
        std::vector<int32_t> taken;
        std::string left;
        std::vector<const char*> pushes;
        std::string times;
        std::string price;
    };
    std::string noLimit = Localization::Get("UI_SettingMenu_SubTap_Target_Btn_NoLimit");
    // Fourth costs 30: 1000 leaves would pay for 33, but only 4 are left, for 120. Potions cost 8,
    // so 23 leaves pay for 2. Cheapest costs 4, and 5003 leaves give 1,250 with 3 over. By steps,
    // the first ten lead from 1 to 10 and not to 11; then come 110 and 109, for 436. A typed 0
    // becomes 1.
    for (const Case& that : std::vector<Case>{
             {"one is left", Boxes, 250, {Boxes, Second, Boxes}, Left(1, 3), {"btn_plus", "btn_most"}, "1", "40"},
             {"more leaves than times", Fourth, 1000, {Fourth}, Left(4, 5), {"btn_add100"}, "4", "120"},
             {"leaves for two", Potions, 23, {}, noLimit, {"btn_add10"}, "2", "16"},
             {"by steps", Cheapest, 5000, {}, noLimit, {"btn_add10", "btn_add100", "btn_minus"}, "109", "436"},
             {"all leaves", Cheapest, 5003, {}, noLimit, {"btn_most"}, "1,250", "5,000"},
             {"none is typed", Cheapest, 100, {}, noLimit, {"btn_plus", "btn_howMany", "btn_num0", "btn_ok"}, "1", "4"},
         }) {
        SCOPED_TRACE(that.what);
        Begin(that.leaves, that.taken);
        OpenMarket();
        EXPECT_EQ(TextIn(Card(that.offer), "txt_limit"), that.left);
        TouchOffer(that.offer);
        for (const char* button : that.pushes) Me().Push(button);
        EXPECT_EQ(InPopup("txt_limit"), that.left);
        EXPECT_EQ(InPopup("txt_howMany"), that.times);
        EXPECT_EQ(InPopup("txt_price"), that.price);
        UIManager::Instance().ClosePopupUI();
        Me().Wait(0.3);
    }
}

TEST_F(ExchangeTest, LeavesBecomeGoodsUntilTheOfferIsSoldOut) {
    constexpr int ChoiceBox = 415;
    Begin(100, {Boxes});
    int64_t before = Bag().GetItemStackCount(ChoiceBox);
    OpenMarket();
    TouchOffer(Boxes);
    Me().Push("btn_most");
    Me().Push("btn_yes");
    Me().Wait(0.3);
    // A reward belongs to the character that takes it.
    Me().Tap(*Shown<UISimplePopup>()->Element<Rectangle>("btn_yes"));
    Me().Wait(0.3);
    std::vector<CS_GetEventExchangeReward> sent = TakeSent<CS_GetEventExchangeReward>();
    // Taking two is a single request. It carries the price of both, 80, and not that of one, 40;
    // of 100 leaves 20 remain.
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0].eventItemCount, 80);
    EXPECT_EQ(sent[0].exchangeCount, 2);
    EXPECT_FALSE(Shown<UIPopupExchange>());
    EXPECT_EQ(Bag().GetItemStackCount(ChoiceBox), before + 2);
    EXPECT_EQ(TextIn(*FindHub(), "txt_price"), "20");
    EXPECT_EQ(TextIn(Card(Boxes), "txt_limit"), Left(0, 3));
    EXPECT_TRUE(Card(Boxes).Element("obj_soldout")->IsActive());
    TouchOffer(Boxes);
    // The card of an offer that is sold out no longer opens the popup.
    EXPECT_FALSE(Shown<UIPopupExchange>());

    // The player is asked once only.
    TouchOffer(Cheapest);
    Me().Push("btn_yes");
    Me().Wait(0.3);
    // One at 4 leaves, taken without a second question: 20 become 16.
    EXPECT_EQ(TextIn(*FindHub(), "txt_price"), "16");
}

TEST_F(ExchangeTest, OneOfferIsTakenAtATime) {
    Begin(100, {});
    OpenMarket();
    // Set only now, as Begin needs the server's answer to its request for the list.
    Conditions().ignored = {ePacketId::CS_GetEventExchangeReward};
    TouchOffer(Cheapest);
    Me().Push("btn_yes");
    Me().Wait(0.3);
    Me().Tap(*Shown<UISimplePopup>()->Element<Rectangle>("btn_yes"));
    Me().Wait(0.3);
    TouchOffer(Potions);
    // The first request is still open, so even another offer has to wait. A refusal ends the wait
    // just as a success would.
    EXPECT_FALSE(CanConfirm());
    Tell(SC_GetEventExchangeReward{ePacketCommonResult::InventoryFull});
    EXPECT_TRUE(CanConfirm());
}

TEST_F(ExchangeTest, ThePopupFollowsTheBag) {
    // One leaf short of the cheapest offer. Six more make 9, enough for two; taking 5 leaves 4,
    // and the popup lowers the chosen number to 1 by itself.
    Begin(3, {});
    OpenMarket();
    TouchOffer(Cheapest);
    AwaitText("SystemMessage_EventExchange_NoItem");
    EXPECT_FALSE(CanConfirm());
    Give(Leaf, 6);
    EXPECT_TRUE(CanConfirm());
    Me().Push("btn_most");
    EXPECT_EQ(InPopup("txt_howMany"), "2");
    demo::Goods(ServerPlayer()).TakeAny(Leaf, 5);
    Me().Wait(0.2);
    EXPECT_EQ(InPopup("txt_howMany"), "1");
    EXPECT_TRUE(CanConfirm());
    // Locked leaves stay.
    for (const InventoryManager::ItemPtr& leaves : Bag().GetItemsByItemID(Leaf))
        InventoryManager::ItemLock(leaves, true);
    Me().Wait(0.2);
    // The four leaves are still in the bag, but locked ones do not count towards the price.
    EXPECT_FALSE(CanConfirm());
}

TEST_F(ExchangeTest, APlayerWhoHasExchangedNothingSeesTheOffers) {
    Begin(100, {});
    // The client now has no record of the exchange at all, which must read as nothing taken: 3 of
    // 3 are left.
    Events().ClearEventData();
    OpenMarket();
    EXPECT_EQ(TextIn(Card(Boxes), "txt_limit"), Left(3, 3));
    Give(Leaf);
    EXPECT_EQ(TextIn(*FindHub(), "txt_price"), "101");
    // Its icon is a part of the card.
    Touch(Card(Boxes), "obj_itemslot");
    EXPECT_TRUE(CanConfirm());
}

TEST_F(ExchangeTest, NothingIsExchangedAfterTheEvent) {
    Begin(100, {});
    OpenMarket();
    TouchOffer(Boxes);
    // With a period of one day the event is already over. The popup has to close by itself, while
    // the hub stays open.
    tables.Set(DataManager::Get<LoaderEventHubPage>().GetEventPageDataByEventId(Market)->EventPeriod, 1);
    Me().Wait(2);
    EXPECT_FALSE(Shown<UIPopupExchange>());
    EXPECT_TRUE(FindHub());
}

TEST_F(ExchangeTest, UnlimitedOffersHaveARedDotOnlyForNewLeavesAfterTheRest) {
    auto hasRedDot = [] { return RedDotManager::Instance().IsDirtyEventPopup(Market); };
    std::vector<int32_t> fourthIsGone(5, Fourth);
    std::vector<int32_t> allAreGone = fourthIsGone;
    for (int32_t offer : {Dearest, Second, Second, Boxes, Boxes, Boxes}) allAreGone.push_back(offer);
    struct Case {
        int64_t leaves;
        std::vector<int32_t> taken;
        bool hasRedDot;
    };
    // With nothing taken, the cheapest limited offer costs 30, so 29 leaves are too few. Once that
    // one is sold out the next costs 40. When all limited ones are gone, even 200 leaves that were
    // there before give no dot.
    for (const Case& that : std::vector<Case>{{30, {}, true},
                                              {29, {}, false},
                                              {39, fourthIsGone, false},
                                              {40, fourthIsGone, true},
                                              {200, allAreGone, false}}) {
        Begin(that.leaves, that.taken);
        EXPECT_EQ(hasRedDot(), that.hasRedDot) << that.leaves << " leaves, taken " << that.taken.size();
    }
    // A single new leaf is enough to bring the dot, since the 201 in the bag pay for an unlimited
    // offer.
    Give(Leaf);
    EXPECT_TRUE(hasRedDot());
    // Leaves 3, less than the 4 that the cheapest offer costs, so the dot goes out again.
    demo::Goods(ServerPlayer()).TakeAny(Leaf, 198);
    Me().Wait(0.2);
    EXPECT_FALSE(hasRedDot());
}

}
}
