/*
 * Derives timing and scope geometry from the loaded fields of attack events, and picks effect
 * files by grade. DoAfterLoad must run once the fields are read, and again if they change, since
 * GetFlyingTimeSec and the calc members rely on its results. Ranged attacks inherit this step from
 * the normal attack.
 */
#include "client/combat/action/AttackEvents.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "client/combat/action/ActionConstants.h"
#include "client/core/util/Vectors.h"

namespace vanta {
namespace {

bool Shakes(eCameraShakeNoiseType noise, ProjectileShakeType shake) {
    return noise != eCameraShakeNoiseType::Max && shake != ProjectileShakeType::ShakeType_None;
}

}

void FrameEventAttackValue::DoAfterLoad() {
    delayTimeSec = delayFrame * ActionConst::UPDATE_TIME_30FPS;
    // A distance of 3 at velocity 6 takes 0.5 seconds; without a positive velocity the time is 0.
    flyingTimeSec = attackDamageVelocity > 0 ? attackReactDistance / attackDamageVelocity : 0;

    // A fan of 90 degrees is halved to 45, giving about 0.707 for both. For a rectangle scopeRange
    // is a width, so the results carry no meaning there.
    double halfAngle = scopeRange / 180.0 * std::numbers::pi * 0.5;
    calcScopeAngleHalfCos = static_cast<float>(std::cos(halfAngle));
    calcScopeAngleHalfSin = static_cast<float>(std::sin(halfAngle));

    calcScopeOffsetDistance = LengthXZ(scopeOffset);
    // A zero offset counts as straight ahead, which avoids dividing by zero. The clamp keeps a
    // rounding error from making acos return NaN.
    float ahead = calcScopeOffsetDistance > 0 ? std::clamp(scopeOffset.z / calcScopeOffsetDistance, -1.0f, 1.0f) : 1;
    // acos gives only 0 to 180 degrees, so the side comes from x: an offset of x -1 and z 0 yields
    // -90.
    calcScopeOffsetAngle = std::acos(ahead) * RadiansToDegrees * (scopeOffset.x < 0 ? -1.0f : 1.0f);
}

// The speed stays the same and the time shrinks with the distance: 0.5 seconds for 3 units becomes
// 0.25 when only 1.5 are free.
float FrameEventAttackValue::GetFlyingTimeSec(float maxDistance) const {
    if (maxDistance >= attackReactDistance || attackReactDistance == 0) return flyingTimeSec;
    return flyingTimeSec * maxDistance / attackReactDistance;
}

const std::string& FrameEventAttackEffect::GetEffectName(int grade) const {
    return FileOfGrade(grade, _AttackEffectHigh, _AttackEffect, _AttackEffectLow);
}

bool FrameEventAttackEffect::IsShake() const {
    return Shakes(noiseType, shakeType);
}

bool FrameEventAttackEffect::IsShakeCri() const {
    return Shakes(noiseCType, shakeCType);
}

void FrameEventAttackNormal::DoAfterLoad(const ActionChart& chart) {
    FrameEvent::DoAfterLoad(chart);
    AttackValue.DoAfterLoad();
}

const std::string& FrameEventAttackRange::GetEffectName(int grade) const {
    return FileOfGrade(grade, strBowEffectFileHigh, strBowEffectFile, strBowEffectFileLow);
}

// Impacts have no high file, so the middle one fills that place.
const std::string& FrameEventAttackRange::GetEndEffectName(int grade) const {
    return FileOfGrade(grade, strEndEffectFile, strEndEffectFile, strEndEffectFileLow);
}

void FrameEventAttackRange::GetEffectFileName(std::vector<std::string>& files) const {
    files.insert(files.end(), {strBowEffectFile, strEndEffectFile, strBowFixedEffectFile, strBowBreakEffectFile});
}

}
