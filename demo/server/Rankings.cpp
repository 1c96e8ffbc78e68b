/*
 * Builds the boards of characters, fighters and guilds when somebody first asks for them, and
 * keeps them in `_boards`. Show and PlaceOfGuild go through Find, which renews all kept boards
 * once the common time in `_nextRefresh` has come, and computes a missing one on the spot. Compute
 * drops contenders without a score, sorts and numbers the rest, and compares their places with the
 * board before. GradeOf only reads what is kept, so it gives None until the board of all
 * characters has been asked for.
 */
#include "demo/server/Rankings.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <iterator>
#include <ranges>

#include "client/data/loaders/social/LoaderRankingData.h"
#include "demo/server/Champions.h"
#include "demo/server/Characters.h"
#include "demo/server/Tables.h"
#include "demo/server/World.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"

namespace vanta::demo {
namespace {

// The limit for what Show sends; the boards themselves hold everyone who has a score.
constexpr int Places = 100;
constexpr int32_t RefreshSeconds = 600;
constexpr int32_t NewOnBoard = -9999;

// One who competes for a place on a board.
struct Contender {
    // Without its places.
    RankingPacket entry;
    // On the board before the first one that the server computes; 0 if it was not there yet.
    int64_t formerScore = 0;
};
using Contenders = std::vector<Contender>;

// What a fighter's place among all depends on.
int64_t ScoreOf(const PvpCounts& counts) {
    // Two kills, an assist and five deaths give 20 + 4 - 15 = 9. One kill and four deaths would
    // give -2, which becomes 0, and Compute gives no place for 0.
    constexpr int64_t Kill = 10;
    constexpr int64_t Assist = 4;
    constexpr int64_t Death = 3;
    return std::max<int64_t>(0, counts.kills * Kill + counts.assists * Assist - counts.deaths * Death);
}

// Of all server groups. Those who are to be deleted compete no longer.
void ForEachCharacter(const World& world, const std::function<void(const CharacterRecord&)>& visit) {
    for (const auto& [uId, account] : world.realm.accounts) {
        for (const auto& [groupId, household] : account.households) {
            for (const CharacterRecord& character : household.characters) {
                if (character.info.charState == eCharacterState::None) visit(character);
            }
        }
    }
}

Contender Compete(const Champion& champion, eRankingType type) {
    bool isFighter = type == eRankingType::Pvp;
    RankingPacket entry{.characterClass = static_cast<int32_t>(champion.type),
                        .ownerId = champion.id,
                        .name = champion.name,
                        .score = isFighter ? ScoreOf(champion.pvp) : champion.experience};
    std::string values;
    if (isFighter) {
        // Deaths come before assists here, unlike in ScoreOf. Each value ends with a comma, so
        // that the guild's can follow directly.
        values = Format("{0},{1},{2},", champion.pvp.kills, champion.pvp.deaths, champion.pvp.assists);
    }
    if (champion.guild.id != 0) values += Format("{0},{1},", champion.guild.name, champion.guild.crestId);
    entry.packingValues = values;
    // With a progress of 0.9, a score of 2000 was 1800 on the former board. A product below one
    // half rounds to 0, which means that there was no entry yet.
    return {entry, std::lround(static_cast<double>(entry.score) * champion.progress)};
}

// Of one class, unless it is None.
Contenders FindCharacters(const World& world, eRankingType type, eCharacterClass only) {
    Contenders contenders;
    auto add = [&](const Champion& champion) {
        if (only == eCharacterClass::None || champion.type == only) contenders.push_back(Compete(champion, type));
    };
    for (Champion champion : Champions()) {
        // The other guilds are known from the boards alone.
        if (champion.guild.id >= 0) champion.guild = world.guilds.SummaryOf(champion.id);
        add(champion);
    }
    ForEachCharacter(world, [&add](const CharacterRecord& character) {
        // A champion's is on the boards already.
        if (character.info.charProfile.charId > 0) add(Portray(character));
    });
    return contenders;
}

// The score is in whole thousands: 12,345 gives 12, and a guild with less than 1000 gets 0 and so
// no place.
Contender Compete(const GuildSearchInfoPacket& guild, double progress) {
    // What is shown of a guild's experience.
    int64_t score = guild.exp / 1000;
    RankingPacket entry{.characterClass = static_cast<int32_t>(guild.masterCharTableId),
                        .ownerId = guild.id,
                        .name = guild.name,
                        .score = score,
                        .message = guild.introduce,
                        .packingValues = Format("{0},{1},{2},{3},{4},", guild.level, guild.masterName, guild.crestId,
                                                guild.memberCount, Guilds::MaxMembers(guild.level))};
    return {entry, std::lround(static_cast<double>(score) * progress)};
}

Contenders FindGuilds(const World& world) {
    Contenders contenders;
    for (const ChampionGuild& guild : ChampionGuilds()) contenders.push_back(Compete(guild.shown, guild.progress));
    // A progress of 1 makes the former score equal to the present one, so these guilds too have a
    // former place on the first board.
    for (const auto& [id, guild] : world.realm.guilds) {
        contenders.push_back(Compete(world.guilds.Advertise(guild), 1));
    }
    return contenders;
}

// Nobody, if there is no such board.
Contenders FindContenders(const World& world, eRankingType type, int32_t subType) {
    // Only here does the subType name a class; the other types have a single board, under 0.
    if (type == eRankingType::Character) return FindCharacters(world, type, static_cast<eCharacterClass>(subType));
    if (subType != 0) return {};
    if (type == eRankingType::Guild) return FindGuilds(world);
    return type == eRankingType::Pvp ? FindCharacters(world, type, eCharacterClass::None) : Contenders();
}

// Of the player, or of its guild, for whom there is no place.
RankingPacket Unranked(const CharacterRecord& hero, eRankingType type) {
    if (type != eRankingType::Guild) return Compete(Portray(hero), type).entry;
    return {.ownerId = hero.guild.id, .name = hero.guild.name};
}

// As if they had been computed before.
std::vector<RankingPacket> FormerBoard(Contenders contenders) {
    std::erase_if(contenders, [](const Contender& contender) { return contender.formerScore == 0; });
    std::ranges::stable_sort(contenders, std::greater(), &Contender::formerScore);
    std::vector<RankingPacket> board;
    for (const Contender& contender : contenders) board.push_back(contender.entry);
    return board;
}

}

SC_RankingInfo Rankings::Show(const Player& player, eRankingType type, int32_t subType) {
    // Find must come first: it may move `_nextRefresh`, from which the remaining time is taken.
    const Board* board = Find(type, subType);
    SC_RankingInfo reply{
        .rankingType = type,
        .subType = subType,
        .remainRefreshTime = static_cast<int32_t>(std::ceil((_nextRefresh - _world.now).TotalSeconds()))};
    if (!board) {
        reply.result = ePacketCommonResult::NotFoundRankingInfo;
        return reply;
    }
    reply.result = ePacketCommonResult::Success;
    std::ranges::copy(*board | std::views::take(Places), std::back_inserter(reply.rankinInfoList));
    reply.myRankinInfo = Unranked(player.Hero(), type);
    // The search covers the whole board, so a player at place 250 sees it though the list ends at
    // 100. The entry found has the score of the last computation, while Unranked gives a
    // character's present one.
    if (auto* own = FindBy(*board, reply.myRankinInfo.ownerId, &RankingPacket::ownerId)) reply.myRankinInfo = *own;
    return reply;
}

RankingPacket Rankings::PlaceOfGuild(int64_t guildId) {
    const Board* board = Find(eRankingType::Guild, 0);
    if (!board) return {};
    auto* place = FindBy(*board, guildId, &RankingPacket::ownerId);
    return place ? *place : RankingPacket();
}

eRankingGradeType Rankings::GradeOf(int64_t charId) const {
    auto found = _boards.find({eRankingType::Character, 0});
    if (found == _boards.end()) return eRankingGradeType::None;
    auto* entry = FindBy(found->second, charId, &RankingPacket::ownerId);
    return !entry ? eRankingGradeType::None : Tables::Get<LoaderRankingData>().GetRankingGrade(entry->prevRankNo);
}

const Rankings::Board* Rankings::Find(eRankingType type, int32_t subType) {
    if (_world.now >= _nextRefresh) Refresh();
    auto found = _boards.find({type, subType});
    if (found != _boards.end()) return &found->second;
    // Without a former board, Compute lets FormerBoard make one up. An empty result is not stored,
    // so requests for boards that do not exist do not fill the map; it is computed again the next
    // time.
    Board board = Compute(type, subType, nullptr);
    // Anything may have been asked for.
    return board.empty() ? nullptr : &_boards.emplace(std::pair(type, subType), std::move(board)).first->second;
}

void Rankings::Refresh() {
    // Counted from now and not from the time that was due, so a long pause leads to one refresh,
    // not several.
    _nextRefresh = _world.now + TimeSpan::FromSeconds(RefreshSeconds);
    // The assignment happens after Compute has returned, so it can still read the old places
    // through the pointer.
    for (auto& [key, board] : _boards) board = Compute(key.first, key.second, &board);
}

Rankings::Board Rankings::Compute(eRankingType type, int32_t subType, const Board* former) const {
    Contenders contenders = FindContenders(_world, type, subType);
    // This comes before FormerBoard, so that those without a score take up no former place either.
    std::erase_if(contenders, [](const Contender& one) { return one.entry.score == 0; });
    Board before = former ? *former : FormerBoard(contenders);
    // Stable, so equal scores keep the order in which FindContenders listed them, champions first;
    // they still get different ranks.
    std::ranges::stable_sort(contenders, std::greater(), [](const Contender& one) { return one.entry.score; });
    Board board;
    for (Contender& contender : contenders) {
        RankingPacket& entry = board.emplace_back(std::move(contender.entry));
        entry.rankingType = static_cast<int32_t>(type);
        entry.subType = subType;
        entry.rankNo = static_cast<int32_t>(board.size());
        auto place = std::ranges::find(before, entry.ownerId, &RankingPacket::ownerId);
        entry.prevRankNo = place == before.end() ? 0 : static_cast<int32_t>(place - before.begin()) + 1;
        // A climb is negative: from place 5 to place 3 gives -2.
        entry.diffRank = entry.prevRankNo == 0 ? NewOnBoard : entry.rankNo - entry.prevRankNo;
    }
    return board;
}

}
