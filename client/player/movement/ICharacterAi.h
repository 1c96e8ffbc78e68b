#pragma once

#include "client/player/movement/Locomotion.h"

namespace vanta {

// A character as others see it who walk around it.
struct ICharacterAi {
    Locomotion Loco;
    // Nobody keeps off the place where it stands.
    bool IsFixedObject = false;
};

}
