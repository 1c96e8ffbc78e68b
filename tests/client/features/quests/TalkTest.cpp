// Who speaks of a quest, and what the server learns of it.

#include <gmock/gmock.h>

#include "client/features/chat/UIWidgetChat.h"
#include "client/features/inventory/UIWidgetInventory.h"
#include "client/features/quests/UIQuestWindow.h"
#include "client/features/quests/UIScreenQuestTalkPortrait.h"
#include "client/features/shop/UIWindowShop.h"
#include "client/player/PlayerInfo.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/ui/UITooltip.h"
#include "demo/server/Player.h"
#include "demo/server/Quests.h"
#include "engine/movie/AnimatedImage.h"
#include "engine/ui/RawImage.h"
#include "tests/client/TableChanges.h"
#include "tests/client/features/quests/QuestWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;
using testing::Field;
using testing::IsEmpty;

// The veteran, whom the elder expects.
class TalkTest : public QuestWorld {
protected:
    // Unscoped, so these quest ids convert to int32_t by themselves where Recorded, FindMyQuest
    // and the table of villagers take one.
    enum { Stranger = 1, Slimes = 2, Lore = 6, Lord = 9, Horseshoes = 101, Wares = 103 };
    static constexpr int32_t Merchant = 2002;
    static constexpr int32_t Smith = 2004;

    // Looked up afresh at each call and empty while no dialogue is open, so it serves both as a
    // check and as the condition to wait for.
    static Ref<UIScreenQuestTalkPortrait> Talk() {
        return UIManager::Instance().GetActiveUI<UIScreenQuestTalkPortrait>();
    }
    static std::string Said() { return Talk() ? Talk()->Element<Label>("txt_message")->Text() : "(nothing)"; }
    // Also false when there is no dialogue at all. A check that something is hidden therefore
    // proves little unless Talk() is checked as well.
    static bool IsShown(const char* key) { return Talk() && Talk()->Element(key)->IsActive(); }
    // What the server holds, as opposed to the client's own copy behind Quests(). Find is
    // dereferenced unchecked, so the server must know the quest.
    const QuestPacket& Recorded(int32_t questId) { return *ServerPlayer().Hero().quests.quests.Find(questId); }

    // Walks up to the villager and returns shortly after the interaction has begun, whether or not
    // a dialogue came of it: a merchant may open the shop instead. The ASSERT leaves only this
    // helper, so each test still checks for itself what it expects to see.
    void TalkTo(int32_t tableId) {
        Ref<ZoneCharacter> npc = FindByRow(tableId);
        ASSERT_TRUE(npc);
        Controller().CommandInteraction(npc, true, false);
        Me().Await("the talk", [] { return Controller().currentState() == ZonePlayer::eState::Interaction; }, 20);
        Me().Wait(0.3);
    }
};

// Follows one quest from its closing dialogue to the introduction of the next. The first is
// reported as ReqTalkComplete and moves Stranger to RewardAndComplete. The second is about Slimes
// and asks for nothing, but its end is recorded as TalkEnd.
TEST_F(TalkTest, AnNPCFinishesItsQuestAndTheNextOneIntroducesItself) {
    TalkTo(Elder);
    ASSERT_TRUE(Talk());
    std::string first = Said();
    EXPECT_TRUE(IsShown("obj_next") && !IsShown("obj_complited"));
    EXPECT_EQ(Controller().currentState(), ZonePlayer::eState::Interaction);
    // A touch too soon after the dialogue opens is ignored, as the next test shows. Without this
    // pause the tap would not turn the page.
    Me().Wait(0.3);
    Me().Tap("btn_talkboxbg");
    EXPECT_NE(Said(), first);
    Me().Wait(4.2);
    EXPECT_TRUE(!IsShown("obj_next") && IsShown("obj_complited")) << "the lines go on by themselves";
    // Reaching the last line is not enough. The request goes out only when the player closes the
    // dialogue, which the next tap does.
    EXPECT_THAT(Asked(), IsEmpty());
    Me().Tap({FreeSpot.x, FreeSpot.y});
    EXPECT_FALSE(Talk());
    Me().Wait(0.3);
    EXPECT_THAT(Asked(), ElementsAre(eQuestAction::ReqTalkComplete));
    EXPECT_EQ(Recorded(Stranger).state, eQuestState::RewardAndComplete);
    // CS_QuestTalkAction tells the server that an introduction was heard. A closing dialogue is
    // reported by its quest action alone, so none may be sent here.
    EXPECT_THAT(TakeSent<CS_QuestTalkAction>(), IsEmpty());

    UIManager::Instance().ShowUI<UIQuestWindow>();
    Quests().CheckAndReqRewardAndComplete(Stranger);
    Me().Wait(1);
    EXPECT_FALSE(Talk()) << "the player is busy with a window";
    UIManager::Instance().CloseUI<UIQuestWindow>();
    Me().Wait(1);
    ASSERT_TRUE(Talk());
    EXPECT_EQ(Quests().Talk().GetCurrentTalkPortrait(), 21);
    // Asked() hands over what was requested since the last call and forgets it. Calling it here
    // drops the request for the reward, so that the check below sees only what the skip causes.
    Asked();
    Me().Push("btn_skip");
    Me().Wait(0.3);
    EXPECT_THAT(Asked(), IsEmpty());
    EXPECT_EQ(Recorded(Slimes).talkState, eQuestTalkState::TalkEnd);
    EXPECT_FALSE(Quests().FindMyQuest(Slimes)->NeedAcceptTalk());
}

// Touches are held back for a moment on both sides of a dialogue: right after it opens they must
// not turn its page, and right after it closes they must not send the hero off.
TEST_F(TalkTest, ATouchThatWasMeantForWhatWasThereBeforeDoesNothing) {
    // A spot on the ground beside the hero, where a tap normally means walking. It is worked out
    // before the dialogue opens and used for all taps below.
    Player::Place ground = Me().OnScreen(Hero().Object().Position() + Vector3{2, 0, 2});
    Quests().Talk().OnTalk(Elder);
    Me().Await("the talk", [] { return static_cast<bool>(Talk()); });
    std::string first = Said();
    for (int i = 0; i < 3; ++i) Me().Tap(ground);
    EXPECT_EQ(Said(), first);
    EXPECT_FALSE(IsShown("btn_skip"));
    Me().Push("btn_skip");
    ASSERT_FALSE(Talk());
    // The same tap is made twice, at once and again after half a second. Only the second may start
    // a walk, which also proves that the spot can be walked to.
    Me().Tap(ground);
    EXPECT_FALSE(Controller().IsTouchMoving());
    Me().Wait(0.5);
    Me().Tap(ground);
    EXPECT_TRUE(Controller().IsTouchMoving());
}

// With the quest set to automatic, the hero walks to the elder, and the dialogue opens, runs
// through and closes without a touch. Automatic play then stops at the waiting reward, and
// ClaimAndGoOn makes the following quest the automatic one.
TEST_F(TalkTest, AnAutomaticQuestNeedsNoTouchBeforeItsReward) {
    Quests().SetAutoQuest(Quests().FindMyQuest(Stranger));
    Me().Await("the talk", [] { return static_cast<bool>(Talk()); }, 20);
    Me().Await("its end", [] { return !Talk(); }, 14);
    Me().Wait(0.3);
    EXPECT_THAT(Asked(), ElementsAre(eQuestAction::ReqTalkComplete));
    EXPECT_EQ(Recorded(Stranger).state, eQuestState::RewardAndComplete);
    EXPECT_FALSE(Quests().GetCurrentAutoQuest() || Controller().AutoPlay().HasAutoPlay());
    Quests().ClaimAndGoOn(Quests().FindMyQuest(Stranger));
    Me().Await("the next quest", [] { return Quests().GetCurrentAutoQuest()->questId == Slimes; });
}

// Two ways to leave early, by the back key and by walking off. Asked() is read only at the end, so
// its emptiness covers both, and the quest must still be Proceeding.
TEST_F(TalkTest, WhoWalksAwayOrGoesBackHasNotHeardIt) {
    TalkTo(Elder);
    ASSERT_TRUE(Talk());
    Me().Hit(Key::Escape);
    Me().Wait(0.3);
    EXPECT_FALSE(Talk());
    EXPECT_FALSE(Quests().Talk().IsSettingPortrait());

    TalkTo(Elder);
    ASSERT_TRUE(Talk());
    // About 13 units from her, since the root of 6² + 12² is 13.4. The dialogue survives the first
    // steps and ends on the way, once the hero is out of reach.
    Controller().CommandMove(eMoveMethod::Normal, FindByRow(Elder)->Position() + Vector3{-6, 0, -12});
    Me().Wait(0.1);
    EXPECT_TRUE(Talk()) << "still within her reach";
    Me().Await("the end of the talk", [] { return !Talk(); }, 6);
    EXPECT_THAT(Asked(), IsEmpty());
    EXPECT_EQ(Recorded(Stranger).state, eQuestState::Proceeding);
}

// An automatic dialogue waits for open windows, even with the hero already standing before the
// elder. Each wait of 6 is long enough for it to appear if nothing held it back, yet shorter than
// the patience that the next test uses up.
TEST_F(TalkTest, NoWindowIsClosedForWhatComesByItself) {
    Quests().SetAutoQuest(Quests().FindMyQuest(Stranger));
    UIManager::Instance().ShowUI<UIQuestWindow>();
    Me().Await("the elder", [] { return Controller().currentState() == ZonePlayer::eState::Interaction; }, 20);
    Me().Wait(6);
    EXPECT_TRUE(Shown<UIQuestWindow>() && !Talk());
    UIManager::Instance().CloseUI<UIQuestWindow>();
    UIManager::Instance().ShowUI<UIWidgetInventory>();
    Me().Wait(6);
    EXPECT_TRUE(Shown<UIWidgetInventory>() && !Talk());
    UIManager::Instance().CloseUI<UIWidgetInventory>();
    Me().Await("the talk", [] { return static_cast<bool>(Talk()); }, 6);
    Me().Push("btn_skip");

    Me().Hit(Key::I);
    Me().Await("the bag", [] { return static_cast<bool>(Shown<UIWidgetInventory>()); });
    // The introduction of a new quest is held back by the same rule as the elder's dialogue: it
    // comes once the bag is closed.
    Tell(SC_QuestAction{ePacketCommonResult::Success, {Slimes, eQuestState::Proceeding}});
    Me().Wait(1);
    EXPECT_TRUE(Shown<UIWidgetInventory>() && !Talk());
    UIManager::Instance().CloseUI<UIWidgetInventory>();
    Me().Await("the offer", [] { return static_cast<bool>(Talk()); });
}

// The counterpart of the test before: here nobody closes the window, and the dialogue must come
// all the same. The limit of 80 leaves time for the walk and for the patience to run out.
TEST_F(TalkTest, AutomaticPlayGoesOnThoughAWindowWasLeftOpen) {
    Quests().SetAutoQuest(Quests().FindMyQuest(Stranger));
    UIManager::Instance().ShowUI<UIQuestWindow>();
    Me().Await("the talk", [] { return static_cast<bool>(Talk()); }, 80);
    Me().Push("btn_skip");

    Me().Hit(Key::I);
    Me().Await("the bag", [] { return static_cast<bool>(Shown<UIWidgetInventory>()); });
    Tell(SC_QuestAction{ePacketCommonResult::Success, {Slimes, eQuestState::Proceeding}});
    Me().Await("the offer", [] { return static_cast<bool>(Talk()); }, 80);
}

// A half-written message holds the introduction back. Return finishes the message, and the offer
// must then come although no step here closes the chat.
TEST_F(TalkTest, TheChatAndATooltipKeepItAwayOnlyWhileTheyAreInUse) {
    Ref<UIWidgetChat> chat = UIManager::Instance().ShowUI<UIWidgetChat>();
    Me().Write("input_chat", "On my w");
    UITooltip::ShowTooltip("A chat", &chat->RectTransform());
    Tell(SC_QuestAction{ePacketCommonResult::Success, {Slimes, eQuestState::Proceeding}});
    Me().Wait(5);
    EXPECT_TRUE(Shown<UIWidgetChat>() && !Talk());
    Me().Hit(Key::Return);
    Me().Await("the offer", [] { return static_cast<bool>(Talk()); });
}

TEST_F(TalkTest, TheDeadDoNotHearIt) {
    TalkTo(Elder);
    ASSERT_TRUE(Talk());
    Die();
    Me().Await("btn_respawn");
    EXPECT_FALSE(Talk());
    // Long enough for the lines to reach their end if they still ran unseen. The quest would then
    // no longer be Proceeding.
    Me().Wait(10);
    EXPECT_EQ(Recorded(Stranger).state, eQuestState::Proceeding);
}

// Unlike the elder's quest, these never rest at RewardAndComplete: one dialogue takes them
// straight to Completed. With her quest done, the merchant opens her shop at the next touch.
TEST_F(TalkTest, WhoHasASideQuestSpeaksAtTheFirstTouchAndPaysAtOnce) {
    demo::Quests(ServerPlayer()).Give(Wares);
    for (auto [villager, questId] : {std::pair(Smith, Horseshoes), std::pair(Merchant, Wares)}) {
        TalkTo(villager);
        ASSERT_TRUE(Talk()) << questId;
        Me().Push("btn_skip");
        Me().Wait(0.3);
        EXPECT_EQ(Recorded(questId).state, eQuestState::Completed) << questId;
    }
    TalkTo(Merchant);
    EXPECT_TRUE(UIManager::Instance().GetActiveUI<UIWindowShop>());
}

// With no closing dialogue OnTalk returns false, as nothing opens, but it still sends the request.
// The server is told to ignore it, so the second call meets a request under way and must not send
// another.
TEST_F(TalkTest, AQuestWithoutADialogueIsDoneAtOnceAndOnce) {
    TableChanges tables;
    tables.Set(Quests().FindMyQuest(Horseshoes)->Data().EndDialogueId, 0);
    Conditions().ignored = {ePacketId::CS_QuestAction};
    EXPECT_FALSE(Quests().Talk().OnTalk(Smith));
    EXPECT_FALSE(Quests().Talk().OnTalk(Smith));
    Me().Wait(0.3);
    EXPECT_FALSE(Talk());
    EXPECT_THAT(Asked(), ElementsAre(eQuestAction::ReqTalkComplete)) << "the first request has not been answered";

    FillBag(100);
    EXPECT_FALSE(Quests().Talk().OnTalk(Elder)) << "no room for the reward";
    // Room is made before the next two calls, so their refusals are due to whom they address and
    // not to the bag. The last call shows that the elder speaks again.
    FillBag(10);
    EXPECT_FALSE(Quests().Talk().OnTalk(Slime)) << "it cannot speak";
    EXPECT_FALSE(Quests().Talk().OnTalk(99999));
    EXPECT_TRUE(Quests().Talk().OnTalk(Elder));
}

// A quest that is merely on offer does not take precedence over the shop, and touching the
// merchant must not accept it either.
TEST_F(TalkTest, AMerchantWhoseQuestIsOnlyOfferedStillTrades) {
    Hold({Quest(Wares, eQuestState::NeedAccept)});
    TalkTo(Merchant);
    EXPECT_TRUE(UIManager::Instance().GetActiveUI<UIWindowShop>());
    EXPECT_THAT(Asked(), IsEmpty());
}

TEST_F(TalkTest, AVillagerWithNothingElseToDoOffersItsQuest) {
    Conditions().ignored = {ePacketId::CS_QuestAction};
    Hold({Quest(Lore, eQuestState::NeedAccept)});
    PlayerInfo::Instance().TopLevel = 1;
    TalkTo(Sage);
    EXPECT_THAT(Asked(), IsEmpty()) << "the quest needs level 2";

    PlayerInfo::Instance().TopLevel = 2;
    Ref<ZoneCharacter> sage = FindByRow(Sage);
    // An automatic task brings the hero to the sage at a sufficient level. Only a touch by the
    // player may accept a quest, so this visit must request nothing.
    Controller().AutoPlay().StartAutoTask({.kind = AutoTask::eKind::Talk,
                                           .zoneId = SceneLoader::Instance().CurrentZoneId(),
                                           .place = sage->Position(),
                                           .targets = {sage->CharacterData}});
    Me().Wait(1);
    EXPECT_THAT(Asked(), IsEmpty()) << "automatic play comes by itself";

    // The server does not answer yet, so the second visit finds the request still open and adds
    // none. Once the quest turns to Proceeding, its introduction follows.
    for (int i = 0; i < 2; ++i) TalkTo(Sage);
    EXPECT_THAT(Asked(), ElementsAre(eQuestAction::ReqAccept)) << "once";
    Conditions().ignored.clear();
    Change(Quest(Lore, eQuestState::Proceeding));
    Me().Await("the talk", [] { return static_cast<bool>(Talk()); });
}

// The dialogue hides the canvas for messages while it is open. A lost connection and the return to
// the lobby both end it without a touch on it, and each must bring that canvas back.
TEST_F(TalkTest, MessagesAreSeenAgainHoweverItEnds) {
    auto showsMessages = [] { return UIManager::Instance().IsShowingCanvas(eUIDrawType::Message); };
    TalkTo(Elder);
    ASSERT_TRUE(Talk());
    EXPECT_FALSE(showsMessages());
    servers->game.Disconnect();
    Me().Wait(1);
    AwaitReconnection();
    EXPECT_FALSE(Talk());
    EXPECT_TRUE(showsMessages());

    TalkTo(Elder);
    ASSERT_TRUE(Talk());
    Me().ReturnToLobby();
    EXPECT_TRUE(showsMessages());
}

// Both introductions fall due before either is shown. They must appear one by one in the order of
// arrival, and each is reported to the server when it is skipped.
TEST_F(TalkTest, TwoThatAreDueAtOnceFollowEachOther) {
    for (int32_t questId : {Lord, Slimes}) {
        servers->game.Notify(SC_QuestAction{ePacketCommonResult::Success, {questId, eQuestState::Proceeding}});
    }
    for (int i = 0; i < 2; ++i) {
        Me().Wait(1);
        ASSERT_TRUE(Talk());
        Me().Push("btn_skip");
    }
    Me().Wait(0.5);
    EXPECT_FALSE(Quests().Talk().IsSettingPortrait());
    EXPECT_THAT(TakeSent<CS_QuestTalkAction>(),
                ElementsAre(Field(&CS_QuestTalkAction::questId, Lord), Field(&CS_QuestTalkAction::questId, Slimes)));
}

// Here the second quest arrives while the first one's dialogue is already open. The open one gives
// way at once and still counts as heard, so only Lord is reported.
TEST_F(TalkTest, ADialogueOfNothingCurrentGivesWay) {
    auto arrive = [&](int32_t questId) {
        servers->game.Notify(SC_QuestAction{ePacketCommonResult::Success, {questId, eQuestState::Proceeding}});
        Me().Wait(0.5);
    };
    arrive(Lord);
    ASSERT_TRUE(Talk());
    Me().Wait(0.5);
    // The first speaker is an animation and the next a still picture. The two elements take turns,
    // and a leftover of the first would cover or replace the second.
    EXPECT_TRUE(Talk()->Element<AnimatedImage>("gif_talkcharacter")->IsShown());
    EXPECT_FALSE(IsShown("img_talkcharacter"));

    arrive(Slimes);
    ASSERT_TRUE(Talk());
    EXPECT_EQ(Quests().Talk().GetCurrentTalkPortrait(), 21);
    EXPECT_TRUE(IsShown("img_talkcharacter"));
    EXPECT_THAT(TakeSent<CS_QuestTalkAction>(), ElementsAre(Field(&CS_QuestTalkAction::questId, Lord)));

    // One without a row says so, and leaves nothing behind.
    Talk()->ShowPortrait(*Quests().FindMyQuest(Slimes), 99999, false);
    Me().Wait(0.3);
    EXPECT_FALSE(Talk());
    EXPECT_EQ(Quests().Talk().GetCurrentTalkPortrait(), 0);
}

}
}
