/*
 * Fills a character's fight history from a fixed table, so that it has records of each outcome and
 * age. GivePastFights sets the totals, then passes each row through Recall, which casts the
 * fighters and works out their damage, and hands the result to Remember. Ages are relative to the
 * world's present time. Rows are remembered in table order, from the oldest to the newest.
 */
#include "demo/server/PastFights.h"

#include <utility>
#include <vector>

#include "demo/server/Champions.h"
#include "demo/server/Pvp.h"
#include "demo/server/ScriptedPlayers.h"
#include "demo/server/World.h"

namespace vanta::demo {
namespace {

// Set outright and not counted from the table, which has only 6 wins, 5 losses and 4 assists.
constexpr PvpCounts Total{.kills = 52, .deaths = 21, .assists = 33};

// In place of a champion: the one rival who can be met.
constexpr int Rival = -1;

struct PastFight {
    double hoursAgo;
    // The character's part in it.
    eBattleResult part;
    // The other one, by the place among the champions.
    int other;
    // Reactions that are left.
    uint8_t reactions = 0;
    int helpers = 0;
    std::vector<PvpItemHistoryPacket> drops = {};
};

constexpr int32_t LeatherBoots = 202;
constexpr int32_t HunterRing = 301;
constexpr int32_t WolfFang = 143;
constexpr int32_t SentinelGloves = 213;
constexpr int32_t TravelCape = 207;

const std::vector<PastFight>& Fights() {
    using enum eBattleResult;
    static const std::vector<PastFight> fights = {
        {190, Win, 61},
        {166.5, Lose, 12, 3, 2, {{LeatherBoots, 2}}},
        {143, Assist, 30, 0, 1},
        {97.2, Win, 44, 1, 0, {{HunterRing, 1}, {TravelCape, 0}}},
        {71, Lose, 5, 1},
        {49.4, Assist, 52, 0, 3},
        {30, Win, 70, 1, 1},
        // From here on the time for a reaction is not over.
        {23.6,
         Lose,
         21,
         2,
         4,
         {{WolfFang, 5}, {HunterRing, 0}, {SentinelGloves, 3}, {LeatherBoots, 0}, {TravelCape, 1}}},
        {19, Assist, 47},
        {12.5, Win, 38, 0},
        {9, Win, 57, 1, 2, {{SentinelGloves, 4}}},
        {5.1, Lose, 33, 0, 1},
        {3.2, Assist, 66, 0, 2, {{LeatherBoots, 1}}},
        {1.4, Win, 49, 1},
        {0.6, Lose, Rival, 3},
    };
    return fights;
}

Champion FindFighter(World& world, int place) {
    // Throws for a place beyond the list. The highest that the table leads to is 76, from the last
    // assist: 66 + 7 + 3 for its second helper.
    return place == Rival ? Portray(ScriptedHero(world, Garrick)) : Champions().at(place);
}

BattleRecord Recall(World& world, const Champion& own, const PastFight& fight) {
    using enum eBattleResult;
    Champion other = FindFighter(world, fight.other);
    // Place 12 gives 146, the rival 107.
    double damage = 110 + fight.other * 3;
    BattleRecord battle{.drops = fight.drops};
    auto add = [&battle](const Champion& fighter, eBattleResult part, double dealt) {
        battle.fighters.push_back(Describe(fighter, part, dealt));
    };
    add(fight.part == Lose ? own : other, Lose, 0);
    // Whoever has helped had somebody to help.
    if (fight.part == Assist) {
        // `other` has lost here too. The character gets half of the damage, and the champion one
        // place further on is the winner.
        add(own, Assist, damage / 2);
        add(FindFighter(world, fight.other + 1), Win, damage);
    } else {
        add(fight.part == Win ? own : other, Win, damage);
    }
    for (int i = 0; i < fight.helpers; ++i) {
        // Each helper stands 7 places after the one before and has dealt less. For place 12 with
        // two helpers these are 15 with 73 and 22 with about 39.
        add(FindFighter(world, fight.other + 7 * i + 3), Assist, damage / (2 + i * 1.7));
    }
    battle = Tell(std::move(battle), fight.part, other, world.now - TimeSpan::FromSeconds(fight.hoursAgo * 3600));
    // Comes after Tell, whose result replaces the whole record.
    battle.summary.reactionCount = fight.reactions;
    return battle;
}

}

void GivePastFights(World& world, CharacterRecord& character) {
    character.pvp.counts = Total;
    for (const PastFight& fight : Fights()) Remember(world, character, Recall(world, Portray(character), fight));
}

}
