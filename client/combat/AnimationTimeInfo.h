#pragma once

#include <utility>

namespace vanta {

class ActiveActionChart;
struct ActionChart;

// How far a chart has played, in the frames of its clip.
class AnimationTimeInfo {
public:
    // A running hit-stop continues.
    void Set(const ActionChart& chart);
    // `frame` is where the clip is. Whether the chart has ended depends only on the real clock, as on the servers.
    void Update(float delta, double frame, const ActiveActionChart& active);
    // Marks the events up to here as processed.
    void EndStep() { _stepStartFrame = std::exchange(_preFrame, _currentFrame); }
    // Hit-stop: pauses it for `frames` frames, as when a hit lands.
    void SetDelayTime(float frames);

    double CurrentFrame() const { return _currentFrame; }
    // -1 before the first step.
    double PreFrame() const { return _preFrame; }
    // Where the last step has begun.
    double StepStartFrame() const { return _stepStartFrame; }
    // 0 during a hit-stop, else 1.
    float CurrentSpeed() const { return _currentSpeed; }
    bool IsEnd() const { return _isEnd; }
    bool IsLoop() const { return _isLoop; }

private:
    double _currentFrame = 0;
    double _preFrame = -1;
    double _stepStartFrame = -1;
    bool _isEnd = false;
    bool _isLoop = false;
    float _delayTime = 0;
    float _currentSpeed = 1;
};

}
