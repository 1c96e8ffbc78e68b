/*
 * Keeps the client's copy of the player's guild up to date from replies and from the player's own
 * successful actions. The inherited packet, the player's record and the relations are three
 * separate parts, and an update touches only those it brings. Copy fills in missing titles, so
 * that GradeToTitle and GetSettingInfo can hand them out as they are. Questions about allies and
 * enemies are answered from the relations last received.
 */
#include "client/features/guild/InstanceMyGuildData.h"

#include <algorithm>

#include "client/core/text/Localization.h"
#include "engine/base/Lists.h"

namespace vanta {

void InstanceMyGuildData::Copy(const GuildPacket& guild) {
    // Only the inherited part is assigned; the player's record and the relations survive.
    static_cast<GuildPacket&>(*this) = guild;
    for (auto [title, key] : {std::pair{&masterTitle, "UI_GuildList_MasterName"},
                              {&viceMasterTitle, "UI_GuildCare_SubMasterName"},
                              {&memberTitle, "UI_GuildCare_MemberName"}}) {
        // Titles that the guild has chosen are kept; this has to follow the assignment, which
        // would overwrite the defaults.
        if (title->Empty()) *title = Localization::Get(key);
    }
}

void InstanceMyGuildData::Copy(const SC_GuildInfo& reply) {
    Copy(reply.guildInfo);
    // The grade and the donation counts are replaced along with the rest of the record.
    _myInfo = reply.myMemberInfo;
}

void InstanceMyGuildData::UpdateRelation(const SC_GuildRelationInfo& reply) {
    _relations = reply.guildRelationList;
    std::ranges::stable_sort(_relations, {}, &GuildRelationPacket::regDate);
    _onlineEnemies = reply.onlineEnermyList;
}

void InstanceMyGuildData::UpdateSummary(const GuildSummaryInfoPacket& summary) {
    id = summary.id;
    name = summary.name;
    crestId = summary.crestId;
}

std::string InstanceMyGuildData::GradeToTitle(eGuildMemberGrade grade) const {
    switch (grade) {
        case eGuildMemberGrade::Master:
            return masterTitle;
        case eGuildMemberGrade::ViceMaster:
            return viceMasterTitle;
        case eGuildMemberGrade::Member:
            return memberTitle;
        default:
            return {};
    }
}

GuildSettingInfo InstanceMyGuildData::GetSettingInfo() const {
    // tempPassword is left at 0, which means no new password.
    return {.JoinType = static_cast<eGuildJoinType>(joinType),
            .Introduce = introduce,
            .masterTitle = masterTitle,
            .viceTitle = viceMasterTitle,
            .memberTitle = memberTitle};
}

void InstanceMyGuildData::SetSettingInfo(const std::vector<GuildParam>& params) {
    // Settings that are not in the list keep their values, and if one comes twice the later entry
    // wins.
    for (const GuildParam& param : params) {
        switch (param.type) {
            using enum eGuildParamType;
            case JoinType:
                joinType = static_cast<uint8_t>(param.value);
                break;
            case Introduce:
                introduce = param.strValue;
                break;
            case MasterTitle:
                masterTitle = param.strValue;
                break;
            case ViceMasterTitle:
                viceMasterTitle = param.strValue;
                break;
            case MemberTitle:
                memberTitle = param.strValue;
                break;
            case Notice:
                notice = param.strValue;
                break;
            default:
                break;
        }
    }
}

bool InstanceMyGuildData::IsRelationGuild(int64_t targetId, eGuildRelationType type) const {
    return std::ranges::any_of(_relations, [&](const GuildRelationPacket& relation) {
        // Guild ids and character ids share targetId, so the type has to match too. Otherwise an
        // enemy character 42 would make guild 42 hostile or allied.
        return relation.targetId == targetId && relation.relationType == static_cast<int32_t>(type);
    });
}

const GuildRelationPacket* InstanceMyGuildData::FindRelation(std::string_view targetName) const {
    // The pointer leads into _relations and is void once UpdateRelation or ForgetRelation changes
    // that list.
    return FindIf(_relations,
                  [&](const GuildRelationPacket& relation) { return relation.targetName.Value() == targetName; });
}

void InstanceMyGuildData::ForgetRelation(eGuildRelationType type, std::string_view targetName) {
    std::erase_if(_relations, [&](const GuildRelationPacket& relation) {
        // The name alone is not enough, as relations of another type to the same name must stay.
        // Without a match nothing changes.
        return relation.relationType == static_cast<int32_t>(type) && relation.targetName.Value() == targetName;
    });
}

}
