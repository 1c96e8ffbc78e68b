#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "client/protocol/Guild.h"
#include "client/protocol/GuildRelation.h"
#include "client/protocol/GuildSummary.h"

namespace vanta {

// What the master can change.
struct GuildSettingInfo {
    eGuildJoinType JoinType{};
    std::string Introduce;
    std::string masterTitle;
    std::string viceTitle;
    std::string memberTitle;
    // A new one, or 0. The server never sends that of the guild.
    int32_t tempPassword = 0;

    bool operator==(const GuildSettingInfo&) const = default;
};

// The player's guild, its relations to others, and the player's own record there. Without a guild its id is 0.
class InstanceMyGuildData : public GuildPacket {
public:
    void Clear() { *this = {}; }
    // A guild without titles gets the usual ones.
    void Copy(const GuildPacket& guild);
    void Copy(const SC_GuildInfo& reply);
    void UpdateRelation(const SC_GuildRelationInfo& reply);
    // Takes over what others see of it.
    void UpdateSummary(const GuildSummaryInfoPacket& summary);

    eGuildMemberGrade MyGrade() const { return static_cast<eGuildMemberGrade>(_myInfo.grade); }
    bool AmI_Master() const { return MyGrade() == eGuildMemberGrade::Master; }
    bool AmI_ViceMaster() const { return MyGrade() == eGuildMemberGrade::ViceMaster; }
    void SetGuildMaster() { _myInfo.grade = static_cast<int32_t>(eGuildMemberGrade::Master); }
    // How often the player has donated today, by the row in GuildGive.
    const OrderedMap<int32_t, int32_t>& MyGive() const { return _myInfo.dailyGiveCountDic; }
    void UpdateGive(const OrderedMap<int32_t, int32_t>& counts) { _myInfo.dailyGiveCountDic = counts; }
    void CountGive(int32_t giveId) { ++_myInfo.dailyGiveCountDic.GetOrAdd(giveId); }
    // Empty for None.
    std::string GradeToTitle(eGuildMemberGrade grade) const;

    GuildSettingInfo GetSettingInfo() const;
    // Takes over what a successful action has changed.
    void SetSettingInfo(const std::vector<GuildParam>& params);

    // The oldest first.
    const std::vector<GuildRelationPacket>& GetGuildRelations() const { return _relations; }
    const std::vector<GuildEnermyInfoPacket>& GetOnlineEnemys() const { return _onlineEnemies; }
    bool IsRelationGuild(int64_t targetId, eGuildRelationType type) const;
    // The one to the guild or character of exactly that name; null if there is none.
    const GuildRelationPacket* FindRelation(std::string_view targetName) const;
    void ForgetRelation(eGuildRelationType type, std::string_view targetName);
    bool IsAllied(int64_t guildId) const { return IsRelationGuild(guildId, eGuildRelationType::Alliance); }
    bool IsHostile(int64_t guildId) const { return IsRelationGuild(guildId, eGuildRelationType::Hostile); }
    bool IsEnermy(int64_t charId) const { return IsRelationGuild(charId, eGuildRelationType::Enermy); }

private:
    GuildMemberPacket _myInfo;
    std::vector<GuildRelationPacket> _relations;
    std::vector<GuildEnermyInfoPacket> _onlineEnemies;
};

}
