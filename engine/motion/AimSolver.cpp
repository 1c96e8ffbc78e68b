/*
 * Turns a chain of bones late in each frame, so that an object at its end points towards a target.
 * Each run first takes back its own last rotation where the animation has not replaced it, then
 * fixes one goal direction and turns the bones in order towards it.
 */
#include "engine/motion/AimSolver.h"

#include <algorithm>

namespace engine {
namespace {

// Between directions of length 1.
float Angle(Vector3 from, Vector3 to) {
    // Rounding can push the product slightly past 1, where acos gives no number.
    return std::acos(std::clamp(Dot(from, to), -1.0f, 1.0f)) * RadiansToDegrees;
}

Quaternion Towards(Vector3 from, Vector3 to, float degrees) {
    Vector3 axis = Cross(from, to);
    return axis.Length() > 1e-5f ? Quaternion::About(axis.Normalized(), degrees) : Quaternion();
}

}

void AimSolver::AddBone(Ref<SceneObject> bone, float share) {
    if (bone) _bones.push_back({bone, share, bone->LocalRotation(), bone->LocalRotation()});
}

void AimSolver::OnLateFrame() {
    TurnBack();
    if (!aim || !target) return;
    if (pin) aim->SetRotation(Quaternion::Look(pin->Position() - aim->Position()));
    Vector3 goal = Goal();
    for (Bone& bone : _bones) {
        if (!bone.object) continue;
        Vector3 now = aim->Forward();
        bone.before = bone.object->LocalRotation();
        // Shares of 0.5 and 1 split 40 degrees into 20 and the remaining 20.
        bone.object->SetRotation(Towards(now, goal, Angle(now, goal) * bone.share) * bone.object->Rotation());
        bone.after = bone.object->LocalRotation();
    }
}

Vector3 AimSolver::Goal() const {
    Vector3 from = aim->Forward();
    Vector3 to = (target->Position() - aim->Position()).Normalized();
    float angle = Angle(from, to);
    // With a reach of 75, a target at 110 degrees gives 75 * 70 / 105 = 50.
    if (angle > reach) angle = reach * (180 - angle) / (180 - reach);
    return Towards(from, to, angle * weight) * from;
}

// A bone that nothing else has moved since would be turned on and on.
void AimSolver::TurnBack() {
    for (Bone& bone : _bones) {
        if (bone.object && bone.object->LocalRotation() == bone.after) bone.object->SetLocalRotation(bone.before);
        bone.after = bone.before;
    }
}

}
