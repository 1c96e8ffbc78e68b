#pragma once

#include "client/combat/action/ShowEvents.h"
#include "client/core/util/EasingFunction.h"

namespace vanta {

// The value of a material effect over time: it goes from its start to its target, is kept there, and goes out again.
class InterpolateObject {
public:
    explicit InterpolateObject(const FrameEventMaterialFX& curve);

    // The value for the time that has passed, which then goes on.
    float Update(float delta);
    // It takes its end value, for good.
    void Stop();
    // It has been played as often as it should.
    bool IsOver() const { return _Count == 0; }

    float CurrentValue() const { return _currentValue; }
    // The share of its target.
    float Progress() const { return _currentValue / _TargetValue; }
    float ElapsedTime() const { return _elapsedTime; }
    float Duration() const { return _InTime + _KeepTime + _OutTime; }
    bool IsPlayingInTime() const { return _elapsedTime < _InTime; }
    bool IsPlayingKeepTime() const { return _elapsedTime > _InTime && _elapsedTime < _InTime + _KeepTime; }
    bool IsPlayingOutTime() const { return _elapsedTime > _InTime + _KeepTime && _elapsedTime < Duration(); }

private:
    float InterpolateValue() const;

    EasingFunction::Function _interpolatorIn;
    EasingFunction::Function _interpolatorOut;
    float _InTime;
    float _KeepTime;
    float _OutTime;
    float _StartValue;
    float _TargetValue;
    float _EndValue;
    // How often it is still played; forever below 0.
    int32_t _Count;
    float _currentValue;
    float _elapsedTime = 0;
};

}
