// What the player's controls and automatic play do, as the settings say.

#include "client/combat/SkillInfoManager.h"
#include "client/features/hud/LockUIBatterySaving.h"
#include "client/features/hud/UIAttackButton.h"
#include "client/features/quests/QuestManager.h"
#include "client/features/quickslots/UIHUDPotionSlot.h"
#include "client/features/quickslots/UIQuickslotManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/PlayerInfo.h"
#include "client/protocol/FieldObject.h"
#include "demo/server/Goods.h"
#include "tests/client/features/options/OptionWorld.h"
#include "tests/client/features/quickslots/AutoSlots.h"

namespace vanta {
namespace {

// Holds a table of settings for each page of the control options, with the button to press, what
// the page then shows and, in acts, a probe that tells if the game behaves as the pressed setting
// says. One test takes the tables through a restart; another wants each probe false under the
// defaults and true after the press, then restores the defaults. The probes set up one situation,
// often in an emptied zone, and look at what the game does or would choose. The remaining tests
// cover settings that depend on each other, on the level or on a second press.
constexpr int32_t GreaterPotion = 404;
constexpr int32_t Boots = 202;
constexpr int32_t Hide = 501;
constexpr int32_t WeaponScroll = 416;
constexpr int32_t Guard = 1014;
constexpr int32_t Blow = 1011;
constexpr int32_t Bat = 1003;
// The quest that asks for wolves.
constexpr int32_t Howls = 3;

class ControlTest : public OptionWorld {
protected:
    static constexpr int32_t OtherPlayer = 1;

    using Settings = std::vector<Setting>;

    static PlayerAutoPlay& AutoPlay() { return Controller().AutoPlay(); }
    static PlayerBattles& Battles() { return Controller().Battles(); }
    static CharacterStatus& Status() { return Hero().CharacterStatus; }
    // The direction is about 0.985 long, so Away(22) lies some 21.7 units off. All distances share
    // it, so a smaller number is nearer.
    static Vector3 Away(float distance) { return Hero().Position() + Vector3{-0.9f, 0, -0.4f} * distance; }

    // Alone, but for those who are summoned next.
    void Clear() {
        // Target, pick and battle are let go along with the characters, so no probe inherits them
        // from the one before.
        AutoPlay().ClearAutoPlay(true, true, true);
        Battles().SetBattleState(false);
        Controller().ReleasePick();
        Controller().ResetCurEnemy();
        ZoneObjectManager::Instance().Clear(true);
        // No monster is wanted by any.
        QuestManager::Instance().SetReceiveQuest({}, 0);
    }

    // Whom automatic battle begins with.
    static Ref<ZoneBattleCharacter> Choice() {
        // Automatic play runs only long enough to be asked. No time is waited for before it is
        // cleared, so the hero does not set out for the target.
        AutoPlay().StartAutoPlay(eAutoPlayType::BattleAround, Hero().Position(), 0);
        Ref<ZoneBattleCharacter> choice = AutoPlay().FindAutoBattleTarget();
        AutoPlay().ClearAutoPlay(true, false, true);
        return choice;
    }
    bool IsFoundAt(float distance) {
        Clear();
        Ref<ZoneBattleCharacter> slime = Summon(Slime, Away(distance));
        return Choice() == slime;
    }
    // The far one has what is preferred.
    bool GoesForTheNearest(int32_t farRow, const std::function<void(ZoneBattleCharacter&)>& prepare,
                           int32_t nearRow = Slime) {
        // Near and far stand at 6 and 9. While the preference counts, the far one is chosen and
        // this is false; switched off, distance decides. The far one is prepared after Clear,
        // which would undo it.
        Clear();
        Ref<ZoneBattleCharacter> near = Summon(nearRow, Away(6), 90001);
        Ref<ZoneBattleCharacter> far = Summon(farRow, Away(9), 90002);
        prepare(*far);
        return Choice() == near;
    }

    // The drop arrives as a server message, 3 away, and bears the hero's id or, for isOwn false,
    // 0. Any result but Ok counts as left lying.
    bool PicksUp(int32_t itemId, bool isOwn = true) {
        Clear();
        SC_SyncFieldObject drops;
        drops.fieldObjectList = {{.zId = 5,
                                  .objectState = eFieldObjectState::Appear,
                                  .itemId = itemId,
                                  .posX = Away(3).x,
                                  .posZ = Away(3).z,
                                  .priorityCharId = isOwn ? Hero().GetCharacterID() : 0}};
        Tell(drops);
        Ref<ZoneCharacter> drop;
        return AutoPlay().FindAutoDropObjectTarget(drop, true) == DropItemFindingResult::Ok;
    }

    // With so many percent of the mana left after it.
    static bool IsUsedAutomatically(int32_t skillId, float percent) {
        constexpr int32_t Cost = 6;
        if (Status().MaxMP() < 1000) Status().StatTotal.AddStatValueTmp(eStatType::MaxMP, 1000);
        // Rounded up, so the share does not fall just short of the limit. With 2000 in the pool
        // and 49 percent it is 980 + 6 = 986, and 980 are left once the skill is paid.
        Status().SetMP(static_cast<int32_t>(std::ceil(Status().MaxMP() * percent / 100)) + Cost);
        return SkillInfoManager::Instance().GetPlayerSkill(skillId)->CheckSkillAvailable(Status(), true, false);
    }

    // The target is kept.
    bool TouchesGround(int times) {
        Clear();
        Controller().SetCurEnemy(Summon(Wolf, Away(12)), false);
        for (int i = 0; i < times; ++i) {
            Me().Tap(Me().OnScreen(Hero().Object().Position() + Vector3{2, 0, 0}));
            Me().Wait(0.1);
        }
        bool keepsTarget = static_cast<bool>(Controller().curEnemy());
        Me().Wait(1);
        return keepsTarget;
    }
    void BeHitByPlayer() {
        Clear();
        Battles().SetBattleState(true);
        Battles().OnDamaged(*Summon(OtherPlayer, Away(3)));
    }

    // By their pages.
    std::vector<Settings> AllSettings() {
        auto none = [](ZoneBattleCharacter&) {};
        // Settings that are on at first are switched off by the press, so their probes ask for
        // what no longer happens. The HP amount goes from 80% to 79%, and the 0.795 of its probe
        // lies between the two.
        Settings autoBattle = {
            {.press = "tgl_0_HPPotion", .acts = [] { return UIHUDPotionSlot::GetHPPotionID(false) == GreaterPotion; }},
            {.press = "btn_minus_HPAuto",
             .label = "lbl_target_HPAuto",
             .text = "79%",
             .acts = [] { return Controller().GetAutoUseMaxHP() < Status().MaxHP() * 0.795f; }},
            {.press = "tgl_check_HPAuto",
             .isOnAtFirst = true,
             .acts =
                 [this] {
                     // While this is on, a player's hit raises the limit to full health; off, the
                     // limit stays below it.
                     BeHitByPlayer();
                     return Controller().GetAutoUseMaxHP() < Status().MaxHP();
                 }},
            {.press = "tgl_off_HPAuto",
             .acts = [] { return !UIManager::Find<UIHUDPotionSlot>()->Element("img_auto")->IsActive(); }},
            {.press = "tgl_check_MPUse", .isOnAtFirst = true, .acts = [] { return !IsUsedAutomatically(Guard, 10); }},
            {.press = "btn_minus_MPUse",
             .label = "lbl_target_MPUse",
             .text = "49%",
             .acts = [] { return IsUsedAutomatically(Blow, 49); }},
            {.press = "tgl_off_MPUse", .acts = [] { return IsUsedAutomatically(Blow, 10); }},
            {.press = "tgl_0_AutoBuff",
             .acts =
                 [this] {
                     Clear();
                     FillAutoSlots(eQuickSlotEntityType::Skill, {Guard});
                     Status().SetMP(Status().MaxMP());
                     // Dated back so that the hero counts as having stood still for 11 seconds
                     // without the test waiting for them.
                     Controller().LastMoveTime = Clock::RealTime() - 11;
                     TakeSent<CS_BattleEvent>();
                     Me().Wait(1);
                     FillAutoSlots(eQuickSlotEntityType::Skill, {});
                     return !TakeSent<CS_BattleEvent>().empty();
                 }},
            {.press = "tgl_1_BattleRange", .acts = [this] { return IsFoundAt(22); }},
            {.press = "tgl_0_Manner",
             .acts =
                 [this] {
                     // The wolf is alone and seems to be fighting attacker 77. Under the default
                     // it is left to them, so Choice does not give it.
                     Clear();
                     Ref<ZoneBattleCharacter> wolf = Summon(Wolf, Away(6));
                     wolf->SetBattleState(eBattleState::Battle);
                     wolf->LastAttackerZid = 77;
                     return Choice() == wolf;
                 }},
            {.press = "tgl_0_KeepBattleState",
             .acts =
                 [this] {
                     Clear();
                     Controller().SetCurEnemy(Summon(Wolf, Away(9), 90002), false);
                     Controller().Target().SetAutoState(PlayerTarget::eAutoState::Attack);
                     // A move by hand during automatic attack. The default keeps the attack state;
                     // with the setting off it is dropped.
                     Controller().CommandMove(eMoveMethod::Normal, Away(2));
                     Me().Wait(0.2);
                     return Controller().Target().AutoState() == PlayerTarget::eAutoState::None;
                 }},
            {.press = "tgl_0_CounterCancelAuto",
             .acts =
                 [this] {
                     Clear();
                     Ref<ZoneBattleCharacter> enemy = Summon(Wolf, Away(6));
                     AutoPlay().StartAutoBattle();
                     // Offers the counter for this enemy, so that there is a button to tap. By
                     // default the tap ends automatic battle.
                     UIManager::Find<UIAttackButton>()->RefreshCounterBtn(enemy->zId);
                     Me().Wait(0.1);
                     Me().Tap("btn_counter");
                     return AutoPlay().IsBattleAutoPlay();
                 }},
            {.press = "tgl_0_ItemGainEquipRank", .acts = [this] { return !PicksUp(Boots); }},
            {.press = "tgl_3_ItemGainType", .isOnAtFirst = true, .acts = [this] { return !PicksUp(Potion); }},
            {.press = "tgl_2_ItemGainType", .isOnAtFirst = true, .acts = [this] { return !PicksUp(Hide); }},
            {.press = "tgl_1_ItemGainType", .isOnAtFirst = true, .acts = [this] { return !PicksUp(WeaponScroll); }},
            {.press = "tgl_1_ItemGainOther", .acts = [this] { return PicksUp(Potion, false); }},
            {.press = "tgl_2_ItemGainWeight",
             .acts =
                 [this] {
                     // The answer is taken while the bag is at 60. It goes back to 10 before
                     // returning, as other probes pick things up too.
                     FillBag(60);
                     bool picksUp = PicksUp(Potion);
                     FillBag(10);
                     return !picksUp;
                 }},
        };
        Settings target = {
            {.press = "tgl_0_TargetFlagAttacker",
             .acts = [this] { return GoesForTheNearest(Slime, [](auto& far) { Battles().OnDamaged(far); }); }},
            {.press = "tgl_0_TargetFlagQuestTarget",
             .acts =
                 [this] {
                     // The quest is received here, after Clear has taken all quests. The near one
                     // is a bat and not the usual slime, because wolves are preferred to slimes as
                     // aggressive even without a quest, and that would hide the effect.
                     auto hunt = [](ZoneBattleCharacter&) {
                         QuestManager::Instance().SetReceiveQuest(
                             {{Howls, eQuestState::Proceeding, {0}, {0}, eQuestTalkState::TalkEnd}}, 0);
                     };
                     return GoesForTheNearest(Wolf, hunt, Bat);
                 }},
            {.press = "tgl_0_TargetFlagAggressiveCharacter",
             .acts = [this, none] { return GoesForTheNearest(Wolf, none); }},
            {.press = "tgl_0_TouchMoveKeepTarget", .acts = [this] { return !TouchesGround(1); }},
            {.press = "tgl_1_DoubleTouchMoveReleaseTarget", .acts = [this] { return !TouchesGround(2); }},
            {.press = "tgl_1_ManualAttackAutoTarget",
             .acts =
                 [this] {
                     Clear();
                     // The current enemy is the nearer, at 2, so getting the one at 4 shows that
                     // the attack button moves on from whom it has.
                     Controller().SetCurEnemy(Summon(Wolf, Away(2), 90001), false);
                     Ref<ZoneBattleCharacter> next = Summon(Wolf, Away(4), 90002);
                     return Controller().FindManualTarget() == next;
                 }},
        };
        Settings utility = {
            {.press = "tgl_0_PadMove", .acts = [this] { return !Me().Sees("joystick_bg"); }},
            {.press = "tgl_1_QuickSlotExpand",
             .acts = [] { return UIQuickslotManager::Find()->IsExpandedQuickslot(); }},
            {.press = "tgl_0_PvpQuickSlotAuto",
             .acts =
                 [this] {
                     BeHitByPlayer();
                     bool isExpanded = UIQuickslotManager::Find()->IsExpandedQuickslot();
                     if (isExpanded) Me().Push("btn_character");
                     return !isExpanded;
                 }},
            {.press = "tgl_off_PartyPermit"},
            {.press = "tgl_check_PartyPermit", .isOnAtFirst = true},
            {.press = "tgl_3_SaveBattery",
             .acts =
                 [this] {
                     Clear();
                     AutoPlay().StartAutoBattle();
                     // Long enough for the screen of the pressed choice, while the default brings
                     // none up in that time.
                     Me().Wait(200);
                     Ref<LockUIBatterySaving> screen = UIManager::Find<LockUIBatterySaving>();
                     if (!screen) return false;
                     // Taken away, or it would stay over the game for whatever comes next.
                     screen->DeleteSelf();
                     return true;
                 }},
        };
        // The place in this list is the page number that OpenPage gets, so the order matters.
        return {autoBattle, target, utility};
    }
};

TEST_F(ControlTest, EachLastsARestart) {
    std::vector<Settings> pages = AllSettings();
    for (int page = 0; page < std::ssize(pages); ++page) {
        // Without probes, only what the page shows is left to compare; the probes run in
        // EachDoesWhatItSays.
        for (Setting& setting : pages[page]) setting.acts = nullptr;
        ExpectKept(eOptionUIMenu::Control, page, pages[page]);
        CloseWindow();
    }
}

TEST_F(ControlTest, EachDoesWhatItSays) {
    std::vector<Settings> pages = AllSettings();
    for (int page = 0; page < std::ssize(pages); ++page) {
        for (const Setting& setting : pages[page]) {
            if (!setting.acts) continue;
            SCOPED_TRACE(setting.press);
            // A probe that is true from the start would prove nothing about the press.
            EXPECT_FALSE(setting.acts()) << "at first";
            OpenPage(eOptionUIMenu::Control, page);
            Press(setting.press);
            CloseWindow();
            EXPECT_TRUE(setting.acts());
            VantaOptions::control.SetDefault();
        }
    }
}

TEST_F(ControlTest, WhatIsSwitchedOffKeepsItsAmount) {
    OpenPage(eOptionUIMenu::Control, 0);
    Press("tgl_off_HPAuto");
    // A press while the potion is off does not count. If it did, the one after switching on would
    // show 78%.
    Press("btn_minus_HPAuto");
    EXPECT_EQ(TextOf("lbl_target_HPAuto"), "80%");
    Press("tgl_on_HPAuto");
    Press("btn_minus_HPAuto");
    EXPECT_EQ(TextOf("lbl_target_HPAuto"), "79%");
}

TEST_F(ControlTest, EachPotionShowsItsOwnAmount) {
    // Unequal to the 80% of the other potion, so the label tells which is shown, and lowering it
    // to 39 has to leave the 80 alone.
    VantaOptions::control.AutoMiddleHPPotionRate = 40;
    OpenPage(eOptionUIMenu::Control, 0);
    EXPECT_EQ(TextOf("lbl_target_HPAuto"), "80%");
    Press("tgl_0_HPPotion");
    EXPECT_EQ(TextOf("lbl_target_HPAuto"), "40%");
    Press("btn_minus_HPAuto");
    Press("tgl_1_HPPotion");
    EXPECT_EQ(TextOf("lbl_target_HPAuto"), "80%");
    EXPECT_EQ(VantaOptions::control.AutoMiddleHPPotionRate, 39);
}

TEST_F(ControlTest, TheGreaterPotionOpensWhileTheWindowIsShown) {
    // At this level tgl_0 is locked: the press leaves tgl_1 on and the needed level shown.
    PlayerInfo::Instance().TopLevel = 1;
    OpenPage(eOptionUIMenu::Control, 0);
    Press("tgl_0_HPPotion");
    EXPECT_TRUE(IsOn("tgl_1_HPPotion") && Me().Sees("lbl_middleHPLevel"));
    // The level rises while the window stays open, so the lock has to go without reopening it.
    demo::Goods(ServerPlayer()).Give(demo::ExperienceItem, 3'000'000);
    Me().Wait(0.5);
    EXPECT_FALSE(Me().Sees("lbl_middleHPLevel"));
    Press("tgl_0_HPPotion");
    EXPECT_TRUE(IsOn("tgl_0_HPPotion"));
}

TEST_F(ControlTest, QuickSlotsThatStayExpandedDoSoQuietly) {
    OpenPage(eOptionUIMenu::Control, 2);
    Press("tgl_1_QuickSlotExpand");
    for (bool isExpanding : {true, false}) {
        CloseWindow();
        Me().Wait(0.2);
        Ref<SceneObject> effect = SceneObject::FindActive("objClickUpEff");
        EXPECT_EQ(static_cast<bool>(effect), isExpanding);
        // Hidden by hand, or the second round would find the effect of the first. By then the
        // slots are expanded already, and closing the window brings no new one.
        if (effect) effect->SetActive(false);
        OpenWindow();
    }
}

TEST_F(ControlTest, OneWayOfMovingIsLeft) {
    OpenPage(eOptionUIMenu::Control, 2);
    Press("tgl_0_PadMove");
    // With both off neither way of moving would be left, so switching off touch turns the pad on
    // again.
    Press("tgl_0_TouchMove");
    EXPECT_TRUE(IsOn("tgl_1_PadMove") && IsOn("tgl_0_TouchMove"));
    CloseWindow();
    EXPECT_TRUE(Me().Sees("joystick_bg"));
    Me().Tap(Me().OnScreen(Hero().Object().Position() + Vector3{2, 0, 0}));
    Me().Wait(0.1);
    EXPECT_FALSE(Controller().IsTouchMoving());
}

TEST_F(ControlTest, TheAttackButtonLooksForTheKindsThatAreOn) {
    auto finds = [this](int32_t row) {
        // Clear also drops the current enemy, so each kind is looked for afresh.
        Clear();
        Ref<ZoneBattleCharacter> monster = Summon(row, Away(4));
        return Controller().FindManualTarget() == monster;
    };
    OpenPage(eOptionUIMenu::Control, 1);
    EXPECT_TRUE(Me().Sees("obj_manual_disable"));
    Press("tgl_1_ManualAttackAutoTarget");
    EXPECT_FALSE(Me().Sees("obj_manual_disable"));
    Press("tgl_0_NormalMonster");
    CloseWindow();
    EXPECT_FALSE(finds(Slime));
    EXPECT_TRUE(finds(Wolf)) << "it is aggressive";
    OpenPage(eOptionUIMenu::Control, 1);
    EXPECT_TRUE(IsOn("tgl_0_NormalMonster"));
    Press("tgl_0_AggressiveMonster");
    CloseWindow();
    EXPECT_FALSE(finds(Wolf));
}

}
}
