/*
 * Evaluates a curve between its keyframes. Wrap first folds a time outside the keys back among
 * them if the curve repeats, then a binary search finds the keys on both sides and Between joins
 * them with a cubic. If a weight counts there, FindShare first solves for the point of the cubic
 * that belongs to the time.
 */
#include "engine/base/Curve.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {
namespace {

bool Counts(CurveWeights weights, CurveWeights side) {
    return (static_cast<int32_t>(weights) & static_cast<int32_t>(side)) != 0;
}

// A cubic through its first and last point, pulled towards the two between.
float Bezier(float first, float second, float third, float last, float at) {
    float left = 1 - at;
    return left * left * left * first + 3 * left * left * at * second + 3 * left * at * at * third +
           at * at * at * last;
}

// Where along the cubic its time, which only grows, has come to `share`.
float FindShare(float second, float third, float share) {
    float low = 0, high = 1;
    // Each round halves the interval, so 24 of them narrow it to 1/2^24, about the precision of a
    // float near 1.
    for (int i = 0; i < 24; ++i) {
        float middle = (low + high) / 2;
        (Bezier(0, second, third, 1, middle) < share ? low : high) = middle;
    }
    return low;
}

float Between(const CurveKey& a, const CurveKey& b, float time) {
    // Must come first, as an infinite slope would make the cubic infinite or not a number.
    if (!std::isfinite(a.outTangent) || !std::isfinite(b.inTangent)) return a.value;
    float length = b.time - a.time;
    float share = (time - a.time) / length;
    bool outCounts = Counts(a.weights, CurveWeights::Out);
    bool inCounts = Counts(b.weights, CurveWeights::In);
    float outWeight = outCounts ? std::clamp(a.outWeight, 0.0f, 1.0f) : 1.0f / 3;
    float inWeight = inCounts ? std::clamp(b.inWeight, 0.0f, 1.0f) : 1.0f / 3;
    // With both at a third, time runs evenly along the cubic.
    if (outCounts || inCounts) share = FindShare(outWeight, 1 - inWeight, share);
    return Bezier(a.value, a.value + a.outTangent * outWeight * length, b.value - b.inTangent * inWeight * length,
                  b.value, share);
}

}

Curve::Curve(std::vector<CurveKey> keys, CurveWrap before, CurveWrap after)
    : _keys(std::move(keys)), _before(before), _after(after) {}

float Curve::Evaluate(float time) const {
    if (_keys.empty()) return 0;
    time = Wrap(time);
    // Finds the first key later than `time`, so a time exactly on a key starts the stretch behind
    // it, and the two keys passed to Between are never at the same time.
    auto next = std::upper_bound(_keys.begin(), _keys.end(), time,
                                 [](float time, const CurveKey& key) { return time < key.time; });
    if (next == _keys.begin()) return _keys.front().value;
    if (next == _keys.end()) return _keys.back().value;
    return Between(*(next - 1), *next, time);
}

float Curve::Wrap(float time) const {
    float start = _keys.front().time;
    float length = _keys.back().time - start;
    CurveWrap wrap = time < start ? _before : time > start + length ? _after : CurveWrap::Clamp;
    if (length <= 0 || (wrap != CurveWrap::Loop && wrap != CurveWrap::PingPong)) return time;
    float rounds = (time - start) / length;
    // Rounding down also suits times before the start: with keys from 0 to 2, -0.5 is round -1
    // with share 0.75, which gives 1.5 for Loop and 0.5 for PingPong.
    float share = rounds - std::floor(rounds);
    bool isBackwards = wrap == CurveWrap::PingPong && std::fmod(std::floor(rounds), 2.0f) != 0;
    return start + (isBackwards ? 1 - share : share) * length;
}

}
