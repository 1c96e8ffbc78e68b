/*
 * Converts positions and headings from floats to whole thousandths, limits them to the range of
 * int32_t, and derives a direction and a text from them.
 */
#include "client/protocol/Position.h"

#include <cmath>
#include <limits>

#include "engine/base/Format.h"

namespace vanta {

namespace {

int32_t ToThousandths(float value) {
    float thousandths = value * 1000;
    // 2^31 is exact as a float but the largest int32_t is not, hence >= here; -2^31 still fits,
    // hence < below. NaN fails both comparisons and so needs its own test. All three must precede
    // the cast, which is undefined for values out of range.
    constexpr float Most = 2147483648.0f;
    if (std::isnan(thousandths)) return 0;
    if (thousandths >= Most) return std::numeric_limits<int32_t>::max();
    if (thousandths < -Most) return std::numeric_limits<int32_t>::min();
    // Drops the fraction towards zero: 1.2345 becomes 1234, and -0.0005 becomes 0.
    return static_cast<int32_t>(thousandths);
}

}

ZelkPositionPacket::ZelkPositionPacket(Vector3 position, float angle) {
    SetPosition(position);
    SetAngle(angle);
}

void ZelkPositionPacket::SetPosition(Vector3 position) {
    IntX = ToThousandths(position.x);
    IntY = ToThousandths(position.y);
    IntZ = ToThousandths(position.z);
}

void ZelkPositionPacket::SetAngle(float angle) {
    IntAngle = ToThousandths(angle);
}

Vector3 ZelkPositionPacket::Forward() const {
    double radians = Angle() * Pi / 180;
    return {static_cast<float>(std::sin(radians)), 0, static_cast<float>(std::cos(radians))};
}

std::string ZelkPositionPacket::ToString() const {
    Vector3 position = Position();
    return Format("({0},{1},{2},{3})", position.x, position.y, position.z, IntAngle);
}

}
