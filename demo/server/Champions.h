#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/protocol/GuildSummary.h"
#include "client/protocol/enums/Character.h"
#include "demo/server/Records.h"

namespace vanta::demo {

// The guilds of scripted players and champions that others can join, or at least meet.
inline const GuildSummaryInfoPacket AshenOath{1, "Ashen Oath", 1};
inline const GuildSummaryInfoPacket SilverTide{2, "Silver Tide", 2};
inline const GuildSummaryInfoPacket BlackPines{3, "Black Pines", 3};
inline const GuildSummaryInfoPacket ClosedGate{4, "Closed Gate", 5};

class World;

// Somebody who is known from the boards and from guilds: nobody ever meets one, since it is never online.
struct Champion {
    // Below 0. Its character has the same, if it has one.
    int64_t id = 0;
    std::string name;
    eCharacterClass type{};
    // At the beginning. Some have none.
    GuildSummaryInfoPacket guild;
    int64_t experience = 0;
    // Only the best fight others.
    PvpCounts pvp;
    // The share of its scores that it had before. 0 for one who is new.
    double progress = 1;
};

// Gives it a character, which others can look for, watch and write to.
CharacterRecord& Embody(World& world, const Champion& champion);
// As if the character were known from the boards alone.
Champion Portray(const CharacterRecord& character);

// A guild that is known from the boards alone. Its id is below 0.
struct ChampionGuild {
    GuildSearchInfoPacket shown;
    // As that of a champion.
    double progress = 1;
};

// The best first.
const std::vector<Champion>& Champions();
const std::vector<ChampionGuild>& ChampionGuilds();
// The guild at that place, from 0, among all guilds of champions.
GuildSearchInfoPacket GuildOfChampions(int place);

}
