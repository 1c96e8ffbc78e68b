// What the player sees of its own condition.

#include <cmath>
#include <tuple>

#include <gmock/gmock.h>

#include "client/features/hud/UIHUDExpAndDeviceState.h"
#include "client/features/hud/UIHUDHpMp.h"
#include "client/features/hud/UIHUDScreenHall.h"
#include "client/platform/options/VantaOptions.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/ui/UITopStateBar.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

// The tests change the client's own hero without the server. A changed status reaches the gauges
// through Notify(), so a test calls that before it reads a text.
class GaugesTest : public PlayWorld {
protected:
    // The buff under which the hero's current health is not told.
    static constexpr int32_t Blinded = 18;

    static CharacterStatus& Status() { return Hero().CharacterStatus; }
    // So that the stat has this total, in the unit of the tables.
    static void SetStat(eStatType stat, int32_t value) {
        // The stat is read as a fraction if it is a rate, but added in ten-thousandths. To get 500
        // from a rate of 0.03, the current value becomes 300 and 200 is added. Rounding keeps a
        // product such as 299.99 from being cut to 299.
        bool isRate = stat == eStatType::PhysicalDefensePer;
        auto now = static_cast<int32_t>(std::round(Status().GetStatValue(stat) * (isRate ? 10'000 : 1)));
        Status().StatTotal.AddStatValueTmp(stat, value - now);
    }
    // Plates and other windows have gauges of the same names.
    template <class View>
    static float Fill(std::string_view key) {
        // The view is named by its type, and its window is found even when it is hidden. The word
        // template is required because the type of the window depends on View.
        return UIManager::Instance().GetUI<View>()->template Element<Image>(key)->Fill();
    }
    static std::vector<std::string> Gains() {
        std::vector<std::string> gains;
        for (const char* key : {"lbl_exp", "lbl_gold"}) {
            // A label that is not seen is left out, so the result also tells which gains are on
            // the screen. Experience comes before gold, whichever was gained first.
            if (Newcomer::Sees(key)) gains.push_back(TextOf(key));
        }
        return gains;
    }
};

TEST_F(GaugesTest, HealthAndManaAreShown) {
    SetStat(eStatType::MaxHP, 1500);
    Status().SetHP(750);
    Status().Notify();
    EXPECT_EQ(TextOf("text_hp"), "750 / 1500");
    EXPECT_FLOAT_EQ(Fill<UIHUDHpMp>("img_hp"), 0.5f);

    // Only the display changes: the current health becomes question marks and the bar empties,
    // while the maximum stays readable. The 750 are kept, as the text shows once the buff is
    // removed.
    Hero().seControl.AddSkillBuff({.buffId = Blinded});
    Status().Notify();
    EXPECT_EQ(TextOf("text_hp"), "??? / 1500");
    EXPECT_EQ(Fill<UIHUDHpMp>("img_hp"), 0);
    Hero().seControl.RemoveSkillBuff({.buffId = Blinded});
    Status().Notify();
    EXPECT_EQ(TextOf("text_hp"), "750 / 1500");

    VantaOptions::showing.SetShowingFlag(eShowingFlag::Showing_MyInfo, false);
    // With a maximum of 0 there is no share to compute, and the bar has to be empty rather than
    // hold the result of a division by zero. It is read even though the gauges are hidden.
    SetStat(eStatType::MaxHP, 0);
    Status().Notify();
    EXPECT_FALSE(Me().Sees("text_hp") || Me().Sees("text_mp"));
    EXPECT_EQ(Fill<UIHUDHpMp>("img_hp"), 0);
    // The option is static and could outlive this test, so it is put back.
    VantaOptions::showing.SetShowingFlag(eShowingFlag::Showing_MyInfo, true);
}

TEST_F(GaugesTest, TheyGoOnInTheNextZone) {
    // The blindness would last far longer than the journey, so if the dark is gone in the cave, it
    // is the change of zone that ended it.
    Hero().SetUpdatableAbnTime(UpdatableAbnType::Blind, 100);
    GoToTheCave();
    EXPECT_FALSE(UIManager::Instance().GetActiveUI<UIHUDScreenHall>());
    // These changes come after the move, so they only show if the gauges listen to the hero as he
    // is in the new zone.
    Status().SetHP(11);
    SetStat(eStatType::PhysicalDefense, 12);
    Status().Notify();
    PlayerInfo::Instance().SetExp(4800);
    EXPECT_THAT(TextOf("text_hp"), testing::StartsWith("11 / "));
    EXPECT_EQ(TextOf("lbl_defence"), "12");
    EXPECT_EQ(TextOf("txt_exp"), "50.00%");
}

TEST_F(GaugesTest, TheTopBarHasCopies) {
    UITopStateBar& bar = *UIManager::Instance().GetUI<UITopStateBar>();
    bar.Object().SetActive(true);
    Status().SetHP(11);
    Status().Notify();
    Ref<UIHUDHpMp> copy = bar.GetUIEventObject<UIHUDHpMp>("prefab_hpmp");
    // The text is asked of the copy itself, because the gauge of the HUD has a label with the same
    // name.
    EXPECT_THAT(copy->Element<Label>("text_hp")->Text(), testing::StartsWith("11 / "));
    EXPECT_EQ(copy->CanvasDrawType(), eUIDrawType::Popup);
}

TEST_F(GaugesTest, ExperienceCountsFromTheStartOfTheLevel) {
    PlayerInfo& info = PlayerInfo::Instance();
    // The level is set first, since the share is counted within it. Level and share come back as
    // one text, such as 4: 50.00%.
    auto reach = [&](int32_t level, int64_t exp) {
        Hero().CharacterInfo.SetLevel(level);
        Hero().CharacterInfo.NotifyLevelup();
        info.SetExp(exp);
        return TextOf("txt_level") + ": " + TextOf("txt_exp");
    };
    EXPECT_EQ(reach(4, 1250), "4: 50.00%");
    EXPECT_FLOAT_EQ(Fill<UIHUDExpAndDeviceState>("img_expbar"), 0.5f);
    // 800 is no higher than the start of level 4, so the share stops at zero instead of turning
    // negative.
    EXPECT_EQ(reach(4, 800), "4: 0.00%") << "after a loss";
    EXPECT_EQ(Fill<UIHUDExpAndDeviceState>("img_expbar"), 0);
    // From here on the share has four decimals, where level 4 has two.
    EXPECT_EQ(reach(10, 61000), "10: 50.0000%");
    EXPECT_EQ(reach(11, 80000), "11: 0.0000%") << "a level without a row";
    info.SetAP(2, true);
    EXPECT_TRUE(Me().Sees("statRedDot"));
}

TEST_F(GaugesTest, TheDeviceIsWatched) {
    EXPECT_TRUE(Me().Sees("img_wifi"));
    game->device.network = NetworkKind::None;
    game->device.battery = {.level = 0.739f, .isCharging = true};
    // The device is looked at from time to time, not in every frame, so the wait must be longer
    // than one such interval.
    Me().Wait(2.1);
    EXPECT_TRUE(Me().Sees("img_notreachable") && Me().Sees("img_battery_charge") && !Me().Sees("img_wifi"));
    // The charge is cut to whole percents, not rounded: 0.739 gives 0.73.
    EXPECT_FLOAT_EQ(Fill<UIHUDExpAndDeviceState>("img_battery"), 0.73f);
}

TEST_F(GaugesTest, DefenceHasItsBonus) {
    // The rate is in ten-thousandths: 300 of them on 2000 add 60. For 1000 at 500 the expected
    // text is 1049, one below the exact 1050, so a change in how the bonus is rounded shows up
    // here.
    for (auto [defence, rate, shown] : {std::tuple(2000, 300, "2060"), {1000, 500, "1049"}, {1000, 0, "1000"}}) {
        SetStat(eStatType::PhysicalDefense, defence);
        SetStat(eStatType::PhysicalDefensePer, rate);
        Status().Notify();
        EXPECT_EQ(TextOf("lbl_defence"), shown);
    }
}

TEST_F(GaugesTest, TheAlignmentIsExplainedForAMoment) {
    EXPECT_TRUE(Me().Sees("obj_normal") && !Me().Sees("obj_chaotic"));
    // The flags name the two fields of the packet that have changed. The grade chooses the icon,
    // and the value goes into the explanation.
    Hero().CharacterInfo.CheckCharacterInfoChange(
        {.propensityGradeId = 1, .propensityValue = -12500},
        BitFlag::Of(eUserActorDirtyFlag::PropensityGrade, eUserActorDirtyFlag::PropensityValue));
    EXPECT_TRUE(Me().Sees("obj_chaotic") && !Me().Sees("obj_normal"));
    Me().Tap("btn_chaotic");
    EXPECT_EQ(TextOf("lbl_descTooltip"), "성향 수치: <color=#FF4040>-12,500</color>");
    // A touch on the explanation itself does not close it. It is still there after 2.5 seconds and
    // gone after 3.5, so it ends by its own time.
    Me().Tap("lbl_descTooltip");
    Me().Wait(2.5);
    EXPECT_TRUE(Me().Sees("ani_tooltip"));
    Me().Wait(1);
    EXPECT_FALSE(Me().Sees("ani_tooltip"));
    Me().Tap("btn_chaotic");
    // This comes right after the opening, so only the touch can have closed it.
    Me().Tap({900, 500});
    EXPECT_FALSE(Me().Sees("ani_tooltip")) << "a touch beside it";
}

TEST_F(GaugesTest, TheBadgeFollowsTheLastTouch) {
    Me().Tap("btn_character");
    Me().Wait(0.5);
    EXPECT_TRUE(Me().Sees("objClickUpEff") && Me().Sees("obj_under"));
    Me().Hit(Key::Q);
    Me().Wait(0.7);
    EXPECT_TRUE(Me().Sees("objClickDownEff") && !Me().Sees("objClickUpEff"));
    // By now 1.2 seconds have passed since the tap but only 0.7 since the key. The badge comes to
    // rest about a second after a touch, so the first one would have done it already.
    EXPECT_FALSE(Me().Sees("obj_up")) << "the first touch does not count any more";
    Me().Tap("btn_character");
    Me().Wait(1.1);
    EXPECT_TRUE(Me().Sees("obj_up") && !Me().Sees("obj_under"));
}

TEST_F(GaugesTest, GainsRiseOneAfterAnother) {
    RewardPopups& rewards = Controller().Rewards();
    // Gains of one kind wait for each other, but experience and gold do not. So 1,250 and 38 rise
    // together, and 70 follows when the first experience is done.
    for (int64_t exp : {1250, 70}) rewards.ExpGoldText(eItemType::Exp, exp);
    rewards.ExpGoldText(eItemType::Gold, 38);
    Me().Wait(0.3);
    EXPECT_THAT(Gains(), testing::ElementsAre("1,250", "38"));
    Me().Wait(1.6);
    EXPECT_THAT(Gains(), testing::ElementsAre("70"));
    // The cleanup removes both what is rising and what waits. The later look makes sure that the 5
    // does not turn up after all.
    rewards.ExpGoldText(eItemType::Exp, 5);
    rewards.CleanupQueueAndExecuteNewHUD();
    EXPECT_THAT(Gains(), testing::ElementsAre());
    Me().Wait(1.5);
    EXPECT_THAT(Gains(), testing::ElementsAre());
}

TEST_F(GaugesTest, TheBlindSeeOnlyWhatIsNear) {
    auto isDark = [] { return static_cast<bool>(UIManager::Instance().GetActiveUI<UIHUDScreenHall>()); };
    EXPECT_FALSE(isDark());
    Hero().SetUpdatableAbnTime(UpdatableAbnType::Blind, 2);
    Me().Wait(1);
    // The next check needs the window, so the test ends here if it is missing.
    ASSERT_TRUE(isDark());
    EXPECT_EQ(UIManager::Instance().GetUI<UIHUDScreenHall>()->Object().Order(), 0) << "below the rest of the HUD";
    // With the second before, this makes 2.1 seconds, just over the 2 that the blindness lasts.
    Me().Wait(1.1);
    EXPECT_FALSE(isDark());
}

}
}
