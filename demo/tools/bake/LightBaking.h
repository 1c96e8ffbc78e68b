#pragma once

#include <map>
#include <vector>

#include "client/Namespace.h"
#include "engine/base/Maths.h"
#include "engine/graphics/Picture.h"

namespace vanta {

struct PlacedProp;

// The light of a zone's lamps, which the game shows while they are lit.
struct BakedLight {
    static constexpr int GroundMap = 0;
    static constexpr int PropsMap = 1;

    // None without lamps.
    std::vector<Picture> maps;
    // Those of the props near lamps, by their place among all: the size in x and y, the offset in z and w.
    std::map<size_t, Vector4> parts;
};

// A lamp is whatever is there at night only and has the shader of flames. It shines the farther the larger it is, on
// the renderers that the scene's markers give the first light map, and on props with coordinates for baked light.
BakedLight BakeLight(const std::vector<PlacedProp>& props);

}
