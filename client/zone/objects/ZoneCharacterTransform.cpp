// How a character's object follows its place on the ground.

#include <algorithm>
#include <cmath>

#include "client/core/util/Ground.h"
#include "client/zone/objects/ZoneCharacter.h"
#include "engine/base/Clock.h"

namespace vanta {
namespace {

// Beyond these distances it is put in its place at once.
constexpr float Nearest = 0.01f;
constexpr float Farthest = 30;

// 99% of a turn are made in half a second.
float TurnShare(float seconds) {
    return 1 - std::exp(std::log(0.01f) * seconds / 0.5f);
}

}

void ZoneCharacter::SetPosition(Vector3 position, Vector3 forward) {
    Loco.SetPosition(position, forward);
    UpdateTransform(true);
}

void ZoneCharacter::SetRotation(Vector3 direction, bool force) {
    Loco.SetForward(direction);
    if (force) Object().SetRotation(Quaternion::Look(direction));
}

void ZoneCharacter::UpdateTransform(bool lerp) {
    if (!Object().IsActive()) return;
    Vector2 shown = ToVector2(Object().Position());
    if (!IsFinite(Loco.Position())) return Loco.SetPosition(ToVector3(shown), Loco.Forward());

    Vector2 target = Loco.Position2D();
    Quaternion rotation = Quaternion::About({0, 1, 0}, GetAngle(Loco.Forward()));
    float distance = (target - shown).Length();
    if (lerp && _lerpVelocity > 0) {
        float share = std::min(_lerpVelocity * Clock::FrameTime(), 1.0f);
        if (distance > Nearest && distance < Farthest) target = shown + (target - shown) * share;
        rotation = Slerp(Object().Rotation(), rotation, TurnShare(Clock::FrameTime()));
    }
    // Looking for the ground is the dear part, and most characters stand still.
    if (!lerp || distance > 1e-5f) Object().SetPosition(TroskUtil::GetGroundPosition(ToVector3(target)));
    Object().SetRotation(rotation);
}

}
