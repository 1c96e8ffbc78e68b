/*
 * Makes up the champions and guilds of the boards by arithmetic on their places, without any
 * chance, so a place gives the same result in every run. Champions and ChampionGuilds build their
 * lists on the first call and keep them. Embody turns a champion into a character with an account,
 * and Portray makes a champion of a character. The factors and list sizes depend on one another:
 * they keep names apart and give each guild a master.
 */
#include "demo/server/Champions.h"

#include <algorithm>
#include <cmath>
#include <string_view>

#include "client/data/loaders/guild/LoaderGuildLevel.h"
#include "demo/server/Characters.h"
#include "demo/server/Goods.h"
#include "demo/server/Guilds.h"
#include "demo/server/Tables.h"
#include "demo/server/World.h"
#include "engine/base/Format.h"

namespace vanta::demo {
namespace {

// Each class has a board of its own to fill.
constexpr int Count = 600;
// Champions from this place on have no fights.
constexpr int Fighters = 84;
// Includes the open guilds, which take the first places.
constexpr int GuildCount = 100;
const GuildSummaryInfoPacket OpenGuilds[] = {AshenOath, SilverTide, BlackPines, ClosedGate};
// Ids go down from here, to -1599 for the last champion. Those of made-up guilds are -4 to -99.
constexpr int64_t FirstId = -1000;
constexpr int32_t GroupOfChampions = 1;

// The numbers of beginnings and endings have no common divisor, so each champion and each guild has a name of its own.
constexpr std::string_view Beginnings[] = {"Al",  "Ber", "Cas", "Dor", "El",  "Fen", "Gal",  "Hal", "Is",
                                           "Jor", "Kel", "Mor", "Nor", "Os",  "Per", "Quin", "Ro",  "Sel",
                                           "Tor", "Ul",  "Ver", "Wil", "Yor", "Zan", "Thal"};
constexpr std::string_view Endings[] = {"dric", "wyn",  "mund", "thea", "rin", "vane", "gar",  "bert",
                                        "dan",  "fric", "gund", "hild", "ias", "lan",  "mira", "nor",
                                        "ora",  "phin", "ric",  "sa",   "tan", "vard", "wen",  "zor"};
constexpr std::string_view GuildColours[] = {"Amber",  "Broken", "Crimson", "Distant", "Eastern", "Fallen",
                                             "Gilded", "Hidden", "Iron",    "Jade",    "Northern"};
struct GuildSign {
    std::string_view name;
    int32_t crest;
};
constexpr GuildSign GuildSigns[] = {{"Blades", 8},   {"Dawn", 6},  {"Falcons", 7}, {"Grove", 3}, {"Harbour", 2},
                                    {"Lanterns", 1}, {"River", 2}, {"Towers", 5},  {"Wolves", 4}};
constexpr std::string_view Introductions[] = {"We hunt at dawn, and share what we find.", "All are welcome.",
                                              "Only for those who never run.", "", "Quiet people with loud swords."};

constexpr eCharacterClass Classes[] = {
    eCharacterClass::DarkSlayer,  eCharacterClass::ElementalMaster, eCharacterClass::TempleKnight,
    eCharacterClass::NightHunter, eCharacterClass::ShadowWalker,    eCharacterClass::HighPriest,
};

// They have overtaken one another since, and a few are new.
double ProgressOf(int place) {
    // Places 16, 33 and so on are new. The others get 0.85 to 1.05: place 3 gives 21 % 11 = 10, so
    // 1.05, which means that it had more before than now.
    return place % 17 == 16 ? 0 : 0.85 + place * 7 % 11 * 0.02;
}

// Place 4 is "Eastern Harbour" with the id -4. The 9 signs and 11 colours make 99 different pairs,
// enough for the places from 4 to 99.
GuildSummaryInfoPacket GuildAt(int place) {
    if (place < std::ssize(OpenGuilds)) return OpenGuilds[place];
    const auto& [name, crest] = GuildSigns[place % std::size(GuildSigns)];
    return {-place, Format("{0} {1}", GuildColours[place % std::size(GuildColours)], name), crest};
}

// Each guild has a member among the first of them, and some champions have none. Those that others can meet have more.
GuildSummaryInfoPacket GuildOf(int place) {
    if (place >= 200 && place % 5 == 0) return OpenGuilds[place / 5 % std::size(OpenGuilds)];
    // 7 and 120 have no common divisor, so the first 120 champions get each number once, and the
    // 20 of them with a number from 100 on have no guild. Place 1 joins guild 7, and place 15 gets
    // 105, so none.
    int guild = place * 7 % (GuildCount + 20);
    return guild < GuildCount ? GuildAt(guild) : GuildSummaryInfoPacket();
}

// The best, with 84 left, has 357 kills, 86 deaths and 168 assists. The last fighter, at place 83,
// has 5, 6 and 4.
PvpCounts FightsOf(int place) {
    int left = Fighters - place;
    if (left <= 0) return {};
    return {.kills = 5 + left * left / 20, .deaths = 2 + left + place % 5, .assists = left * 2 + place % 9};
}

// Place 1 is "Hal" and "vane". 25 beginnings and 24 endings make just 600 pairs, so a larger Count
// would repeat names. Experience falls with the place, from 69000 at the first to 15949 at place
// 10, which keeps the list in order.
Champion MakeChampion(int place) {
    return {.id = FirstId - place,
            .name = Format("{0}{1}", Beginnings[place * 7 % std::size(Beginnings)],
                           Endings[place * 5 % std::size(Endings)]),
            .type = Classes[place * 5 % std::size(Classes)],
            .guild = GuildOf(place),
            .experience = std::lround(69'000 / std::pow(1 + place * 0.108, 2)),
            .pvp = FightsOf(place),
            .progress = ProgressOf(place)};
}

ChampionGuild MakeGuild(int place) {
    // The open guilds are left out, so the first one here has the number 4.
    int number = place + static_cast<int>(std::size(OpenGuilds));
    return {GuildOfChampions(number), ProgressOf(number)};
}

template <class T>
std::vector<T> MakeAll(int count, T (*make)(int place)) {
    std::vector<T> all;
    for (int place = 0; place < count; ++place) all.push_back(make(place));
    return all;
}

}

// The account and its household have to exist before the character is added to them.
CharacterRecord& Embody(World& world, const Champion& champion) {
    // An account with which nobody can sign in.
    Player nobody(world, champion.id);
    nobody.place.groupId = GroupOfChampions;
    world.realm.accounts.Add(champion.id, {.uId = champion.id}).households.GetOrAdd(GroupOfChampions);
    CharacterRecord& character = AddCharacter(nobody, champion.name, champion.type);
    // Replaces the id from AddCharacter, so that the boards and the guilds mean this character. It
    // has to come before the guild is looked up.
    character.info.charProfile.charId = champion.id;
    Goods(world, nobody.Household(), character).Give(ExperienceItem, champion.experience);
    // Taken from the world and not from the champion, whose guild is only that of the beginning.
    character.guild = world.guilds.SummaryOf(champion.id);
    const GuildRecord* guild = world.guilds.Of(character);
    if (guild) character.info.updateDate = guild->members.At(champion.id).lastLogoutTime;
    return character;
}

// The progress stays at its default of 1, as a character has no earlier scores here.
Champion Portray(const CharacterRecord& character) {
    const ProfilePacket& profile = character.info.charProfile;
    const int64_t* experience = character.purse.Find(eItemType::Exp);
    return {.id = profile.charId,
            .name = profile.name.Value(),
            .type = ClassOf(character),
            .guild = character.guild,
            .experience = experience ? *experience : 0,
            .pvp = character.pvp.counts};
}

// The place has to be from 0 to 99. The master is the first champion in the list with this guild,
// so its best. There has to be one, as the result of the search is used unchecked, and GuildOf
// sees to that.
GuildSearchInfoPacket GuildOfChampions(int place) {
    GuildSummaryInfoPacket summary = GuildAt(place);
    const Champion& master =
        *std::ranges::find(Champions(), summary.id, [](const Champion& one) { return one.guild.id; });
    int left = GuildCount - place;
    const auto& levels = Tables::Get<LoaderGuildLevel>();
    // Falls with the square of the places left, plus 1000 for each. Place 50 has a quarter of the
    // maximum and 50000 more, and the first would exceed the maximum, so it is cut to it.
    // Multiplying before each division keeps the whole numbers from losing much.
    int64_t exp = std::min<int64_t>(levels.GetGuildMaxExp(),
                                    left * 1000 + levels.GetGuildMaxExp() * left / GuildCount * left / GuildCount);
    int32_t level = Guilds::LevelAt(exp);
    return {.id = summary.id,
            .name = summary.name,
            .level = level,
            .exp = exp,
            .masterCharId = master.id,
            .masterName = master.name,
            .masterCharTableId = static_cast<int64_t>(master.type),
            .memberCount = Guilds::MaxMembers(level) - place % 9,
            .joinType = static_cast<uint8_t>(eGuildJoinType::Disable),
            .crestId = summary.crestId,
            .introduce = Introductions[place % std::size(Introductions)]};
}

const std::vector<Champion>& Champions() {
    static const std::vector<Champion> all = MakeAll(Count, MakeChampion);
    return all;
}

const std::vector<ChampionGuild>& ChampionGuilds() {
    static const std::vector<ChampionGuild> all = MakeAll(GuildCount - std::ssize(OpenGuilds), MakeGuild);
    return all;
}

}
