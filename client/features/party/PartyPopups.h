#pragma once

#include <cstdint>

// What the party's windows ask the player, who may decide it.
namespace vanta {

// For the name of somebody to invite.
void AskWhomToInvite();
// Whether that member shall lead the party from now on.
void AskToChangeLeader(int64_t memberCharId);

}
