#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/features/guild/GuildManager.h"
#include "client/protocol/Chat.h"
#include "tests/client/Happened.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {

// A player in the village, whose guild a test makes up: the server answers nothing that concerns guilds, and says what
// the test tells it to. "me" is the player; others are known by their initials.
class GuildWorld : public PlayWorld {
protected:
    using Result = ePacketCommonResult;
    using Grade = eGuildMemberGrade;

    static constexpr int64_t OwnGuild = 700;

    GuildWorld() : PlayWorld("guildless") {
        using enum ePacketId;
        Conditions().ignored = {CS_GuildInfo,
                                CS_GuildMemberInfo,
                                CS_GuildRecruitInfo,
                                CS_GuildRelationInfo,
                                CS_GuildSkillInfo,
                                CS_GuildSearch,
                                CS_GuildJoin,
                                CS_GuildCreate,
                                CS_GuildAction,
                                CS_GuildPlaceRent,
                                CS_GuildRejoinCoolTimeAction,
                                CS_GuildPlaceEnterZone};
        happened.clear();
    }

    static GuildManager& Guild() { return GuildManager::Instance(); }
    static int64_t IdOf(std::string_view name) { return name == "me" ? MyId() : 90000 + name[0]; }

    static GuildMemberPacket Member(std::string_view name, Grade grade = Grade::Member) {
        return {.charId = IdOf(name),
                .charName = name == "me" ? MyName() : std::string(name),
                .charTableId = 1,
                .guildId = OwnGuild,
                .grade = static_cast<int32_t>(grade),
                .isLogin = true};
    }
    static GuildPacket GuildOf(int64_t id, std::string_view name) {
        return {.id = id, .name = name, .level = 3, .masterName = "Ada", .memberCount = 3, .joinType = 1, .crestId = 2};
    }

    // The player belongs to a guild, "Evenfall", with a master, Ada, and a vice master, Ben, unless it is one itself.
    void Join(Grade own) {
        Tell(SC_GuildInfo{Result::Success, Member("me", own), GuildOf(OwnGuild, "Evenfall")});
        std::vector<GuildMemberPacket> members = {Member("me", own)};
        members.push_back(Member("Ada", own == Grade::Master ? Grade::Member : Grade::Master));
        members.push_back(Member("Ben", own == Grade::ViceMaster ? Grade::Member : Grade::ViceMaster));
        Tell(SC_GuildMemberInfo{Result::Success, std::move(members)});
        TakeSent<CS_GuildMemberInfo>();
    }
    void Tell(eGuildActionType type, std::vector<GuildParam> params, Result result = Result::Success) {
        PlayWorld::Tell(SC_GuildAction{result, type, std::move(params)});
    }
    using PlayWorld::Tell;

    // With what the client is just about to send.
    template <Packet T>
    std::vector<T> TakeSoon() {
        Me().Wait(0.1);
        return TakeSent<T>();
    }

    void AwaitTold(std::string_view key, std::string_view name) { AwaitText(Localization::Format(key, name)); }
};

}
