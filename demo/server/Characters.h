#pragma once

#include <string_view>

#include "client/protocol/enums/Character.h"
#include "demo/server/Player.h"

namespace vanta::demo {

// A new character of level 1 with what its class is given, in the player's server group. Whether it may be created is
// the caller's concern.
CharacterRecord& AddCharacter(Player& player, std::string_view name, eCharacterClass type,
                              const CustomPacket& looks = {});

eCharacterClass ClassOf(const CharacterRecord& character);

// Names are unique across all server groups, whatever the case of their letters.
bool IsNameTaken(const World& world, std::string_view name);

}
