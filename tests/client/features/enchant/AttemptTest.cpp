// An item gets another level, keeps its own, or breaks: the window shows what the server has decided, and goes on.

#include <algorithm>
#include <deque>
#include <optional>

#include "client/core/text/Localization.h"
#include "client/features/enchant/UIViewEnchantModeNormal.h"
#include "client/features/enchant/UIViewEnchantSlots.h"
#include "client/features/enchant/UIWindowEnchant.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UITopStateBar.h"
#include "client/ui/UIUtil.h"
#include "demo/server/Deeds.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

// Tries to enchant swords in the enchant window and checks that its pages, the client's bag, the
// packets sent and the server's record agree. Prepare lays a new sword and a scroll in the window,
// fixes the dice and forgets earlier packets; a tap on btnEnchant then sends the request, and the
// window counts as directing until the outcome has been shown and closed. ExpectReady describes
// the state every attempt must come back to. Tests about timing make the server ignore the request
// and pass in the replies themselves through Tell.
constexpr int32_t Dawnbringer = 141;
constexpr int32_t BrokenDawnbringer = 142;
constexpr int32_t Scroll = 416;
constexpr int32_t DarkScroll = 602;
constexpr int32_t BlessedScroll = 603;
constexpr int32_t ArtisanScroll = 604;

// The constructor hands out twenty of each scroll and opens the window, so a test can go straight
// to Prepare. Window() dereferences the active window and works only while it is open.
class EnchantAttemptTest : public BagWorld {
protected:
    EnchantAttemptTest() {
        for (int32_t scroll : {Scroll, DarkScroll, BlessedScroll, ArtisanScroll}) Give(scroll, 20);
        Open();
    }

    void Open() {
        UIManager::Instance().ShowUI<UIWindowEnchant>();
        Me().Wait(0.3);
    }
    static UIWindowEnchant& Window() { return *UIManager::Instance().GetActiveUI<UIWindowEnchant>(); }

    // A new sword and a scroll lie in the window, and the server throws these dice.
    ItemPtr Prepare(int level, int32_t scroll, std::deque<double> dice = {}) {
        demo::Goods(ServerPlayer()).Give({.itemId = Dawnbringer, .count = 1, .enchantLevel = level});
        Me().Wait(0.1);
        // Swords from earlier rounds of a loop may still be in the bag; the one just given is
        // taken from the end.
        ItemPtr sword = Bag().GetItemsByItemID(Dawnbringer).back();
        Window().SetItem(sword, true);
        Window().SetItem(First(scroll), true);
        Me().Wait(0.1);
        // Dice not used up by an earlier attempt would decide this one, so they are set for each
        // attempt anew.
        servers->game.world.dice.Preset(std::move(dice));
        // Both results are thrown away: taking the packets empties the record, and later counts
        // cover this attempt alone.
        TakeSent<CS_EnchantItem>();
        TakeSent<CS_ConfirmEnchantItem>();
        return sword;
    }
    // The server charges the surplus, so the amount must not be above the present balance. The
    // wait is for the client's own balance, which follows later.
    void KeepGold(int64_t amount) {
        int64_t gold = UIUtil::GetBalance(ePriceType::Gold);
        demo::Goods(ServerPlayer()).Charge(eItemType::Gold, gold - amount);
        Me().Await("the payment", [amount] { return UIUtil::GetBalance(ePriceType::Gold) == amount; });
    }
    // The limit of 10 leaves room for an attempt that gets no reply and runs into its time-out.
    void AwaitEnd() {
        Me().Await("the end", [] { return !Window().IsDirecting(); }, 10);
        Me().Wait(0.1);
    }

    static std::string NameAt(int level) {
        // The name is built from a fresh item and not from the sword in the bag, so it can also be
        // compared after that sword has broken.
        return Format("+{0} {1}", level, InstanceItem(Dawnbringer, 1).GetNameLocalized());
    }
    // Also for touches.
    static bool IsTopBarShown() { return UIManager::Find<UITopStateBar>()->Element("canvasGroup")->IsActive(); }
    // The window can be left, and takes the next attempt.
    static void ExpectReady() {
        EXPECT_FALSE(Window().IsDirecting());
        EXPECT_FALSE(Window().SelectedMode().IsRunningDirection());
        EXPECT_EQ(NetworkManager::Instance().LockPacketCount(), 0);
        EXPECT_TRUE(IsTopBarShown());
        EXPECT_FALSE(Newcomer::Sees("showResult"));
        // The button follows the item slot: after a break nothing lies there and the button must
        // be off, while in the other cases it must be usable again.
        EXPECT_EQ(Window().Element<Button>("btnEnchant")->IsInteractable(),
                  Window().ViewSlots().ResultItem() != nullptr);
    }
};

TEST_F(EnchantAttemptTest, EachOutcomeHasItsPageAndTheNextAttemptFollows) {
    struct Case {
        const char* name;
        int level;
        int32_t scroll;
        std::deque<double> dice;
        const char* text;
        int shown;
        const char* exit;
        std::optional<int> levelAfter;
        size_t confirmations = 0;
    };
    // A die of 0 succeeds and one of 0.9999 fails. With the blessed scroll the second die, 0.8,
    // picks a gain of two levels, from 6 to 8, and that is the one case that sends a confirmation.
    // The number shown and the level afterwards differ for the broken sword: its page still names
    // +7, while the bag no longer has it.
    const Case cases[] = {
        {"success", 5, Scroll, {0}, "pageSuccessLevel", 6, "btnCloseResult1", 6},
        {"two levels, known to all", 6, BlessedScroll, {0, 0.8}, "pageSuccessLevel", 8, "btnCloseResult1", 8, 1},
        {"kept", 7, ArtisanScroll, {0.9999}, "pageNochangeLevel", 7, "btnCloseResult3", 7},
        {"broken", 7, Scroll, {0.9999}, "pageFailLevel2", 7, "btnCloseResult2", std::nullopt},
        {"success again", 4, Scroll, {0}, "pageSuccessLevel", 5, "btnCloseResult1", 5},
    };
    for (const auto& [name, level, scroll, dice, text, shown, exit, levelAfter, confirmations] : cases) {
        SCOPED_TRACE(name);
        ItemPtr sword = Prepare(level, scroll, dice);
        size_t broken = Bag().GetItemsByItemID(BrokenDawnbringer).size();
        Me().Tap("btnEnchant");
        // The second tap must not become a second request; the count of one below covers it.
        Me().Tap("btnEnchant");
        Me().Await("resultPage");
        EXPECT_FALSE(IsTopBarShown());
        // Escape and hasty touches may hurry the pages on but must not close the window or skip
        // the page with the outcome.
        Me().Hit(Key::Escape);
        Me().Tap("resultPage");
        Me().Tap({640, 640});
        Me().Await(exit);
        EXPECT_EQ(TextOf(text), NameAt(shown));
        Me().Push(exit);
        // This tap comes right after the result is closed and must not start an attempt by
        // accident; it would show up in the count of requests.
        Me().Tap("btnEnchant");
        Me().Wait(0.5);
        ExpectReady();
        EXPECT_EQ(TakeSent<CS_EnchantItem>().size(), 1u);
        EXPECT_EQ(TakeSent<CS_ConfirmEnchantItem>().size(), confirmations);
        ItemPtr after = Bag().GetItem(sword->serial);
        EXPECT_EQ(after ? std::optional(after->enchantLevel) : std::nullopt, levelAfter);
        // An empty levelAfter turns into 1 here: the sword that broke leaves one broken sword in
        // its place, and otherwise their number stays.
        EXPECT_EQ(Bag().GetItemsByItemID(BrokenDawnbringer).size(), broken + !levelAfter);
        ExpectTheServersBag();
    }
}

TEST_F(EnchantAttemptTest, NothingTellsTheOutcomeBeforehand) {
    ItemPtr sword = Prepare(5, Scroll, {0});
    // The sword has to be worn, or its level would not affect the attack value in the top bar.
    Use(sword);
    ASSERT_TRUE(sword->IsEquipedItem());
    Me().Wait(0.3);
    auto attack = [] {
        Ref<SceneObject> widget = UIManager::Find<UITopStateBar>()->Element("prefab_attackinfo");
        return widget->Get<UIBase>()->Element<Label>("lbl_attack")->Text();
    };
    std::string before = attack();
    Me().Tap("btnEnchant");
    // From here on the client's item already has the new level, while the player is still waiting
    // for the result.
    Me().Await("the reply", [&] { return sword->enchantLevel == 6; });
    // Switching this filter off makes the window update in the middle of the attempt, which must
    // not give the new value away either.
    Me().Tap("tapshowuse");
    Me().Wait(0.3);
    EXPECT_FALSE(Window().Element<Toggle>("tapshowuse")->IsOn());
    Me().Await("resultPage");
    EXPECT_EQ(attack(), before);

    for (auto key : {"resultPage", "btnCloseResult1"}) Me().Push(key);
    Me().Wait(0.5);
    // Once the result is closed the held-back value has to appear. This also shows that the
    // comparison above could have failed.
    EXPECT_NE(attack(), before);
    ExpectReady();
}

TEST_F(EnchantAttemptTest, AnAchievementWaitsUntilTheOutcomeIsKnown) {
    // The third failure is one.
    for (int failure = 0; failure < 2; ++failure) demo::Deeds(ServerPlayer()).Enchant(false);
    // The artisan scroll keeps the sword at its level, and the server still counts that as the
    // third failure.
    Prepare(7, ArtisanScroll, {0.9999});
    Me().Tap("btnEnchant");
    Me().Await("resultPage");
    // The result page is left untouched for five seconds, with a look at every one of them, so a
    // popup that was merely delayed would be caught.
    for (int second = 0; second < 5; ++second) {
        Me().Wait(1);
        EXPECT_FALSE(Me().Sees("UIPopupAchievement")) << second;
    }
    for (auto key : {"resultPage", "btnCloseResult3"}) Me().Push(key);
    Me().Await("UIPopupAchievement");
}

TEST_F(EnchantAttemptTest, ASafeLevelIsToldInPassing) {
    struct Case {
        int level;
        int32_t scroll;
        bool isDirect;
        int levelAfter;
    };
    // A dark scroll takes one level away instead of adding one. With the direct option a single
    // attempt leads from 0 to 3.
    for (auto [level, scroll, isDirect, levelAfter] : std::vector<Case>{
             {0, Scroll, false, 1},
             {1, DarkScroll, false, 0},
             // Also from a level that is not safe.
             {8, DarkScroll, false, 7},
             {0, Scroll, true, 3},
         }) {
        SCOPED_TRACE(Format("+{0} to +{1}", level, levelAfter));
        ItemPtr sword = Prepare(level, scroll);
        if (isDirect) {
            // Leaves exactly the price on display, so the direct attempt fails if its three levels
            // cost more than the window has said.
            Window().Element<Toggle>("enchantSafeMax")->SetOn(true);
            // What is shown is enough.
            KeepGold(*Window().SelectedMode().CalculateNeedGold());
        }
        Me().Tap("btnEnchant");
        Me().Await("successMSG");
        // The same message element serves both directions; the text depends on whether the level
        // rose or fell, and the dark one names the scroll.
        EXPECT_EQ(TextOf("successMSGText"),
                  levelAfter > level
                      ? Localization::Get("UI_Enchant_Success")
                      : Localization::Format("SystemMessage_DarkEnchant_01", First(DarkScroll)->GetNameLocalized()));
        // While the message passes there is no page in the way of a touch, so the button itself
        // has to be off.
        EXPECT_FALSE(Window().Element<Button>("btnEnchant")->IsInteractable());
        AwaitEnd();
        EXPECT_EQ(sword->enchantLevel, levelAfter);
        EXPECT_FALSE(Newcomer::Sees("successMSG"));
        ExpectReady();
        ExpectTheServersBag();
    }
}

TEST_F(EnchantAttemptTest, WhoeverTouchesOnAfterTheLastSafeLevelRisksNothing) {
    struct Case {
        int level;
        int32_t scroll;
        size_t attempts;
    };
    // From +1 the first attempt gives +2, and one more is still safe. From +2 it gives +3, and the
    // next could fail, so further touches start nothing. The dark scroll can go on, from 8 to 7
    // and then to 6.
    for (auto [level, scroll, attempts] : {Case{1, Scroll, 2}, Case{2, Scroll, 1}, Case{8, DarkScroll, 2}}) {
        SCOPED_TRACE(Format("+{0} with {1}", level, scroll));
        Prepare(level, scroll);
        Me().Tap("btnEnchant");
        AwaitEnd();
        // Three touches in quick succession may start one attempt at the most.
        for (int touch = 0; touch < 3; ++touch) {
            Me().Tap("btnEnchant");
            Me().Wait(0.2);
        }
        EXPECT_EQ(Window().IsDirecting(), attempts == 2);
        if (attempts == 2) AwaitEnd();
        Me().Wait(Button::NoticeTime);
        EXPECT_EQ(TakeSent<CS_EnchantItem>().size(), attempts);
    }
}

TEST_F(EnchantAttemptTest, TheBagMayHaveTheNewLevelFirst) {
    // The server stays silent, so the test can send the bag's update before the reply, in the
    // order that is to be checked.
    Conditions().ignored = {ePacketId::CS_EnchantItem};
    for (int level : {0, 5}) {
        SCOPED_TRACE(level);
        ItemPtr sword = Prepare(level, Scroll);
        Me().Tap("btnEnchant");
        Me().Wait(1);
        // A copy of the record is raised, not the client's item, which may change through the
        // packets alone.
        ItemPacket record = *sword;
        ++record.enchantLevel;
        Tell(SC_NotifyGoods{.notifyItemPacketList = {{record, eNotifyItemStatus::Update}}});
        Tell(SC_EnchantItem{.result = ePacketCommonResult::Success,
                            .sourceItemSerial = sword->serial,
                            .enchantLevel = record.enchantLevel,
                            .materialItemId = Scroll});
        Me().Await(level == 0 ? "successMSG" : "resultPage");
        // The bag already has the new level when the reply comes. Comparing with the item as it is
        // now would give equal values, so the gain must be measured from the level before the
        // attempt.
        auto changes = Window().ModeNormal().LastChanges().stats;
        EXPECT_TRUE(std::ranges::any_of(changes, [](const auto& change) { return change.after > change.before; }));
        // Level 0 is safe and only shows a message in passing; level 5 has pages that must be
        // closed by hand before the attempt can end.
        if (level == 0) {
            EXPECT_EQ(TextOf("successMSGText"), Localization::Get("UI_Enchant_Success"));
        } else {
            for (auto key : {"resultPage", "btnCloseResult1"}) Me().Push(key);
        }
        AwaitEnd();
    }
}

TEST_F(EnchantAttemptTest, AReplyCountsEvenIfItIsLate) {
    Conditions().ignored = {ePacketId::CS_EnchantItem};
    ItemPtr sword = Prepare(5, Scroll);
    servers->network.delay = 3;
    Me().Tap("btnEnchant");
    // The window gives up between 4.8 and 5.3 seconds after the tap.
    Me().Wait(4.8);
    EXPECT_TRUE(Window().IsDirecting());
    Me().Wait(0.5);
    EXPECT_FALSE(Window().IsDirecting());
    // Another attempt could cost the item, whatever the scroll.
    UIManager::Instance().CloseScreenUI();
    Open();
    Window().SetItem(sword, true);
    Window().SetItem(First(BlessedScroll), true);
    // The block belongs to the unanswered request and not to the window: closing and opening it
    // again, or taking another scroll, does not lift it.
    EXPECT_FALSE(Window().Element<Button>("btnEnchant")->IsInteractable());
    servers->network.delay = 0;
    GiveUpReplies();
    ExpectReady();
    EXPECT_EQ(sword->enchantLevel, 5);

    // Another one is in the window by then, and already waits for its own reply.
    ItemPtr other = Prepare(4, Scroll);
    Me().Tap("btnEnchant");
    Me().Wait(1);
    auto reply = [](const ItemPtr& item, int level) {
        return SC_EnchantItem{.result = ePacketCommonResult::Success,
                              .sourceItemSerial = item->serial,
                              .enchantLevel = level,
                              .materialItemId = Scroll};
    };
    // The late reply is for the sword that is no longer in the window. It still gets its page,
    // with that sword's name and level, and leaves the other one as it is.
    Tell(reply(sword, 6));
    Me().Push("resultPage");
    EXPECT_EQ(TextOf("pageSuccessLevel"), NameAt(6));
    EXPECT_EQ(sword->enchantLevel, 6);
    EXPECT_EQ(other->enchantLevel, 4);
    // The page of the first result has not been closed yet; the reply for the sword in the window
    // must still get its own.
    Tell(reply(other, 5));
    Me().Push("resultPage");
    EXPECT_EQ(TextOf("pageSuccessLevel"), NameAt(5));
    Me().Push("btnCloseResult1");
    Me().Wait(0.5);
    ExpectReady();
    // Longer than the time-out, so one left running from either attempt would strike now and be
    // noticed.
    Me().Wait(6);
    ExpectReady();
}

TEST_F(EnchantAttemptTest, ARefusalIsToldAndChangesNothing) {
    for (int level : {1, 6}) {
        ItemPtr sword = Prepare(level, Scroll);
        // The lock is set in the server's record alone. The client knows nothing of it, sends the
        // request, and gets the refusal as a reply. Levels 1 and 6 cover an attempt with a passing
        // message and one with pages.
        std::ranges::find(Record().items, sword->serial, &ItemPacket::serial)->isLocked = true;
        Me().Tap("btnEnchant");
        AwaitText("UIPK_CannotDoItByItemLock");
        AwaitEnd();
        ExpectReady();
        EXPECT_EQ(sword->enchantLevel, level);
    }
}

TEST_F(EnchantAttemptTest, NothingIsLeftBehindWhenItIsCutOff) {
    auto close = [] { UIManager::Instance().CloseScreenUI(); };
    auto disconnect = [this] { Reconnect(); };
    for (const std::function<void()>& cut : std::initializer_list<std::function<void()>>{close, disconnect}) {
        // The stages are the moments of the cut: right after the tap, on the first page, on the
        // page of the failure, and at the button that closes it.
        for (auto stage : {"", "resultPage", "resultPageFail1", "btnCloseResult2"}) {
            SCOPED_TRACE(stage);
            Prepare(7, Scroll, {0.9999});
            Me().Tap("btnEnchant");
            // Walks through the pages until the wanted stage is on the screen. Only the first page
            // needs a touch; the one after it leads on to the close button by itself.
            for (auto key : {"resultPage", "resultPageFail1", "btnCloseResult2"}) {
                if (std::string_view(stage).empty()) break;
                Me().Await(key);
                if (std::string_view(key) == stage) break;
                if (std::string_view(key) == "resultPage") Me().Tap(key);
            }
            cut();
            // Outlasts the pages and the time-out, so whatever still runs after the cut has its
            // chance to do harm before the checks.
            Me().Wait(6);
            EXPECT_EQ(NetworkManager::Instance().LockPacketCount(), 0);
            Open();
            ExpectReady();
            ExpectTheServersBag();
        }
    }
}

// The request itself finds no connection.
TEST_F(EnchantAttemptTest, WithoutAConnectionTheAttemptEnds) {
    Prepare(1, Scroll);
    Me().Tap("btnEnchant");
    NetworkManager::Instance().DisconnectServer(true, false);
    Me().Wait(2);
    // The loss of the connection does not end the attempt at once; it still runs after two seconds
    // and has to end by itself within the limit of AwaitEnd.
    EXPECT_TRUE(Window().IsDirecting());
    AwaitEnd();
    ExpectReady();
}

}
}
