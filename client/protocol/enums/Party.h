#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(ePartyAssistType, int32_t, Off = 0, On = 1);

DECLARE_ENUM(ePartyActionType, int32_t, None = 0, Create = 1, Invite = 2, Leave = 3, Cancel = 4);

// Who gets what the party loots.
DECLARE_ENUM(ePartyDistributionType, int32_t, None = 0, InTurn = 1, Free = 2, Random = 3, Leader = 4);

DECLARE_ENUM(ePartyResponseType, int32_t, Reject = 0, Accept = 1, Busy = 2);

DECLARE_ENUM(ePartyLeaderCommand, int32_t, None = 0, LeaderChange = 1, Distribution = 2, Kick = 3, LootOption = 4,
             SetTarget = 5);

// Why the party's common target is given up. SetTarget: the leader wants none.
DECLARE_ENUM(ePartyTargetReason, int32_t, SetTarget = 0, TimeOut = 1, TargetDead = 2);

// Why the server sent a party notice.
DECLARE_ENUM(ePartyCommandReason, int32_t, None = 0, ByLeader = 1, ByMember = 2, LeaderInventoryFull = 3,
             MemberLogout = 4, PickupItem = 5);

// Bits: what needs to know where the members are.
DECLARE_ENUM(ePartyPosSync, int32_t, none = 0, chasingMove = 1, worldMap = 2);

}
