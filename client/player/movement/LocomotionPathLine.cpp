/*
 * Reads a path from a scene by putting the positions of an object's children on the ground, in
 * order.
 */
#include "client/player/movement/LocomotionPathLine.h"

#include "engine/object/ComponentKind.h"

namespace vanta {

REGISTER_KIND(LocomotionPathLine);

std::vector<Vector2> LocomotionPathLine::GetLines() const {
    std::vector<Vector2> points;
    for (const Ref<SceneObject>& child : Object().Children()) points.push_back(ToVector2(child->Position()));
    return points;
}

}
