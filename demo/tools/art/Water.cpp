/*
 * Makes a flat sheet of terrain at the water's level, wherever the ground lies low enough, and
 * colors it by the depth below.
 */
#include "demo/tools/art/Water.h"

#include <algorithm>

#include "demo/tools/art/Terrain.h"

namespace engine::art {

Model Water::Over(std::string name, float half, const std::function<float(Vector2 place)>& ground) const {
    // It reaches a little into its banks.
    constexpr float Overlap = 0.35f;
    Terrain water;
    water.half = half;
    water.height = [&](Vector2) { return level; };
    water.spacing = [&](Vector2) { return spacing; };
    water.covers = [&](Vector2 place) { return ground(place) < level + Overlap; };
    water.color = [&](Vector3 point, Vector3) {
        // With depth 2, ground 1 below the level gives an even mix. Banks above it clamp to
        // shallow.
        return Lerp(shallow, deep, std::clamp((level - ground({point.x, point.z})) / depth, 0.0f, 1.0f));
    };
    Model model(std::move(name));
    model.castsShadow = false;
    water.AddTo(model, "Water", material);
    return model;
}

}
