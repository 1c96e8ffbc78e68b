#pragma once

#include <cstddef>
#include <optional>
#include <span>
#include <vector>

#include "client/Namespace.h"
#include "engine/base/Maths.h"

namespace vanta {

// Moves a point over the ground at constant speed, along straight segments from one point of a path to the next.
class RailMoveSimulator {
public:
    // Forgets the path. The point stays where it is.
    void Clear();
    // Puts the point at the start of a new path. False, and nothing changes, for fewer than two points. The speed is at
    // least 1 unit per second.
    bool SetPath(std::span<const Vector2> points, float speed);
    // True once the point is at the end, and from then on.
    bool UpdatePosition(float seconds);
    // Goes on for that time, and then replaces what is behind the point by `start`, where it is put.
    void UpdatePath(Vector2 start, float seconds);

    // Where it will be.
    Vector2 GetNextPosition(float seconds);
    // Straight ahead, though the path may turn: at most as far as the path is long up to the end of this segment, or of
    // a later one at which GetNextPosition has looked.
    Vector2 GetForwardPosition(float maxDistance) const;
    // 0 is the start of this segment, 1 its end, and so on; null beyond the path.
    std::optional<Vector2> NextEndPos(size_t step) const;
    // Until the end of this segment, in seconds.
    float RemainsStepTime() const { return _stepTime - _stepElapsedTime; }

    const std::vector<Vector2>& Path() const { return _path; }
    Vector2 Position() const { return _position; }
    // The end of the path, or the position without one.
    Vector2 Destination() const { return _destination; }
    // Of this segment. Zero if it has no length.
    Vector2 StepForward() const { return _forward; }
    Vector2 StepEndPos() const { return _stepEndPos; }
    void SetStepEndPos(Vector2 position) { _stepEndPos = position; }

private:
    void Begin();
    void BeginStep(size_t index);
    float TimeOf(size_t step);

    float _speed = 1;
    std::vector<Vector2> _path;
    // Of the first segments, as far as they were needed.
    std::vector<float> _pathTime;
    size_t _stepIndex = 0;
    Vector2 _stepStartPos;
    Vector2 _stepEndPos;
    float _stepTime = 0;
    float _stepElapsedTime = 0;
    Vector2 _forward;
    Vector2 _position;
    Vector2 _destination;
};

}
