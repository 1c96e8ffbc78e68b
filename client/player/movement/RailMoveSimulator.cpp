/*
 * Turns a path into a position over time. SetPath takes the points, UpdatePosition carries the
 * elapsed time from segment to segment, and the position is interpolated within the current one.
 * The time for a segment is worked out when it is first needed and kept in _pathTime under the
 * segment's index, so new points have to go through Begin, which empties it.
 */
#include "client/player/movement/RailMoveSimulator.h"

#include <algorithm>

namespace vanta {
namespace {

// A segment without length takes no time.
Vector2 PointOnStep(Vector2 start, Vector2 end, float elapsed, float time) {
    return time > 0 ? Lerp(start, end, std::min(elapsed / time, 1.0f)) : start;
}

}

void RailMoveSimulator::Clear() {
    _path.clear();
    _pathTime.clear();
    _stepIndex = 0;
    _stepStartPos = _stepEndPos = {};
    _stepTime = _stepElapsedTime = 0;
    _destination = _position;
}

bool RailMoveSimulator::SetPath(std::span<const Vector2> points, float speed) {
    if (points.size() < 2) return false;
    _path.assign(points.begin(), points.end());
    // Keeps TimeOf from dividing by 0.
    _speed = std::max(speed, 1.0f);
    _destination = _path.back();
    Begin();
    return true;
}

bool RailMoveSimulator::UpdatePosition(float seconds) {
    if (_path.empty()) return true;
    _stepElapsedTime += seconds;
    while (_stepElapsedTime > _stepTime) {
        // The elapsed time is left as it is, so later calls end here again.
        if (_stepIndex + 2 >= _path.size()) {
            _position = _destination;
            return true;
        }
        // What is left over counts for the next segment: 1.5 seconds on segments of 1 and 2
        // seconds leave 0.5 for the second.
        _stepElapsedTime -= _stepTime;
        BeginStep(_stepIndex + 1);
    }
    _position = PointOnStep(_stepStartPos, _stepEndPos, _stepElapsedTime, _stepTime);
    return false;
}

void RailMoveSimulator::UpdatePath(Vector2 start, float seconds) {
    if (UpdatePosition(seconds)) return Clear();
    // At least two points remain, as UpdatePosition does not go beyond the last segment.
    _path.erase(_path.begin(), _path.begin() + static_cast<std::ptrdiff_t>(_stepIndex));
    _path.front() = start;
    Begin();
}

Vector2 RailMoveSimulator::GetNextPosition(float seconds) {
    float elapsed = _stepElapsedTime + seconds;
    if (_path.empty()) return _position;
    if (elapsed <= _stepTime) return PointOnStep(_stepStartPos, _stepEndPos, elapsed, _stepTime);
    size_t step = _stepIndex;
    while (elapsed > TimeOf(step)) {
        elapsed -= TimeOf(step);
        if (++step + 1 >= _path.size()) return _destination;
    }
    return PointOnStep(_path[step], _path[step + 1], elapsed, TimeOf(step));
}

Vector2 RailMoveSimulator::GetForwardPosition(float maxDistance) const {
    // The time already spent on this segment is no longer ahead.
    float seconds = -_stepElapsedTime;
    for (size_t step = _stepIndex; step < _pathTime.size(); ++step) seconds += _pathTime[step];
    return _position + _forward * std::min(maxDistance, seconds * _speed);
}

std::optional<Vector2> RailMoveSimulator::NextEndPos(size_t step) const {
    if (_stepIndex + step >= _path.size()) return {};
    return _path[_stepIndex + step];
}

void RailMoveSimulator::Begin() {
    _pathTime.clear();
    _stepElapsedTime = 0;
    BeginStep(0);
    _position = _stepStartPos;
}

void RailMoveSimulator::BeginStep(size_t index) {
    _stepIndex = index;
    _stepStartPos = _path[index];
    _stepEndPos = _path[index + 1];
    _stepTime = TimeOf(index);
    _forward = (_stepEndPos - _stepStartPos).Normalized();
}

float RailMoveSimulator::TimeOf(size_t step) {
    // Ask for the steps in order: an index beyond the next missing entry would read past the end.
    if (step == _pathTime.size()) _pathTime.push_back((_path[step + 1] - _path[step]).Length() / _speed);
    return _pathTime[step];
}

}
