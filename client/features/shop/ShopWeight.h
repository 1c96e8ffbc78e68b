#pragma once

#include <cstdint>

#include "client/platform/options/FeatureOptions.h"

namespace vanta {

// How heavy the player lets the bag get in a shop, and what fits into it.
struct ShopWeight {
    // In percent of what the character can carry: the most without the first penalty for weight, and the most without
    // the second one.
    static int Step(int step);
    // The same as a fraction.
    static float Limit(int step);
    // That of the step which the player has chosen.
    static float Limit();

    // So many bundles bring the bag up to `limit`, if it weighs `carried`. Of what weighs nothing, as many as
    // possible.
    static int GetCanBuyCountForWeight(float bundleWeight, float carried, float limit);
    // What is missing of the products' wanted bundles, and how much of that brings the bag up to the chosen step. They
    // share the room by their weights.
    static NpcShopSaveOptions::Counts GetAutoListByWeight(const NpcShopSaveOptions::Counts& wanted);
    // There is not even room for one item of the heaviest of them.
    static bool IsFullFor(const NpcShopSaveOptions::Counts& wanted);
};

}
