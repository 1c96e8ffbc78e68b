// How a character moves, and how its object follows.

#include <algorithm>
#include <cmath>

#include "client/combat/action/ActionChart.h"
#include "client/core/util/Ground.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/zone/objects/BaseCharacterControl.h"
#include "client/zone/objects/ZoneCharacter.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "engine/base/Clock.h"

namespace vanta {
namespace {

// Beyond these distances it is put in its place at once.
constexpr float Nearest = 0.01f;
constexpr float Farthest = 30;

// 99% of a turn are made in half a second.
float TurnShare(float seconds) {
    // At 0.5 s the exponent is ln 0.01, which leaves 0.01 of the turn and gives a share of 0.99.
    // At 0.25 s the share is 0.9, and two such steps leave 0.1 * 0.1 = 0.01 again, so the turn
    // takes equally long at any frame rate.
    return 1 - std::exp(std::log(0.01f) * seconds / 0.5f);
}

}

// Loco is there at once, but the object may lag behind: with a _lerpVelocity above 0 it covers
// only a part of the gap in each update.
void ZoneCharacter::SetPosition(Vector3 position) {
    Loco.SetPosition(position);
    UpdateTransform(true);
}

void ZoneCharacter::SetPosition(Vector3 position, Vector3 forward) {
    Loco.SetPosition(position, forward);
    UpdateTransform(true);
}

void ZoneCharacter::SetRotation(Vector3 direction, bool force) {
    Loco.SetForward(direction);
    // A zero vector gives no direction to look in. Without force the object turns bit by bit in
    // UpdateTransform.
    if (force && direction != Vector3()) Object().SetRotation(Quaternion::Look(direction));
}

void ZoneCharacter::UpdateTransform(bool lerp) {
    if (!Object().IsActive()) return;
    Vector2 shown = ToVector2(Object().Position());
    // A position that is not finite is replaced by the one shown, before it can reach the object
    // through the steps below.
    if (!IsFinite(Loco.Position())) return Loco.SetPosition(ToVector3(shown));

    Vector2 target = Loco.Position2D();
    Quaternion rotation = Quaternion::About({0, 1, 0}, GetAngle(Loco.Forward()));
    float distance = (target - shown).Length();
    if (lerp && _lerpVelocity > 0) {
        // A _lerpVelocity of 10 and a frame of 0.02 s give 0.2, a fifth of the gap. The limit of 1
        // keeps a long frame from shooting past the target.
        float share = std::min(_lerpVelocity * Clock::SmoothedFrameTime(), 1.0f);
        if (distance > Nearest && distance < Farthest) target = Lerp(shown, target, share);
        rotation = Slerp(Object().Rotation(), rotation, TurnShare(Clock::FrameTime()));
    }
    // Looking for the ground is the dear part, and most characters stand still.
    if (!lerp || distance > 1e-5f) PutOnGround(target);
    // Set even when the place is unchanged, so that a character can turn on the spot.
    Object().SetRotation(rotation);
}

// Searches the ground even under a character that stands still, for which UpdateTransform skips
// the search.
void ZoneCharacter::RecalculateGroundPosition() {
    PutOnGround(ToVector2(Object().Position()));
}

void ZoneCharacter::PutOnGround(Vector2 point) {
    TroskUtil::Ground ground = TroskUtil::GetGroundToWalkOn(ToVector3(point));
    Object().SetPosition(ground.position);
    _groundNormal = ground.normal;
}

bool ZoneCharacter::MoveDest(Vector3 destination, ePathfindMethod pathType) {
    // Both are kept even if the move fails, because ResumeMoveDest starts again from them.
    _currentPathMethod = pathType;
    _pathDestination = destination;
    // One that is newly created is put at its destination instead of walking there. False then
    // means that no walk began, not that it stayed where it was.
    if (_createdNew && pathType != ePathfindMethod::Directional) {
        SetPosition(destination);
        return false;
    }
    ePathfindResult result = ePathfindResult::Fail;
    if (pathType == ePathfindMethod::Directional) result = Loco.MoveDirectional(destination);
    if (pathType == ePathfindMethod::PathFindByLinePath) result = Loco.MoveLinePath(destination);
    if (pathType == ePathfindMethod::PathFind) result = Loco.MovePath(destination);
    if (result != ePathfindResult::Success) return false;
    // It may be there already.
    AnimateMove(Loco.IsStop() ? 0 : GetRunSpeed());
    return true;
}

void ZoneCharacter::ResumeMoveDest() {
    // One that stands still must be left alone, or it would set out again for an old destination.
    if (Loco.IsStop()) return;
    Loco.Stop();
    MoveDest(_pathDestination, _currentPathMethod);
}

void ZoneCharacter::UpdateLocomotion() {
    // A skill that holds the character doesn't stop Loco; it only isn't advanced, so an unfinished
    // path can go on afterwards.
    if (!HasLoadLevel(eLoadLevelFlag::UpdateLocomotion) || IsHeldBySkill()) return;
    Locomotion::Characters others;
    // For everyone else, and during the tutorial, the list stays empty.
    if (IsMyPC && TutorialContents::IsCompletedTutorial()) others = ZoneObjectManager::Instance().ChracterAiList();
    Loco.Update(Clock::SmoothedFrameTime(), others);
    AnimateMove(Loco.IsStop() ? 0 : GetRunSpeed());
}

void ZoneCharacter::ShowLocomotion() {
    // Drops have negative ids and are left out, as is an object whose id is 0.
    if (zId > 0 && HasLoadLevel(eLoadLevelFlag::UpdateLocomotion) && !IsHeldBySkill()) UpdateTransform(true);
}

bool ZoneCharacter::IsHeldBySkill() const {
    const ActionChart* chart = IsMyPC && CharacterControl() ? CharacterControl()->GetCurrentChart() : nullptr;
    // What follows a skill, such as standing idle, is marked as a part of it.
    return chart && chart->IsSkillAction && !chart->IsBreakableAction && !chart->IsAttackMove;
}

}
