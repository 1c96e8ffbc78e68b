#pragma once

#include <cstdint>
#include <functional>
#include <span>
#include <vector>

#include "client/core/util/Vectors.h"
#include "client/navigation/NNInfo.h"
#include "client/player/movement/RailMoveSimulator.h"
#include "client/protocol/Position.h"
#include "client/protocol/enums/Movement.h"
#include "engine/object/Ref.h"

namespace vanta {

struct ICharacterAi;

// Where a character is on the ground, which way it faces, and how it gets from one place to another. Its object only
// follows. Others' characters keep to the path that was found for them. The player's own one is simulated: it looks
// ahead, walks around those who are in its way, squeezes past them if it does not get on otherwise, and stops beside
// whoever stands on its destination.
class Locomotion {
public:
    // Runs after each step of a move; `force` if that has ended.
    using LocomotionHandler = std::function<void(Locomotion&, bool force)>;
    // Those who may be in its way. It may be among them itself.
    using Characters = std::span<const Ref<ICharacterAi>>;
    // Whether one who walks the same way is in the way.
    enum class SameWay { Passes, Blocks };

    // In units per second, from the next path on.
    float Speed = 0;
    float Radius = 0;
    // Others walk around it.
    bool Collsion = true;
    // Only the player's own character has one.
    LocomotionHandler notify;

    // Forgets all that was before.
    void Init(float radius, Vector3 position, Vector3 forward, float speed);
    // These end a move.
    void SetSimulate(bool simulate);
    void SetPosition(Vector3 position);
    void SetPosition(Vector3 position, Vector3 forward);
    void SetPosition(const ZelkPositionPacket& place) { SetPosition(place.Position(), place.Forward()); }
    void SetForward(Vector3 direction) { Face(ToVector2(direction)); }

    // They begin a move on Success, and otherwise change nothing. For the place to which it walks already that is a
    // success, too.
    ePathfindResult MovePath(Vector3 destination);
    // Along the rails, for long ways.
    ePathfindResult MoveLinePath(Vector3 destination);
    // Straight on by this offset, or along what is in the way. It lasts until it is stopped.
    ePathfindResult MoveDirectional(Vector3 direction);
    // With `forceNotify` the listener hears of it, if there was a move.
    void Stop(bool forceNotify = false);
    void Update(float seconds, Characters nearCharacters);

    bool IsStop() const { return _state == eMoveType::Stop; }
    bool IsMoving() const { return _state == eMoveType::Move; }
    eMoveType GetState() const { return _state; }
    // The last step of the move has not got it anywhere: others, or walls, are in its way.
    bool IsHeldUp() const { return _isHeldUp; }
    // Others are in its way: it walks around them, or waits.
    bool IsOnDetour() const { return _detourDirectivity != eDirectivity::None; }
    // Of the last move.
    eMoveMethod GetMoveMethod() const { return _method; }
    // There is a new path since the flag was cleared. Only with a listener.
    bool IsChangedPath() const { return _isChangedPath; }
    void SetChangedPathFlag(bool isChanged) { _isChangedPath = isChanged && notify; }

    Vector3 Position() const { return ToVector3(_position); }
    Vector2 Position2D() const { return _position; }
    // Of length 1.
    Vector3 Forward() const { return ToVector3(_forward); }
    Vector2 Forward2D() const { return _forward; }
    Vector3 Velocity() const { return Forward() * Speed; }
    Vector2 Velocity2D() const { return Forward2D() * Speed; }
    // The position while it stands.
    Vector3 Destination() const { return _nnDest.clampedPosition; }
    const RailMoveSimulator& BasePathSimulator() const { return _basePathSimulator; }

    // For the server: where it is, where it will be in a moment, and where one would be who went on from there.
    ZelkPositionPacket GetZelkPosition() const;
    ZelkPositionPacket GetMoveDestZelkPosition();
    ZelkPositionPacket GetMoveDestZelkPosition(const ZelkPositionPacket& from, float seconds) const;

    // Opens or closes the gates of that number, from 1 to 63, for this character.
    void SetAuth(int authAreaId, bool permit);
    bool CheckAuth(int authAreaId) const;
    uint64_t AuthBit() const { return _authBit; }
    // The nearest point of the navigation mesh that it may enter. It has no node if there is none nearby.
    NNInfo MakeNNInfo(Vector2 point) const;
    NNInfo NNPosition() const { return MakeNNInfo(_position); }

    // Whether it would touch someone on the straight way there. `except` may be null.
    bool HasCollision(Vector2 nextPosition, Characters characters, const Locomotion* except, SameWay sameWay);
    // Two other searches for a way past others, which Update does not use. The first tries again up to `recursiveCount`
    // times when someone else is in the way; without a side to begin with it chooses one.
    eDirectivity RecursiveGetNewPosition(const Locomotion& nearest, Vector2 destination, Characters characters,
                                         eDirectivity side, Vector2& newDestination, int recursiveCount);
    // False if nobody is on the way there, or if walls leave no way around them.
    bool GetDirectionMovePosition(Vector2 nextPosition, Characters characters, bool left, float moveDistance,
                                  Vector2& newDestination);

private:
    struct CollisionTarget {
        const Locomotion* other;
        // Between the two; below 0 if they overlap.
        float gap;
    };

    void Face(Vector2 direction);
    ePathfindResult StartMove(Vector3 destination, eMoveMethod method);
    ePathfindResult FindPath(const NNInfo& start, const NNInfo& end, eMoveMethod method);
    void FollowPath(float seconds);
    void Notify(bool force);

    void UpdateSimulate(float seconds, Characters characters);
    // Whoever others keep from getting on squeezes past them for a second. If that does not help, it keeps its distance
    // again before the next attempt.
    void CheckProgress(float seconds);
    void BeginProgressCheck();
    // Of the room that others have to leave it.
    float Breadth() const { return _isSqueezing ? 0 : Radius; }
    bool FindPathAgain();
    void StepTo(Vector2 point, float seconds);
    // Whether it goes somewhere else now, since others stand on its destination.
    bool ChangeDestination(float seconds, Characters characters);
    Vector2 FreeDestination(Characters characters) const;
    // Sets the point to which the detour leads.
    eDirectivity FindDetour(const CollisionTarget& nearest, bool left, Characters characters);
    bool IsEndTakenBy(const Locomotion& other) const;
    bool IsWideDetour(const CollisionTarget& nearest, Vector2 point) const;
    // Sets the point even if a wall is in the way: as far as one gets.
    bool GetAvoidPosition(const Locomotion& nearest, bool left, float moveDistance, Vector2& newDestination);
    ePathfindResult WalkStraight(Vector2& destination) const;
    // Of those that HasCollision has found: the nearest that it does not overlap, or null.
    const CollisionTarget* NearestApart() const;

    void UpdateSimulateDirection(float seconds, Characters characters);
    // Changes the point to which this step leads. False if there is no way past them.
    bool PassOthers(Vector2& next, Characters characters);

    eMoveMethod _method = eMoveMethod::Stop;
    eMoveType _state = eMoveType::Stop;
    bool _isHeldUp = false;
    bool _isChangedPath = false;
    bool _simulate = false;
    uint64_t _authBit = ~uint64_t{0};

    Vector2 _position;
    Vector2 _forward;
    Vector2 _destination;
    NNInfo _nnDest;
    RailMoveSimulator _basePathSimulator;

    eDirectivity _detourDirectivity = eDirectivity::None;
    Vector2 _detourDest;
    bool _isSqueezing = false;
    // In seconds.
    float _sinceProgressCheck = 0;
    Vector2 _checkedPosition;
    // Until it looks again whether its destination is occupied, in seconds.
    float _occupyCheckTime = 0;

    // Reused, so that a step allocates nothing.
    std::vector<NNInfo> _temporaryPath;
    std::vector<Vector2> _temporaryClampPosition;
    std::vector<CollisionTarget> _tempCollisionTargets;
};

}
