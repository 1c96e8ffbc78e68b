// Broken items are appraised and restored, whatever comes between.

#include <functional>

#include "client/features/renewed/RenewedContents.h"
#include "client/features/renewed/UIRenewedResult.h"
#include "client/features/renewed/UIRenewedWindow.h"
#include "client/protocol/ZoneNotice.h"
#include "client/ui/UIExtension.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/popups/LockProgressScreenForNonPacket.h"
#include "tests/client/TextIn.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

enum SampleItem { Gold = 1, Sword = 141, BrokenSword = 142, Letter = 671, Iron = 510, Feather = 511 };
// The materials 510 x 2, 511, 515, 516, 510 x 2 and 511.
constexpr int SetOfSix = 6;
// The constructor gives exactly these amounts, so a restoring has just enough and any loss would
// leave it short.
constexpr int TwelveIronAndThreeFeathers = 1;
constexpr auto Success = ePacketCommonResult::Success;

// The server is silent: each test replies as it likes.
class RestoreTest : public BagWorld {
protected:
    RestoreTest() {
        Conditions().ignored = {ePacketId::CS_ItemAppraisal, ePacketId::CS_ItemRenewed};
        // With the old ones gone, the first broken sword in the bag is the one given here, which
        // the tests reach both through First() and through _broken.
        for (const ItemPtr& item : Bag().GetItemsByItemID(BrokenSword)) Lose(item);
        Give(BrokenSword);
        Give(Letter, 3);
        Give(Iron, 12);
        Give(Feather, 3);
        Give(Gold, 100'000);
        _broken = First(BrokenSword);
    }

    static RenewedContents& Contents() { return RenewedContents::Instance(); }
    static Ref<UIRenewedWindow> Window() { return UIManager::Instance().GetActiveUI<UIRenewedWindow>(); }
    static bool ShowsResult() { return static_cast<bool>(UIManager::Instance().GetActiveUI<UIRenewedResult>()); }
    int64_t Broken() const { return _broken->serial; }

    void Open() {
        // Using the letter opens the window. The sword is then put in directly instead of being
        // picked from the list.
        Bag().UseItem(First(Letter), false);
        Me().Await("btn_Estimate");
        Me().Wait(0.5);
        Window()->SetData(_broken);
    }
    // Plays the server's part, and works without a request before it: several tests use it just to
    // give the sword its materials.
    void Appraise(int materials) { Tell(SC_ItemAppraisal{Success, Broken(), materials}); }
    // Restoring takes two touches, as the first one brings up a question. Tests look for btn_yes
    // to learn whether the first got through.
    void AskToRestore() {
        Me().Push("btn_Restore");
        Me().Push("btn_yes");
    }
    // Reads as held/needed, such as "0/1" when one is lacking, and is empty for a card without a
    // material.
    std::string CountOf(int card) {
        return TextIn(*Window()->Element<UICardRenewedSlot>(Format("card_material{0}", card)), "lbl_itemCnt");
    }
    void ExpectNothingIsFrozen(const char* after) {
        EXPECT_FALSE(Contents().IsFreezing()) << after;
        EXPECT_FALSE(Contents().target()) << after;
        EXPECT_FALSE(Me().Sees("obj_collider")) << after;
        EXPECT_FALSE(LockProgressScreenForNonPacket::IsActiveLock()) << after;
    }

private:
    ItemPtr _broken;
};

}

TEST_F(RestoreTest, ABrokenItemBecomesWhole) {
    // Here the real server answers, unlike in the tests that follow.
    Conditions().ignored.clear();
    // It gets the first set of materials, and the attempt succeeds.
    servers->game.world.dice.Preset({0, 0});
    GameInventory::Get().ShowItemDetail(First(BrokenSword), {});
    Me().Push("btn_renewed");
    Me().Push("btn_Estimate");
    // The third card is joined without a space, so the text matches only if that card is empty.
    EXPECT_EQ(CountOf(0) + " " + CountOf(1) + CountOf(2), "12/12 3/3");
    size_t swords = Bag().GetItemsByItemID(Sword).size();
    AskToRestore();
    Me().Await("the result", ShowsResult, 3);
    EXPECT_EQ(Bag().GetItemsByItemID(Sword).size(), swords + 1);
    EXPECT_TRUE(Bag().GetItemsByItemID(BrokenSword).empty());
    ExpectTheServersBag();
}

TEST_F(RestoreTest, AnAppraisalShowsWhatIsLacking) {
    Open();
    Me().Push("btn_Estimate");
    Me().Push("btn_Estimate");
    EXPECT_EQ(TakeSent<CS_ItemAppraisal>().size(), 1) << "a second touch pays for nothing";
    Appraise(SetOfSix);
    // Two of them are iron, and two are feathers.
    EXPECT_EQ(CountOf(0) + " " + CountOf(1) + " " + CountOf(4) + " " + CountOf(5), "2/2 1/1 2/2 1/1");
    // All feathers but one go. Cards 1 and 5 need one each, and the stock is dealt out in order:
    // the first gets the last feather and the second shows 0/1.
    Lose(First(Feather), First(Feather)->count - 1);
    EXPECT_EQ(CountOf(1) + " " + CountOf(5), "1/1 0/1");
    Me().Push("btn_Restore");
    EXPECT_FALSE(Me().Sees("btn_yes"));
}

TEST_F(RestoreTest, ATabBeginsAtItsTop) {
    // The list has to be longer than its view, or moving to the bottom would change nothing.
    Give(BrokenSword, 60);
    Open();
    // So many bring an offer of the store.
    UIManager::Instance().ClosePopupUI();
    Ref<ItemScrollView> list = Window()->Object().Find<ItemScrollView>();
    UIExtension::MoveToBottom(list);
    Me().Push("tapshowequip");
    // A slot exists for the first entry if the list has returned to its top.
    EXPECT_TRUE(list->GetSlot(0));
}

TEST_F(RestoreTest, TheButtonsRestUntilARequestHasEnded) {
    auto expectFree = [](bool isFree, const char* when) {
        for (const char* button : {"btn_Estimate", "btn_Restore"}) {
            EXPECT_EQ(Window()->Element<Button>(button)->IsInteractable(), isFree) << button << " " << when;
        }
    };
    // Two requests, each ended by a refusal and by a missing reply, make four rounds. Both buttons
    // have to rest whichever of them was pushed.
    const struct {
        const char* name;
        std::function<void()> ask;
        std::function<void()> refuse;
    } requests[] = {
        {"appraisal", [this] { Me().Push("btn_Estimate"); },
         [this] { Tell(SC_ItemAppraisal{ePacketCommonResult::CannotRenewedByItemLock, Broken()}); }},
        {"restoring", [this] { AskToRestore(); },
         [this] { Tell(SC_ItemRenewed{ePacketCommonResult::NotEnoughInventoryCapacity}); }},
    };
    Open();
    // Restoring needs materials. This set must outlast the refused appraisals of the first rounds,
    // since nothing appraises the sword again before the restoring ones.
    Appraise(TwelveIronAndThreeFeathers);
    for (const auto& [name, ask, refuse] : requests) {
        SCOPED_TRACE(name);
        for (const std::function<void()>& end : {refuse, std::function<void()>([this] { GiveUpReplies(); })}) {
            // Another appraisal has to wait a second.
            Me().Wait(1.2);
            ask();
            expectFree(false, "until the reply");
            end();
            expectFree(true, "afterwards");
        }
    }
}

TEST_F(RestoreTest, AnAppraisalCountsWithoutItsWindow) {
    Open();
    Me().Push("btn_Estimate");
    Window()->Close();
    Appraise(TwelveIronAndThreeFeathers);
    // The reply is written to the item in the bag and not just to the window, which is gone by
    // then.
    EXPECT_EQ(First(BrokenSword)->renewedId, TwelveIronAndThreeFeathers);
}

TEST_F(RestoreTest, WhatHasBecomeOfTheItemIsSeenWithTheResult) {
    Open();
    Appraise(TwelveIronAndThreeFeathers);
    AskToRestore();
    Me().Push("btn_Restore");
    EXPECT_FALSE(Me().Sees("btn_yes")) << "it is under way";
    EXPECT_EQ(TakeSent<CS_ItemRenewed>().size(), 1);
    // One notice comes before the reply, and one during the effect.
    Lose(First(Iron));
    Tell(SC_ItemRenewed{Success, true});
    Lose(First(BrokenSword));
    Me().Wait(0.8);
    // The iron is gone from the bag, but the frozen window keeps the count it had when the player
    // agreed. Otherwise the loss would give the outcome away before the result is shown.
    EXPECT_EQ(CountOf(0), "12/12");
    EXPECT_TRUE(Contents().IsFreezing());
    // Escape must not close the window during the effect.
    Me().Hit(Key::Escape);
    EXPECT_TRUE(Window());
    Me().Await("the result", ShowsResult, 3);
    Me().Wait(0.2);
    // The target outlives its item until the result is closed, while the materials are already
    // cleared.
    EXPECT_EQ(Contents().target()->itemId, BrokenSword);
    EXPECT_EQ(CountOf(0), "");
    UIManager::Instance().CloseUI<UIRenewedResult>();
    Me().Wait(0.2);
    ExpectNothingIsFrozen("the result");
}

TEST_F(RestoreTest, NothingStaysFrozen) {
    auto restore = [this] {
        // The window survives a refusal and a missing reply, and is opened anew after the steps
        // that close it. Told replies leave the sword in the bag, so the same one serves
        // throughout.
        if (!Window()) Open();
        Appraise(TwelveIronAndThreeFeathers);
        AskToRestore();
    };
    restore();
    Tell(SC_ItemRenewed{ePacketCommonResult::NotEnoughInventoryCapacity});
    ExpectNothingIsFrozen("a refusal");

    restore();
    GiveUpReplies();
    EXPECT_FALSE(Contents().IsAwaitingReply());
    AskToRestore();
    // Two calls of restore() and the repeated question make three requests; none was taken from
    // the record in between.
    EXPECT_EQ(TakeSent<CS_ItemRenewed>().size(), 3) << "without a reply the player can try again";

    // The second value is the outcome: the request went through, but the sword was not restored.
    Tell(SC_ItemRenewed{Success, false});
    Me().Wait(0.5);
    Window()->Close();
    // Long enough for a result to appear if closing the window had not called it off.
    Me().Wait(2);
    ExpectNothingIsFrozen("closing it during the effect");
    EXPECT_FALSE(ShowsResult());

    restore();
    Tell(SC_ItemRenewed{Success, false});
    Me().Await("the result", ShowsResult, 3);
    Window()->Close();
    Me().Wait(0.5);
    ExpectNothingIsFrozen("closing it behind the result");
    EXPECT_FALSE(ShowsResult());

    restore();
    Tell(SC_ItemRenewed{Success, true});
    Reconnect();
    Me().Wait(2);
    // Whether a result has come up after the cut is left open; it is closed in case it has.
    UIManager::Instance().CloseUI<UIRenewedResult>();
    Me().Wait(0.5);
    ExpectNothingIsFrozen("a cut connection");
}

TEST_F(RestoreTest, OnesOwnAnnouncementWaitsForTheResult) {
    // Sends the notice and returns the text that it should produce, so the caller can wait for it.
    auto announce = [this](const std::string& name) {
        Tell(SC_NotifyMessage{{{2132, {name, "a sword"}}}});
        return Localization::Format("SystemMessage_2132", name, "a sword");
    };
    Open();
    Appraise(TwelveIronAndThreeFeathers);
    AskToRestore();
    std::string own = announce(Client::Account().CurrentSelectCharacter()->name);
    // It would come first.
    AwaitText(announce("Somebody"));
    // With the window closed there is no result to wait for, so the reply itself has to release
    // the held announcement. Otherwise it would never be shown.
    Window()->Close();
    // No result will be shown.
    Tell(SC_ItemRenewed{Success, true});
    AwaitText(own);
}

}
