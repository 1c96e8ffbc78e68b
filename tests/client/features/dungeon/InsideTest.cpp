// What the HUD and the zone are like in a dungeon.

#include <gmock/gmock.h>

#include "client/features/hud/LockUIBatterySaving.h"
#include "client/features/hud/UIDeadInformation.h"
#include "client/features/hud/map/UIMinimap_V2.h"
#include "client/features/hud/menu/HUDMenu.h"
#include "client/features/hud/nameplates/UIMarkerBase.h"
#include "client/features/hud/nameplates/UINameplateBase.h"
#include "client/features/quests/UICardQuestHUDDailyDungeonMission.h"
#include "client/features/quests/UIHUDQuest.h"
#include "demo/server/Zone.h"
#include "tests/client/features/dungeon/DungeonWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Takes the hero into daily dungeons, Gloomdeep and the village, and compares what the client
// shows there: minimap icons, nameplate marks, health bars, tracker cards, the screen after a
// death and the time on the battery screen. The static helpers read the interface as it is at the
// moment of the call, so they belong after the journey or message whose effect is tested. Where a
// test needs an exact count or time, it hands the client a server message through Tell.
class InsideTest : public DungeonWorld {
protected:
    static constexpr int32_t LostMiner = 2;
    static constexpr int32_t Captain = 1006;
    static constexpr int32_t Miner = 2019;

    // The dungeon's own id is the offset from ToDailies, so the constant passed here is also the
    // one that mission messages carry.
    void Enter(int32_t dailyDungeon) { Travel(ToDailies + dailyDungeon); }

    static MinimapView::eMinimapIcon IconOf(const ZoneCharacter& someone) {
        return UIManager::Instance().GetUI<UIMinimap_V2>()->Filter(someone);
    }
    static size_t MarksOf(const ZoneCharacter& someone) {
        return someone.Nameplate->Object().FindAll<UIMarkerBase>().size();
    }
    // The cards in the tracker, and what they say.
    static std::vector<std::string> Missions() {
        // One entry per card, made of the title, a space and the count, such as "슬라임 홍수 (4/15)".
        // The tracker has to be open, because the result of GetActiveUI is used without a check.
        std::vector<std::string> missions;
        Ref<UIHUDQuest> tracker = UIManager::Instance().GetActiveUI<UIHUDQuest>();
        for (const Ref<UICardQuestHUDDailyDungeonMission>& card :
             tracker->Object().FindAll<UICardQuestHUDDailyDungeonMission>()) {
            missions.push_back(TextIn(*card, "txt_title") + " " + TextIn(*card, "txt_count"));
        }
        return missions;
    }
    static size_t Quests() {
        return UIManager::Instance().GetActiveUI<UIHUDQuest>()->Object().FindAll<UIHUDQuestCard>().size();
    }
};

TEST_F(InsideTest, OnlyWhomTheMissionNamesIsMarked) {
    using enum MinimapView::eMinimapIcon;
    struct Case {
        int32_t dungeon;
        bool marksCaptain, marksSlime;
    };
    // The three dungeons cover one kind of target, both kinds and none, with the same two
    // characters summoned each time.
    for (const Case& c : {Case{BoneHunt, true, false}, Case{SlimeFlood, true, true}, Case{LastLantern, false, false}}) {
        SCOPED_TRACE(c.dungeon);
        Enter(c.dungeon);
        Ref<ZoneBattleCharacter> captain = Summon(Captain, Hero().Position() + Vector3{3, 0, 0}, 90001);
        Ref<ZoneBattleCharacter> slime = Summon(Slime, Hero().Position() + Vector3{-3, 0, 0}, 90002);
        EXPECT_EQ(IconOf(*captain), c.marksCaptain ? DailyDungeonKillTarget : None);
        EXPECT_EQ(IconOf(*slime), c.marksSlime ? DailyDungeonKillTarget : None);
        // The bool is promoted for the comparison: a target must carry exactly one mark, not just
        // some, and anybody else zero.
        EXPECT_EQ(MarksOf(*captain), c.marksCaptain);
        EXPECT_EQ(MarksOf(*slime), c.marksSlime);
    }
}

TEST_F(InsideTest, WhoIsGuardedShowsItsHealthAndCannotBePicked) {
    // Both checks before the journey are the baseline: a villager shows no health, and a miner of
    // the same row can be picked. What changes after Enter is therefore due to the dungeon and not
    // to the row.
    EXPECT_FALSE(FindByRow(Elder)->Nameplate->Element("go_hp")->IsActive());
    EXPECT_TRUE(Controller().CanPicking(Summon(Miner, Hero().Position() + Vector3{2, 0, 0})));
    Enter(LostMiner);
    Ref<ZoneBattleCharacter> miner = Summon(Miner, Hero().Position() + Vector3{2, 0, 0});
    EXPECT_EQ(IconOf(*miner), MinimapView::eMinimapIcon::DailyDungeonGuardTarget);
    EXPECT_FALSE(Controller().CanPicking(miner));
    EXPECT_FALSE(miner->Nameplate->Element("img_icon")->IsActive());
    ASSERT_TRUE(miner->Nameplate->Element("go_hp")->IsActive());
    Ref<Image> health = miner->Nameplate->Element<Image>("img_hp");
    EXPECT_EQ(health->Fill(), 1);
    // The bar starts full and must drop to half although the action is a heal. So hpValue is the
    // health that is left afterwards; were it added, the bar would stay at 1.
    Tell(SC_BattleEvent{.result = Result::Success,
                        .battleActionList = {{.actionType = eBattleActionType::Heal,
                                              .receiverZid = miner->zId,
                                              .hpValue = miner->CharacterStatus.MaxHP() / 2}}});
    EXPECT_EQ(health->Fill(), 0.5f);
}

TEST_F(InsideTest, TheTrackerHasTheMissionAlone) {
    // The number before the journey must not be zero, or finding no quests inside would prove
    // nothing. It is also what has to be back in the village at the end.
    size_t quests = Quests();
    EXPECT_GT(quests, 0u);
    EXPECT_THAT(Missions(), IsEmpty());
    Enter(SlimeFlood);
    EXPECT_EQ(Quests(), 0u);
    // The message holds the count reached but not the goal, so the 15 on the card comes from the
    // client's side.
    Tell(SC_DailyDungeonMissionState{SlimeFlood, 4, TroskUtil::ServerTime()});
    EXPECT_THAT(Missions(), ElementsAre("슬라임 홍수 (4/15)"));
    Tell(SC_DailyDungeonMissionState{SlimeFlood, 15, TroskUtil::ServerTime()});
    EXPECT_THAT(Missions(), ElementsAre("슬라임 홍수 (15/15)"));
    Travel(ToVillage);
    EXPECT_THAT(Missions(), IsEmpty());
    EXPECT_EQ(Quests(), quests);
}

TEST_F(InsideTest, TheDeadWaitForTheResult) {
    Enter(SlimeFlood);
    Die();
    Me().Await("its death", [] { return Hero().Dead(); });
    // A window that opened a little after the death would be missed without this pause.
    Me().Wait(3);
    EXPECT_FALSE(UIManager::Find<UIDeadInformation>());
}

TEST_F(InsideTest, TheScreenThatSavesTheBatteryTellsHowMuchTimeIsLeft) {
    // Opens the battery screen, reads it and closes it again, so that each call starts without it.
    // Where obj_contents is hidden there is no time to read, and "(none)" stands for that.
    auto readTime = [this] {
        HUDMenu::OnBtnCallback(eMenuType::BatterySaving);
        Me().Await("obj_circle");
        Me().Wait(1);
        std::string time = Me().Sees("obj_contents") ? TextOf("lbl_remainContentsTime") : "(none)";
        UIManager::Instance().CloseUI<LockUIBatterySaving>();
        Me().Wait(0.5);
        return time;
    };
    EXPECT_EQ(readTime(), "(none)");
    Travel(ToGloomdeep);
    // 600 seconds are used of 3600 basic and 4200 charged ones: 3600 + 4200 - 600 = 7200, which is
    // two hours.
    TellTimes({{Gloomdeep, 600, 3600, 4200, {}}});
    EXPECT_EQ(readTime(), "2 시간 00분");
    Enter(SlimeFlood);
    // Six minutes are shown for a time only 90 seconds ahead, so the time in the message is not
    // itself the end that is counted down to.
    Tell(SC_DailyDungeonMissionState{SlimeFlood, 0, TroskUtil::ServerTime() + TimeSpan::FromSeconds(90)});
    EXPECT_EQ(readTime(), "06분");
}

}
}
