/*
 * Turns a dragged fraction of the track into a number within the limits, and that number back into
 * anchors for the handle and the fill.
 */
#include "engine/ui/Slider.h"

#include <algorithm>
#include <cmath>

#include "engine/object/SceneObject.h"

namespace engine {

REGISTER_KIND(Slider);

float Slider::Value() const {
    // What is no number is the minimum.
    float value = _value > _minimum ? std::min(_value, _maximum) : _minimum;
    return _wholeNumbers ? std::round(value) : value;
}

void Slider::SlideTo(float middle) {
    SetValue(_minimum + std::clamp(middle, 0.0f, 1.0f) * (_maximum - _minimum));
}

void Slider::Place() {
    float range = _maximum - _minimum;
    // Limits of 10 and 20 with a value of 15 give 0.5; an empty or reversed range gives 0 rather
    // than a division by zero.
    float share = range > 0 ? (Value() - _minimum) / range : 0;
    if (handle) PlaceBetween(*handle, share, share);
    if (fill) PlaceBetween(*fill, 0, share);
}

void Slider::OnEnabled() {
    SlidingControl::OnEnabled();
    _value = Value();
}

void Slider::Follow(float before, bool tell) {
    // While inactive the raw value is kept, so that limits set later still find it; OnEnabled
    // settles it.
    if (Object().IsActive()) _value = Value();
    Place();
    if (tell && Value() != before) Changed(Value());
}

}
