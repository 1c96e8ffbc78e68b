// The stage on which an item is restored or breaks, and what comes back when it goes.

#include <functional>

#include "client/features/renewed/RenewedContents.h"
#include "client/features/renewed/UIRenewedResult.h"
#include "client/features/renewed/UIRenewedWindow.h"
#include "client/ui/UIManager.h"
#include "client/ui/UITopStateBar.h"
#include "client/ui/cards/UICardItemSlot.h"
#include "tests/client/features/inventory/BagWorld.h"
#include "tests/client/player/Surroundings.h"

namespace vanta {
namespace {

class RestoreResultTest : public BagWorld {
protected:
    static constexpr int Sword = 141, BrokenSword = 142, BrokenArmor = 216, BrokenRing = 310;

    static Ref<UIRenewedResult> Result() { return UIManager::Instance().GetUI<UIRenewedResult>(); }
    static bool IsStaged() { return static_cast<bool>(Scenes::FindLive<RenewedResult_Stage>()); }
    static bool ShowsCard() { return Newcomer::Sees("btn_collider"); }

    static void Open(int itemId, eFailureShowTime staging) {
        // Target and freeze are set by hand, as the restore window would leave them. The 3 is the
        // enchantment that the restored item has to keep.
        RenewedContents::Instance().SetTarget(std::make_shared<InstanceItem>(itemId, 1, 3));
        RenewedContents::Instance().SetFreezing(true);
        UIManager::Instance().ShowUI<UIRenewedResult>(
            [staging](UIRenewedResult& result) { result.SetData_Stage(staging == eFailureShowTime::NONE, staging); });
    }
    static bool ShowsTopBar() {
        return UIManager::Instance().GetActiveUI<UITopStateBar>()->Element("canvasGroup")->IsActive();
    }
    // All that the stage puts aside, as it is now.
    static std::string State() {
        // One text for everything, so a single comparison before and after covers it and a failure
        // shows what differs.
        return Format("{0}, frozen {1}", Surroundings(), RenewedContents::Instance().IsFreezing());
    }
};

}

TEST_F(RestoreResultTest, EachItemHasItsSceneAndItsCard) {
    // Three items with three outcomes make nine runs. In each the stage comes first without the
    // card, and the card appears once the stage has gone.
    for (int item : {BrokenSword, BrokenArmor, BrokenRing}) {
        for (eFailureShowTime staging : {eFailureShowTime::NONE, eFailureShowTime::FIRST, eFailureShowTime::SECOND}) {
            Open(item, staging);
            Me().Await("the stage", IsStaged);
            EXPECT_FALSE(ShowsCard());
            Me().Await("the card", ShowsCard, 5);
            EXPECT_FALSE(IsStaged());
            bool isRestored = staging == eFailureShowTime::NONE;
            EXPECT_EQ(Me().Sees("itemSlotSuccess"), isRestored);
            EXPECT_EQ(Me().Sees("itemSlotFailure"), !isRestored);
            Result()->Close();
        }
    }
    Open(BrokenSword, eFailureShowTime::NONE);
    // Skipping leads straight to the card. It shows the whole sword, 141, in place of the broken
    // 142, still at enchantment 3.
    Me().Push("btn_Skip");
    const UICardItemSlot& card = *Result()->Element<UICardItemSlot>("itemSlotSuccess");
    EXPECT_EQ(card.Item()->itemId, Sword);
    EXPECT_EQ(card.Item()->enchantLevel, 3);
}

TEST_F(RestoreResultTest, ATouchClosesTheCardAlsoOnTheItem) {
    for (eFailureShowTime staging : {eFailureShowTime::NONE, eFailureShowTime::FIRST}) {
        Open(BrokenSword, staging);
        Me().Push("btn_Skip");
        // The touch lands on the item's picture and not on the ground around it; it must close the
        // card all the same.
        Me().Push(staging == eFailureShowTime::NONE ? "itemSlotSuccess" : "itemSlotFailure");
        EXPECT_FALSE(Result());
    }
}

TEST_F(RestoreResultTest, WhatHasNoSceneEndsSanely) {
    constexpr int Potion = 401;
    // A potion is nothing that can be restored, so there is no stage for it and the card has to
    // come without one.
    Open(Potion, eFailureShowTime::FIRST);
    Me().Await("the card", ShowsCard);
    EXPECT_FALSE(IsStaged());
    Result()->Close();

    UIManager::Instance().ShowUI<UIRenewedResult>([](UIRenewedResult& result) {
        // The target is taken away just before the data is set. With nothing to show, the result
        // must close itself and not stay open empty.
        RenewedContents::Instance().SetTarget(nullptr);
        result.SetData_Stage(true, eFailureShowTime::NONE);
    });
    Me().Wait(0.5);
    EXPECT_FALSE(Result());
}

TEST_F(RestoreResultTest, TheZoneComesBackHoweverTheStageEnds) {
    std::string before = State();
    auto close = [] { UIManager::Instance().CloseUI<UIRenewedResult>(); };
    struct End {
        const char* name;
        double after;
        std::function<void()> action;
    };
    // The times pick the phase: at 0 the stage is still loading, at 1 it is playing, and by 5 the
    // card is up.
    for (const End& end : std::initializer_list<End>{{"closed while it loads", 0, close},
                                                     {"closed on the stage", 1, close},
                                                     {"closed with the card", 5, close},
                                                     {"skipped and closed", 1,
                                                      [&] {
                                                          Me().Push("btn_Skip");
                                                          close();
                                                      }},
                                                     {"connection lost", 1, [&] { Reconnect(); }}}) {
        Open(BrokenArmor, eFailureShowTime::SECOND);
        if (end.after > 0) Me().Wait(end.after);
        // Proves that the stage does change the state; otherwise the comparison at the end would
        // hold even if nothing were ever put back.
        if (end.after == 1) EXPECT_NE(State(), before) << end.name;
        end.action();
        Me().Wait(0.5);
        EXPECT_FALSE(IsStaged()) << end.name;
        // Some ends, such as a lost connection, may leave the result open, and it has to be gone
        // before the states are compared.
        if (Result()) close();
        EXPECT_EQ(State(), before) << end.name;
    }

    Open(BrokenSword, eFailureShowTime::NONE);
    Me().Wait(1);
    Me().ReturnToLobby();
    EXPECT_FALSE(IsStaged() || Result());
    // The state is that of a zone, so the hero has to be back in one before it can be compared.
    EnterZone();
    EXPECT_EQ(State(), before) << "after a visit to the lobby";
}

TEST_F(RestoreResultTest, TheRestoreWindowIsBehindIt) {
    // Two states are kept: one without the restore window and one with it. Closing the card must
    // lead back to the second, a death to the first.
    std::string outside = State();
    UIManager::Instance().ShowUI<UIRenewedWindow>(nullptr);
    Me().Wait(1);
    std::string before = State();
    Open(BrokenRing, eFailureShowTime::FIRST);
    Me().Wait(1);
    EXPECT_FALSE(ShowsTopBar());
    // The back key closes the card, but not the stage.
    UIManager::Instance().OnBtnBack();
    ASSERT_TRUE(Result());
    // Once the card is up, the same back key that did nothing on the stage closes it, and the top
    // bar returns with the window.
    Me().Push("btn_Skip");
    UIManager::Instance().OnBtnBack();
    Me().Wait(0.2);
    EXPECT_FALSE(Result());
    EXPECT_TRUE(ShowsTopBar());
    EXPECT_EQ(State(), before);

    Open(BrokenRing, eFailureShowTime::FIRST);
    Me().Wait(1);
    // Death clears away the stage and the result, and the restore window behind them as well, so
    // the last comparison is with the state before that window was opened.
    Die();
    Me().Await("btn_respawn");
    EXPECT_FALSE(Result() || IsStaged());
    Me().Push("btn_respawn");
    // The attack button shows that the ordinary controls are back after the respawn; comparing
    // earlier would catch the change halfway.
    Me().Await("btn_attack");
    Me().Wait(1);
    EXPECT_EQ(State(), outside);
}

}
