#pragma once

#include "engine/base/Maths.h"

namespace engine {

// A component that computes its object's local position, as UI elements do from their anchors. It notifies the object
// with SceneObject::MarkMoved when that changes, and is asked again when the position is read.
class Placer {
public:
    virtual Vector3 PlaceInParent() = 0;
    virtual void MoveInParent(Vector3 position) = 0;

protected:
    ~Placer() = default;
};

}
