// The stats on the character sheet, and the points that the player gives to them.

#include <algorithm>

#include <gmock/gmock.h>

#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterStat.h"
#include "client/features/character/StatEquipCardValue.h"
#include "client/features/character/StatEquipStruct.h"
#include "client/features/character/StatHistory.h"
#include "client/features/character/UICardDetailStat.h"
#include "client/features/character/UIStatDetailPopup.h"
#include "client/features/character/UIWidgetStatEquips.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/player/PlayerInfo.h"
#include "client/protocol/StatBonus.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "demo/server/Player.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

using enum eStatType;

// Compares three places where a stat is kept: the hero's status, which changes only when the
// server agrees, the texts on the sheet, which include points being tried out, and the server's
// own growth record. Most tests check that these differ or agree at the right moment.
class StatsTest : public PlayWorld {
protected:
    static constexpr int32_t StrengthElixir = 410;

    // A guild would add to them.
    StatsTest() : PlayWorld("guildless") {}

    // Works only while the sheet is open; otherwise there is nothing to dereference.
    static UIWidgetStatEquips& Sheet() { return *UIManager::Instance().GetActiveUI<UIWidgetStatEquips>(); }
    // The applied value, without the points that are only being tried out.
    static int32_t Total(eStatType stat) { return Hero().CharacterStatus.WholeStat(stat); }
    // As the list shows it, or "(none)".
    static std::string Shown(eStatType stat) {
        // Lines are found by their translated title, as the card shows no id. Only the list of the
        // chosen main stat is searched, so the right toggle has to be on.
        for (const Ref<UICardDetailStat>& card : Cards()) {
            if (card->Element<Label>("labeltitle")->Text() != UIUtil::GetStatName(stat)) continue;
            return card->Element<Label>("labelname")->Text();
        }
        return "(none)";
    }
    static std::vector<Ref<UICardDetailStat>> Cards() {
        return Sheet().Element("scrollview_stat")->FindAll<UICardDetailStat>();
    }
    // The server's own record. A test can change it without the client noticing, or read what has
    // really been given.
    demo::GrowthRecord& Growth() { return ServerPlayer().Hero().growth; }
    void OpenSheet() {
        Me().Push("btn_OpenCharacterDetail");
        Me().Await("toggle_stat_STR");
        Me().Wait(0.5);
    }
    // Takes the first item with this id, and there must be one. Elixirs ask before they work, so
    // the caller has to push btn_yes afterwards.
    void Use(int32_t itemId) {
        InventoryManager::Instance().UseItem(InventoryManager::Instance().GetItemsByItemID(itemId).at(0), false);
        Me().Wait(0.5);
    }
};

TEST_F(StatsTest, PointsAreTriedOutBeforeTheyAreApplied) {
    const int32_t points = PlayerInfo::Instance().AbilityPoint();
    const int32_t health = Total(MaxHP);
    const int32_t constitution = Total(CON);
    // Three touches on the plus button are made below, and each needs a point to spend.
    ASSERT_GE(points, 3);
    OpenSheet();
    Me().Push("toggle_stat_CON");
    for (int i = 0; i < 3; ++i) Me().Push("btnStatUp_CON");
    Me().Push("btnStatDown_CON");
    // Three up and one down leave 2 points. At 5 HP for each, the list shows 10 more, while the
    // hero's own MaxHP stays as it was because nothing has been sent.
    EXPECT_EQ(TextOf("txtValue_CON"), Format("{0}", constitution + 2));
    EXPECT_EQ(TextOf("pointStat"), "2");
    // Points still free, then points in all. Those being tried out are missing from the first
    // number only: with 5 points and 2 in use it reads 3/5.
    EXPECT_EQ(TextOf("lbBonusStatPoint"), Format("<color=#ffaf25>{0}</color>/{1}", points - 2, points));
    EXPECT_EQ(Shown(MaxHP), Format("{0:N0}", health + 10));
    EXPECT_EQ(Total(MaxHP), health);

    Me().Push("btnStatReset");
    EXPECT_EQ(Shown(MaxHP), Format("{0:N0}", health));

    // The CON point has to survive the change to DEX, where one up and one down cancel out.
    Me().Push("btnStatUp_CON");
    Me().Push("toggle_stat_DEX");
    Me().Push("btnStatUp_DEX");
    Me().Push("btnStatDown_DEX");
    // The server has taken the points for something else meanwhile.
    const int32_t left = std::exchange(Growth().points, 0);
    Me().Push("btnStatApply");
    EXPECT_EQ(TextOf("txtValue_CON"), Format("{0}", constitution + 1)) << "they can be applied again";
    EXPECT_EQ(Total(CON), constitution);
    Growth().points = left;
    // Clicks twice with no time between, so the second comes before the first is answered. Had
    // both counted, CON would have been given 2.
    for (int touch = 0; touch < 2; ++touch) Sheet().Element<Button>("btnStatApply")->Clicked();
    Me().Wait(0.5);
    EXPECT_EQ(Growth().given.GetOrAdd(CON), 1);
    EXPECT_EQ(Total(CON), constitution + 1);
    EXPECT_EQ(Total(MaxHP), health + 5);
    EXPECT_EQ(TextOf("txtValue_CON"), Format("{0}", constitution + 1));
    // Both numbers are the same now: the applied point is gone from the total, and no other is
    // being tried out.
    EXPECT_EQ(TextOf("lbBonusStatPoint"), Format("<color=#ffaf25>{0}</color>/{0}", points - 1));
}

// Points pass through two stages, being tried out and being applied. The answer to a request must
// settle only the points that were in it and keep those added since.
TEST_F(StatsTest, PointsThatAreAddedWhileOthersAreAppliedStay) {
    const int32_t points = PlayerInfo::Instance().AbilityPoint();
    const int32_t dexterity = Total(DEX);
    OpenSheet();
    Me().Push("toggle_stat_CON");
    for (int i = 0; i < 2; ++i) Me().Push("btnStatUp_CON");
    // Keeps the request under way while the next touches are made.
    servers->network.delay = 0.8;
    Me().Tap("btnStatApply");
    // Has no effect, since both CON points are already on their way; the server still gives 2.
    Me().Push("btnStatDown_CON");
    Me().Push("toggle_stat_DEX");
    Me().Push("btnStatUp_DEX");
    Me().Wait(2);
    EXPECT_EQ(Growth().given.GetOrAdd(CON), 2);
    EXPECT_EQ(TextOf("txtValue_DEX"), Format("{0}", dexterity + 1));
    // Two points are spent for good and one is tried out on DEX. With 5 at the start this reads
    // 2/3.
    EXPECT_EQ(TextOf("lbBonusStatPoint"), Format("<color=#ffaf25>{0}</color>/{1}", points - 3, points - 2));
}

// Reset and minus may only take back points that have not been sent yet. Those in a pending
// request count as the lower bound until the answer comes, and after it as part of the stat.
TEST_F(StatsTest, PointsThatAreBeingAppliedAreNotTakenBack) {
    const int32_t points = PlayerInfo::Instance().AbilityPoint();
    const int32_t constitution = Total(CON);
    OpenSheet();
    Me().Push("toggle_stat_CON");
    for (int i = 0; i < 2; ++i) Me().Push("btnStatUp_CON");
    servers->network.delay = 0.8;
    Me().Tap("btnStatApply");
    Me().Tap("btnStatReset");
    Me().Tap("btnStatDown_CON");
    EXPECT_EQ(TextOf("txtValue_CON"), Format("{0}", constitution + 2));
    // From +2 under way, two touches lead to +4, the reset goes back to +2 and the last touch ends
    // at +3.
    for (auto button : {"btnStatUp_CON", "btnStatUp_CON", "btnStatReset", "btnStatUp_CON"}) Me().Push(button);
    EXPECT_EQ(TextOf("txtValue_CON"), Format("{0}", constitution + 3));
    Me().Wait(1);
    EXPECT_EQ(TextOf("txtValue_CON"), Format("{0}", constitution + 3));
    EXPECT_EQ(TextOf("lbBonusStatPoint"), Format("<color=#ffaf25>{0}</color>/{1}", points - 3, points - 2));
    // Only the one unsent point is dropped, so the two applied ones remain.
    Me().Push("btnStatReset");
    EXPECT_EQ(TextOf("txtValue_CON"), Format("{0}", constitution + 2));
}

TEST_F(StatsTest, AnElixirLeavesThePointsThatAreBeingAdded) {
    const int32_t constitution = Total(CON);
    OpenSheet();
    Me().Push("toggle_stat_CON");
    Me().Push("btnStatUp_CON");
    Use(StrengthElixir);
    Me().Push("btn_yes");
    Me().Wait(0.5);
    // The elixir has changed the stats on the server and reached the client. That update concerns
    // STR and must not clear the CON point that is still being tried out.
    EXPECT_EQ(StatHistory::Of(STR).elixirs, 1);
    EXPECT_EQ(TextOf("txtValue_CON"), Format("{0}", constitution + 1));
}

// Uses counts made up by the test in place of the server's own. A stat takes 50 points; points
// from elixirs do not fill that limit, and a raised limit is added to it.
TEST_F(StatsTest, NoStatGetsMoreThanItCan) {
    OpenSheet();
    UIStatPoints& points = *Sheet().Points();
    auto isUsable = [](const char* button) { return Sheet().Element<Button>(button)->IsInteractable(); };
    // Takes a copy so that the result can be set here, which leaves the callers with only the
    // counts they care about.
    auto reply = [this](SC_StatBonus counts) {
        counts.result = ePacketCommonResult::Success;
        servers->game.Notify(counts);
        Me().Wait(0.2);
    };
    reply({.remainStatPoint = 3, .curStr = 49, .curDex = 50});
    // No point is being tried out on WIS, so there is none to take back and the value must not
    // fall.
    points.OnClickAddBonusStat(WIS, -1);
    EXPECT_EQ(points.StatTotal().GetStatValue(WIS), Total(WIS));
    Me().Push("toggle_stat_STR");
    // 49 + 1 reaches the limit of 50. The plus button stays visible but is disabled, because the
    // point can still be taken back.
    Me().Push("btnStatUp_STR");
    EXPECT_FALSE(isUsable("btnStatUp_STR"));
    EXPECT_TRUE(isUsable("btnStatDown_STR") && isUsable("btnStatUp_WIS"));
    EXPECT_EQ(TextOf("pointStat"), "50 (MAX)");
    // One of the three points is on STR, so only two of the five clicks find a point. After that
    // INT cannot be raised either, though it is far from a limit.
    for (int i = 0; i < 5; ++i) points.OnClickAddBonusStat(WIS, 1);
    EXPECT_EQ(points.StatTotal().GetStatValue(WIS), Total(WIS) + 2);
    EXPECT_FALSE(isUsable("btnStatUp_INT"));
    Me().Push("btnStatReset");

    Me().Push("toggle_stat_DEX");
    // DEX has its 50 points applied already, and here the button is not shown at all.
    EXPECT_FALSE(Me().Sees("btnStatUp_DEX"));
    // What elixirs have given does not count, and others raise the limit.
    reply({.remainStatPoint = 3, .curStr = 51, .curDex = 50, .elixirStr = 1, .elixirStatLimit = 1});
    Me().Push("toggle_stat_STR");
    EXPECT_TRUE(Me().Sees("btnStatUp_STR") && isUsable("btnStatUp_STR"));
    EXPECT_EQ(TextOf("elixirStat"), "1");
    // With no points left to give, the whole panel for them goes.
    reply({.curStr = 51});
    EXPECT_FALSE(Me().Sees("obj_statPoints"));
}

// StatHistory splits a stat by where it comes from. Items, elixirs and points each have their own
// share, and what remains must match the table for the hero's group and level.
TEST_F(StatsTest, AStatIsTheSumOfItsSources) {
    const int32_t group = Hero().CharacterData->CharacterStatGroupId;
    const auto ofLevel = *DataManager::Get<LoaderCharacterStat>().GetStatDic(group, Hero().Level());
    // Asked anew each time, since the shares change as items are put on.
    auto armor = [] { return StatHistory::Of(PhysicalDefense); };
    EXPECT_EQ(armor().items, 4 + 1);
    EXPECT_EQ(armor().rest, ofLevel[PhysicalDefense]);
    constexpr int32_t Helmet = 211;
    constexpr int32_t Gloves = 213;
    constexpr int32_t Pants = 214;
    // With five points of it.
    constexpr int32_t Option = 1101;
    // Set before the helmet is put on, so that its five points are counted with the items.
    InventoryManager::Instance().GetItemsByItemID(Helmet).at(0)->optionStatList = {Option, 0};
    for (int32_t item : {Helmet, Gloves, Pants}) Use(item);
    constexpr int32_t TwoPieces = 5;
    constexpr int32_t ThreePieces = 8;
    // Both stages of the set count together, so the third piece adds 8 to the 5 for two. With the
    // 5 worn from the start and the 14 of the new pieces and the option, this makes 32.
    EXPECT_EQ(armor().items, 4 + 1 + 3 + 5 + 2 + 4 + TwoPieces + ThreePieces);
    // Putting on items must not leak into the remainder.
    EXPECT_EQ(armor().rest, ofLevel[PhysicalDefense]);

    Use(StrengthElixir);
    Me().Push("btn_yes");
    Me().Wait(0.5);
    StatHistory strength = StatHistory::Of(STR);
    EXPECT_EQ(strength.elixirs, 1);
    EXPECT_EQ(strength.points, 0);
    // The elixir's point is kept apart, so base and rest still give the value of the level alone.
    EXPECT_EQ(strength.base + strength.rest, ofLevel[STR]);
    // A stat that does not exist gives an empty history instead of failing.
    EXPECT_EQ(StatHistory::Of(None).total, 0);
}

// Sorting needs a comparison that never contradicts itself; with one that does, std::sort has
// undefined behaviour. The first half checks the lists that come out, the second the comparison
// itself.
TEST_F(StatsTest, LinesStandInAStrictOrder) {
    const CharacterStat& stats = Hero().CharacterStatus.StatTotal;
    auto isForAll = [](const StatEquipCardValue& line) { return line.validClassStat; };
    // With false, lines that do not matter to the hero's class are listed as well. They must come
    // after the ones that do; by default they are left out.
    std::vector<StatEquipCardValue> battle = GetStatOptionList(StatScrollType::BATTLE, stats, false);
    EXPECT_TRUE(std::ranges::is_partitioned(battle, isForAll));
    EXPECT_EQ(battle.front().stat, AllDamage);
    EXPECT_EQ(battle.back().stat, IncreaseCastSpeedPer);
    EXPECT_TRUE(std::ranges::all_of(GetStatOptionList(StatScrollType::BATTLE, stats), isForAll));
    std::vector<StatEquipCardValue> elixirs = GetStatOptionList(StatScrollType::ELIXIR, stats);
    ASSERT_EQ(elixirs.size(), 8);
    EXPECT_EQ(elixirs.front().elixir, eUiElixirCategory::NormalElixir);
    EXPECT_EQ(elixirs.back().elixir, eUiElixirCategory::StatLimitExceedElixir);

    // Two of them have no place in the table.
    std::vector<StatEquipCardValue> lines = {{102, 0, 0}, {103, 0, 0}};
    for (eStatType stat : {SkillHitRate, MaxHP, RangeDamage, AllDamage, SkillMinDamage}) lines.emplace_back(stat, 0, 0);
    // An elixir line goes in among the stats, so that lines of both kinds are compared with each
    // other.
    lines.push_back(elixirs.front());
    // Two lines count as equal if neither goes before the other.
    auto areEqual = [](const auto& a, const auto& b) {
        return !CompareClassStatValue(a, b) && !CompareClassStatValue(b, a);
    };
    // Tries every group of three out of the 8 lines, 512 in all. Both "goes before" and "is equal"
    // have to carry over from a to c, which a rule for lines without a place in the table can
    // easily break.
    for (const auto& a : lines) {
        for (const auto& b : lines) {
            for (const auto& c : lines) {
                if (CompareClassStatValue(a, b) && CompareClassStatValue(b, c))
                    EXPECT_TRUE(CompareClassStatValue(a, c));
                if (areEqual(a, b) && areEqual(b, c)) EXPECT_TRUE(areEqual(a, c));
            }
        }
    }
}

TEST_F(StatsTest, AMainStatLeadsBackFromTheListOfAll) {
    OpenSheet();
    Me().Push("btnStatDetailAll");
    EXPECT_TRUE(Me().Sees("scrollview_statall0") && !Me().Sees("scrollview_stat"));
    // Touching a main stat does two things here: it closes the list of all and shows the stat's
    // own lines again, with its plus button.
    Me().Push("toggle_stat_STR");
    EXPECT_TRUE(Sheet().Element<Toggle>("toggle_stat_STR")->IsOn());
    EXPECT_TRUE(Me().Sees("btnStatUp_STR") && Me().Sees("scrollview_stat"));
    EXPECT_NE(Shown(MaxWeight), "(none)");
}

TEST_F(StatsTest, ALineExplainsItselfWithinTheScreen) {
    OpenSheet();
    std::vector<Ref<UICardDetailStat>> cards = Cards();
    ASSERT_GE(cards.size(), 5);
    // The first and last lines are the extremes, where a popup beside its line is most likely to
    // leave the screen.
    for (const Ref<UICardDetailStat>& card : {cards.front(), cards.back()}) {
        // A double tap does not close it again.
        for (int tap = 0; tap < 2; ++tap) {
            Me().Tap(card->RectTransform());
            Me().Wait(0.15);
        }
        Me().Wait(0.5);
        Ref<UIStatDetailPopup> popup = UIManager::Instance().GetActiveUI<UIStatDetailPopup>();
        ASSERT_TRUE(popup);
        std::array<Vector3, 4> box = popup->Element<Rectangle>("obj_bg")->Corners();
        // The popup has to end to the left of the line it explains, so that it does not cover it,
        // and its lower edge must stay above the bottom of the screen. The arrow on its right side
        // then points at the line.
        EXPECT_LT(box[2].x, card->RectTransform().Corners()[0].x);
        EXPECT_GT(box[0].y, 0);
        EXPECT_TRUE(Me().Sees("obj_arrowR") && !Me().Sees("obj_arrowL"));
        EXPECT_TRUE(card->selectToggle()->IsOn());
        // Either beside all lines, or on the same one.
        card == cards.front() ? Me().Tap("txtCharacterName") : Me().Tap(card->RectTransform());
        Me().Wait(0.5);
        EXPECT_FALSE(UIManager::Instance().GetActiveUI<UIStatDetailPopup>());
        // The mark on the line goes together with the popup, however it was closed.
        EXPECT_FALSE(card->selectToggle()->IsOn());
    }
}

}
}
