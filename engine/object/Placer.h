#pragma once

#include "engine/base/Maths.h"

namespace engine {

// A component that works out where its object stands in its parent, as interface elements do by their anchors. It tells
// the object with SceneObject::MarkMoved when that changes, and is asked again when the place is read.
class Placer {
public:
    virtual Vector3 PlaceInParent() = 0;
    virtual void MoveInParent(Vector3 position) = 0;

protected:
    ~Placer() = default;
};

}
