#pragma once

#include "engine/base/Event.h"
#include "engine/ui/SlidingControl.h"

namespace engine {

// Chooses a number within a range, or shows one as a gauge.
class Slider : public SlidingControl {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        SlidingControl::Members(member);
        member("fill", &Slider::fill);
        member("minimum", &Slider::Minimum, &Slider::SetMinimum);
        member("maximum", &Slider::Maximum, &Slider::SetMaximum);
        member("wholeNumbers", &Slider::HasWholeNumbers, &Slider::SetWholeNumbers);
        member("value", &Slider::Value, &Slider::SetValue);
    }

    // Raised when the player or code changes the value, also by changing the limits.
    Event<float> Changed;

    float Value() const;
    void SetValue(float value) { Set(_value, value, true); }
    void SetValueSilently(float value) { Set(_value, value, false); }
    float Minimum() const { return _minimum; }
    void SetMinimum(float minimum) { Set(_minimum, minimum, true); }
    float Maximum() const { return _maximum; }
    void SetMaximum(float maximum) { Set(_maximum, maximum, true); }
    bool HasWholeNumbers() const { return _wholeNumbers; }
    void SetWholeNumbers(bool whole) { Set(_wholeNumbers, whole, true); }

    // Reaches from the start to the value, within its parent.
    Ref<Rectangle> fill;

protected:
    void SlideTo(float middle) override;
    void Place() override;
    void OnEnabled() override;

private:
    template <class T>
    void Set(T& part, T to, bool tell) {
        float before = Value();
        part = to;
        Follow(before, tell);
    }
    // Something that the value depends on may have changed it.
    void Follow(float before, bool tell);

    float _minimum = 0;
    float _maximum = 1;
    bool _wholeNumbers = false;
    // A template may set it before the limits, so these only apply when it is read.
    float _value = 0;
};

}
