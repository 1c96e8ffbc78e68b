/*
 * Keeps the alliances, alliance requests, hostilities and enemies of guilds as entries in their
 * records. An alliance or a request has an entry in both guilds, a hostility or an enemy only in
 * the guild that declared it. The public functions check rank, present relations and limits, and
 * throw a Refusal before they change anything. Entries come and go through AddRelation and
 * RemoveRelationsIf, which also tell the guild's members. A request ends by an officer's answer,
 * by that of a scripted guild, or by expiring in the tick.
 */
#include "demo/server/GuildRelations.h"

#include <algorithm>

#include "client/data/VantaConst.h"
#include "demo/server/Characters.h"
#include "demo/server/Guilds.h"
#include "demo/server/Requests.h"
#include "engine/base/Lists.h"

namespace vanta::demo {
namespace {

using GuildRelation = eGuildRelationType;

bool HasType(const GuildRelationPacket& relation, GuildRelation type) {
    return relation.relationType == static_cast<int32_t>(type);
}

bool IsPending(const GuildRelationPacket& relation) {
    return HasType(relation, GuildRelation::AllianceInvite) || HasType(relation, GuildRelation::AllianceAccept);
}

// The type has to match too, because targetId is a character's id for enemies and a guild's id
// otherwise, and the two could be the same number.
bool HasRelation(const GuildRecord& guild, int64_t targetId, GuildRelation type) {
    return std::ranges::any_of(guild.relations, [&](const GuildRelationPacket& relation) {
        return relation.targetId == targetId && HasType(relation, type);
    });
}

// They are allies, or one of them has asked for it.
bool IsAllying(const GuildRecord& guild, int64_t otherId) {
    using enum GuildRelation;
    // One guild's list is enough, since both sides hold an entry: AllianceInvite where the request
    // was made, AllianceAccept where it awaits an answer.
    return HasRelation(guild, otherId, Alliance) || HasRelation(guild, otherId, AllianceInvite) ||
           HasRelation(guild, otherId, AllianceAccept);
}

int64_t CountRelations(const GuildRecord& guild, GuildRelation type) {
    return std::ranges::count(guild.relations, static_cast<int32_t>(type), &GuildRelationPacket::relationType);
}

// Success if both can have one more.
Result CheckAllies(const GuildRecord& guild, const GuildRecord& other) {
    // Only standing alliances count here, not open requests. With a limit of 3, a guild with two
    // allies passes and one with three doesn't. The two results tell the officer which side is
    // full.
    int32_t most = Guilds::Rule(eOptionType::MaxAlliance);
    if (CountRelations(guild, GuildRelation::Alliance) >= most) return Result::OverCountGuildAlliance;
    if (CountRelations(other, GuildRelation::Alliance) >= most) return Result::OverCountTargetGuildAlliance;
    return Result::Success;
}

// As the other one is now.
GuildRelationPacket Portray(World& world, GuildRelationPacket relation) {
    // The relation is a copy, so the stored entry keeps its own values and names are looked up
    // afresh for each message. The other guild is expected to exist, which holds because
    // Guilds::End removes the relations to a guild before the guild itself.
    if (!HasType(relation, GuildRelation::Enermy)) {
        const GuildPacket& other = world.guilds.Find(relation.targetId)->info;
        relation.targetName = other.name;
        relation.targetCrestClassId = other.crestId;
    } else if (const CharacterRecord* enemy = FindCharacter(world, relation.targetId)) {
        relation.targetName = enemy->info.charProfile.name;
        // The same field carries a crest for guilds and a class for characters.
        relation.targetCrestClassId = static_cast<int32_t>(ClassOf(*enemy));
    }
    return relation;
}

// Adds the entry for one side only and checks nothing; limits and duplicates are up to the
// callers.
void AddRelation(World& world, GuildRecord& guild, int64_t targetId, GuildRelation type) {
    guild.relations.push_back({.guildId = guild.info.id,
                               .relationType = static_cast<int32_t>(type),
                               .targetId = targetId,
                               .regDate = world.now});
    // Sent after the entry is stored, as it is read back from the end of the list.
    world.guilds.Send(guild,
                      SC_GuildRelationSyncNotify{.updateRelationList = {Portray(world, guild.relations.back())}});
}

// Removes all relations that pass the test and reports them to the guild in one message.
template <class Test>
void RemoveRelationsIf(World& world, GuildRecord& guild, Test&& test) {
    SC_GuildRelationSyncNotify news;
    std::erase_if(guild.relations, [&](const GuildRelationPacket& relation) {
        if (!test(relation)) return false;
        // Recorded while the entry still exists. The test runs once for each entry, so none is
        // reported twice.
        news.deleteRelationList.push_back(Portray(world, relation));
        return true;
    });
    // The tick calls this for each guild every time, so without this check members would keep
    // getting empty messages.
    if (!news.deleteRelationList.empty()) world.guilds.Send(guild, news);
}

void RemoveRelation(World& world, GuildRecord& guild, int64_t targetId, GuildRelation type) {
    RemoveRelationsIf(world, guild, [&](const GuildRelationPacket& relation) {
        return relation.targetId == targetId && HasType(relation, type);
    });
}

GuildRecord& FindOther(const World& world, const GuildRecord& guild, std::string_view name) {
    GuildRecord* other = world.guilds.Find(name);
    if (!other) throw Refusal(Result::NotFoundGuild);
    // Keeps a guild from becoming its own ally or enemy.
    if (other == &guild) throw Refusal(Result::InvalidGuildParam);
    return *other;
}

// Both learn by these names what each of them has to do with it.
void TellAlliance(const World& world, eGuildActionType action, const GuildRecord& requester, const GuildRecord& other) {
    // GuildName is the guild that was asked and RequestInfo the one that asked, in an answer as
    // well as in a request. When an alliance ends, the guild that ends it stands as the requester.
    SC_GuildAction news{Result::Success,
                        action,
                        {{.type = eGuildParamType::GuildName, .strValue = other.info.name},
                         {.type = eGuildParamType::RequestInfo, .strValue = requester.info.name}}};
    world.guilds.Send(requester, news);
    world.guilds.Send(other, news);
}

// Closes a request, with guild as the one that was asked. If A asked B, then B loses its
// AllianceAccept and A its AllianceInvite, and on acceptance both gain an Alliance. Limits aren't
// checked here, so callers have to do that before they accept.
void SettleAlliance(World& world, GuildRecord& guild, GuildRecord& requester, bool isAccepted) {
    RemoveRelation(world, guild, requester.info.id, GuildRelation::AllianceAccept);
    RemoveRelation(world, requester, guild.info.id, GuildRelation::AllianceInvite);
    if (isAccepted) RelateGuilds(world, guild, requester, GuildRelation::Alliance);
    TellAlliance(world, isAccepted ? eGuildActionType::AcceptAlliance : eGuildActionType::RejectAlliance, requester,
                 guild);
}

// Scripted players agree if they can.
void AnswerOldestAlliance(World& world, GuildRecord& guild) {
    // New relations are added at the end of the list, so the first match is the oldest request.
    auto* asked = FindBy(guild.relations, static_cast<int32_t>(GuildRelation::AllianceAccept),
                         &GuildRelationPacket::relationType);
    bool isDue = asked && world.now >= asked->regDate + Guilds::AnswerTime;
    if (!isDue || !world.guilds.IsScripted(guild)) return;
    // Looked up before the request is settled, because settling removes the entry to which asked
    // points.
    GuildRecord& requester = *world.guilds.Find(asked->targetId);
    // If either guild has no room for another ally, the request is rejected rather than left open.
    SettleAlliance(world, guild, requester, CheckAllies(guild, requester) == Result::Success);
}

const Tick stepAlliances([](World& world) {
    // The other guild has the same date.
    DateTime oldest = world.now - TimeSpan::FromDays(VantaConst::MAX_GUILD_ALLIANCE_REQUEST_VAILD_DAY);
    for (auto& [id, guild] : world.realm.guilds) {
        // Both halves of a request carry the same date and so expire in the same pass, each guild
        // telling its own members.
        RemoveRelationsIf(world, guild, [oldest](const GuildRelationPacket& relation) {
            return IsPending(relation) && relation.regDate <= oldest;
        });
        // Comes after the expiry, so an outdated request is no longer answered. Settling changes
        // the relations of guilds but not the map of guilds, so the loop can go on.
        AnswerOldestAlliance(world, guild);
    }
});

}

// Lists all relations with current names, and besides them those enemies who have a player now,
// with their level and zone.
SC_GuildRelationInfo RelationsOf(World& world, const GuildRecord& guild) {
    SC_GuildRelationInfo reply{.result = Result::Success};
    for (const GuildRelationPacket& relation : guild.relations) {
        reply.guildRelationList.push_back(Portray(world, relation));
        // The type is tested first, because the targetId of other relations is a guild's id and
        // would be looked up as a character's.
        const Player* enemy =
            HasType(relation, GuildRelation::Enermy) ? FindPlayerOf(world, relation.targetId) : nullptr;
        if (!enemy) continue;
        const ProfilePacket& profile = enemy->Hero().info.charProfile;
        reply.onlineEnermyList.push_back(
            {profile._tableId, profile.uId, profile.name, profile.level, profile.charId, enemy->place.zoneId});
    }
    return reply;
}

bool IsEnemy(const GuildRecord& guild, int64_t charId) {
    return HasRelation(guild, charId, GuildRelation::Enermy);
}

void AskForAlliance(const Player& officer, std::string_view guildName) {
    World& world = officer.world;
    GuildRecord& guild = world.guilds.Expect(officer, Guilds::Grade::ViceMaster);
    GuildRecord& other = FindOther(world, guild, guildName);
    if (IsAllying(guild, other.info.id)) throw Refusal(Result::AlreadyGuildAlliance);
    // Hostility is stored only with the guild that declared it, so both lists have to be searched.
    if (HasRelation(guild, other.info.id, GuildRelation::Hostile) ||
        HasRelation(other, guild.info.id, GuildRelation::Hostile)) {
        throw Refusal(Result::CannotGuildAlianceHostile);
    }
    Result result = CheckAllies(guild, other);
    if (result != Result::Success) throw Refusal(result);
    int32_t most = Guilds::Rule(eOptionType::MaxAlliance);
    // Open requests have the same limit as alliances but are counted apart from them. With a limit
    // of 3, a guild with two allies may still have three requests open, which is why the room for
    // allies is checked again when one is answered.
    if (CountRelations(guild, GuildRelation::AllianceInvite) >= most) {
        throw Refusal(Result::OverCountGuildAllianceInvite);
    }
    if (CountRelations(other, GuildRelation::AllianceAccept) >= most) {
        throw Refusal(Result::OverCountGuildAllianceAccept);
    }
    RelateGuilds(world, guild, other, GuildRelation::AllianceInvite);
    TellAlliance(world, eGuildActionType::ReqAlliance, guild, other);
}

// Answers a request that another guild has made. The entry checked first also ensures that the
// requester still exists, as a guild's requests go when it ends.
void AnswerAlliance(const Player& officer, int64_t guildId, bool isAccepted) {
    World& world = officer.world;
    GuildRecord& guild = world.guilds.Expect(officer, Guilds::Grade::ViceMaster);
    if (!HasRelation(guild, guildId, GuildRelation::AllianceAccept)) throw Refusal(Result::NotRequestGuildAlliance);
    GuildRecord& requester = *world.guilds.Find(guildId);
    // Either guild may have found other allies since the request was made. A rejection needs no
    // room, and an acceptance that fails leaves the request open.
    Result result = isAccepted ? CheckAllies(guild, requester) : Result::Success;
    if (result != Result::Success) throw Refusal(result);
    SettleAlliance(world, guild, requester, isAccepted);
}

void EndAlliance(const Player& master, int64_t guildId) {
    World& world = master.world;
    GuildRecord& guild = world.guilds.Expect(master, Guilds::Grade::Master);
    if (!HasRelation(guild, guildId, GuildRelation::Alliance)) throw Refusal(Result::CannotFoundGuildAliance);
    GuildRecord& other = *world.guilds.Find(guildId);
    // Both entries have to go, or one guild would still count the other as an ally.
    RemoveRelation(world, guild, guildId, GuildRelation::Alliance);
    RemoveRelation(world, other, guild.info.id, GuildRelation::Alliance);
    TellAlliance(world, eGuildActionType::RemoveAlliance, guild, other);
}

// Declares hostility from one side. The other guild gets no entry and no message here, and may
// declare its own independently.
void AddHostileGuild(const Player& officer, std::string_view guildName) {
    World& world = officer.world;
    GuildRecord& guild = world.guilds.Expect(officer, Guilds::Grade::ViceMaster);
    GuildRecord& other = FindOther(world, guild, guildName);
    if (HasRelation(guild, other.info.id, GuildRelation::Hostile)) throw Refusal(Result::AlreadyGuildHostile);
    // An alliance has to be ended and an open request settled before hostility is possible, just
    // as AskForAlliance refuses where there is hostility.
    if (IsAllying(guild, other.info.id)) throw Refusal(Result::CannotGuildHostileByAlliance);
    if (CountRelations(guild, GuildRelation::Hostile) >= Guilds::Rule(eOptionType::MaxHostile)) {
        throw Refusal(Result::OverCountGuildHostile);
    }
    RelateGuilds(world, guild, other, GuildRelation::Hostile);
    world.guilds.Send(guild, SC_GuildAction{Result::Success,
                                            eGuildActionType::AddHostile,
                                            {{.type = eGuildParamType::GuildName, .strValue = other.info.name}}});
}

void RemoveHostileGuild(const Player& master, int64_t guildId) {
    World& world = master.world;
    GuildRecord& guild = world.guilds.Expect(master, Guilds::Grade::Master);
    if (!HasRelation(guild, guildId, GuildRelation::Hostile)) throw Refusal(Result::NotHostileGuild);
    // Only the guild's own entry goes; if the other guild has declared hostility too, that
    // remains.
    RemoveRelation(world, guild, guildId, GuildRelation::Hostile);
    world.guilds.Send(
        guild,
        SC_GuildAction{Result::Success,
                       eGuildActionType::RemoveHostile,
                       {{.type = eGuildParamType::GuildName, .strValue = world.guilds.Find(guildId)->info.name}}});
}

void AddGuildEnemy(const Player& officer, std::string_view charName) {
    World& world = officer.world;
    GuildRecord& guild = world.guilds.Expect(officer, Guilds::Grade::ViceMaster);
    const CharacterRecord* enemy = FindCharacter(world, charName);
    if (!enemy) throw Refusal(Result::NotFoundCharacter);
    const ProfilePacket& profile = enemy->info.charProfile;
    // A member can't be an enemy of its own guild.
    if (guild.members.Has(profile.charId)) throw Refusal(Result::CannotGuildMemberToEnermy);
    if (IsEnemy(guild, profile.charId)) throw Refusal(Result::AlreadyGuildEnermy);
    if (CountRelations(guild, GuildRelation::Enermy) >= Guilds::Rule(eOptionType::MaxEnemy)) {
        throw Refusal(Result::OverCountGuildEnermy);
    }
    // The other overload does the change itself and drops any request of this character to join
    // the guild.
    AddGuildEnemy(world, guild, profile.charId);
    world.guilds.Send(guild, SC_GuildAction{Result::Success,
                                            eGuildActionType::AddEnermy,
                                            {{eGuildParamType::TargetCharName, profile.charId, profile.name}}});
}

void RemoveGuildEnemy(const Player& master, int64_t charId) {
    World& world = master.world;
    GuildRecord& guild = world.guilds.Expect(master, Guilds::Grade::Master);
    if (!IsEnemy(guild, charId)) throw Refusal(Result::NotGuildEnermy);
    RemoveRelation(world, guild, charId, GuildRelation::Enermy);
    // The record is there because Guilds::Forget strikes a character from all lists of enemies
    // through ForgetEnemy.
    const Text& name = FindCharacter(world, charId)->info.charProfile.name;
    world.guilds.Send(
        guild, SC_GuildAction{
                   Result::Success, eGuildActionType::RemoveEnermy, {{eGuildParamType::TargetCharName, charId, name}}});
}

// Enters a relation on both sides, except for hostility, and checks no limits. The second entry
// mirrors the first: if A invites B, then A gets AllianceInvite and B gets AllianceAccept, while
// an Alliance is the same for both.
void RelateGuilds(World& world, GuildRecord& guild, GuildRecord& other, GuildRelation relation) {
    AddRelation(world, guild, other.info.id, relation);
    if (relation == GuildRelation::Hostile) return;
    AddRelation(world, other, guild.info.id,
                relation == GuildRelation::AllianceInvite ? GuildRelation::AllianceAccept : relation);
}

// Does no checks of its own, so callers must make sure that the character is neither a member nor
// already an enemy.
void AddGuildEnemy(World& world, GuildRecord& guild, int64_t charId) {
    Guilds::DropRequest(guild, charId);
    AddRelation(world, guild, charId, GuildRelation::Enermy);
}

// Removes the entries that other guilds have for this one, while its own list is left to go with
// its record. Enemies are spared, because their targetId is a character's and may equal the
// guild's id by chance.
void ForgetRelations(World& world, const GuildRecord& guild) {
    for (auto& [id, other] : world.realm.guilds) {
        RemoveRelationsIf(world, other, [&guild](const GuildRelationPacket& relation) {
            return relation.targetId == guild.info.id && !HasType(relation, GuildRelation::Enermy);
        });
    }
}

void ForgetEnemy(World& world, int64_t charId) {
    // A character's record doesn't say which guilds count it as an enemy, so all of them are
    // searched.
    for (auto& [id, guild] : world.realm.guilds) RemoveRelation(world, guild, charId, GuildRelation::Enermy);
}

}
