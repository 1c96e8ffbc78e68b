// What becomes of the actions of the guild's members.

#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/data/DataManager.h"
#include "client/data/GuildParams.h"
#include "client/data/loaders/guild/LoaderGuildGive.h"
#include "client/data/loaders/guild/LoaderGuildSkill.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/guild/GuildManager.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "engine/base/Format.h"
#include "engine/base/Parse.h"

namespace vanta {
namespace {

using GuildParams::TextOf;
using GuildParams::ValueOf;

struct AllianceTexts {
    // For the guild that has asked, with the name of the other one.
    std::string_view own;
    // For the other one, with the name of the guild that has asked.
    std::string_view other;
};

// Both sides read the same text when an alliance ends, which is the default case; the other types
// have one text for each side.
AllianceTexts AllianceTextsOf(eGuildActionType type) {
    switch (type) {
        case eGuildActionType::AcceptAlliance:
            return {"UI_GuildAlly_Message_ApplyOk", "UI_GuildAlly_Message_ApplyOkIn"};
        case eGuildActionType::RejectAlliance:
            return {"UI_GuildAlly_Message_ApplyNo", "UI_GuildAlly_Message_ApplyNoIn"};
        case eGuildActionType::ReqAlliance:
            return {"UI_GuildAlly_Message_Apply", "UI_GuildAlly_Message_ApplyIn"};
        default:
            return {"UI_GuildAlly_Message_ApplyRelease", "UI_GuildAlly_Message_ApplyRelease"};
    }
}

}

// A success is applied before OnGuildAction is raised, so listeners already see the new state.
// Refusals reach them too, after their message. NotGuildJoined and NotFoundUser show no message
// here, but are still passed on.
void GuildManager::Process_SC_GuildAction(const SC_GuildAction& packet) {
    switch (packet.result) {
        case Result::Success:
            ApplyAction(packet);
            break;
        case Result::NotGuildJoined:
        case Result::NotFoundUser:
            break;
        case Result::OverCountGuildAllianceAccept:
            TellOf("UI_GuildAlly_Message_ApplyFail", TextOf(packet.paramList, eGuildParamType::GuildName));
            break;
        case Result::NotFoundGuild:
            TellOf("UI_GuildWar_Message_TargetFail", TextOf(packet.paramList, eGuildParamType::GuildName));
            break;
        case Result::NotFoundCharacter:
            TellOf("UIPK_NotFoundCharacter", TextOf(packet.paramList, eGuildParamType::TargetCharName));
            break;
        default:
            UIManager::Instance().ShowPacketResultMessage(packet.result);
    }
    OnGuildAction(packet);
    // For a step with a skill, Success only says that the attempt was carried out. Whether the
    // level has gone up is told by HasRaised, so a failed attempt arrives here as Success as well.
    // Only the member who made the attempt gets OnSkillAttempt.
    bool isAttempt = packet.result == Result::Success && packet.type == eGuildActionType::EnchantGuildSkill;
    if (!isAttempt || !IsMe(ValueOf(packet.paramList, eGuildParamType::RequestInfo))) return;
    TellAttempt({.skillId = static_cast<int>(ValueOf(packet.paramList, eGuildParamType::GuildSkillId)),
                 .level = static_cast<int>(ValueOf(packet.paramList, eGuildParamType::GuildSkillEnchantLevel)),
                 .hasSucceeded = GuildSkills::HasRaised(packet)});
}

void GuildManager::TellAttempt(const GuildSkills::Attempt& attempt) {
    // All members are told of a success.
    if (attempt.hasSucceeded) return OnSkillAttempt(attempt, {});
    // The attempt is captured by value, so the message does not depend on the packet or on the
    // caller's reference when it is told later.
    OnSkillAttempt(attempt, HiddenOutcome([attempt] {
                       const auto& skills = DataManager::Get<LoaderGuildSkill>();
                       TellOf("System_GuildSkill_EnchantFail",
                              GuildSkills::NameOf(skills.GetGuildSkillEnchant(attempt.skillId, attempt.level)));
                   }));
}

// Called for successful results only. Some actions change the state at once, others only ask the
// server for the new state, and several do both. A type without a case changes nothing, but
// OnGuildAction is still raised for it by the caller.
void GuildManager::ApplyAction(const SC_GuildAction& packet) {
    const Params& params = packet.paramList;
    int64_t target = ValueOf(params, eGuildParamType::TargetCharId);
    auto tell = [](std::string_view key) { UIManager::Instance().ShowSystemMessageLocalized(key); };
    switch (packet.type) {
        using enum eGuildActionType;
        case Leave:
            // No target is checked: Leave is taken as the player's own leaving. MyName still works
            // afterwards, because it comes from the account and not from the guild that has just
            // been cleared.
            LeaveGuild();
            return TellOf("UI_GuildOut_Message_Done", MyName());
        case Dissolve:
            LeaveGuild();
            return tell("UI_GuildDismiss_Message_Done");
        case Banish:
            // The same action reaches the banished player and those who stay. The target decides:
            // the player's own id clears the whole guild, any other id removes one member.
            return IsMe(target) ? LeaveGuild() : RemoveMember(target);
        case JoinReject:
            if (IsMe(target)) tell("SystemMessage_GuildInviteAccept_Sender");
            return;
        case SettingChange:
            _myGuild.SetSettingInfo(params);
            return tell("UI_GuildFound_ApplyOption_message");
        case NoticeChange:
            _myGuild.SetSettingInfo(params);
            return tell("UI_GuildInfo_Notice_Save");
        case MemberIntroduceChange:
            ApplyIntroduction(params);
            return tell("UI_GuildMember_Message_Done");
        case Give:
            return ApplyGive(params);
        case AddCrest:
            return RedDotManager::Instance().AddGuid(eGuildReddot::NewGuildMark);
        case MemberGradeChange:
            return ApplyGrade(params);
        case ReqAlliance:
        case AcceptAlliance:
        case RejectAlliance:
        case RemoveAlliance:
            return ApplyAlliance(packet.type, params);
        case AddHostile:
            // Nothing is added locally; the new relation appears once the server has answered.
            // Removing works the other way round, as EndRelation forgets the entry first and then
            // asks.
            SendRelation();
            return TellOf("UI_GuildWar_Message_TargetAdd", TextOf(params, eGuildParamType::GuildName));
        case RemoveHostile:
            EndRelation(eGuildRelationType::Hostile, TextOf(params, eGuildParamType::GuildName));
            return TellOf("UI_GuildWar_Message_TargetDel", TextOf(params, eGuildParamType::GuildName));
        case AddEnermy:
            SendRelation();
            return tell("UI_GuildEnemy_Message_TargetAdd");
        case RemoveEnermy:
            // These relations are found by the name of a character, while hostile ones and
            // alliances go by the name of a guild.
            EndRelation(eGuildRelationType::Enermy, TextOf(params, eGuildParamType::TargetCharName));
            return tell("UI_GuildEnemy_Message_TargetDel");
        case AddGuildSkill:
            return _skills.Learn(static_cast<int>(ValueOf(params, eGuildParamType::GuildSkillId)));
        case EnchantGuildSkill:
            // A failed attempt leaves the known level as it is. After a success the level in the
            // packet is the one that has been reached, so it is passed on as it stands.
            if (!GuildSkills::HasRaised(packet)) return;
            return _skills.Raise(static_cast<int>(ValueOf(params, eGuildParamType::GuildSkillId)),
                                 static_cast<int>(ValueOf(params, eGuildParamType::GuildSkillEnchantLevel)));
        default:
            return;
    }
}

void GuildManager::ApplyIntroduction(const Params& params) {
    GuildMemberPacket* me = _myMembers.Find(MyCharId());
    const GuildParam* text = GuildParams::Find(params, eGuildParamType::Introduce);
    // Needs both the player's own entry and the new text. If the members have not arrived yet,
    // nothing is stored here.
    if (me && text) me->introduce = text->strValue;
}

void GuildManager::ApplyGive(const Params& params) {
    const GuildParam* give = GuildParams::Find(params, eGuildParamType::GiveId);
    if (!give) return;
    auto giveId = static_cast<int32_t>(give->value);
    // Counted before the lookup of the row below, so the donation counts and both lists are asked
    // for even if the row is missing; only the message is left out then.
    _myGuild.CountGive(giveId);
    // The guild has grown by it, and it counts for the member, too.
    SendGuildInfo();
    SendGuildMemberInfo();
    Row<GuildGive> row = DataManager::Get<LoaderGuildGive>().GetGuildGiveData(giveId);
    if (!row) return;
    UIManager::Instance().ShowSystemMessage(
        Localization::Format("UI_GuildGive_Complete", GiveItemName(*row), Format("{0:N0}", row->GiveTypeValue)));
}

std::string GuildManager::GiveItemName(const GuildGive& give) {
    Row<ItemData> item = DataManager::Get<LoaderItemData>().GetItemData(give.GiveItemId);
    // An item without a row still gives a readable text with its id, so the message about a
    // donation is never left without a name.
    return item ? Localization::Get(item->ItemName.Value()) : Format("NoItem - {0}", give.GiveItemId);
}

void GuildManager::ApplyGrade(const Params& params) {
    const GuildParam* target = GuildParams::Find(params, eGuildParamType::TargetCharId);
    // One parameter carries both halves: value is the member's id and strValue the new grade as
    // text. With value 1234 and strValue "3", member 1234 gets grade 3. A missing parameter or a
    // text that is no number gives 0, which means no known grade: nothing is changed or told, but
    // both lists are still asked for.
    int32_t grade = target ? Parse<int32_t>(target->strValue).value_or(0) : 0;
    if (grade != 0) {
        if (GuildMemberPacket* member = _myMembers.Find(target->value)) member->grade = grade;
        TellGrade(static_cast<eGuildMemberGrade>(grade), target->value);
    }
    SendGuildInfo();
    SendGuildMemberInfo();
}

void GuildManager::TellGrade(eGuildMemberGrade grade, int64_t charId) const {
    bool isNewMaster = grade == eGuildMemberGrade::Master;
    // ApplyGrade has changed only the list of members so far, and the new guild info is still to
    // come. AmI_Master therefore asks the guild as it was before the change, which is how the old
    // master gets the message about the successor. Other members hear nothing here unless they are
    // the new master.
    if (AmI_Master()) {
        TellOf(isNewMaster ? "UI_GuildAppoint_Message_Master" : "UI_GuildAppoint_Message_SubMaster",
               GradeToTitle(grade));
    } else if (isNewMaster && IsMe(charId)) {
        TellOf("UI_GuildAppoint_Message_GetMaster", GradeToTitle(grade));
    }
}

void GuildManager::ApplyAlliance(eGuildActionType type, const Params& params) {
    using enum eGuildActionType;
    // RequestInfo holds the name of the guild that has asked, as text; for skills the same type
    // carries a character id as a number. If guild A asks guild B, members of A find their own
    // name here, so the other one is B and they read the own text. Members of B find A, which is
    // then the other one.
    const std::string& requester = TextOf(params, eGuildParamType::RequestInfo);
    bool isOwn = _myGuild.name.Value() == requester;
    const std::string& other = isOwn ? TextOf(params, eGuildParamType::GuildName) : requester;
    if (type == ReqAlliance) {
        SendRelation();
    } else {
        // Accepting and rejecting both end the pending entry, not an alliance. A new alliance
        // comes with the relations that EndRelation asks for; only RemoveAlliance ends an existing
        // one.
        EndRelation(type == RemoveAlliance ? eGuildRelationType::Alliance : eGuildRelationType::AllianceAccept, other);
    }
    AllianceTexts texts = AllianceTextsOf(type);
    TellOf(isOwn ? texts.own : texts.other, other);
}

void GuildManager::EndRelation(eGuildRelationType type, std::string_view name) {
    _myGuild.ForgetRelation(type, name);
    SendRelation();
}

}
