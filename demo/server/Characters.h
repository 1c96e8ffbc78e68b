#pragma once

#include <string_view>

#include "demo/server/World.h"

namespace vanta::demo {

// A new character of level 1 with what its class is given, in one of the account's server groups. Whether it may be
// created is the caller's concern.
CharacterRecord& AddCharacter(World& world, AccountRecord& account, int32_t groupId, std::string_view name,
                              eCharacterClass type, const CustomPacket& looks = {});

// Names are unique across all server groups, whatever the case of their letters.
bool IsNameTaken(const World& world, std::string_view name);

}
