/*
 * Follows the clip's frame through a chart, holds it during a hit-stop, and decides by the real
 * clock when the chart is over.
 */
#include "client/combat/AnimationTimeInfo.h"

#include "client/combat/ActiveActionChart.h"
#include "engine/base/Clock.h"

namespace vanta {

void AnimationTimeInfo::Set(const ActionChart& chart) {
    _currentFrame = chart.StartFrame;
    _preFrame = _stepStartFrame = -1;
    _isEnd = false;
    _isLoop = chart.Loops();
    _currentSpeed = 1;
}

void AnimationTimeInfo::Update(float delta, double frame, const ActiveActionChart& active) {
    if (_delayTime > 0 && active.DefaultActionSpeed > 0) {
        // A step of 0.02 s at action speed 2 takes off 1.2 frames. The early return also skips the
        // end check, so a chart cannot end during its hit-stop.
        _delayTime -= delta * ActionConst::FPS30 * active.DefaultActionSpeed;
        _currentSpeed = 0;
        return;
    }
    if (_delayTime <= 0) _currentSpeed = 1;
    _delayTime = 0;
    _currentFrame = frame;

    // The chart's own speed is in both factors, so it counts twice. The servers' timing relies on that.
    const ActionChart& chart = *active.Chart();
    // With 1.5 s of action, 0.3 s of hit-stop and speed 1.5, the chart ends after 1.2 s.
    float length = (chart.actionEndTime + active.TotalDelayedTime) / active.DefaultActionSpeed;
    if (static_cast<float>(Clock::RealTime() - active.ActionSetTime) >= length) {
        _currentFrame = _isLoop ? chart.StartFrame : chart.EndFrame;
        _isEnd = true;
    }
}

void AnimationTimeInfo::SetDelayTime(float frames) {
    _delayTime = frames;
    if (frames > 0) _currentSpeed = 0;
}

}
