#pragma once

#include "client/protocol/enums/Ease.h"

namespace vanta {

struct EasingFunction {
    // `value` is the progress, from 0 to 1. Beyond that all curves but Linear and Spring extrapolate.
    using Function = float (*)(float start, float end, float value);

    // Null for a number that names no curve.
    static Function GetEasingFunction(Ease easingFunction);
};

}
