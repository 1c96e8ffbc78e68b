// How the player's own character walks around others.

#include <algorithm>
#include <array>
#include <cmath>
#include <optional>

#include "client/core/util/ProjectExtension.h"
#include "client/player/movement/ICharacterAi.h"
#include "client/player/movement/VantaMath.h"
#include "client/player/navigation/PathfindManager.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

// How far it looks ahead on its path.
constexpr float AvoidanceDistance = 3;
// Compared with squared lengths, so it stands for 0.00001 units.
constexpr float TooClose = 1e-10f;
// Two characters touch if the gap between them is smaller.
constexpr float TouchGap = 0.05f;

// Whether the destination lies to the left of the line from the source to one who is in the way.
bool AvoidLeft(Vector2 source, Vector2 destination, Vector2 pivot) {
    // With the destination exactly behind the other one the product is 0, which means the right
    // side.
    return Dot(Left(pivot - source), destination - source) > 0;
}

// Where a circle just fits in beside another one, on the line from that to `towards`.
Vector2 PlaceBeside(const Locomotion& other, float radius, Vector2 towards) {
    // Keeps the place outside the sum of both radii, which FreeDestination tests, so the same
    // neighbour does not count as standing on it.
    constexpr float Gap = 0.05f;
    return other.Position2D() + (towards - other.Position2D()).Normalized() * (radius + other.Radius + Gap);
}

// Where a circle just fits in between two others, on the side that is nearer to the destination, or the destination
// if they leave room for it.
Vector2 PlaceBetween(const Locomotion& first, const Locomotion& second, float radius, Vector2 destination) {
    constexpr float Gap = 0.1f;
    Vector2 way = second.Position2D() - first.Position2D();
    // The middle of the gap between the circles, not between their centres. With radii of 0.5 and
    // centres 1.2 apart it is 0.5 + 0.2 / 2 = 0.6 from the first.
    float toMiddle = first.Radius + (way.Length() - first.Radius - second.Radius) / 2;
    float reach = first.Radius + radius;
    // By Pythagoras, the square of how far off the line the centre touches the first circle. In
    // the same example, with a radius of 0.5, that is 1 - 0.36 = 0.64, so the place is 0.8 + 0.1
    // units aside.
    float aside = reach * reach - toMiddle * toMiddle;
    if (aside <= 0) return destination;
    Vector2 direction = way.Normalized();
    Vector2 middle = first.Position2D() + direction * toMiddle;
    Vector2 offset = Right(direction) * (std::sqrt(aside) + Gap);
    bool rightIsNearer =
        VantaMath::AbsSq(middle + offset - destination) < VantaMath::AbsSq(middle - offset - destination);
    return rightIsNearer ? middle + offset : middle - offset;
}

}

// Leaves those it has found in _tempCollisionTargets, the nearest first. Callers may read front()
// only after it has returned true, and each call overwrites what the last one found.
bool Locomotion::HasCollision(Vector2 nextPosition, Characters characters, const Locomotion* except, SameWay sameWay) {
    _tempCollisionTargets.clear();
    for (const Ref<ICharacterAi>& character : characters) {
        if (!character || !character->Loco.Collsion || &character->Loco == except) continue;
        const Locomotion& other = character->Loco;
        Vector2 away = other._position - _position;
        // This excludes the character itself.
        if (Dot(nextPosition - _position, away) <= 0) continue;
        float reach = other.Radius + Breadth();
        if (VantaMath::DistSqPointLineSegment(_position, nextPosition, other._position) > reach * reach) continue;
        // The same way means less than 90 degrees between the two directions.
        if (sameWay == SameWay::Passes && other.IsMoving() && Dot(_forward, other._forward) > 0) continue;
        _tempCollisionTargets.push_back({&other, away.Length() - reach});
    }
    std::ranges::sort(_tempCollisionTargets, {}, &CollisionTarget::gap);
    return !_tempCollisionTargets.empty();
}

// If someone else is in the way of the new point, it goes around that one from the same position,
// trying the same side first. Once the count is used up, the point is returned without a look at
// who is in its way.
eDirectivity Locomotion::RecursiveGetNewPosition(const Locomotion& nearest, Vector2 destination, Characters characters,
                                                 eDirectivity side, Vector2& newDestination, int recursiveCount) {
    if (side == eDirectivity::None) {
        side = AvoidLeft(_position, destination, nearest._position) ? eDirectivity::Left : eDirectivity::Right;
    }
    bool left = side == eDirectivity::Left;
    float distance = (destination - _position).Length();
    if (!GetAvoidPosition(nearest, left, distance, newDestination) &&
        !GetAvoidPosition(nearest, !left, distance, newDestination)) {
        return eDirectivity::Wait;
    }
    if (recursiveCount <= 0 || !HasCollision(newDestination, characters, nullptr, SameWay::Passes)) return side;
    return RecursiveGetNewPosition(*_tempCollisionTargets.front().other, newDestination, characters, side,
                                   newDestination, recursiveCount - 1);
}

bool Locomotion::GetDirectionMovePosition(Vector2 nextPosition, Characters characters, bool left, float moveDistance,
                                          Vector2& newDestination) {
    if (!HasCollision(nextPosition, characters, nullptr, SameWay::Blocks)) return false;
    Vector2 push;
    if (const CollisionTarget* apart = NearestApart()) push = (_position - apart->other->_position) * apart->gap;
    // The push stays zero if all who were found overlap or touch it. Then it goes around the first
    // of them.
    if (Equal(push, {})) {
        return GetAvoidPosition(*_tempCollisionTargets.front().other, left, moveDistance, newDestination);
    }
    newDestination = _position + push;
    ePathfindResult result = WalkStraight(newDestination);
    return IsOK(result);
}

const Locomotion::CollisionTarget* Locomotion::NearestApart() const {
    return FindIf(_tempCollisionTargets, [](auto& other) { return other.gap > 0; });
}

// Makes at most one step in each call. The order matters: the destination is settled first, then
// an open detour is walked and the path is searched from the new position, and only after that
// does it look ahead.
void Locomotion::UpdateSimulate(float seconds, Characters characters) {
    CheckProgress(seconds);
    if (ChangeDestination(seconds, characters) && !FindPathAgain()) return;
    bool isOnDetour = IsOnDetour();
    // While it waits, the point is where it stands, so nobody is in the way and the step has no
    // length. That still counts as moved, so a detour found after a wait begins with the next
    // call.
    bool hasMoved = isOnDetour && !HasCollision(_detourDest, characters, nullptr, SameWay::Passes);
    if (hasMoved) StepTo(_detourDest, seconds);
    if (isOnDetour && !FindPathAgain()) return;

    // This goes straight on even where the path turns, so the gap is compared with the way to the
    // corner: at speed 4 with 0.5 seconds left, someone 2.5 units off does not count.
    Vector2 ahead = _basePathSimulator.GetForwardPosition(AvoidanceDistance);
    // Who is farther off than the next corner may not be in the way any more after it.
    if (!HasCollision(ahead, characters, nullptr, SameWay::Passes) ||
        _tempCollisionTargets.front().gap > _basePathSimulator.RemainsStepTime() * Speed) {
        if (!isOnDetour) return FollowPath(seconds);
        // The path goes on with the next call, as this one may have made its step already.
        _detourDirectivity = eDirectivity::None;
        return;
    }
    // A copy, since the searches in FindDetour refill the list.
    CollisionTarget nearest = _tempCollisionTargets.front();
    // It does not squeeze in among those who stand there.
    float gap = nearest.gap - (Radius - Breadth());
    // While it squeezes, HasCollision leaves out its own radius, which is therefore taken off
    // above: with radii of 0.5 and centres 1.02 apart, 0.52 becomes 0.02, and that is a touch.
    if (gap < TouchGap && IsEndTakenBy(*nearest.other)) return Stop(true);

    // A side once chosen is kept while the detour lasts. Choosing anew in each step could send it
    // to and fro.
    bool isUndecided = _detourDirectivity == eDirectivity::None || _detourDirectivity == eDirectivity::Wait;
    bool left =
        isUndecided ? AvoidLeft(_position, ahead, nearest.other->_position) : _detourDirectivity == eDirectivity::Left;
    _detourDirectivity = FindDetour(nearest, left, characters);
    if (_detourDirectivity == eDirectivity::Wait) {
        // Here, and not where an earlier detour led.
        _detourDest = _position;
    } else if (!hasMoved) {
        StepTo(_detourDest, seconds);
    }
}

// Takes the straight distance since the last check, so walking to and fro does not count. At speed
// 4 it must have got 2 units away, or it begins to squeeze. The next check ends the squeezing in
// either case.
void Locomotion::CheckProgress(float seconds) {
    constexpr float CheckInterval = 1;
    // Of the way that it makes when nobody is near.
    constexpr float LeastShare = 0.5f;
    _sinceProgressCheck += seconds;
    if (_sinceProgressCheck < CheckInterval) return;
    bool getsOn = (_position - _checkedPosition).Length() >= LeastShare * Speed * CheckInterval;
    _isSqueezing = !getsOn && !_isSqueezing;
    BeginProgressCheck();
}

void Locomotion::BeginProgressCheck() {
    _sinceProgressCheck = 0;
    _checkedPosition = _position;
}

// Reads _nnDest, so a change of destination has to come before it.
bool Locomotion::FindPathAgain() {
    return FindPath(NNPosition(), _nnDest, _method) == ePathfindResult::Success;
}

void Locomotion::StepTo(Vector2 point, float seconds) {
    Vector2 way = point - _position;
    Face(way);
    // The last step ends on the point and not beyond it.
    _position += way.Normalized() * std::min(Speed * seconds, way.Length());
}

// Starts each time from _destination, which it leaves as it is, and moves only _nnDest. Once the
// others have gone, it therefore heads for the original place again.
bool Locomotion::ChangeDestination(float seconds, Characters characters) {
    constexpr float CheckInterval = 1;
    _occupyCheckTime -= seconds;
    if (_occupyCheckTime >= 0) return false;
    _occupyCheckTime = CheckInterval;
    NNInfo destination = MakeNNInfo(FreeDestination(characters));
    if (!destination.HasNode() || Equal(destination.clampedPosition, _nnDest.clampedPosition)) return false;
    _nnDest = destination;
    return true;
}

Vector2 Locomotion::FreeDestination(Characters characters) const {
    const Locomotion* first = nullptr;
    const Locomotion* second = nullptr;
    for (const Ref<ICharacterAi>& character : characters) {
        if (!character || character->IsFixedObject || &character->Loco == this) continue;
        const Locomotion& other = character->Loco;
        float reach = Radius + other.Radius;
        if (VantaMath::AbsSq(other._position - _destination) >= reach * reach) continue;
        // There is no getting in between three.
        if (second) return _destination;
        (first ? second : first) = &other;
    }
    if (!first) return _destination;
    // Two on the very same spot have no line between them, so they count as one.
    if (second && second->_position != first->_position) return PlaceBetween(*first, *second, Radius, _destination);
    // From the middle of the other one no direction leads to the destination, so it takes the side
    // on which it is itself.
    bool isInMiddle = Equal(first->_position, _destination, 0.01f);
    return PlaceBeside(*first, Radius, isInMiddle ? _position : _destination);
}

// Tries up to five sidesteps of 6 units, then two as short as its own radius. Each attempt goes
// around whoever blocked the last one, on the same side. A wall that leaves too little room turns
// it to the other side once; the second time it waits.
eDirectivity Locomotion::FindDetour(const CollisionTarget& nearest, bool left, Characters characters) {
    constexpr int AvoidCount = 5;
    struct Search {
        int attempts;
        float distance;
    };
    bool hasTurned = false;
    for (Search search : {Search{AvoidCount, AvoidanceDistance * 2}, Search{AvoidCount / 2, Radius}}) {
        const Locomotion* target = nearest.other;
        for (int i = 0; i < search.attempts; ++i) {
            Vector2 candidate;
            bool isReached = GetAvoidPosition(*target, left, search.distance, candidate);
            if (!isReached && !IsWideDetour(nearest, candidate)) {
                if (hasTurned) return eDirectivity::Wait;
                left = !left;
                hasTurned = true;
                i = 0;
                continue;
            }
            // The one it walks around is left out, as the way passes close by that circle on
            // purpose.
            if (!HasCollision(candidate, characters, target, SameWay::Passes)) {
                _detourDest = candidate;
                return left ? eDirectivity::Left : eDirectivity::Right;
            }
            target = _tempCollisionTargets.front().other;
        }
    }
    return eDirectivity::Wait;
}

// Whether somebody stands on the end of the last leg. There is no getting closer to it then.
bool Locomotion::IsEndTakenBy(const Locomotion& other) const {
    // Step 1 is the end of this segment. Without a step 2 that is the end of the path.
    bool isOnLastLeg = !_basePathSimulator.NextEndPos(2);
    float distance = (other._position - _basePathSimulator.Destination()).Length();
    return isOnLastLeg && other.IsStop() && distance < Radius + other.Radius;
}

// Whether a sidestep that a wall cuts short is still worth it. Who touches the other already has to get beside it, or
// would step to and fro.
bool Locomotion::IsWideDetour(const CollisionTarget& nearest, Vector2 point) const {
    if ((point - _position).Length() < Radius) return false;
    Vector2 aside = Left(_basePathSimulator.StepForward());
    float reach = Breadth() + nearest.other->Radius;
    // Measured across the path: with radii of 0.5 the point has to lie at least 1 unit to either
    // side of the other's centre.
    return nearest.gap >= TouchGap || std::abs(Dot(point - nearest.other->_position, aside)) >= reach;
}

bool Locomotion::GetAvoidPosition(const Locomotion& nearest, bool left, float moveDistance, Vector2& newDestination) {
    newDestination = _position;
    Vector2 detour = VantaMath::DetourPoint(_position, Breadth(), nearest._position, nearest.Radius, left);
    Vector2 way = detour - _position;
    // DetourPoint returns the other's position if both stand on one spot, and that gives no
    // direction.
    if (VantaMath::AbsSq(way) < TooClose) return false;
    // A positive distance keeps only the direction of the detour point, so the way may lead well
    // past the other one.
    newDestination = moveDistance > 0 ? _position + way.Normalized() * moveDistance : detour;
    return WalkStraight(newDestination) == ePathfindResult::Success;
}

ePathfindResult Locomotion::WalkStraight(Vector2& destination) const {
    NNInfo start = NNPosition();
    NNInfo reached;
    ePathfindResult result = PathfindManager::Instance().GetStraightEndPosition(start, ToVector3(destination), _authBit,
                                                                                PathMove::walk, reached);
    // After a failure the point is its own position, so whoever goes there stays in place.
    destination = IsOK(result) ? ToVector2(reached.clampedPosition) : _position;
    return result;
}

// The simulator moves first, as if nobody were there, and its position is only a proposal. What
// others leave of it becomes the real step.
void Locomotion::UpdateSimulateDirection(float seconds, Characters characters) {
    CheckProgress(seconds);
    _basePathSimulator.UpdatePosition(seconds);
    Vector2 next = _basePathSimulator.Position();
    Vector2 step = next - _position;
    bool isBlocked = HasCollision(next, characters, nullptr, SameWay::Blocks);
    // PassOthers may have changed the point before it failed, so it is set back.
    if (isBlocked && !PassOthers(next, characters)) next = _position;
    // An evading step is no faster than any other.
    Vector2 way = next - _position;
    if (way.Length() > Speed * seconds) next = _position + way.Normalized() * Speed * seconds;
    Face(next == _position ? step : way);
    _position = next;
    if (isBlocked) {
        // From here it goes on to where it was going.
        Vector2 goal = _basePathSimulator.Destination();
        WalkStraight(goal);
        // The simulator knows nothing of the evasion, so it gets a new path from the real
        // position.
        _basePathSimulator.SetPath(std::array{_position, goal}, Speed);
    }
}

// Call it only right after HasCollision has returned true, as it begins with the first one found
// there.
bool Locomotion::PassOthers(Vector2& next, Characters characters) {
    const Locomotion& nearest = *_tempCollisionTargets.front().other;
    bool left = AvoidLeft(_position, next, nearest._position);
    bool isReached = GetAvoidPosition(nearest, left, (next - _position).Length(), next);
    // A way that a wall cuts short is good enough here, as long as some of it is left.
    if (!isReached && VantaMath::AbsSq(next - _position) < TooClose) return false;
    if (!HasCollision(next, characters, &nearest, SameWay::Blocks)) return true;
    const Locomotion& second = *_tempCollisionTargets.front().other;
    // Goes on only until it touches the second one. If it overlaps that one already there is no
    // such point, and the step is given up.
    std::optional<Vector2> touch = VantaMath::MoveCircle(_position, next, second._position, second.Radius + Radius);
    if (touch) next = *touch;
    return touch.has_value();
}

}
