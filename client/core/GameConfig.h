#pragma once

namespace vanta {

struct GameConfig {
    // For developers: the texts of hits tell the damage as a number.
    static inline bool showDamage = false;
};

}
