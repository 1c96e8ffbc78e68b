// The player's fights with other players: their list, what came of each, and what the player does about them.

#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "client/core/util/ServerTime.h"
#include "client/features/pvp/PvpHistoryContents.h"
#include "client/features/pvp/UICardPVPRecordList.h"
#include "client/features/pvp/UICardPopupDetailList.h"
#include "client/features/pvp/UIPopupPvpHistoryDetail.h"
#include "client/features/pvp/UIPvpHistoryHUDMessage.h"
#include "client/features/pvp/UIPvpHistoryWindow.h"
#include "client/platform/options/VantaOptions.h"
#include "client/protocol/Chat.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/cards/UICardItemSlot.h"
#include "client/ui/popups/UICurrencyPopup.h"
#include "demo/server/Goods.h"
#include "demo/server/ScriptedPlayers.h"
#include "demo/server/Travel.h"
#include "tests/client/TextIn.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

using enum eBattleResult;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

// In seconds; for so long after its end a fight can be answered.
constexpr double Day = 86'400;

// Open places the fights on the server and the client fetches them as in the game. Where the
// moment of a reply matters, a test sends it with Tell instead.
class RecordsTest : public PlayWorld {
protected:
    static Ref<UIPvpHistoryWindow> Window() { return UIManager::Instance().GetActiveUI<UIPvpHistoryWindow>(); }
    static Ref<UIPopupPvpHistoryDetail> Details() {
        return UIManager::Instance().GetActiveUI<UIPopupPvpHistoryDetail>();
    }
    void Open(const std::vector<PvpHistoryListPacket>& records) {
        std::vector<demo::BattleRecord>& battles = ServerPlayer().Hero().pvp.battles;
        // The server's battles are replaced before the window opens, as the client gets its list
        // from them.
        battles.clear();
        for (const PvpHistoryListPacket& record : records) battles.push_back({record});
        PvpHistoryContents::OpenPvpHistoryWindow();
        Me().Await("the window", [] { return static_cast<bool>(Window()); }, 5);
        OpenTab("toggle_menu_MyHistory");
    }
    void OpenTab(std::string_view key) {
        Me().Tap(*Window()->Element<Rectangle>(key));
        Me().Wait(0.3);
    }

    static PvpHistoryListPacket Fight(std::string name, eBattleResult part, double secondsAgo, uint8_t reactions = 1) {
        // The age is the serial, too: a fight of 10 seconds ago has serial 10. So the fights of
        // one test need different ages, and a request can be traced to its fight.
        return {.historySerial = static_cast<int64_t>(secondsAgo),
                .BattleEndTime = TroskUtil::ServerTime() - TimeSpan::FromSeconds(secondsAgo),
                .name = name,
                .classType = 11,
                .battleResult = part,
                .reactionCount = reactions};
    }
    // The cards that the chosen filter leaves, from the top down, so index 0 is the latest fight.
    static std::vector<Ref<UICardPVPRecordList>> Cards() {
        return Window()->Element("obj_MyHistory")->FindAll<UICardPVPRecordList>();
    }
    static std::vector<std::string> Names() {
        std::vector<std::string> names;
        for (const Ref<UICardPVPRecordList>& card : Cards()) names.push_back(TextIn(*card, "lbl_name"));
        return names;
    }
    // Of each card, whether there is a button that can be pushed.
    static std::string Usable(std::string_view button) {
        std::string usable;
        for (const Ref<UICardPVPRecordList>& card : Cards()) {
            bool isShown = card->Element(button)->IsActive();
            // "x" can be pushed, "o" is shown but switched off, "-" is hidden. "x-o" means that
            // the first fight can be answered, the second has no such button, and the third can no
            // longer be answered.
            usable += !isShown ? '-' : card->Element<Button>(button)->IsInteractable() ? 'x' : 'o';
        }
        return usable;
    }
    void Push(size_t card, std::string_view key) {
        Me().Tap(*Cards().at(card)->Element<Rectangle>(key));
        Me().Wait(0.3);
    }
};

TEST_F(RecordsTest, ASignTurnsUntilTheyAreThere) {
    // Keeps the list on its way for a while after the window has opened.
    servers->network.delay = 1;
    Open({Fight("Aldric", Win, 100)});
    EXPECT_TRUE(Me().Sees("waiting"));
    Me().Wait(3);
    EXPECT_FALSE(Me().Sees("waiting"));
    EXPECT_THAT(Cards(), SizeIs(1));
}

TEST_F(RecordsTest, TheLatestFightIsFirst) {
    // 300 seconds ago is later than 400 and 500, so B leads although it was given second.
    Open({Fight("A", Win, 500), Fight("B", Lose, 300), Fight("C", Win, 400)});
    EXPECT_THAT(Names(), ElementsAre("B", "C", "A"));
    OpenTab("toggle_historyFilter_Kill");
    EXPECT_THAT(Names(), ElementsAre("C", "A"));
    OpenTab("toggle_historyFilter_Death");
    EXPECT_THAT(Names(), ElementsAre("B"));
    EXPECT_FALSE(Window()->Element("obj_empty")->IsActive());
    // No fight was an assist, so the sign for an empty list has to appear, which was hidden while
    // there were entries.
    OpenTab("toggle_historyFilter_Assist");
    EXPECT_THAT(Names(), IsEmpty());
    EXPECT_TRUE(Window()->Element("obj_empty")->IsActive());
}

TEST_F(RecordsTest, FightsAreAnsweredWhileThereIsTime) {
    // A fight that was won can be laughed at, one that was lost can be avenged, and an assist has
    // neither button. The button is shown but off when no reaction is left ("taunted") or the day
    // has passed ("over"). "almost over" has five seconds left.
    Open({Fight("new", Win, 10), Fight("helped", Assist, 20), Fight("taunted", Win, 30, 0), Fight("lost", Lose, 40, 2),
          Fight("almost over", Win, Day - 5), Fight("over", Lose, Day + 5)});
    EXPECT_EQ(Usable("btn_laugh"), "x-o-x-");
    EXPECT_EQ(Usable("btn_revenge"), "---x-o");
    EXPECT_EQ(TextIn(*Cards()[3], "lbl_revengeRemainCount"), "( <color=#ffbb51>2</color>/3회 )");
    // Six seconds take the fifth fight past its day, and its button goes off while the window is
    // open.
    Me().Wait(6);
    EXPECT_EQ(Usable("btn_laugh"), "x-o-o-");

    Push(0, "btn_laugh");
    Me().Push("btn_yes");
    Me().Wait(0.5);
    EXPECT_THAT(TakeSent<CS_PvpHistoryTaunt>(), ElementsAre(testing::Field(&CS_PvpHistoryTaunt::historySerial, 10)));
}

TEST_F(RecordsTest, ATouchMeansTheFightUnderIt) {
    Open({Fight("Killer", Lose, 10)});
    // Puts a finger on the first card, lets a new list come in, and lifts the finger only then.
    auto pressWhile = [&](std::vector<PvpHistoryListPacket> records) {
        Me().Press(*Cards()[0]->Element<Rectangle>("btn_openDetailPopup"));
        Tell(SC_PvpHistoryList{std::move(records)});
        Me().Wait(0.1);
        Me().Release();
        Me().Wait(0.5);
    };
    // The newer fight, one second old, goes to the top, so the finger lifts from another fight
    // than it came down on and nothing opens. The second time the same list arrives, the card
    // keeps its fight and the touch counts.
    std::vector<PvpHistoryListPacket> records = PvpHistoryContents::Instance().GetHistoryList();
    records.push_back(Fight("Newer", Win, 1));
    pressWhile(records);
    EXPECT_FALSE(Details()) << "another fight has taken its place";
    pressWhile(records);
    EXPECT_TRUE(Details());
}

TEST_F(RecordsTest, NobodyAnswersWithoutMoney) {
    Open({Fight("won", Win, 10), Fight("lost", Lose, 40, 2)});
    // One less than it takes.
    demo::Goods(ServerPlayer()).Pay(eItemType::Gold, UIUtil::GetBalance(ePriceType::Gold) - 999);
    // 999 gold and 9 diamonds are left, while a laugh costs 1000 gold and a revenge 10 diamonds.
    // The laugh does not even ask for a confirmation.
    demo::Goods(ServerPlayer()).Pay(eItemType::Dia, UIUtil::GetBalance(ePriceType::Diamond) - 9);
    Me().Wait(0.2);
    Push(0, "btn_laugh");
    EXPECT_FALSE(Newcomer::Sees("btn_yes"));
    Push(1, "btn_revenge");
    EXPECT_TRUE(UIManager::Instance().GetActiveUI<UICurrencyPopup>()) << "it leads to the store";
}

TEST_F(RecordsTest, DetailsNameTheWorstFirst) {
    Open({Fight("Killer", Lose, 10)});
    auto fighter = [](std::string name, eBattleResult part, double damage) {
        return PvpHistoryPacket{.battleResult = part, .name = name, .classType = 11, .damage = damage};
    };
    // The list holds just the summaries. Fighters and drops are fetched when a card is touched, so
    // they can still be filled in after Open.
    demo::BattleRecord& battle = ServerPlayer().Hero().pvp.battles[0];
    battle.fighters = {fighter("Dead", Lose, 0), fighter("C", Assist, 500), fighter("B", Assist, 1234567.8),
                       fighter("A", Win, 1),     fighter("E", Assist, 3),   fighter("D", Assist, 4)};
    battle.drops = std::vector<PvpItemHistoryPacket>(7, {121, 3});
    Push(0, "btn_openDetailPopup");
    Me().Wait(0.5);
    ASSERT_TRUE(Details());
    EXPECT_EQ(TextIn(*Details()->Element<UICard>("obj_who"), "lbl_name"), MyName()) << "it has died";
    std::string rows;
    for (const Ref<UICardPopupDetailList>& row : Details()->Object().FindAll<UICardPopupDetailList>()) {
        rows += TextIn(*row, "lbl_name") + " " + TextIn(*row, "lbl_damage") + "; ";
    }
    // A has won the fight and leads in spite of 1 damage. The helpers follow by their damage,
    // rounded to whole numbers: 1234567.8 becomes 1,234,568. There are four rows, so E with 3 is
    // left out.
    EXPECT_EQ(rows, "A 1; B 1,234,568; C 500; D 4; ");
    // Of the seven drops five are shown.
    EXPECT_THAT(Details()->Object().FindAll<UICardItemSlot>(), SizeIs(5));
}

TEST_F(RecordsTest, DetailsThatComeTooLateStayAway) {
    // The server stays silent, so that the test can send the reply at the moment of its choice.
    Conditions().ignored = {ePacketId::CS_PvpHistoryDetail};
    Open({Fight("Killer", Lose, 10)});
    Push(0, "btn_openDetailPopup");
    // The question about the revenge is open by now, and the details must not come up over it.
    Push(0, "btn_revenge");
    Tell(SC_PvpHistoryDetail());
    Me().Wait(0.5);
    EXPECT_FALSE(Details());
    Me().Push("btn_no");

    Push(0, "btn_openDetailPopup");
    // The same goes for a player who has moved on to another page.
    OpenTab("toggle_menu_Rules");
    Tell(SC_PvpHistoryDetail());
    Me().Wait(0.5);
    EXPECT_FALSE(Details());
}

TEST_F(RecordsTest, OnASlowNetworkDetailsAreOfTheFightThatWasTouchedLast) {
    Open({Fight("First", Win, 10), Fight("Second", Win, 20)});
    for (demo::BattleRecord& battle : ServerPlayer().Hero().pvp.battles) {
        // Each battle gets a fighter with the name of its record, so that the popup reveals which
        // fight its details belong to.
        battle.fighters = {{.battleResult = Win, .name = battle.summary.name, .classType = 11}};
    }
    // The list comes anew, which locks the screen.
    Me().Wait(3);
    servers->network.delay = 0.8;
    // Push waits for 0.3 seconds and the loop for 0.9, so there is a touch every 1.2 seconds, but
    // a reply takes 0.8 each way, 1.6 in all. Each reply in the loop thus comes after another
    // fight has been touched, and none may open the popup.
    for (int touch = 0; touch < 7; ++touch) {
        Push(touch % 2, "btn_openDetailPopup");
        EXPECT_FALSE(Details());
        Me().Wait(0.9);
    }
    // Again, before the first reply.
    Push(1, "btn_openDetailPopup");
    // The loop has ended on the first card, as 6 % 2 is 0, and the touch above is on the second,
    // so only the second fight may appear.
    Me().Await("the details", [] { return static_cast<bool>(Details()); });
    Me().Wait(0.2);
    EXPECT_EQ(TextIn(*Details()->Element<UICard>("obj_who"), "lbl_name"), "Second");
    EXPECT_EQ(TextIn(*Details()->Object().FindAll<UICardPopupDetailList>().at(0), "lbl_name"), "Second");
    UIManager::Instance().CloseUI<UIPopupPvpHistoryDetail>();
    // Replies that are still on their way get time to arrive; none may open the popup again.
    Me().Wait(3);
    EXPECT_FALSE(Details());
}

TEST_F(RecordsTest, DetailsThatNeverComeKeepNoOthersAway) {
    Open({Fight("Lost", Win, 10), Fight("Killer", Lose, 20)});
    Conditions().ignored = {ePacketId::CS_PvpHistoryDetail};
    Push(0, "btn_openDetailPopup");
    // Just one request is lost; from here on the server answers again.
    Conditions().ignored = {};
    // Only the end is checked: the first touch may still be held up by the request without a
    // reply, but the second comes more than six seconds after that one.
    for (int i = 0; i < 2; ++i) {
        Me().Wait(3);
        Push(1, "btn_openDetailPopup");
    }
    Me().Wait(0.5);
    EXPECT_TRUE(Details());
}

class TauntsTest : public PlayWorld {
protected:
    // The side chooses the style of the banner, and both styles begin with the winner's name.
    static SC_PvpHistoryTaunt Taunt(std::string winner, eTauntTargetType side) {
        return {.result = ePacketCommonResult::Success, .winnerName = winner, .loserName = "Loser", .type = side};
    }
    // In which style, and whose.
    static std::string Shown() {
        Ref<UIPvpHistoryHUDMessage> banner = UIManager::Instance().GetActiveUI<UIPvpHistoryHUDMessage>();
        if (!banner) return "none";
        bool isVictory = banner->Element("obj_win")->IsActive();
        // The winners here have names of one letter, so the first character tells whose taunt it
        // is.
        return (isVictory ? "win " : "lose ") + TextIn(*banner, isVictory ? "lbl_win" : "lbl_lose").substr(0, 1);
    }
};

TEST_F(TauntsTest, TheyFollowEachOther) {
    Tell(Taunt("A", eTauntTargetType::WinnerFriend));
    Tell(Taunt("B", eTauntTargetType::LoserGuild));
    Tell(Taunt("C", eTauntTargetType::Winner));
    std::vector<std::string> shown;
    for (int i = 0; i < 4; ++i) {
        // Looks after 1, 4, 7 and 10 seconds. A banner stays for about three, so each look meets
        // the next one and the last look finds none.
        Me().Wait(i == 0 ? 1 : 3);
        shown.push_back(Shown());
    }
    EXPECT_THAT(shown, ElementsAre("win A", "lose B", "win C", "none"));
}

TEST_F(TauntsTest, TheyWaitForTheNextZone) {
    constexpr int64_t ToTheCave = 4;
    Controller().SendTeleport(eTeleportType::Fixed, ToTheCave);
    // The taunt has to arrive during the loading, so it is sent only after that has begun.
    Me().Await("the way there", [] { return LoadingManager::Instance().isLoading(); });
    Me().Wait(0.2);
    Tell(Taunt("A", eTauntTargetType::Loser));
    EXPECT_EQ(Shown(), "none");
    Me().Await("the taunt", [] { return Shown() == "lose A"; });
    EXPECT_TRUE(Controller().IsReadyComplited());
}

class DuelTest : public PlayWorld {
protected:
    demo::Player& Rival() { return servers->game.world.players.at(demo::Garrick); }
    // Works again after a duel, too: it waits until the rival is alive, moves the player close by,
    // and attacks.
    void ProvokeRival() {
        Me().Await("the rival", [&] { return !Rival().Body().IsDead(); });
        demo::Transport(ServerPlayer(), {Rival().place.zoneId, Rival().Body().position + Vector2{0, -2}});
        // The client needs this time to arrive and see the rival; without it there might be nobody
        // to pick.
        Me().Wait(2);
        Controller().Picking(ZoneObjectManager::Instance().FindBattleCharacterByZid(Rival().place.zId).Get());
        Me().Push("btn_attack");
    }
    // The next blow kills, whatever its victim drinks.
    std::string LineAfterDeathOf(demo::Actor& loser) {
        // Drops what was said earlier, so that only lines after this death are returned.
        TakeSent<CS_ChattingNear>();
        Me().Await("a death", [&] {
            // The condition itself weakens the loser, so this is repeated for as long as the wait
            // lasts. The dead are left out, or they would get a point back.
            if (!loser.IsDead()) loser.HP = 1;
            return loser.IsDead();
        });
        Me().Wait(2);
        std::string lines;
        for (const CS_ChattingNear& chat : TakeSent<CS_ChattingNear>()) lines += chat.chatInfo.context.Value();
        return lines;
    }
};

TEST_F(DuelTest, PlayersSayALineWhenItIsOver) {
    VantaOptions::pvpHistory.isUse = true;
    VantaOptions::pvpHistory.Victory = "Ha";
    VantaOptions::pvpHistory.Defeat = "Ouch";
    ProvokeRival();
    EXPECT_EQ(LineAfterDeathOf(Rival().Body()), "Ha");
    // The rival has to come back to life first. This time it is the player who is kept at one
    // point, so the rival's blow decides.
    ProvokeRival();
    EXPECT_EQ(LineAfterDeathOf(ServerPlayer().Body()), "Ouch");
}

TEST_F(RecordsTest, AFightThatNeverEndedHidesNoOther) {
    PvpHistoryListPacket endless = Fight("endless", Win, 10);
    // Any deadline counted from the greatest time there is would leave the range of time; the
    // record still has to be listed, along with those after it.
    endless.BattleEndTime = DateTime::Max();
    Open({endless, Fight("next", Win, 20)});
    EXPECT_THAT(Names(), ElementsAre("endless", "next"));
}

}
}
