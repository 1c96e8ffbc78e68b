#pragma once

#include "client/Namespace.h"
#include "engine/object/SceneObject.h"

namespace vanta {

struct FrameEventAttackNormal;

// For developers: shows the area of a hit on the ground, for a moment.
class SkillScopeDraw : public Component {
public:
    // Whether Show does anything. A cheat switches it.
    static inline bool IsOn = false;

    // The attacker is at `pos` and faces `forward`.
    static void Show(const FrameEventAttackNormal& event, Vector3 pos, Vector3 target, Vector3 forward);
    // Null for a hit that has no area. It is gone after `showTime` seconds, and after one at the latest.
    static Ref<SceneObject> CreateSkillScopeDraw(const FrameEventAttackNormal& event, Vector3 pos, Vector3 target,
                                                 Vector3 forward, float showTime);
};

}
