#pragma once

#include <string>
#include <vector>

#include "client/Namespace.h"
#include "engine/base/Maths.h"
#include "engine/object/SceneObject.h"

namespace vanta {

struct ZoneLayout;

// A prop that stands in the scene.
struct PlacedProp {
    std::string address;
    Vector3 position;
    Quaternion rotation;
    Vector3 scale{1, 1, 1};
    int layer = 0;
    // Of all that it consists of.
    Box bounds;
    Ref<SceneObject> object;
};

// Puts the layout's objects on the ground of the scene, and then its woods where there is room. Complains about what is
// unknown or has no ground.
std::vector<PlacedProp> PlaceProps(const ZoneLayout& layout);

}
