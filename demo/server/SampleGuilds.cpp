/*
 * Founds ready-made guilds in world.guilds, each only if its id is not found there, so that later
 * calls leave a kept guild as it is. Champions are entered straight into the member list with
 * made-up figures, while characters of the realm join through Guilds::Add. GiveEvenfall either
 * adds the character to the guild that is there or founds it around that character, then gives it
 * skills, comrades, applicants and relations. For the relations it needs the guilds SilverTide,
 * AshenOath and BlackPines, which must exist before it is called.
 */
#include "demo/server/SampleGuilds.h"

#include <iterator>
#include <string_view>

#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/guild/LoaderGuildLevel.h"
#include "demo/server/Champions.h"
#include "demo/server/Characters.h"
#include "demo/server/GuildRelations.h"
#include "demo/server/GuildSkills.h"
#include "demo/server/ScriptedPlayers.h"
#include "demo/server/Tables.h"
#include "demo/server/World.h"

namespace vanta::demo {
namespace {

using Grade = Guilds::Grade;

// Its index in Openings is also the place that GuildOfChampions is asked for, so a new entry needs
// a guild at that place.
struct Opening {
    eGuildJoinType joinType;
    int32_t password = 0;
};
// Of the first guilds of champions, by their places.
constexpr Opening Openings[] = {{eGuildJoinType::AutoJoin},
                                {eGuildJoinType::NeedAccept},
                                {eGuildJoinType::Password, 1234},
                                {eGuildJoinType::Disable}};

// No guild of champions may have this id, or GiveEvenfall would take that guild for Evenfall.
constexpr int64_t EvenfallId = 5;
constexpr int EvenfallLevel = 6;
constexpr int EvenfallCrest = 6;

struct Learned {
    int32_t guildSkillId;
    int32_t level;
};
constexpr Learned EvenfallSkills[] = {{1, 4}, {2, 1}, {3, 2}, {7, 3}, {8, 1}};

// The contribution is a base figure, from which AddComrades derives all the daily, weekly and
// total ones.
struct Comrade {
    std::string_view name;
    Grade grade;
    std::string_view introduce;
    int64_t contribution;
};
constexpr Comrade Comrades[] = {
    {"Maren", Grade::ViceMaster, "Ask me for potions", 940},
    {"나래", Grade::ViceMaster, "밤에 사냥해요", 1210},
    {"Alaric", Grade::Member, "Books first", 320},
    {"여우비", Grade::Member, "", 80},
    {"도윤", Grade::Member, "같이 가요", 150},
};
// As many champions who have no guild are members, too.
constexpr int ChampionComrades = 6;

struct Applicant {
    std::string_view name;
    std::string_view introduce;
    int hoursAgo;
};
constexpr Applicant Applicants[] = {{"Isolde", "I never sleep", 26}, {"Hollis", "New here", 2}};

// Derives a member's figures from the champion's id and experience, so they are the same in each
// run. The id is negated so that one below 0 gives remainders from 0 up. With id -100 and
// experience 5670 the total contribution is 567000 and the weekly one 56700; 100 % 7 gives 2 for
// the week and 18 in total, and the last logout was 100 % 90 = 10 hours ago.
GuildMemberPacket Enlist(const World& world, const Champion& champion, int64_t guildId, Grade grade) {
    int64_t number = -champion.id;
    int64_t contribution = champion.experience / 10 * 1000;
    return {.charId = champion.id,
            .charName = champion.name,
            .charTableId = Tables::Get<LoaderCharacterBase>().GetCharacterBaseForClassPC(champion.type)->Id,
            .guildId = guildId,
            .grade = static_cast<int32_t>(grade),
            .weeklyContribution = contribution / 10,
            .totalContribution = contribution,
            .weeklyGive = number % 7,
            .totalGive = number % 7 * 9,
            .lastLogoutTime = world.now - TimeSpan::FromHours(number % 90)};
}

void FoundAt(World& world, int place) {
    GuildSearchInfoPacket shown = GuildOfChampions(place);
    // A guild that is already there keeps its members, password and settings.
    if (world.guilds.Find(shown.id)) return;
    // The place must be an index of Openings; FoundSampleGuilds passes no other.
    const auto& [joinType, password] = Openings[place];
    // The first guild is 400 days old, and each next one a day younger.
    GuildRecord& guild = world.guilds.Create({.id = shown.id,
                                              .name = shown.name,
                                              .level = shown.level,
                                              .exp = shown.exp,
                                              .masterCharId = shown.masterCharId,
                                              .joinType = static_cast<uint8_t>(joinType),
                                              .crestId = shown.crestId,
                                              .introduce = shown.introduce,
                                              .regDate = world.now - TimeSpan::FromDays(400 - place)});
    guild.password = password;
    // The master is whichever champion the search info names; the others of this guild are plain
    // members.
    for (const Champion& champion : Champions()) {
        if (champion.guild.id != shown.id) continue;
        Grade grade = champion.id == shown.masterCharId ? Grade::Master : Grade::Member;
        guild.members.Add(champion.id, Enlist(world, champion, shown.id, grade));
    }
    // A save file without the guild may have members of it.
    for (auto& [uId, account] : world.realm.accounts) {
        for (auto& [groupId, household] : account.households) {
            for (CharacterRecord& character : household.characters) {
                if (character.guild.id == shown.id) world.guilds.Add(guild, character);
            }
        }
    }
}

void AddComrades(World& world, GuildRecord& guild) {
    for (const auto& [name, grade, introduce, contribution] : Comrades) {
        CharacterRecord* character = FindCharacter(world, name);
        // Whoever has not been created or is in some guild already is passed over, so the guild
        // may begin with fewer comrades.
        if (!character || character->guild.id != 0) continue;
        // This comes before At, which looks up the member entry of the same character.
        world.guilds.Add(guild, *character, grade);
        GuildMemberPacket& member = guild.members.At(character->info.charProfile.charId);
        member.introduce = introduce;
        // Maren's 940 becomes 28200 for the day, 188000 for the week and 940000 in total, and her
        // gifts 1, 23 and 94.
        member.dailyContribution = contribution * 30;
        member.weeklyContribution = contribution * 200;
        member.totalContribution = contribution * 1000;
        member.dailyGive = contribution % 3;
        member.weeklyGive = contribution / 40;
        member.totalGive = contribution / 10;
    }
    // It must start at 1 or more, because it is tested only after a champion has been added. If
    // too few champions are without a guild, the loop just ends earlier.
    int left = ChampionComrades;
    for (const Champion& champion : Champions()) {
        if (champion.guild.id != 0) continue;
        guild.members.Add(champion.id, Enlist(world, champion, guild.info.id, Grade::Member));
        if (--left == 0) break;
    }
}

void AddApplicants(World& world, GuildRecord& guild) {
    for (const auto& [name, introduce, hoursAgo] : Applicants) {
        const CharacterRecord* character = FindCharacter(world, name);
        // An applicant whose character does not exist makes no request.
        if (!character) continue;
        Guilds::AddRequest(guild, *character, introduce, world.now - TimeSpan::FromHours(hoursAgo));
    }
}

}

void FoundSampleGuilds(World& world) {
    for (int place = 0; place < std::ssize(Openings); ++place) FoundAt(world, place);
}

void GiveEvenfall(World& world, CharacterRecord& character) {
    Guilds& guilds = world.guilds;
    // Whoever comes after the founder joins here with the default grade, and nothing else about
    // the guild changes.
    if (GuildRecord* guild = guilds.Find(EvenfallId)) return guilds.Add(*guild, character);
    const auto& levels = Tables::Get<LoaderGuildLevel>();
    // The level must not exceed what the table has, since the experience is looked up by it.
    int level = std::min(EvenfallLevel, levels.GetGuildMaxLevel());
    // What the levels before have taken, plus six tenths of this one: with 5000 accumulated and
    // 1000 for the level, 5600. Multiplying before dividing keeps small figures from vanishing, as
    // 7 * 6 / 10 is 4 but 7 / 10 * 6 is 0.
    int64_t exp = levels.GetGuildAccumExp(level - 1) + levels.GetGuildExp(level) * 6 / 10;
    GuildRecord& guild = guilds.Create({.id = EvenfallId,
                                        .name = "Evenfall",
                                        .level = level,
                                        .exp = exp,
                                        .joinType = static_cast<uint8_t>(eGuildJoinType::NeedAccept),
                                        .crestId = EvenfallCrest,
                                        .notice = "We meet at the lake tonight.",
                                        .introduce = "Late hours, good company",
                                        .regDate = world.now - TimeSpan::FromDays(90)});
    guilds.Add(guild, character, Grade::Master);
    for (const auto& [guildSkillId, skillLevel] : EvenfallSkills) {
        guild.skills.push_back(GuildSkillAt(guildSkillId, skillLevel));
    }
    // He may not have been in the game yet.
    ScriptedHero(world, Alaric);
    AddComrades(world, guild);
    AddApplicants(world, guild);
    RelateGuilds(world, guild, *guilds.Find(SilverTide.id), eGuildRelationType::Alliance);
    RelateGuilds(world, *guilds.Find(AshenOath.id), guild, eGuildRelationType::AllianceInvite);
    RelateGuilds(world, guild, *guilds.Find(BlackPines.id), eGuildRelationType::Hostile);
    // ScriptedHero creates Garrick if he has no account yet, so there is a character id to enter
    // even before he has joined the world.
    AddGuildEnemy(world, guild, ScriptedHero(world, Garrick).info.charProfile.charId);
}

}
