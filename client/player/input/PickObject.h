#pragma once

#include "client/Namespace.h"
#include "engine/world/Camera.h"

namespace vanta {

class ZoneCharacter;

// Finds characters by where they are seen. Each can be touched within an upright rectangle around it, which is larger
// than the character, for a finger.
struct PickObject {
    // The last one that has come into the zone, of those at this point of the screen; never the player's own.
    static Ref<ZoneCharacter> PickScreenPosZcc(Vector2 screenPoint);
    // For a character of this size that stands at `position`.
    static bool PickObj(const Camera& camera, Vector3 position, Vector2 screenPoint, float radius, float height);
};

}
