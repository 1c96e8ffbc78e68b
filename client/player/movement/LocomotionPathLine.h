#pragma once

#include <vector>

#include "client/core/util/Vectors.h"
#include "engine/object/SceneObject.h"

namespace vanta {

// A path that is laid out in a scene: the object's children are its points.
class LocomotionPathLine : public Component {
public:
    // On the ground, as a RailMoveSimulator takes them.
    std::vector<Vector2> GetLines() const;
};

}
