#pragma once

#include "engine/base/Event.h"
#include "engine/ui/SlidingControl.h"

namespace engine {

// Shows and sets which part of something long is visible. Its handle covers a fraction of the track, so it also serves
// as a gauge.
class ScrollBar : public SlidingControl {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        SlidingControl::Members(member);
        member("value", &ScrollBar::Value, &ScrollBar::SetValueSilently);
        member("handleSize", &ScrollBar::HandleSize, &ScrollBar::SetHandleSize);
    }

    // Raised when the player or code changes the value.
    Event<float> Changed;

    // From 0 to 1, however large the handle is.
    float Value() const { return _value; }
    void SetValue(float value);
    void SetValueSilently(float value);
    // The fraction of the track that the handle covers, from 0 to 1.
    float HandleSize() const { return _handleSize; }
    void SetHandleSize(float share);

protected:
    void SlideTo(float middle) override;
    void Place() override;

private:
    float _value = 0;
    float _handleSize = 0.2f;
};

}
