/*
 * Holds numbers that are fixed at compile time and shared by name: item ids, limits for favorites,
 * a start value for class icons and an effect id.
 */
#pragma once

namespace vanta {

struct ClientConst {
    static constexpr int GOLD_ITEMID = 1;
    static constexpr int DIA_ITEMID = 2;
    static constexpr int TOKEN_ITEMID = 4;
    static constexpr int EXP_ITEMID = 101;
    static constexpr int COLLECTION_FAVORITE_MAXCOUNT = 20;
    static constexpr int CRAFT_FAVORITE_MAXCOUNT = 20;
    // As an item's class: no class may use it.
    static constexpr int USECLASS_IMPOSSIBLE = 0;
    static constexpr int CLASS_ICON_START = 9300;
    static constexpr int LEVELUP_COMMON_EFFECT_ID = 6;
};

}
