#pragma once

#include "client/Namespace.h"
#include "engine/world/Camera.h"

namespace vanta {

class ZoneCharacter;

// Finds characters by where they are seen. Each can be touched within an upright rectangle around it, which is larger
// than the character, for a finger.
struct PickObject {
    // Of those at this point of the screen, the one whose body is nearest to it; never the player's own. Of two in one
    // place it is the one that has come last. The dead count only where nobody else is: they lie on what they have
    // dropped. But who strikes on at a monster that has just died does not mean the player beside it.
    static Ref<ZoneCharacter> PickScreenPosZcc(Vector2 screenPoint);
    // For a character of this size that stands at `position`.
    static bool PickObj(const Camera& camera, Vector3 position, Vector2 screenPoint, float radius, float height);
};

}
