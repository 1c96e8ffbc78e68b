#pragma once

#include <cstdint>
#include <string>

#include "client/Namespace.h"
#include "engine/base/Maths.h"

namespace vanta {

// A position and heading, in thousandths of a unit and of a degree. Setting it truncates to that precision. 0 degrees
// look along z, 90 along x.
struct ZelkPositionPacket {
    int32_t IntX = 0;
    int32_t IntY = 0;
    int32_t IntZ = 0;
    int32_t IntAngle = 0;

    ZelkPositionPacket() = default;
    ZelkPositionPacket(Vector3 position, float angle);

    void SetPosition(Vector3 position);
    void SetAngle(float angle);

    Vector3 Position() const { return {ToUnits(IntX), ToUnits(IntY), ToUnits(IntZ)}; }
    // x and z, without the height.
    Vector2 GetPosition2D() const { return {ToUnits(IntX), ToUnits(IntZ)}; }
    float Angle() const { return ToUnits(IntAngle); }
    Vector3 Forward() const;

    bool operator==(const ZelkPositionPacket&) const = default;

    // "(1.5,0,-0.25,90000)"
    std::string ToString() const;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "IntX", &ZelkPositionPacket::IntX);
        member(2, "IntY", &ZelkPositionPacket::IntY);
        member(3, "IntZ", &ZelkPositionPacket::IntZ);
        member(4, "IntAngle", &ZelkPositionPacket::IntAngle);
    }

private:
    static float ToUnits(int32_t thousandths) { return static_cast<float>(thousandths) / 1000; }
};

}
