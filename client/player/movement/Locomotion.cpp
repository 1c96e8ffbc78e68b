/*
 * Moves one character over the ground and tells others where it is going. A move request finds a
 * path and hands it to _basePathSimulator; Update then advances along it each frame and notifies,
 * until arrival calls Stop. The searches share two temporary buffers and are limited by the areas
 * that _authBit permits. Init must come first, as it resets the whole object.
 */
#include "client/player/movement/Locomotion.h"

#include "client/core/util/ProjectExtension.h"
#include "client/player/movement/VantaMath.h"
#include "client/player/navigation/PathfindManager.h"

namespace vanta {
namespace {

// How far ahead the server is told where a character goes, in seconds.
constexpr float Foresight = 0.3f;

// Walks off whole segments until the rest fits into one. On (0,0), (3,0), (3,4) a distance of 5
// leaves 2 for the second segment and gives (3,2). Beyond the end it is the last point, so the
// path must not be empty.
Vector2 PointOnPath(const std::vector<Vector2>& path, float distance) {
    for (size_t i = 0; i + 1 < path.size(); ++i) {
        float length = (path[i + 1] - path[i]).Length();
        if (distance <= length) return Lerp(path[i], path[i + 1], distance / length);
        distance -= length;
    }
    return path.back();
}

// A path turns at corners of the ground. Who stands right there, or goes along the edge between two of them, might be
// taken for standing on what begins there: a cliff, or the other bank.
void KeepOffCorners(std::vector<Vector2>& path) {
    constexpr float Distance = 0.01f;
    for (size_t i = 1; i + 1 < path.size(); ++i) {
        // The sum of the directions to both neighbours points into the bend, and the point is
        // moved the other way. On (0,0), (1,0), (1,1) the middle one goes to about (1.007,
        // -0.007). The first and last points stay as they are.
        Vector2 inwards = (path[i - 1] - path[i]).Normalized() + (path[i + 1] - path[i]).Normalized();
        path[i] -= inwards.Normalized() * Distance;
    }
}

}

void Locomotion::Init(float radius, Vector3 position, Vector3 forward, float speed) {
    *this = {};
    Speed = speed;
    Radius = radius;
    SetPosition(position, forward);
}

void Locomotion::SetSimulate(bool simulate) {
    _simulate = simulate;
    // The two modes advance a move differently, so a running one is ended rather than carried
    // over.
    Stop();
}

void Locomotion::SetPosition(Vector3 position) {
    _position = ToVector2(position);
    Stop();
}

void Locomotion::SetPosition(Vector3 position, Vector3 forward) {
    SetForward(forward);
    SetPosition(position);
}

ePathfindResult Locomotion::MovePath(Vector3 destination) {
    return StartMove(destination, eMoveMethod::Normal);
}

ePathfindResult Locomotion::MoveLinePath(Vector3 destination) {
    return StartMove(destination, eMoveMethod::AutoLong);
}

ePathfindResult Locomotion::MoveDirectional(Vector3 direction) {
    NNInfo start = NNPosition();
    if (!start.HasNode()) return ePathfindResult::InvalidStartPos;
    ePathfindResult result = PathfindManager::Instance().CalculateStraightPath(
        start, Position() + direction, _authBit, _temporaryClampPosition, ePathSlideType::Slide, PathMove::walk);
    // Whatever IsOK accepts is enough here, and is reported as Success; StartMove insists on
    // Success itself.
    if (!IsOK(result)) return result;
    _basePathSimulator.SetPath(_temporaryClampPosition, Speed);
    _state = eMoveType::Move;
    _method = eMoveMethod::Directional;
    // This is the point asked for, not the end of the path, which may have slid along an edge.
    _destination = _position + ToVector2(direction);
    _detourDirectivity = eDirectivity::None;
    return ePathfindResult::Success;
}

void Locomotion::Stop(bool forceNotify) {
    // Remembered before the state is overwritten, so that stopping a character that already stands
    // notifies nobody.
    bool wasMoving = IsMoving();
    _state = eMoveType::Stop;
    _isHeldUp = false;
    // One that stands has its own position as its destination. StartMove relies on this to answer
    // a request for the present place without a search.
    _destination = _detourDest = _position;
    _nnDest.clampedPosition = Position();
    _basePathSimulator.Clear();
    if (wasMoving && forceNotify) Notify(true);
}

void Locomotion::Update(float seconds, Characters nearCharacters) {
    if (IsStop()) {
        _isSqueezing = false;
        return BeginProgressCheck();
    }
    Vector2 before = _position;
    // Without simulation the path is followed exactly, and the characters nearby play no part.
    if (!_simulate) {
        FollowPath(seconds);
    } else if (_method == eMoveMethod::Directional) {
        UpdateSimulateDirection(seconds, nearCharacters);
    } else {
        UpdateSimulate(seconds, nearCharacters);
    }
    // A step may have ended the move. FollowPath has then already sent the forced notice through
    // Stop, and another would follow it.
    if (IsStop()) return;
    // No progress during a move counts as held up, and GetMoveDestZelkPosition then reports the
    // present place instead of one ahead.
    _isHeldUp = Equal(_position, before);
    Notify(false);
}

ZelkPositionPacket Locomotion::GetZelkPosition() const {
    return {Position(), GetAngle(_forward)};
}

ZelkPositionPacket Locomotion::GetMoveDestZelkPosition() {
    if (IsStop() || _isHeldUp || Speed == 0) return GetZelkPosition();
    Vector2 next = _basePathSimulator.GetNextPosition(Foresight);
    PathfindManager& pathfind = PathfindManager::Instance();
    if (pathfind.HasMesh()) {
        // The point ahead is searched for anew from the present position. This overwrites
        // _temporaryClampPosition, which the move requests use as well.
        pathfind.CalculatePath(NNPosition(), MakeNNInfo(next), _authBit, _temporaryClampPosition);
        const std::vector<Vector2>& path = _temporaryClampPosition;
        // At speed 5 the point lies 1.5 along the path. A first segment without length gives no
        // direction, so the facing serves instead.
        if (path.size() > 1) next = path[0] == path[1] ? _position + _forward : PointOnPath(path, Speed * Foresight);
        // Around a corner the straight distance is shorter than the path, so it is stretched back.
        // With a right-angled turn after 1, the point (1, 0.5) is only about 1.12 away and is
        // moved out to 1.5.
        next = _position + (next - _position).Normalized() * Speed * Foresight;
    }
    return {ToVector3(next), GetAngle(_forward)};
}

ZelkPositionPacket Locomotion::GetMoveDestZelkPosition(const ZelkPositionPacket& from, float seconds) const {
    return {from.Position() + Velocity() * seconds, GetAngle(_forward)};
}

void Locomotion::SetAuth(int authAreaId, bool permit) {
    // Area 0 has no bit to set, since CheckAuth lets everyone into it. The others use the bit of
    // their own number: area 3 is the value 8.
    if (authAreaId < 1 || authAreaId > 63) return;
    uint64_t bit = uint64_t{1} << authAreaId;
    _authBit = permit ? _authBit | bit : _authBit & ~bit;
}

bool Locomotion::CheckAuth(int authAreaId) const {
    return authAreaId == 0 || (_authBit >> (authAreaId & 63) & 1) != 0;
}

NNInfo Locomotion::MakeNNInfo(Vector2 point) const {
    NNInfo nearest;
    // Only permitted areas count. The callers that start a move check HasNode on the result before
    // they use it.
    PathfindManager::Instance().GetNearest(ToVector3(point), nearest, _authBit);
    return nearest;
}

void Locomotion::Face(Vector2 direction) {
    Vector2 forward = direction.Normalized();
    // A step without length keeps the old facing.
    if (forward != Vector2{}) _forward = forward;
}

ePathfindResult Locomotion::StartMove(Vector3 destination, eMoveMethod method) {
    constexpr float SamePlace = 0.001f;
    Vector2 point = ToVector2(destination);
    // Repeating an order for nearly the same destination keeps the running path instead of
    // searching again.
    if (VantaMath::AbsSq(point - _destination) < SamePlace) return ePathfindResult::Success;
    NNInfo start = NNPosition();
    if (!start.HasNode()) return ePathfindResult::InvalidStartPos;
    NNInfo end = MakeNNInfo(point);
    if (!end.HasNode()) return ePathfindResult::InvalidEndPos;
    ePathfindResult result = FindPath(start, end, method);
    // Nothing of the old move has been changed up to here, so after a failed request it simply
    // goes on.
    if (result != ePathfindResult::Success) return result;

    _state = eMoveType::Move;
    _method = method;
    _destination = point;
    _nnDest = end;
    // A long move keeps the side of its detour and its check time across a new request; a normal
    // one starts afresh.
    if (method == eMoveMethod::Normal) {
        _detourDirectivity = eDirectivity::None;
        _occupyCheckTime = 0;
    }
    return ePathfindResult::Success;
}

ePathfindResult Locomotion::FindPath(const NNInfo& start, const NNInfo& end, eMoveMethod method) {
    PathfindManager& pathfind = PathfindManager::Instance();
    ePathfindResult result;
    if (method == eMoveMethod::AutoLong) {
        // This search yields nodes with their positions. Only the clamped positions are kept, so
        // that both kinds of path go on in the same form.
        result = pathfind.CalculatePathByLinePath(start, end, _authBit, _temporaryPath);
        _temporaryClampPosition.clear();
        for (const NNInfo& point : _temporaryPath) {
            _temporaryClampPosition.push_back(ToVector2(point.clampedPosition));
        }
    } else {
        result = pathfind.CalculatePath(start, end, _authBit, _temporaryClampPosition);
    }
    if (result != ePathfindResult::Success) return result;
    KeepOffCorners(_temporaryClampPosition);
    _basePathSimulator.SetPath(_temporaryClampPosition, Speed);
    SetChangedPathFlag(true);
    return ePathfindResult::Success;
}

void Locomotion::FollowPath(float seconds) {
    bool hasArrived = _basePathSimulator.UpdatePosition(seconds);
    // Position and facing must be taken over before Stop, which clears the simulator and makes
    // _position the destination.
    _position = _basePathSimulator.Position();
    Face(_basePathSimulator.StepForward());
    if (hasArrived) Stop(true);
}

void Locomotion::Notify(bool force) {
    if (notify) notify(*this, force);
}

}
