#pragma once

#include <string_view>

#include "client/protocol/enums/Character.h"
#include "demo/server/Player.h"

namespace vanta::demo {

// A new character of level 1 with what its class is given and a mail that welcomes it, in the player's server group.
// Whether it may be created is the caller's concern.
CharacterRecord& AddCharacter(Player& player, std::string_view name, eCharacterClass type,
                              const CustomPacket& looks = {});
// Before the character is deleted: no friend keeps it, nobody watches it any longer, its guild does without it, and its
// offers leave the exchange.
void ForgetCharacter(World& world, CharacterRecord& character);

// How many the player's account can have.
int32_t CharacterSlotCount(const Player& player);

eCharacterClass ClassOf(const CharacterRecord& character);

// Names are unique across all server groups, whatever the case of their letters. Null if there is none. A champion gets
// its character when somebody first looks for it.
CharacterRecord* FindCharacter(World& world, std::string_view name);
// Null if it has been deleted.
CharacterRecord* FindCharacter(World& world, int64_t charId);
// Who is in the game with that character. Null if nobody is.
Player* FindPlayerOf(World& world, int64_t charId);
inline bool IsNameTaken(World& world, std::string_view name) {
    return FindCharacter(world, name) != nullptr;
}
// The name itself, or one like it that nobody has.
std::string FindFreeName(World& world, std::string_view name);

// Whether the character does not want to hear from the other one.
bool HasBlocked(const CharacterRecord& character, int64_t otherCharId);

}
