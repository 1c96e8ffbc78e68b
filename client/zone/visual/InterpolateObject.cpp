/*
 * Plays a value through a way in, a hold and a way out, for as many rounds as its count says.
 * Update takes the value for the time so far and only then adds the frame's time. The way out
 * leads back to the start value; the end value comes from Stop, after the last round.
 */
#include "client/zone/visual/InterpolateObject.h"

#include <limits>

namespace vanta {
namespace {

EasingFunction::Function EaseOrLinear(Ease ease) {
    EasingFunction::Function curve = EasingFunction::GetEasingFunction(ease);
    return curve ? curve : EasingFunction::GetEasingFunction(Ease::Linear);
}

}

InterpolateObject::InterpolateObject(const FrameEventMaterialFX& curve)
    : _interpolatorIn(EaseOrLinear(curve._InEaseType)),
      _interpolatorOut(EaseOrLinear(curve._OutEaseType)),
      _InTime(curve._InTime),
      _KeepTime(curve._KeepTime == -1 ? std::numeric_limits<float>::infinity() : curve._KeepTime),
      _OutTime(curve._OutTime),
      _StartValue(curve._StartValue),
      _TargetValue(curve._TargetValue),
      _EndValue(curve._EndValue),
      _Count(curve._Count),
      _currentValue(_StartValue) {}

float InterpolateObject::Update(float delta) {
    if (_elapsedTime < Duration() && _Count != 0) {
        _currentValue = InterpolateValue();
        _elapsedTime += delta;
    } else if (_elapsedTime >= Duration() && (_Count < 0 || _Count > 1)) {
        // With a count of 2, the end of the first round makes it 1 and the end of the second leads
        // to Stop. A negative count stays as it is.
        if (_Count > 1) --_Count;
        // Not 0, where the way in counts even if a negative time to keep it skips that.
        _elapsedTime = std::numeric_limits<float>::min();
    } else {
        Stop();
    }
    return _currentValue;
}

void InterpolateObject::Stop() {
    _Count = 0;
    _currentValue = _EndValue;
}

// A way out that begins early replaces the way in.
float InterpolateObject::InterpolateValue() const {
    if (IsPlayingOutTime()) {
        return _interpolatorOut(_TargetValue, _StartValue, (_elapsedTime - _InTime - _KeepTime) / _OutTime);
    }
    if (IsPlayingKeepTime()) return _TargetValue;
    if (IsPlayingInTime()) return _interpolatorIn(_StartValue, _TargetValue, _elapsedTime / _InTime);
    // Exactly on a border, such as 0.5 with an `_InTime` of 0.5, none of the three applies and the
    // last value stays.
    return _currentValue;
}

}
