#pragma once

namespace vanta {

struct GameConfig {
    // For developers: hit texts show the damage as a number.
    static inline bool showDamage = false;
};

}
