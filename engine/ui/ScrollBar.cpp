/*
 * Keeps value and handle size between 0 and 1 and lays the handle out from both; Changed is raised
 * only if the clamped value differs.
 */
#include "engine/ui/ScrollBar.h"

#include "engine/object/SceneObject.h"

namespace engine {

REGISTER_KIND(ScrollBar);

namespace {

// What is no number is 0.
float ToShare(float value) {
    return value > 0 ? std::min(value, 1.0f) : 0;
}

}

void ScrollBar::SetValue(float value) {
    float before = _value;
    SetValueSilently(value);
    if (_value != before) Changed(_value);
}

void ScrollBar::SetValueSilently(float value) {
    _value = ToShare(value);
    Place();
}

void ScrollBar::SetHandleSize(float share) {
    _handleSize = ToShare(share);
    Place();
}

void ScrollBar::SlideTo(float middle) {
    float free = 1 - _handleSize;
    // Reverses Place: with a handle of 0.2, a middle of 0.7 gives (0.7 - 0.1) / 0.8 = 0.75.
    if (free > 0) SetValue((middle - _handleSize / 2) / free);
}

void ScrollBar::Place() {
    float start = _value * (1 - _handleSize);
    if (handle) PlaceBetween(*handle, start, start + _handleSize);
}

}
