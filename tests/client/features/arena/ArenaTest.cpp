// The rounds of the arena, which nothing but a test begins, and what the HUD and the zone make of them.

#include <gmock/gmock.h>

#include "client/core/util/ServerTime.h"
#include "client/data/records/Zone.h"
#include "client/features/arena/ArenaContents.h"
#include "client/features/arena/UIArenaInfo.h"
#include "client/features/arena/UIArenaSideInfo.h"
#include "client/features/hud/nameplates/UINameplateBase.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "tests/client/TableChanges.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

using enum eArenaStage;

// Sets the arena's round by hand and checks what follows from it on the HUD button, the nameplates
// and gates of the zone, the scoreboard and the notice. Begin writes a stage and its end time into
// the ArenaContents singleton, which every test shares. The type of the zone is changed in the
// tables, so the player never has to travel. Stage and zone type are separate inputs, and only the
// right pair of them counts as a round for the nameplates.
class ArenaTest : public PlayWorld {
protected:
    // The singleton outlives the test, so its round is cleared here. A destructor's body runs
    // before the members and the base are destroyed, so the world still stands at this point.
    ~ArenaTest() override { Arena().SetRound(Max, {}); }

    static ArenaContents& Arena() { return ArenaContents::Instance(); }
    // The end is counted from the server's time. A negative number gives a round whose end has
    // already passed.
    static void Begin(eArenaStage stage, double seconds) {
        Arena().SetRound(stage, TroskUtil::ServerTime() + TimeSpan::FromSeconds(seconds));
    }
    void SetZoneType(eZoneType type) { _tables.Set(SceneLoader::Instance().loadZoneSettingData()->ZoneType, type); }
    static std::string TextOf(UIBase& window, std::string_view key) { return window.Element<Label>(key)->Text(); }

private:
    TableChanges _tables;
};

TEST_F(ArenaTest, ItsButtonCountsDownWhileThePlayerWaits) {
    Me().Wait(0.5);
    EXPECT_FALSE(Newcomer::Sees("btn_Arena"));
    // After the 4 seconds below 58.5 are left, so the countdown has dropped under a minute by
    // then.
    Begin(Waiting, 62.5);
    EXPECT_EQ(Arena().ArenaState(), eArenaState::Waiting);
    std::string before = Arena().GetWaitingTimeString();
    EXPECT_EQ(SceneObject::FindActive("lbl_arenatime")->Get<Label>()->Text(), before);
    Me().Wait(4);
    // Without this a label that stands still would pass, as it would equal a text that stands
    // still.
    EXPECT_NE(Arena().GetWaitingTimeString(), before);
    EXPECT_EQ(SceneObject::FindActive("lbl_arenatime")->Get<Label>()->Text(), Arena().GetWaitingTimeString());

    Me().Push("btn_Arena");
    EXPECT_TRUE(Newcomer::Sees("btn_yes"));
    Me().Push("btn_no");
    // The stage is still Waiting but its end is a second ago, which empties the text. Below, time
    // is left but the stage is another one, which empties it as well.
    Begin(Waiting, -1);
    EXPECT_EQ(Arena().GetWaitingTimeString(), "");
    Begin(BattleFlag, 60);
    EXPECT_EQ(Arena().GetWaitingTimeString(), "");
    EXPECT_FALSE(Newcomer::Sees("btn_Arena"));
}

TEST_F(ArenaTest, OthersAreKnownByTheirClassDuringARound) {
    constexpr int32_t Wizard = 6;
    constexpr int EntranceGate = 2;
    constexpr int RoundGate = 3;
    Ref<ZoneBattleCharacter> other = Summon(Wizard, Hero().Position() + Vector3{2, 0, 0});
    ZoneBattleCharacter* const members[] = {&*other, &Hero()};
    // Both get the same crest, so the emblem of the player, which stays "Tide" throughout, shows
    // that only others are disguised.
    for (ZoneBattleCharacter* member : members) member->CharacterInfo.SetGuildInfo({.id = 5, .crestId = 2});
    // Asks for the refresh itself, then gives the nameplates 0.2 seconds to follow before it
    // compares them.
    auto expect = [&](std::string_view name, std::string_view crest, bool isRound) {
        ArenaContents::RefreshInfoChangedUserFlag();
        Me().Wait(0.2);
        EXPECT_EQ(other->Nameplate->Element<Label>("txt_name")->Text(), name);
        EXPECT_EQ(other->Nameplate->Element<Image>("img_guild_emblem")->GetSprite()->name, crest);
        EXPECT_EQ(Hero().Nameplate->Element<Image>("img_guild_emblem")->GetSprite()->name, "Tide");
        EXPECT_EQ(Hero().GetDisplayName(), MyName());
        for (const ZoneBattleCharacter* member : members) {
            EXPECT_TRUE(member->Loco.CheckAuth(EntranceGate));
            // The gate of the rounds is shut to both members during a round, the player included,
            // while the entrance stays open to them.
            EXPECT_EQ(member->Loco.CheckAuth(RoundGate), !isRound);
        }
    };
    Begin(DeathMatch, 60);
    expect("Someone", "Tide", false);
    // The stage is unchanged since the check before. The zone type alone turns the name into that
    // of the class and the crest into that of the class.
    SetZoneType(eZoneType::ArenaFourthRound);
    expect("마법사", "Wizard", true);
    // The zone is still that of the fourth round, so here the stage is what ends the disguise.
    Begin(Waiting, 60);
    expect("Someone", "Tide", false);
    Begin(DeathMatch, 60);
    SetZoneType(eZoneType::PunitiveDungeon);
    expect("Someone", "Tide", false);
}

TEST_F(ArenaTest, TheScoreboardShowsTheStageItsScoresAndItsTime) {
    UIArenaInfo& board = *UIManager::Instance().ShowUI<UIArenaInfo>();
    struct Case {
        eArenaStage stage;
        std::vector<std::string_view> shown;
        std::string_view time;
    };
    // The first two stages share a panel and a time label and differ in what stands on its sides.
    // The last two have a panel and a label of their own.
    const Case cases[] = {
        {BattleFlag, {"obj_Round", "lbl_leftround1", "lbl_rightround1"}, "lbl_roundtime"},
        {DefeatMonster, {"obj_Round", "obj_leftround2", "obj_rightround2"}, "lbl_roundtime"},
        {KillCountMission, {"obj_Round_3"}, "lbl_round3time"},
        {DeathMatch, {"obj_Round_4"}, "lbl_round4time"},
    };
    int minutes = 2;
    for (const Case& expected : cases) {
        // The cases get 3, 4, 5 and 6 minutes, each with 30 seconds on top, so that a moment of
        // delay does not change the minute. As each number differs, the text of the stage before
        // cannot pass.
        Begin(expected.stage, 60 * ++minutes + 30);
        board.SetStage(expected.stage);
        std::vector<std::string_view> shown;
        // The keys stand in the order of the expected lists, because the vectors are compared
        // element by element.
        for (std::string_view key : {"obj_Round", "lbl_leftround1", "lbl_rightround1", "obj_leftround2",
                                     "obj_rightround2", "obj_Round_3", "obj_Round_4"}) {
            if (board.Element(key)->IsActive()) shown.push_back(key);
        }
        EXPECT_EQ(shown, expected.shown);
        EXPECT_THAT(TextOf(board, expected.time), testing::StartsWith(std::to_string(minutes)));
    }

    board.SetRound2Point(500, 1200);
    EXPECT_EQ(TextOf(board, "lbl_rightround2"), "1,200");
    EXPECT_FLOAT_EQ(board.Element<Image>("img_left2gage")->Fill(), 0.5f);
    board.SetRound3Point(50);
    EXPECT_EQ(TextOf(board, "lbl_round3point"), "50 / 100");
    EXPECT_FLOAT_EQ(board.Element<Image>("img_round3gage")->Fill(), 0.5f);

    std::string last = TextOf(board, "lbl_round4time");
    Arena().SetRound(Max, {});
    EXPECT_FALSE(Arena().CurrentRoundInfo());
    // 90 seconds would bring the 6 minutes and 30 seconds of the last case down to 5 minutes, so a
    // clock that still ran would show it.
    Me().Wait(90);
    EXPECT_EQ(TextOf(board, "lbl_round4time"), last);
}

TEST_F(ArenaTest, TheNoticeTellsWhatTheStageIsAbout) {
    UIArenaSideInfo& notice = *UIManager::Instance().ShowUI<UIArenaSideInfo>();
    // Joins title and text with a bar, so that one comparison covers both labels and an empty one
    // can be seen.
    auto texts = [&](eArenaStage stage, int value1, int value2) {
        notice.SetSideInfo(stage, value1, value2);
        return TextOf(notice, "lbl_title") + "|" + TextOf(notice, "lbl_text");
    };
    EXPECT_EQ(texts(DefeatMonster, 12, 3), "12점|3위");
    EXPECT_EQ(texts(KillCountMission, 5, 100), "다음 라운드 조건|5 / 100 처치");
    // The first value is a number of seconds here, and the second one does not appear.
    EXPECT_EQ(texts(DeathMatch, 300, 1), UIUtil::GetTimeString2(300) + " 후 종료|");
    // Comes after stages that filled the labels, so it also shows that old text is removed.
    EXPECT_EQ(texts(Waiting, 1, 2), "|");
}

}
}
