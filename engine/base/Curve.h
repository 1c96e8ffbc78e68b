#pragma once

#include <cstdint>
#include <vector>

namespace engine {

// How a curve extrapolates beyond its keyframes. The numbers are those of stored curves; any other one means Clamp.
enum class CurveWrap : int32_t { Loop = 2, PingPong = 4, Clamp = 8 };

// On which sides of a key the weight of its tangent is used. Elsewhere it is a third.
enum class CurveWeights : int32_t { None = 0, In = 1, Out = 2, Both = 3 };

struct CurveKey {
    float time = 0;
    float value = 0;
    // Slopes before and after the key. Next to an infinite one the value is held and jumps at the next key.
    float inTangent = 0;
    float outTangent = 0;
    // How far the tangents reach, as a fraction of the distance to the neighbouring key.
    float inWeight = 1.0f / 3;
    float outWeight = 1.0f / 3;
    CurveWeights weights = CurveWeights::None;

    bool operator==(const CurveKey&) const = default;
};

// An animation curve, interpolated between keyframes.
class Curve {
public:
    Curve() = default;
    // The keys must be sorted by time.
    explicit Curve(std::vector<CurveKey> keys, CurveWrap before = CurveWrap::Clamp, CurveWrap after = CurveWrap::Clamp);

    // 0 without keys.
    float Evaluate(float time) const;

    const std::vector<CurveKey>& Keys() const { return _keys; }
    CurveWrap Before() const { return _before; }
    CurveWrap After() const { return _after; }

    bool operator==(const Curve&) const = default;

private:
    float Wrap(float time) const;

    std::vector<CurveKey> _keys;
    CurveWrap _before = CurveWrap::Clamp;
    CurveWrap _after = CurveWrap::Clamp;
};

}
