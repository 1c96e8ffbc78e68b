// The offers of the pop-up store: which achievements open one, what the HUD shows of them, and when they close.

#include <gmock/gmock.h>

#include "client/core/ContentsManager.h"
#include "client/core/util/ServerTime.h"
#include "client/features/achievements/AchievementManager.h"
#include "client/features/bmstore/BMPopupStoreContents.h"
#include "client/features/bmstore/BMStoreContents.h"
#include "client/features/bmstore/UIPopupBMPopupStore.h"
#include "client/features/enchant/UIWindowEnchant.h"
#include "client/protocol/Contents.h"
#include "client/protocol/Tutorial.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Result = ePacketCommonResult;
using State = eAchievementState;

// Offers of the sample, by the achievements that open them.
enum { TwoHours = 600001, Day = 600002, FiftyMinutes = 600003 };
// What they sell, in the same order. Two can be bought of the second.
enum { ForFullBag = 103, Twice = 101, Once = 102 };

// Feeds achievements to the client and checks which offers they open, in what order, and what
// closes them. Enter hands over the achievements as a list that the player already has, which
// opens offers but no window, while Complete reports one as news, which opens the window as well.
// An offer's time runs from the moment its achievement was completed, so Done can place that
// moment in the past to leave little of it. Offers live in a singleton, which is why the
// constructor closes whatever is still open.
class BMPopupStoreContentsTest : public BagWorld {
protected:
    BMPopupStoreContentsTest() {
        Enter({});
        CloseAll();
    }

    static BMPopupStoreContents& Offers() { return BMPopupStoreContents::Instance(); }
    static AchievementPacket Done(int achievement, TimeSpan ago = {}) {
        return {achievement, 1, State::Completed, TroskUtil::ServerTime() - ago};
    }
    // What the player has on entering a zone.
    void Enter(std::vector<AchievementPacket> achievements) {
        AchievementManager::Instance().SetReceiveAchievement({.achievementPacketList = std::move(achievements)});
        // Just over a second, so that whatever is renewed once a second has had its turn.
        Me().Wait(1.1);
    }
    void Complete(const AchievementPacket& achievement) {
        Tell(SC_AchievementAction{Result::Success, {achievement}});
        Me().Wait(1);
    }
    // The game is left.
    void CloseAll() {
        ContentsManager::Instance().CleanupContents(ContentsType::BMPopupStore);
        Me().Wait(1.1);
    }
    // The achievements of those that are open.
    static std::vector<int32_t> Open() {
        std::vector<int32_t> open;
        for (Row<PopUpStoreData> offer : Offers().GetValidData()) open.push_back(offer->AchievementID);
        return open;
    }
    static bool IsWindowOpen() { return static_cast<bool>(UIManager::Instance().GetActiveUI<UIPopupBMPopupStore>()); }
};

TEST_F(BMPopupStoreContentsTest, TheHUDCountsDownToTheFirstThatEnds) {
    EXPECT_FALSE(Me().Sees("btn_PopupStore"));
    // Two hours less 55 minutes leave an hour and five minutes. The second achievement is not
    // completed, and the third belongs to no offer, so neither adds one.
    Enter({Done(TwoHours, TimeSpan::FromMinutes(55)), {FiftyMinutes, 4, State::Proceeding}, Done(999999)});
    EXPECT_TRUE(Me().Sees("btn_PopupStore"));
    EXPECT_FALSE(Me().Sees("txt_PopupRemainTime")) << "it has an hour and five minutes";

    // The first has 30 minutes left and the second none. The offer of two hours is missing from
    // this list and stays open all the same.
    Enter({Done(Day, TimeSpan::FromMinutes(23 * 60 + 30)), Done(FiftyMinutes, TimeSpan::FromMinutes(50))});
    EXPECT_THAT(Open(), ElementsAre(Day, TwoHours)) << "the time of one was up before";
    EXPECT_THAT(TextOf("txt_PopupRemainTime"), testing::StartsWith("<color=red>29분 "));
    EXPECT_FALSE(IsWindowOpen()) << "they are not new";

    // The first end stays.
    Enter({Done(Day)});
    // Had the new completion started the day over, this offer would have 24 hours left and stand
    // behind the other one.
    EXPECT_THAT(Open(), ElementsAre(Day, TwoHours));
    // Takes the last half hour from the first offer. The other had 65 minutes, and 31 less, with
    // the seconds waited so far, shows as 33.
    TroskUtil::SetServerTime(TroskUtil::ServerTime() + TimeSpan::FromMinutes(31));
    Me().Wait(1.1);
    EXPECT_THAT(Open(), ElementsAre(TwoHours));
    EXPECT_THAT(TextOf("txt_PopupRemainTime"), testing::StartsWith("<color=red>33분 "));

    Tell(SC_BlockContentsNotify{{{eContentsType::BMStore, Client::Account().ServerGroupId(), true}}});
    Me().Wait(1);
    EXPECT_FALSE(Me().Sees("btn_PopupStore"));
    // The store is opened again first, so that the button is gone because of the closing and not
    // because of the block.
    Tell(SC_BlockContentsNotify{{{eContentsType::BMStore, Client::Account().ServerGroupId(), false}}});
    CloseAll();
    EXPECT_FALSE(Me().Sees("btn_PopupStore"));
}

TEST_F(BMPopupStoreContentsTest, ANewOneOpensItsWindowButWaitsForAnEnchantment) {
    UIManager& windows = UIManager::Instance();
    windows.ShowUI<UIWindowEnchant>();
    // The enchantment window is open, so both offers are held back, from the list as well as from
    // the screen.
    Complete(Done(TwoHours));
    Complete(Done(FiftyMinutes));
    EXPECT_THAT(Open(), IsEmpty());
    windows.CloseUI<UIWindowEnchant>();
    Me().Wait(1);
    // They come out in the order of their ends, not in that in which they were earned.
    EXPECT_THAT(Open(), ElementsAre(FiftyMinutes, TwoHours));
    EXPECT_TRUE(IsWindowOpen());
    windows.CloseUI<UIPopupBMPopupStore>();

    // One that waits is not for the next character.
    windows.ShowUI<UIWindowEnchant>();
    Complete(Done(Day));
    // Drops the offer that is held back, so closing the enchantment window brings up nothing.
    CloseAll();
    windows.CloseUI<UIWindowEnchant>();
    Me().Wait(1);
    EXPECT_THAT(Open(), IsEmpty());
    EXPECT_FALSE(IsWindowOpen());

    Tell(SC_TutorialNotify{Result::Success, {{10010, 0, eTutorialState::Proceeding}}});
    Complete(Done(Day));
    AwaitText("SystemMessage_PopUpStore_Tutorial");
    // During a lesson the player gets a message in place of the window.
    EXPECT_FALSE(IsWindowOpen());
}

TEST_F(BMPopupStoreContentsTest, OneClosesWhenItIsSoldOut) {
    // Forgets how often things were bought, so the client has to ask the server again.
    BMStoreContents::Instance().ClearBMDataForChar();
    Complete(Done(Day));
    // Clears the question that the first offer caused, so the next check counts only that of the
    // second.
    TakeSent<CS_BM_BuyList>();
    Complete(Done(FiftyMinutes));
    EXPECT_EQ(TakeSent<CS_BM_BuyList>().size(), 1u);
    EXPECT_TRUE(IsWindowOpen());
    BMStoreContents::Instance().ReqBuy(Twice, 1);
    Me().Wait(0.5);
    // One of two is bought, so the offer of a day stays.
    EXPECT_THAT(Open(), ElementsAre(FiftyMinutes, Day));
    BMStoreContents::Instance().ReqBuy(Once, 1);
    Me().Wait(0.5);
    EXPECT_THAT(Open(), ElementsAre(Day));
    // The window closes only with the last offer, not with the first that is sold out.
    EXPECT_TRUE(IsWindowOpen());
    BMStoreContents::Instance().ReqBuy(Twice, 1);
    Me().Wait(0.5);
    EXPECT_THAT(Open(), IsEmpty());
    EXPECT_FALSE(IsWindowOpen());
    EXPECT_FALSE(Me().Sees("btn_PopupStore"));
    // Completing the achievement once more does not bring back what is sold out.
    Complete(Done(Day));
    EXPECT_THAT(Open(), IsEmpty());

    // After another login the client learns it from the server.
    BMStoreContents::Instance().ClearBMDataForChar();
    Enter({Done(Day)});
    EXPECT_THAT(Open(), IsEmpty());
}

TEST_F(BMPopupStoreContentsTest, OneThatWasBoughtAsTheConnectionWasLostCloses) {
    BMStoreContents::Instance().ClearBMDataForChar();
    TakeSent<CS_BM_BuyList>();
    Enter({Done(TwoHours), Done(Day), Done(FiftyMinutes)});
    EXPECT_EQ(TakeSent<CS_BM_BuyList>().size(), 1u) << "one for all";

    Conditions().ignored = {ePacketId::CS_BM_Buy};
    BMStoreContents::Instance().ReqBuy(Once, 1);
    // Writes the purchase into the server's record by hand: it went through, but the client never
    // heard of it. Only the counts fetched after the new connection can tell.
    Record().storePurchases.Set(Once, {.count = 1, .begun = TroskUtil::ServerTime()});
    Reconnect();
    EXPECT_THAT(Open(), ElementsAre(TwoHours, Day));
}

TEST_F(BMPopupStoreContentsTest, TheServerLearnsOfAFullBagWhileAnOfferWaitsForOne) {
    // Leaves one slot empty, so that the next gift is the one that fills the bag.
    Give(111, Bag().GetEmptySlotCount() - 1);
    Enter({{TwoHours, 0, State::Proceeding}});
    Give(111);
    // The client reports the full bag, and the achievement that the server then completes opens
    // the offer.
    EXPECT_EQ(TakeSent<CS_ConfirmInventoryLack>().size(), 1u);
    Me().Wait(1);
    EXPECT_THAT(Open(), ElementsAre(TwoHours));
    BMStoreContents::Instance().ReqBuy(ForFullBag, 1);
    Me().Wait(0.5);
    EXPECT_THAT(Open(), IsEmpty()) << "it needs no room";

    Enter({{Day, 0, State::Proceeding}});
    Give(111);
    // The achievement that is under way now is not the one about the bag, so no report is sent.
    EXPECT_TRUE(TakeSent<CS_ConfirmInventoryLack>().empty());
}

}
}
