#pragma once

#include "demo/server/Player.h"

// Traders whom the server itself plays, so that nobody is alone at the exchange.
namespace vanta::demo {

// They offer anew whatever of theirs has been sold or has expired.
void FillStalls(World& world);
// They buy what players have offered for a while, if it costs no more than usual.
void BuyFromPlayers(World& world);
// One of them buys what costs next to nothing, while the player who has just been told of these offers still thinks.
void SnatchBargains(World& world, int32_t itemId, int32_t enchantLevel);

// The character has offers on sale, sold and expired, and has traded before.
void GiveTrades(World& world, CharacterRecord& character);

}
