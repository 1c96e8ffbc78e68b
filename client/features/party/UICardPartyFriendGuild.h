#pragma once

#include "client/features/party/UICardPartyBase.h"

namespace vanta {

// A friend, or a member of the player's guild, whom the player can invite.
class UICardPartyFriendGuild : public UICardPartyBase {};

}
