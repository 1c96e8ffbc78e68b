// Whom the list of those nearby shows, by the player's choice.

#include "client/features/hud/search/SearchPriority.h"
#include "tests/client/features/options/OptionWorld.h"

namespace vanta {
namespace {

// Checks that the filters of the Exploration page keep their state and decide who is searched for.
// The tests press toggles through the inherited window helpers, then compare two things: the
// toggle itself, and what IsSearchedFor says of somebody summoned at the hero's position. The
// summoned one's id is derived from the table id, so a Bat gets 91003 and an Overlord 91101, and
// different kinds do not collide.
class OptionExplorationTest : public OptionWorld {
protected:
    static constexpr int32_t Bat = 1003;
    static constexpr int32_t Overlord = 1101;
    static constexpr int32_t Warrior = 2;

    bool IsListed(int32_t tableId) { return IsSearchedFor(*Summon(tableId, Hero().Position(), 90000 + tableId)); }
};

TEST_F(OptionExplorationTest, EachFilterLastsARestartAndActsOnceTheWindowHasClosed) {
    struct Filter {
        const char* key;
        // Someone whom only this one concerns, where SearchTest does not tell.
        int32_t whom = 0;
        bool isOn = false;
    };
    std::vector<Filter> filters = {{"tglPlayer", Warrior, false},        {"tglNPC", Slime, true},
                                   {"tglMonsterAggressive", Bat, true},  {"tglMonsterBoss", Overlord, true},
                                   {"tglPlayerAttacker", 0, true},       {"tglPlayerWarnningPlayer", 0, true},
                                   {"tglPlayerEnemyGuild", 0, true},     {"tglPlayerEnemyPlayer", 0, true},
                                   {"tglPlayerParty", 0, false},         {"tglPlayerGuild", 0, false},
                                   {"tglPlayerAllianceGuild", 0, false}, {"tglMonsterAttack", 0, true},
                                   {"tglMonsterQuest", 0, true}};
    // Captures the filters by reference, so the same check serves before and after they are
    // flipped. A filter whose `whom` is 0 has its toggle checked and nobody summoned.
    auto expectAll = [&] {
        OpenPage(eOptionUIMenu::Exploration, 0);
        for (const Filter& filter : filters) {
            EXPECT_EQ(IsOn(filter.key), filter.isOn) << filter.key;
            if (filter.whom) EXPECT_EQ(IsListed(filter.whom), filter.isOn) << filter.key;
        }
    };
    expectAll();
    // By reference, since the expectation is flipped along with the toggle: tglPlayer goes from
    // false to true, and from then on the Warrior must be listed.
    for (Filter& filter : filters) {
        Press(filter.key);
        filter.isOn = !filter.isOn;
    }
    CloseWindow();
    expectAll();
    CloseWindow();
    Restart();
    expectAll();
}

TEST_F(OptionExplorationTest, WhereNobodyIsListedTheFiltersAreCovered) {
    ExpectKept(eOptionUIMenu::Exploration, 0,
               {{.press = "tglPlayerOff", .acts = [] { return Newcomer::Sees("obj_disable"); }},
                {.press = "tglMonsterOff", .acts = [this] { return !IsListed(Slime); }}});
    // The page is still open from ExpectKept, with tglMonsterOff chosen. A press that got through
    // would turn tglNPC off, as it is on at first.
    Press("tglNPC");
    EXPECT_TRUE(IsOn("tglNPC"));
}

}
}
