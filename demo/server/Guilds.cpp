/*
 * Keeps the guilds of the realm: founds them, takes members in, and describes them to clients. A
 * request first passes its checks, which throw a refusal, then pays, and then changes the records
 * through Create and Add, which check nothing themselves. Membership is stored twice, in the
 * guild's member list and in the summary that the character carries. Add writes both, since a
 * player's guild and the receivers of news are found by the summary, while grades are read from
 * the list. Portray and Advertise complete stored records with what is known of the characters at
 * the moment.
 */
#include "demo/server/Guilds.h"

#include <algorithm>
#include <functional>

#include "client/data/VantaConst.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/guild/LoaderGuildCrest.h"
#include "client/data/loaders/guild/LoaderGuildLevel.h"
#include "client/data/loaders/guild/LoaderGuildOption.h"
#include "client/data/loaders/social/LoaderBannedWord.h"
#include "demo/server/Champions.h"
#include "demo/server/Characters.h"
#include "demo/server/Chat.h"
#include "demo/server/Deeds.h"
#include "demo/server/Goods.h"
#include "demo/server/GuildHalls.h"
#include "demo/server/GuildRelations.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "engine/base/Lists.h"
#include "engine/base/Unicode.h"

namespace vanta::demo {
namespace {

// Add stores the result with the character, so a crest that changes later does not show there
// until the summary is written again.
GuildSummaryInfoPacket Summarize(const GuildRecord& guild) {
    return {guild.info.id, guild.info.name, guild.info.crestId};
}

// Both limits of the width are allowed. The cheap checks of the text come first, and the
// comparison with all other guilds last.
void CheckName(const World& world, std::string_view name) {
    int width = WidthOf(name);
    if (width < VantaConst::MIN_GUILD_NAME_BYTE_COUNT || width > VantaConst::MAX_GUILD_NAME_BYTE_COUNT) {
        throw Refusal(Result::InvalidGuildNameLength);
    }
    if (!LoaderBannedWord::CheckValidForName(name) || Tables::Get<LoaderBannedWord>().HasNameBannedWord(name)) {
        throw Refusal(Result::InvalidGuildName);
    }
    // Search lists these guilds next to those of the realm, so a name taken by one of them would
    // appear twice.
    auto hasName = [name](const ChampionGuild& guild) { return guild.shown.name == name; };
    if (world.guilds.Find(name) || std::ranges::any_of(ChampionGuilds(), hasName)) {
        throw Refusal(Result::ExistSameGuildName);
    }
}

}

int32_t Guilds::Rule(eOptionType type) {
    return CellOf(Tables::Get<LoaderGuildOption>().GetGuildOptionData(type), &GuildOption::OptionValue);
}

// The accumulated experience of a level is what it takes to leave it. With 1000 for level 1 and
// 3000 for level 2, 2999 gives level 2 and 3000 gives level 3. At the highest level the count
// stops, however much experience there is.
int32_t Guilds::LevelAt(int64_t experience) {
    const auto& levels = Tables::Get<LoaderGuildLevel>();
    int32_t level = 1;
    while (level < levels.GetGuildMaxLevel() && experience >= levels.GetGuildAccumExp(level)) ++level;
    return level;
}

int32_t Guilds::MaxMembers(int32_t level) {
    return CellOf(Tables::Get<LoaderGuildLevel>().GetGuildLevelData(level), &GuildLevel::Member);
}

GuildRecord* Guilds::Find(int64_t guildId) const {
    return _world.realm.guilds.Find(guildId);
}

// Only the realm's records are searched, one after the other. CheckName has to ask for the guilds
// of champions separately.
GuildRecord* Guilds::Find(std::string_view name) const {
    for (auto& [id, guild] : _world.realm.guilds) {
        if (guild.info.name == name) return &guild;
    }
    return nullptr;
}

// The highest grade has the lowest number.
bool Guilds::HasRank(const GuildRecord& guild, int64_t charId, Grade lowest) {
    // The character has to be a member already, as its entry is read without a check. Expect
    // relies on the character's summary for that.
    return guild.members.At(charId).grade <= static_cast<int32_t>(lowest);
}

// The reference leads to the stored guild, so what callers change through it stays changed.
GuildRecord& Guilds::Expect(const Player& player, Grade lowest) const {
    GuildRecord* guild = Of(player.Hero());
    if (!guild) throw Refusal(Result::NotGuildJoined);
    if (!HasRank(*guild, player.place.charId, lowest)) throw Refusal(Result::NoPermissionGuildAction);
    return *guild;
}

// Goes by the member lists and not by the character's own summary, because a champion may have no
// character record to carry one.
GuildSummaryInfoPacket Guilds::SummaryOf(int64_t charId) const {
    for (const auto& [id, guild] : _world.realm.guilds) {
        if (guild.members.Has(charId)) return Summarize(guild);
    }
    return {};
}

// A master without a character record counts as scripted, like one whose user id is negative.
bool Guilds::IsScripted(const GuildRecord& guild) const {
    const CharacterRecord* master = FindCharacter(_world, guild.info.masterCharId);
    return !master || master->info.charProfile.uId < 0;
}

GuildSearchInfoPacket Guilds::Advertise(const GuildRecord& guild) const {
    const GuildPacket& info = guild.info;
    // The master has to be in the member list by now. Found sees to that by adding the founder
    // right after Create, before anybody can ask for the guild.
    GuildMemberPacket master = Portray(guild.members.At(info.masterCharId));
    // What clients get as masterCharTableId is the character's class, found through its table id,
    // and not that id itself.
    eCharacterClass type = CellOf(Tables::Get<LoaderCharacterBase>().GetCharacterBaseData(master.charTableId),
                                  &CharacterBase::CharacterClass);
    return {.id = info.id,
            .name = info.name,
            .level = info.level,
            .exp = info.exp,
            .masterCharId = info.masterCharId,
            .masterName = master.charName,
            .masterCharTableId = static_cast<int64_t>(type),
            .memberCount = static_cast<int32_t>(guild.members.Size()),
            .joinType = info.joinType,
            .crestId = info.crestId,
            .introduce = info.introduce,
            .regDate = info.regDate};
}

std::vector<GuildSearchInfoPacket> Guilds::Search(const Player& player, eGuildSearchType type,
                                                  std::string_view name) const {
    std::vector<GuildSearchInfoPacket> found;
    std::string part = ToLower(name);
    // Capitals do not matter here, unlike in Find. An empty part is found in any text, so a search
    // by name without one lists all guilds.
    auto hasName = [&](const Text& text) { return ToLower(text).find(part) != std::string::npos; };
    for (const auto& [id, guild] : _world.realm.guilds) {
        // Looked up for all types of search, since the entry also shows whether the player has
        // asked to join. Types other than Name and JoinRequest filter nothing.
        auto* request = FindBy(guild.requests, player.place.charId, &GuildRecruitPacket::charId);
        bool isRequested = request != nullptr;
        if (type == eGuildSearchType::Name && !hasName(guild.info.name)) continue;
        if (type == eGuildSearchType::JoinRequest && !isRequested) continue;
        GuildSearchInfoPacket& entry = found.emplace_back(Advertise(guild));
        entry.joinRequest = isRequested;
        if (isRequested) entry.joinRequestTime = request->regDate;
    }
    // Whoever has seen one of the others on the boards finds it, too.
    for (const ChampionGuild& guild : ChampionGuilds()) {
        if (type == eGuildSearchType::Name && hasName(guild.shown.name)) found.push_back(guild.shown);
    }
    // Sorting comes before the cut, so the guilds with the least experience are the ones that drop
    // out. Among equals the realm's guilds stay ahead of the champions', which were appended
    // later.
    std::ranges::stable_sort(found, std::greater(), &GuildSearchInfoPacket::exp);
    if (found.size() > VantaConst::MAX_GUILD_SEARCH_COUNT) found.resize(VantaConst::MAX_GUILD_SEARCH_COUNT);
    return found;
}

SC_GuildInfo Guilds::InfoFor(const Player& player) const {
    SC_GuildInfo reply{.result = Result::Success};
    const GuildRecord* guild = Of(player.Hero());
    // Having no guild is no failure: the reply is a Success with empty guild data.
    if (!guild) return reply;
    reply.myMemberInfo = Portray(guild->members.At(player.place.charId));
    // The reference is to the copy in the reply, so the values filled in below do not reach the
    // stored guild.
    GuildPacket& info = reply.guildInfo = guild->info;
    GuildSearchInfoPacket shown = Advertise(*guild);
    info.masterName = shown.masterName;
    info.masterCharTableId = static_cast<int32_t>(shown.masterCharTableId);
    info.memberCount = shown.memberCount;
    RankingPacket place = _world.rankings.PlaceOfGuild(info.id);
    info.ranking = place.rankNo;
    info.diffRank = place.diffRank;
    reply.placeInfo = HallOf(_world, *guild);
    return reply;
}

std::vector<GuildMemberPacket> Guilds::MembersOf(const GuildRecord& guild) const {
    std::vector<GuildMemberPacket> list;
    for (const auto& [charId, member] : guild.members) list.push_back(Portray(member));
    return list;
}

// Decided by the summary that the character carries, not by the member list. Whoever is to hear
// some news needs it set before, and whoever is not must not have it yet. The pointers lead into
// the world's players, so they are for immediate use.
std::vector<const Player*> Guilds::Online(const GuildRecord& guild) const {
    std::vector<const Player*> online;
    for (const auto& [uId, player] : _world.players) {
        if (player.IsInGame() && player.Hero().guild.id == guild.info.id) online.push_back(&player);
    }
    return online;
}

void Guilds::Found(Player& founder, const CS_GuildCreate& wish) {
    CharacterRecord& hero = founder.Hero();
    if (hero.guild.id != 0) throw Refusal(Result::AlreadyGuildJoined);
    CheckWait(founder);
    if (hero.info.charProfile.maxLevel < Rule(eOptionType::FoundLevel)) {
        throw Refusal(Result::NotEnoughGuildCreateLevel);
    }
    CheckName(_world, wish.guildName);
    auto crests = Tables::Get<LoaderGuildCrest>().GetGuildCreateDefaultCrestList();
    // A new guild can choose only among the default crests, whatever others the table has.
    if (!std::ranges::count_if(crests, [&wish](Row<GuildCrest> crest) { return crest->Id == wish.crestId; })) {
        throw Refusal(Result::InvalidGuildCrestId);
    }
    GuildPacket info{.name = wish.guildName,
                     .level = 1,
                     .joinType = CheckJoinType(static_cast<int64_t>(wish.joinType)),
                     .crestId = wish.crestId,
                     .regDate = _world.now};
    // Checked before the gold is taken, like everything else that can be wrong with the wish.
    int32_t password = CheckPassword(wish.password);
    Goods(founder).Charge(eItemType::Gold, Rule(eOptionType::FoundGold));
    // Counted up only after the payment, so a refused founding uses up no id. If the last one was
    // 41, this guild becomes 42.
    info.id = ++_world.realm.lastGuildId;
    GuildRecord& guild = Create(info);
    guild.password = password;
    // This also enters the founder as masterCharId, which the new record lacks until now.
    Add(guild, hero, Grade::Master);
}

void Guilds::Join(Player& player, const CS_GuildJoin& wish) {
    CharacterRecord& hero = player.Hero();
    if (hero.guild.id != 0) throw Refusal(Result::AlreadyGuildJoined);
    CheckWait(player);
    GuildRecord* guild = Find(wish.guildId);
    if (!guild) throw Refusal(Result::NotFoundGuild);
    auto type = static_cast<eGuildJoinType>(guild->info.joinType);
    if (type == eGuildJoinType::Disable) throw Refusal(Result::DisableGuildJoin);
    // It may have changed since the client has listed it.
    if (type != wish.joinType) throw Refusal(Result::InvalidGuildJoinRequest);
    int64_t charId = player.place.charId;
    if (IsEnemy(*guild, charId)) throw Refusal(Result::CannotJoinGuildForEnermy);
    // Stands before the request is made, so a full guild does not take requests either.
    if (IsFull(*guild)) throw Refusal(Result::GuildMemberFull);
    if (type == eGuildJoinType::Password && wish.password != guild->password) {
        throw Refusal(Result::WrongGuildJoinPassword);
    }
    // Ends here with a request: neither the member list nor the character's summary changes.
    if (type == eGuildJoinType::NeedAccept) return Apply(*guild, hero, OneLine(wish.introduce));
    // Told before Add, while the newcomer does not yet carry the guild's summary. So Online leaves
    // it out, and only the older members get the news.
    Notify(*guild, eGuildNotifyType::MemberJoin, {.charId = charId, .charName = hero.info.charProfile.name});
    Add(*guild, hero);
}

void Guilds::Withdraw(const Player& player, int64_t guildId) {
    GuildRecord* guild = Find(guildId);
    // DropRequest looks for the request and removes it in one step. An unknown guild is refused in
    // the same way as a missing request.
    if (!guild || !DropRequest(*guild, player.place.charId)) throw Refusal(Result::NotFoundGuildJoinRequest);
    TellRequests(*guild);
}

void Guilds::CheckWait(const Player& player) const {
    // The wait is over at its very end: if both times are equal this passes, and EndWait refuses
    // because there is nothing left to end.
    if (_world.now < player.Hero().guildWaitEnd) throw Refusal(Result::CannotGuildRejoinCoolTime);
}

void Guilds::EndWait(Player& player) {
    CharacterRecord& hero = player.Hero();
    if (_world.now >= hero.guildWaitEnd) throw Refusal(Result::NoExistGuildRejoinCoolTime);
    Goods goods(player);
    if (!goods.Pay(eItemType::GuildLeavePenaltyRemoveCount, 1)) {
        throw Refusal(Result::OverCountGuildRejoinCoolTimeRemove);
    }
    goods.Charge(eItemType::Dia, Rule(eOptionType::PenaltyCash));
    hero.guildWaitEnd = {};
}

// The id has to be set and unused. The guild starts without members, and its state is Normal
// whatever `info` says.
GuildRecord& Guilds::Create(const GuildPacket& info) {
    GuildRecord& guild = _world.realm.guilds.Add(info.id, {.info = info, .day = _world.now});
    guild.info.state = static_cast<uint8_t>(eGuildState::Normal);
    return guild;
}

void Guilds::Add(GuildRecord& guild, CharacterRecord& character, Grade grade) {
    int64_t charId = character.info.charProfile.charId;
    // Requests to other guilds go as well, so none of them can still admit a character that has
    // found its guild.
    for (auto& [id, other] : _world.realm.guilds) DropRequest(other, charId);
    guild.members.Add(charId, {.charId = charId, .guildId = guild.info.id, .grade = static_cast<int32_t>(grade)});
    if (grade == Grade::Master) guild.info.masterCharId = charId;
    character.guild = Summarize(guild);
    // The character may be offline. Then it becomes a member all the same, but no deed is counted.
    Player* player = FindPlayerOf(_world, charId);
    if (player && !player->IsScripted()) Deeds(*player).JoinGuild();
}

uint8_t Guilds::CheckJoinType(int64_t type) {
    using enum eGuildJoinType;
    // Checked at full width, before the cast: 257 would turn into 1 as a uint8_t and pass for a
    // valid type.
    if (type < static_cast<int>(AutoJoin) || type > static_cast<int>(Disable)) throw Refusal(Result::InvalidGuildParam);
    return static_cast<uint8_t>(type);
}

int32_t Guilds::CheckPassword(int64_t password) {
    if (password < 0 || password > VantaConst::MAX_GUILD_PASSWORD) throw Refusal(Result::InvalidGuildParam);
    return static_cast<int32_t>(password);
}

// Works on its own copy, so the stored member keeps only what was entered there. Without a
// character record the name and table id of that entry stay.
GuildMemberPacket Guilds::Portray(GuildMemberPacket member) const {
    const CharacterRecord* character = FindCharacter(_world, member.charId);
    member.isLogin = FindPlayerOf(_world, member.charId) != nullptr;
    // What else there is to know of a champion is in the record.
    if (!character) return member;
    member.charName = character->info.charProfile.name;
    member.charTableId = character->info.charProfile._tableId;
    member.lastLogoutTime = character->info.updateDate;
    return member;
}

bool Guilds::IsFull(const GuildRecord& guild) {
    return static_cast<int32_t>(guild.members.Size()) >= MaxMembers(guild.info.level);
}

void Guilds::Notify(const GuildRecord& guild, eGuildNotifyType type, const GuildMemberPacket& who,
                    std::string_view text) const {
    // For a character with a record, its charId in `who` is enough, as Portray puts in the name. A
    // name given by the caller counts only if there is no record.
    Send(guild, SC_GuildNotify{type, who.charId, Portray(who).charName, text});
}

}
