/*
 * Maps a progress to a value between start and end along a curve. The basic curves are written
 * once; Out and InOut derive the other forms from them, Between applies the result to start and
 * end, and GetEasingFunction picks the finished function from a table.
 */
#include "client/core/util/EasingFunction.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Maths.h"

namespace vanta {
namespace {

using engine::Pi;

// What share of the way is done after a share of the time. Each of these starts slowly.
using Curve = float (*)(float t);

float Quad(float t) {
    return t * t;
}
float Cubic(float t) {
    return t * t * t;
}
float Quart(float t) {
    return t * t * t * t;
}
float Quint(float t) {
    return t * t * t * t * t;
}
float Sine(float t) {
    return 1 - std::cos(t * Pi / 2);
}
// It begins at 1/1024.
float Expo(float t) {
    return std::exp2(10 * (t - 1));
}
float Circ(float t) {
    return 1 - std::sqrt(1 - t * t);
}

// Goes below 0 before it rises, until t = s / (s + 1), and still ends at 1. Back dips to about
// -0.1.
float Overshoot(float t, float s) {
    return t * t * ((s + 1) * t - s);
}
float Back(float t) {
    return Overshoot(t, 1.70158f);
}
// Dips to about -0.2, which InOut halves, so that it goes as far back as Back does.
float FarBack(float t) {
    return Overshoot(t, 1.70158f * 1.525f);
}

float Elastic(float t) {
    // At 0 the formula would give about -0.0005, so the curve would not begin exactly at the
    // start.
    if (t == 0 || t == 1) return t;
    return -Expo(t) * std::sin((t - 1 - 0.075f) * 2 * Pi / 0.3f);
}

// Written as the ending form, unlike the curves above, so the table wraps it in Out to get the
// starting one. 7.5625 is 2.75 squared: the first arc reaches 1 at t = 1 / 2.75, and the later
// ones fall to 0.75, 0.9375 and 0.984375.
float OutBounce(float t) {
    auto arc = [t](float middle, float low) { return 7.5625f * (t - middle / 2.75f) * (t - middle / 2.75f) + low; };
    if (t < 1 / 2.75f) return arc(0, 0);
    if (t < 2 / 2.75f) return arc(1.5f, 0.75f);
    return t < 2.5 / 2.75 ? arc(2.25f, 0.9375f) : arc(2.625f, 0.984375f);
}

// The same curve, ending slowly.
template <Curve In>
float Out(float t) {
    return 1 - In(1 - t);
}

template <Curve In>
float InOut(float t) {
    // Each half runs the curve at double speed and half size, the second one mirrored. Quad gives
    // 0.125 at 0.25 and 0.875 at 0.75.
    return t < 0.5f ? In(2 * t) / 2 : 1 - In(2 - 2 * t) / 2;
}

float Linear(float t) {
    return std::clamp(t, 0.0f, 1.0f);
}

float Spring(float value) {
    // Clamped first, because std::pow gives NaN for a negative base with the exponent 2.2.
    float t = Linear(value);
    return (std::sin(t * Pi * (0.2f + 2.5f * Cubic(t))) * std::pow(1 - t, 2.2f) + t) * (1 + 1.2f * (1 - t));
}

template <Curve Share>
float Between(float start, float end, float value) {
    return engine::Lerp(start, end, Share(value));
}

// clang-format off
// In the order of Ease.
constexpr EasingFunction::Function Functions[] = {
    Between<Quad>,           Between<Out<Quad>>,    Between<InOut<Quad>>,
    Between<Cubic>,          Between<Out<Cubic>>,   Between<InOut<Cubic>>,
    Between<Quart>,          Between<Out<Quart>>,   Between<InOut<Quart>>,
    Between<Quint>,          Between<Out<Quint>>,   Between<InOut<Quint>>,
    Between<Sine>,           Between<Out<Sine>>,    Between<InOut<Sine>>,
    Between<Expo>,           Between<Out<Expo>>,    Between<InOut<Expo>>,
    Between<Circ>,           Between<Out<Circ>>,    Between<InOut<Circ>>,
    Between<Linear>,         Between<Spring>,
    Between<Out<OutBounce>>, Between<OutBounce>,    Between<InOut<Out<OutBounce>>>,
    Between<Back>,           Between<Out<Back>>,    Between<InOut<FarBack>>,
    Between<Elastic>,        Between<Out<Elastic>>, Between<InOut<Elastic>>,
};
// clang-format on

}

EasingFunction::Function EasingFunction::GetEasingFunction(Ease easingFunction) {
    auto index = static_cast<size_t>(easingFunction);
    return index < std::size(Functions) ? Functions[index] : nullptr;
}

}
