// What players do in their guild, and those who have none to get one.

#include "client/protocol/Guild.h"

#include <string_view>
#include <utility>
#include <vector>

#include "client/data/GuildParams.h"
#include "demo/server/Chat.h"
#include "demo/server/GuildRelations.h"
#include "demo/server/GuildSkills.h"
#include "demo/server/Guilds.h"
#include "demo/server/Requests.h"

namespace vanta::demo {
namespace {

// Turns guild requests into calls on the world's guilds and on the functions for relations and
// skills, and their outcome into replies. Questions read the guild of the player's hero, which may
// be none. Requests that must say on refusal what was asked go through Answer: it takes a reply
// filled in with the request's own values, runs the work, and either marks the reply as a success
// or throws the refusal with the reply in it. ActInGuild does this for the many actions that share
// one packet, leaving the choice of work to ApplyInGuild.
SC_GuildInfo TellGuild(Player& player, const CS_GuildInfo&) {
    return player.world.guilds.InfoFor(player);
}

// Nobody's members are an empty list, since clients ask before they know whether they have a guild.
SC_GuildMemberInfo ListMembers(Player& player, const CS_GuildMemberInfo&) {
    const Guilds& guilds = player.world.guilds;
    const GuildRecord* guild = guilds.Of(player.Hero());
    return {Result::Success, guild ? guilds.MembersOf(*guild) : std::vector<GuildMemberPacket>()};
}

// For those who can answer them.
SC_GuildRecruitInfo ListRequests(Player& player, const CS_GuildRecruitInfo&) {
    const GuildRecord* guild = player.world.guilds.Of(player.Hero());
    bool isOfficer = guild && Guilds::HasRank(*guild, player.place.charId, Guilds::Grade::ViceMaster);
    // Everyone else gets a success with an empty list, not a refusal.
    return {Result::Success, isOfficer ? guild->requests : std::vector<GuildRecruitPacket>()};
}

SC_GuildRelationInfo ListRelations(Player& player, const CS_GuildRelationInfo&) {
    const Guilds& guilds = player.world.guilds;
    const GuildRecord* guild = guilds.Of(player.Hero());
    return guild ? RelationsOf(player.world, *guild) : SC_GuildRelationInfo{Result::Success};
}

SC_GuildSearch SearchGuilds(Player& player, const CS_GuildSearch& request) {
    SC_GuildSearch reply{Result::Success, request.type, request.name};
    // Id 0 means no guild. The refusal is put into the reply instead of thrown, so type and name
    // go back with it.
    if (player.Hero().guild.id != 0) {
        reply.result = Result::AlreadyGuildJoined;
    } else {
        reply.searchGuildList = player.world.guilds.Search(player, request.type, request.name);
    }
    return reply;
}

// A refusal says what has been refused.
template <class Reply, class Work>
Reply Answer(Reply reply, Work&& work) {
    try {
        work(reply);
    } catch (const Refusal& refusal) {
        // Thrown anew with the reply, which holds what the caller put in and whatever the work had
        // added by then.
        throw Refusal(refusal.result, reply);
    }
    // Set last, so the work need not care about the result; it reports failure by throwing a
    // Refusal, and other exceptions pass through unchanged.
    reply.result = Result::Success;
    return reply;
}

SC_GuildCreate FoundGuild(Player& player, const CS_GuildCreate& request) {
    player.world.guilds.Found(player, request);
    // Read after the founding, so that the reply shows the new guild.
    return {Result::Success, player.world.guilds.InfoFor(player).guildInfo};
}

SC_GuildJoin JoinGuild(Player& player, const CS_GuildJoin& request) {
    return Answer(SC_GuildJoin{.joinType = request.joinType, .guildId = request.guildId}, [&](SC_GuildJoin& reply) {
        Guilds& guilds = player.world.guilds;
        // A withdrawal ends here and leaves guildInfo at its default.
        if (request.joinType == eGuildJoinType::Cancel) return guilds.Withdraw(player, request.guildId);
        guilds.Join(player, request);
        reply.guildInfo = guilds.InfoFor(player).guildInfo;
    });
}

SC_GuildRejoinCoolTimeAction ActOnWait(Player& player, const CS_GuildRejoinCoolTimeAction& request) {
    return Answer(SC_GuildRejoinCoolTimeAction{.actionType = request.actionType}, [&](auto&) {
        using enum eGuildRejoinCoolTimeActionType;
        // CheckWait answers by throwing or not: if it returns, Answer reports success.
        if (request.actionType == Check) return player.world.guilds.CheckWait(player);
        if (request.actionType != Remove) throw Refusal(Result::InvalidGuildParam);
        player.world.guilds.EndWait(player);
    });
}

// Without a password.
GuildParams::List Echo(GuildParams::List params) {
    // Works on its own copy, so the caller's list keeps the password for the settings change.
    std::erase_if(params, [](const GuildParam& param) { return param.type == eGuildParamType::Password; });
    return params;
}

// False if those concerned, with the player among them, have been told already.
bool ApplyInGuild(Player& player, eGuildActionType action, const GuildParams::List& params) {
    Guilds& guilds = player.world.guilds;
    auto value = [&params](eGuildParamType type) { return GuildParams::ValueOf(params, type); };
    auto number = [&value](eGuildParamType type) {
        // Values may be wider than the ids wanted here. 2147483648 is one past the int32_t range
        // and is refused; the cast alone would turn it into -2147483648.
        if (!std::in_range<int32_t>(value(type))) throw Refusal(Result::InvalidGuildParam);
        return static_cast<int32_t>(value(type));
    };
    auto text = [&params](eGuildParamType type) -> std::string_view { return GuildParams::TextOf(params, type); };
    using enum eGuildParamType;
    switch (action) {
        using enum eGuildActionType;
        case JoinAccept:
            // Character and guild ids are passed on in full width; `number` is for values that
            // must fit 32 bits.
            guilds.Admit(player, value(TargetCharId));
            return true;
        case JoinReject:
            guilds.TurnAway(player, value(TargetCharId));
            return true;
        case Banish:
            guilds.Banish(player, value(TargetCharId));
            return true;
        case Leave:
            guilds.Leave(player);
            return true;
        case Dissolve:
            guilds.Dissolve(player);
            return true;
        case Give:
            guilds.Donate(player, number(GiveId));
            return true;
        case MemberIntroduceChange:
            guilds.Introduce(player, text(Introduce));
            return true;
        case CrestChange:
            guilds.SetCrest(player, number(CrestId));
            return true;
        case NoticeChange:
            guilds.SetNotice(player, text(Notice));
            return true;
        case SettingChange:
            guilds.ChangeSettings(player, params);
            return true;
        case MemberGradeChange:
            guilds.SetGrade(player, value(TargetCharId), static_cast<Guilds::Grade>(number(MemberGrade)));
            return false;
        case ReqAlliance:
            AskForAlliance(player, text(GuildName));
            return false;
        case AcceptAlliance:
        case RejectAlliance:
            // Both answers share this call, and only AcceptAlliance makes the last argument true.
            AnswerAlliance(player, value(GuildId), action == AcceptAlliance);
            return false;
        case RemoveAlliance:
            EndAlliance(player, value(GuildId));
            return false;
        case AddHostile:
            AddHostileGuild(player, text(GuildName));
            return false;
        case RemoveHostile:
            RemoveHostileGuild(player, value(GuildId));
            return false;
        case AddEnermy:
            AddGuildEnemy(player, text(TargetCharName));
            return false;
        case RemoveEnermy:
            RemoveGuildEnemy(player, value(GuildId));
            return false;
        case AddGuildSkill:
            LearnGuildSkill(player, number(GuildSkillId));
            return false;
        case EnchantGuildSkill:
            RaiseGuildSkill(player, number(GuildSkillId), number(GuildSkillEnchantLevel));
            return false;
        default:
            throw Refusal(Result::InvalidGuildParam);
    }
}

void ActInGuild(Player& player, const CS_GuildAction& request) {
    GuildParams::List params = request.paramList;
    // Done on the copy before anything else, so that the echo and the guild functions get the same
    // cleaned text.
    for (GuildParam& param : params) param.strValue = OneLine(param.strValue);
    bool isToAnswer = false;
    // The echo is made before the work runs, so a refusal carries it too, without the password.
    SC_GuildAction reply = Answer(SC_GuildAction{.type = request.type, .paramList = Echo(params)},
                                  [&](auto&) { isToAnswer = ApplyInGuild(player, request.type, params); });
    // A refused action does not get here, since Answer has thrown, so isToAnswer matters for
    // successes alone.
    if (isToAnswer) player.Send(reply);
}

const Requests guildRequests = {
    {Stage::Zone, TellGuild},     {Stage::Zone, ListMembers},  {Stage::Zone, ListRequests},
    {Stage::Zone, ListRelations}, {Stage::Zone, SearchGuilds}, {Stage::Zone, FoundGuild},
    {Stage::Zone, JoinGuild},     {Stage::Zone, ActOnWait},    {Stage::Zone, ActInGuild, RefusedBy<SC_GuildAction>()},
};

}
}
