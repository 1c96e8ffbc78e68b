#pragma once

#include "client/protocol/Inventory.h"

namespace vanta::demo {

class Player;

// What an item does to whoever uses it up. Throws a Refusal if it cannot be used now.
SC_UseItem UseItem(Player& player, const CS_UseItem& request);

}
