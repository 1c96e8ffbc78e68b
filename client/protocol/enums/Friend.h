#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

// One change, not a set of them.
DECLARE_ENUM(eFriendActorDirtyFlag, int32_t, None = 0, Insert = 1, Delete = 2, ConnectionState = 3, ChangeName = 4,
             ChangeReserveType = 5, ChangeMemo = 6, ChangeCharTableId = 7);

// Reject also withdraws the player's own request. Dissolve ends a friendship.
DECLARE_ENUM(eFriendActionType, int32_t, None = 0, Invite = 1, Accept = 2, Reject = 3, Dissolve = 4, InfoAll = 5,
             InfoSync = 6, InfoFriend = 7, InfoReserve = 8, DeleteSync = 9, LoadByChatBlock = 10, Memo = 11,
             AcceptAll = 12, RejectAll = 13, InviteCancelAll = 14, CharacterClassChange = 15);

// All replaces every friend and request, Sync names single changes, Friend and Reserve add to what is there.
DECLARE_ENUM(eFriendInfoType, int32_t, None = 0, All = 1, Sync = 2, Friend = 3, Reserve = 4);

// Invite waits for the other character, Accept for the player. Completed are friends.
DECLARE_ENUM(eFriendReserveType, int32_t, None = 0, Invite = 1, Accept = 2, Completed = 3);

// Picking puts a character on the watch list.
DECLARE_ENUM(eObservationActionType, int32_t, None = 0, Picking = 1, Remove = 2, InfoAll = 3);

}
