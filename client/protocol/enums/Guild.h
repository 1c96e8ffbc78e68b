#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

// How a guild takes members. In CS_GuildJoin, Cancel withdraws an earlier request.
DECLARE_ENUM(eGuildJoinType, uint8_t, None = 0, AutoJoin = 1, NeedAccept = 2, Password = 3, Disable = 4, Cancel = 5);

// A player who has left a guild must wait before joining another. Remove ends the wait for money.
DECLARE_ENUM(eGuildRejoinCoolTimeActionType, int32_t, None = 0, Check = 1, Remove = 2);

DECLARE_ENUM(eGuildActionType, int32_t, None = 0, JoinAccept = 1, JoinReject = 2, Banish = 3, Leave = 4, Dissolve = 5,
             Give = 6, AddCrest = 7, MemberIntroduceChange = 8, CrestChange = 9, NoticeChange = 10,
             MemberGradeChange = 11, SettingChange = 12, ReqAlliance = 13, AcceptAlliance = 14, RejectAlliance = 15,
             RemoveAlliance = 16, AddHostile = 17, RemoveHostile = 18, AddEnermy = 19, RemoveEnermy = 20,
             MemberQuestInit = 21, AddGuildSkill = 22, EnchantGuildSkill = 23);

// JoinRequest finds the guilds that the player has asked to join.
DECLARE_ENUM(eGuildSearchType, int32_t, None = 0, Ranking = 1, Name = 2, JoinRequest = 3);

DECLARE_ENUM(eGuildSearchNameType, int32_t, None = 0, Mail = 1);

DECLARE_ENUM(eGuildNotifyType, int32_t, None = 0, MemberConnect = 1, MemberDisconnect = 2, MemberJoin = 3,
             MemberBanish = 4, MemberLeave = 5, GuildNoticeChange = 6, GuildNoticeInfo = 7, OpenCrestByLevel = 8);

DECLARE_ENUM(eGuildPlaceActionType, int32_t, None = 0, Rent = 1, Extension = 2);

// Not all of them say just what they are called. To RemoveEnermy, GuildId is the character. In replies, the text of
// TargetCharId is the number of the new grade, that of GuildSkillSuccess "True" or "False", and that of RequestInfo the
// guild that has asked for the alliance.
DECLARE_ENUM(eGuildParamType, int32_t, None = 0, GuildId = 1, GuildName = 2, CrestId = 3, Password = 4, JoinType = 5,
             TargetCharId = 6, MemberGrade = 7, Introduce = 8, Notice = 9, GiveId = 10, MasterTitle = 11,
             ViceMasterTitle = 12, MemberTitle = 13, TargetCharName = 14, ItemSerial = 15, QuestInit = 16,
             GuildSkillId = 17, GuildSkillEnchantLevel = 18, GuildSkillSuccess = 19, RequestInfo = 20,
             CheatMaxMember = 21, CheatAddExp = 22, CheatSetLevel = 23, CheatSkillRate = 24, GmToolAction = 25);

// What gives a guild its buff.
DECLARE_ENUM(eBenefitTpye, int32_t, Level = 1, CrestGroup = 2);

// How a guild obtains a crest.
DECLARE_ENUM(eGetType, int32_t, GuildLevel = 1, Rank = 2, Item = 3);

// What a member donates.
DECLARE_ENUM(eGiveType, int32_t, Gold = 1, Dia = 2, Item = 3);

// The rules that all guilds have in common.
DECLARE_ENUM(eOptionType, int32_t, FoundLevel = 1, FoundGold = 2, LeavePenalty = 3, PenaltyCash = 4, MaxApply = 5,
             MaxAlliance = 6, MaxHostile = 7, MaxEnemy = 8, GetExpRate = 9, MemberApplyMax = 10);

DECLARE_ENUM(eGuildPlaceGrade, int32_t, Small = 1, Medium = 2, Large = 3);

// The list in which a crest is shown.
DECLARE_ENUM(eView, int32_t, Basics = 1, Weekperiod = 2, Special = 3);

DECLARE_ENUM(eGuildMemberGrade, int32_t, None = 0, Master = 1, ViceMaster = 2, Member = 5);

// AllianceInvite waits for the other guild, AllianceAccept for this one.
DECLARE_ENUM(eGuildRelationType, int32_t, None = 0, Alliance = 1, AllianceInvite = 2, AllianceAccept = 3, Hostile = 4,
             Enermy = 5);

DECLARE_ENUM(eGuildState, uint8_t, None = 0, Normal = 1, Dissolved = 99);

}
