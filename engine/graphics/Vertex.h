#pragma once

#include <array>
#include <cstddef>
#include <cstdint>

#include "engine/base/Maths.h"
#include "engine/graphics/ColorBytes.h"

namespace engine {

// The vertex attributes, which a shader reads as `position`, `normal`, `uv`, `color`, `bones`, `weights` and `uv2`.
enum class VertexInput : uint8_t { Position, Normal, Uv, Color, Bones, Weights, Uv2 };

// Bytes arrive as numbers of 0 to 255, Shares normalised to 0 to 1.
enum class VertexFormat : uint8_t { Float, Float2, Float3, Float4, Bytes4, Shares4 };

struct VertexPart {
    VertexInput input;
    VertexFormat format;

    constexpr size_t Size() const { return format <= VertexFormat::Float4 ? 4 * (static_cast<size_t>(format) + 1) : 4; }
    constexpr bool operator==(const VertexPart&) const = default;
};

// Any struct can be a vertex that lists its members in order as `Parts`.
struct Vertex {
    Vector3 position;
    Vector3 normal;
    Vector2 uv;
    ColorBytes color;

    static constexpr std::array Parts = {
        VertexPart{VertexInput::Position, VertexFormat::Float3}, VertexPart{VertexInput::Normal, VertexFormat::Float3},
        VertexPart{VertexInput::Uv, VertexFormat::Float2}, VertexPart{VertexInput::Color, VertexFormat::Shares4}};
};

// One that also has a place in a light map.
struct LightMappedVertex : Vertex {
    Vector2 uv2;

    static constexpr std::array Parts = {Vertex::Parts[0], Vertex::Parts[1], Vertex::Parts[2], Vertex::Parts[3],
                                         VertexPart{VertexInput::Uv2, VertexFormat::Float2}};
};

// A vertex skinned to up to four bones. The weights add up to 255.
struct SkinnedVertex {
    Vector3 position;
    Vector3 normal;
    Vector2 uv;
    ColorBytes color;
    std::array<uint8_t, 4> bones{};
    std::array<uint8_t, 4> weights{255, 0, 0, 0};

    static constexpr std::array Parts = {VertexPart{VertexInput::Position, VertexFormat::Float3},
                                         VertexPart{VertexInput::Normal, VertexFormat::Float3},
                                         VertexPart{VertexInput::Uv, VertexFormat::Float2},
                                         VertexPart{VertexInput::Color, VertexFormat::Shares4},
                                         VertexPart{VertexInput::Bones, VertexFormat::Bytes4},
                                         VertexPart{VertexInput::Weights, VertexFormat::Shares4}};
};

}
