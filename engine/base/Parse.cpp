/*
 * Turns text into a bool or a number: Parse trims it and compares words for bool, while
 * ParseNumber accepts a number only if it takes up every remaining character. The templates are
 * defined here and not in the header, so other sources can link only the types instantiated at the
 * end.
 */
#include "engine/base/Parse.h"

#include <charconv>
#include <cmath>
#include <cstdint>
#include <type_traits>

#include <fast_float/fast_float.h>

#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"

namespace engine {
namespace {

template <class T>
std::optional<T> ParseNumber(std::string_view text) {
    // from_chars takes no leading plus, so one is dropped and "+5" reads as 5. "+-5" keeps its
    // plus and fails; otherwise it would read as -5.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    const char* end = text.data() + text.size();
    T value{};
    if constexpr (std::is_floating_point_v<T>) {
        // Not every standard library has std::from_chars for these.
        auto [parsed, error] = fast_float::from_chars(text.data(), end, value);
        // "1.5x" stops before the end and fails. "inf" and "nan" do parse, so they need the check
        // for finite values.
        if (error != std::errc() || parsed != end || !std::isfinite(value)) return {};
    } else {
        auto [parsed, error] = std::from_chars(text.data(), end, value);
        // For uint8_t, "300" is out of range and "-1" is invalid, since unsigned types take no
        // minus.
        if (error != std::errc() || parsed != end) return {};
    }
    return value;
}

}

template <class T>
std::optional<T> Parse(std::string_view text) {
    text = Trim(text);
    if constexpr (std::is_same_v<T, bool>) {
        if (EqualsIgnoringCase(text, "true")) return true;
        if (EqualsIgnoringCase(text, "false")) return false;
        return {};
    } else {
        return ParseNumber<T>(text);
    }
}

template std::optional<bool> Parse(std::string_view text);
template std::optional<int8_t> Parse(std::string_view text);
template std::optional<uint8_t> Parse(std::string_view text);
template std::optional<int16_t> Parse(std::string_view text);
template std::optional<uint16_t> Parse(std::string_view text);
template std::optional<int32_t> Parse(std::string_view text);
template std::optional<uint32_t> Parse(std::string_view text);
template std::optional<int64_t> Parse(std::string_view text);
template std::optional<uint64_t> Parse(std::string_view text);
template std::optional<float> Parse(std::string_view text);
template std::optional<double> Parse(std::string_view text);

}
