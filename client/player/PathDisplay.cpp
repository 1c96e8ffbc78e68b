/*
 * Lays a trail of points from the walker to the destination and shows markers on the next few.
 * DrawPath loads the effects, has CreatePathPoint lay the points, then calls FollowWalker until
 * the trail is nearly used up, and hides everything. _startPoint is the walker's place in
 * _pathPoints, and markers are shown only beyond it. Markers taken off points wait in _objectPool
 * for the next point that needs one.
 */
#include "client/player/PathDisplay.h"

#include <algorithm>
#include <utility>

#include "client/core/util/Ground.h"
#include "client/core/util/Vectors.h"
#include "client/player/navigation/PathfindManager.h"
#include "client/zone/objects/ZoneCharacter.h"
#include "engine/content/Content.h"

namespace vanta {

REGISTER_KIND(PathDisplay);

void PathDisplay::Show(Ref<ZoneCharacter> walker, Vector3 dest) {
    _walker = walker;
    _dest = dest;
    StartRoutine(_coDrawPath, DrawPath());
}

void PathDisplay::Hide() {
    _coDrawPath.Stop();
    _walker = nullptr;
    ClearAllEffects();
}

Routine PathDisplay::DrawPath() {
    // The templates are loaded once for the component. The path is laid only afterwards, so it
    // starts where the walker is by then.
    if (!_areEffectsLoaded) {
        _movePointEffect = co_await Content::Instance().Load<Template>("Util/MovePoint.prefab");
        _endPointEffect = co_await Content::Instance().Load<Template>("Util/MoveEndPoint.prefab");
        _areEffectsLoaded = true;
    }
    if (enableShowPath && CreatePathPoint()) {
        while (FollowWalker()) co_await Seconds(updateTimer);
    }
    Hide();
}

bool PathDisplay::CreatePathPoint() {
    // Cleared first, so that a failure below leaves no points, which FollowWalker takes for the
    // end of the trail.
    ClearAllEffects();
    if (!_walker) return false;
    const Locomotion& loco = _walker->Loco;
    NNInfo start = loco.NNPosition();
    NNInfo end = loco.MakeNNInfo(ToVector2(_dest));
    if (!start.HasNode() || !end.HasNode()) return false;
    std::vector<NNInfo> corners;
    ePathfindResult result = PathfindManager::Instance().CalculatePathByLinePath(start, end, loco.AuthBit(), corners);
    if (result != ePathfindResult::Success || corners.empty()) return false;

    // From the destination back, so that the markers do not move when the trail is laid again.
    _pathPoints.push_back({corners.back().clampedPosition});
    // How far along the current leg the last marker lies. It is carried over corners: with steps
    // of 1.5 and legs of 4 and 2, the first leg gets markers at 1.5 and 3, and distance becomes
    // -1. The second then gets one at 0.5, again 1.5 from the last along the path. A leg without
    // length gets none, so nothing is divided by 0.
    float distance = 0;
    for (size_t i = corners.size() - 1; i > 0; --i) {
        Vector3 from = corners[i].clampedPosition;
        Vector3 way = corners[i - 1].clampedPosition - from;
        float length = way.Length();
        while (stepDist > 0 && distance + stepDist < length) {
            distance += stepDist;
            _pathPoints.push_back({from + way * (distance / length)});
        }
        distance -= length;
    }
    // From here on, index 0 is next to the walker and the last point is the destination.
    std::ranges::reverse(_pathPoints);
    return true;
}

bool PathDisplay::FollowWalker() {
    constexpr int MostSteps = 10;
    if (!_walker) return false;
    // One call looks only 10 points ahead or back, so a walker who has moved farther is caught up
    // with in several calls.
    for (int i = 0; i < MostSteps && MoveNextStep() != 0; ++i) {
    }
    int first = _startPoint + 1;
    // Of 20 points, the trail ends once the walker is at index 17, two points short of the last. A
    // trail of three points or fewer ends at once, and so does an empty one, as the size is signed
    // here.
    if (first >= std::ssize(_pathPoints) - 2) return false;
    ReCalculatePoint(first);
    return true;
}

int PathDisplay::MoveNextStep() {
    constexpr int Range = 10;
    if (_pathPoints.empty()) return 0;
    auto distance = [this](int index) { return DistanceXZ(_walker->Loco.Position(), _pathPoints[index].position); };
    int nearest = _startPoint;
    int last = std::min(_startPoint + Range, static_cast<int>(_pathPoints.size()) - 1);
    for (int i = std::max(_startPoint - Range, 1); i <= last; ++i) {
        if (distance(i) < distance(nearest)) nearest = i;
    }
    if (distance(nearest) > recalcualteDist) {
        // The new trail starts again at index 0. The 0 returned ends the loop in FollowWalker,
        // which then goes by the new points.
        CreatePathPoint();
        return 0;
    }
    // The exchange yields the old index, so going from 4 to 7 returns 3.
    return nearest - std::exchange(_startPoint, nearest);
}

// Shows the points from first up to end. With first 5, nDrawPoint 10 and 40 points, these are 5 to
// 14. Removal comes before adding, so that markers just passed can be used ahead in the same call.
void PathDisplay::ReCalculatePoint(int first) {
    int count = static_cast<int>(_pathPoints.size());
    int end = std::min(first + std::max(nDrawPoint, 0), count);
    for (int i = 0; i < first; ++i) RemovePoint(i);
    for (int i = end; i < count; ++i) RemovePoint(i);
    for (int i = first; i < end; ++i) AddPoint(i);
}

void PathDisplay::AddPoint(int index) {
    // The last point has no next one to face, so it must not reach the code below.
    if (index == std::ssize(_pathPoints) - 1) return ShowLastPosition();
    Point& point = _pathPoints[index];
    if (point.marker) return;
    // Stays null while there is no template.
    point.marker = PopObject(point.position, _pathPoints[index + 1].position - point.position);
}

void PathDisplay::RemovePoint(int index) {
    if (index == std::ssize(_pathPoints) - 1 && _lastPositionEffect) _lastPositionEffect->SetActive(false);
    Ref<SceneObject> marker = std::exchange(_pathPoints[index].marker, nullptr);
    if (!marker) return;
    marker->SetActive(false);
    _objectPool.push_back(marker);
}

Ref<SceneObject> PathDisplay::PopObject(Vector3 position, Vector3 forward) {
    constexpr Vector3 AboveGround{0, 0.5f, 0};
    if (!_movePointEffect) return {};
    // A copy is made only when no used marker is left.
    if (_objectPool.empty()) _objectPool.push_back(SceneObject::Copy(_movePointEffect->Root(), &Object()));
    Ref<SceneObject> marker = _objectPool.back();
    _objectPool.pop_back();
    TroskUtil::Ground ground = TroskUtil::GetGround(position);
    marker->SetPosition(ground.position + AboveGround);
    // The double cross product takes out of the direction what points along the normal, so the
    // marker lies flat on a slope. On level ground, (1, 1, 0) becomes (1, 0, 0).
    marker->SetRotation(Quaternion::Look(Cross(ground.normal, Cross(forward, ground.normal)), ground.normal));
    marker->SetActive(true);
    return marker;
}

void PathDisplay::ShowLastPosition() {
    if (!_lastPositionEffect && _endPointEffect) {
        _lastPositionEffect = SceneObject::Copy(_endPointEffect->Root(), &Object());
        // Otherwise the check below would take the new copy for one already in place.
        _lastPositionEffect->SetActive(false);
    }
    if (!_lastPositionEffect || _lastPositionEffect->IsActiveSelf()) return;
    _lastPositionEffect->SetPosition(TroskUtil::GetGroundPosition(_pathPoints.back().position));
    _lastPositionEffect->SetRotation({});
    _lastPositionEffect->SetActive(true);
}

void PathDisplay::ClearAllEffects() {
    // The points must still be there, since RemovePoint hides the end effect only for the last
    // index.
    for (int i = 0; i < std::ssize(_pathPoints); ++i) RemovePoint(i);
    _pathPoints.clear();
    _startPoint = 0;
}

}
