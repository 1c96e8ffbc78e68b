#pragma once

#include <cstdint>
#include <span>

#include "client/Namespace.h"
#include "engine/base/Maths.h"
#include "engine/object/SceneObject.h"

// Ground is found by a raycast straight down from a height of 1000 to one of -1000, however high the point itself is.
// Where there is none, the point stays as it is.
namespace vanta::TroskUtil {

struct Ground {
    bool isFound = false;
    Vector3 position;
    Vector3 normal{0, 1, 0};
};

// The mask of the layer on which characters walk.
uint32_t MovableGround();

// The movable ground; while one scene is being loaded over another, that of the active one.
Ground GetGroundToWalkOn(Vector3 position);
Vector3 GetGroundPosition(Vector3 position);
Vector3 GetGroundPosition(Vector3 position, uint32_t layermask);
Vector3 GetGroundPositionActiveScene(Vector3 position);

Ground GetGround(Vector3 position, uint32_t layermask = MovableGround());
Ground GetGround(Vector3 position, uint32_t layermask, std::span<const Ref<SceneObject>> except);

}
