#pragma once

#include <cstdint>

#include "client/ui/UIBase.h"

namespace vanta {

// An item that a pet needs, and how many of it the player has.
class PetMaterial : public UICard {
public:
    // Returns whether those are enough. Locked ones do not count.
    bool Show(int32_t itemId, int32_t neededCount);
};

}
