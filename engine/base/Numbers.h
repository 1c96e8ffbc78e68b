#pragma once

#include <cmath>
#include <concepts>
#include <cstring>
#include <limits>
#include <type_traits>

#include "engine/base/Color.h"
#include "engine/base/Maths.h"

namespace engine {

template <class T, class... Others>
concept OneOf = (std::same_as<T, Others> || ...);

// The number of components of a type that can be interpolated; 0 for any other type.
template <class T>
constexpr int NumberCount = std::is_arithmetic_v<T> && sizeof(T) <= 4          ? 1
                            : OneOf<T, Vector2, Vector3, Vector4, Color, Rect> ? sizeof(T) / sizeof(float)
                                                                               : 0;

// A value as four numbers, of which the last may be unused.
template <class T>
Vector4 ToNumbers(const T& value) {
    Vector4 numbers;
    if constexpr (NumberCount<T> == 1) {
        numbers.x = static_cast<float>(value);
    } else if constexpr (NumberCount<T> > 1) {
        std::memcpy(&numbers, &value, sizeof(T));
    }
    return numbers;
}

// Integers are rounded and clamped to their range. A bool is true when nearer to 1 than to 0.
template <class T>
    requires(NumberCount<T> > 0)
T FromNumbers(Vector4 numbers) {
    if constexpr (std::floating_point<T>) {
        return numbers.x;
    } else if constexpr (std::same_as<T, bool>) {
        return numbers.x >= 0.5f;
    } else if constexpr (std::integral<T>) {
        using Limits = std::numeric_limits<T>;
        double rounded = std::round(static_cast<double>(numbers.x));
        if (!(rounded > Limits::min())) return Limits::min();
        return rounded < Limits::max() ? static_cast<T>(rounded) : Limits::max();
    } else {
        T value;
        std::memcpy(&value, &numbers, sizeof(T));
        return value;
    }
}

}
