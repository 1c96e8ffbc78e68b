#pragma once

#include "client/protocol/Inventory.h"

namespace vanta::demo {

class Player;

// What an item does to whoever uses it up. Sends the reply, and after it the pets of a draw. Throws a Refusal if it
// cannot be used now.
void UseItem(Player& player, const CS_UseItem& request);

}
