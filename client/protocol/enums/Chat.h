#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

// WhisperCheck is no message: it asks whether the addressee can be whispered to.
DECLARE_ENUM(eChattingType, uint32_t, None = 0, Near = 1, Zone = 2, ServerGroup = 3, InterServerGroup = 4, Guild = 5,
             GuildGroup = 6, Alliance = 7, Union = 8, Party = 9, Whisper = 10, WhisperCheck = 11, Trade = 12,
             Taunt = 13, System = 14, Notify = 15, Order = 16);

// STGuildNotification_Push announces that a member of the guild has come online, STGuildNotification is a greeting.
DECLARE_ENUM(eChatSubType, uint32_t, STNone = 0, STGuildNotification_Push = 1, STGuildNotification = 2, STTemp = 3);

DECLARE_ENUM(eChatUserDirtyFlag, int32_t, None = 0, Insert = 1, Delete = 2, Update = 3);

DECLARE_ENUM(eChatBlockActionType, int32_t, None = 0, Block = 1, UnBlock = 2, InfoAll = 3);

// Bits: what the player wants to see.
DECLARE_ENUM(eChatDisplayFilter, int32_t, CF_None = 0, CF_General = 1, CF_All = 2, CF_World = 4, CF_Whisper = 8,
             CF_Guild = 16, CF_Party = 32, CF_Mercenary = 64, CF_Quick = 128, CF_System = 256);

// Bits: what is wrong with a line.
DECLARE_ENUM(eChatReportFlag, int32_t, None = 0, Sexual = 1, Spam = 2, AD = 4, Swear = 8, UseAllValue = 2147483647);

}
