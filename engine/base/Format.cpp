/*
 * Fills the places of a pattern such as "{0,8:N2}" with values. AppendFilled copies the plain text
 * and hands what is between braces to AppendPlace, which parses index, width and pattern;
 * FormatValue::AppendTo then converts the value by its kind. These steps append as they go and
 * return false for input they cannot use, so TryFormat cuts the text back to its old length, and
 * Format throws.
 */
#include "engine/base/Format.h"

#include <charconv>
#include <cmath>
#include <iterator>
#include <optional>

#include "engine/base/DataError.h"
#include "engine/base/DateTime.h"
#include "engine/base/Decimal.h"
#include "engine/base/Parse.h"
#include "engine/base/Unicode.h"

namespace engine {
namespace {

// "X4" is at least four digits, "x4" the same in small letters.
bool AppendHexadecimal(std::string& text, uint64_t value, std::string_view pattern) {
    std::optional<uint8_t> minDigits = pattern.size() > 1 ? Parse<uint8_t>(pattern.substr(1)) : 1;
    if (!minDigits) return false;
    // 16 digits are enough for 64 bits.
    char buffer[16];
    std::string digits(buffer, std::to_chars(buffer, std::end(buffer), value, 16).ptr);
    if (digits.size() < *minDigits) text.append(*minDigits - digits.size(), '0');
    text += pattern.front() == 'X' ? ToUpper(digits) : digits;
    return true;
}

template <class Real>
bool AppendReal(std::string& text, Real value, std::string_view pattern) {
    // Decimal takes finite values only, so the others get a fixed word, whatever the pattern says.
    if (std::isfinite(value)) return Decimal(value).AppendTo(text, pattern);
    text += std::isnan(value) ? "NaN" : value > 0 ? "Infinity" : "-Infinity";
    return true;
}

// What stands between the braces: "index[,width][:pattern]".
bool AppendPlace(std::string& text, std::string_view place, FormatValues values) {
    size_t colon = std::min(place.find(':'), place.size());
    // Only a comma before the colon starts a width: in "0:#,0" it belongs to the pattern.
    size_t comma = std::min(place.find(','), colon);
    std::optional<uint8_t> index = Parse<uint8_t>(place.substr(0, comma));
    std::optional<int8_t> width = 0;
    if (comma < colon) width = Parse<int8_t>(place.substr(comma + 1, colon - comma - 1));
    if (!index || !width || *index >= values.size()) return false;

    size_t start = text.size();
    // Without a colon the position is clamped to the end, which gives an empty pattern; substr
    // would throw beyond it.
    if (!values[*index].AppendTo(text, place.substr(std::min(colon + 1, place.size())))) return false;
    if (*width == 0) return true;
    size_t minUnits = static_cast<size_t>(std::abs(*width));
    size_t units = Utf16View(std::string_view(text).substr(start)).Length();
    // A positive width pads on the left and a negative one on the right: 42 becomes "   42" with 5
    // and "42   " with -5. A longer value is not cut.
    if (units < minUnits) text.insert(*width > 0 ? start : text.size(), minUnits - units, ' ');
    return true;
}

bool AppendFilled(std::string& text, std::string_view pattern, FormatValues values) {
    while (true) {
        size_t brace = std::min(pattern.find_first_of("{}"), pattern.size());
        text += pattern.substr(0, brace);
        pattern.remove_prefix(brace);
        if (pattern.empty()) return true;

        size_t end = 1;
        // A doubled brace stands for one, so "{{0}}" prints "{0}" and takes no value.
        if (pattern.starts_with("{{") || pattern.starts_with("}}")) {
            text += pattern.front();
        } else {
            end = pattern.find('}');
            // 0 means a single closing brace, npos an opening one that is never closed.
            if (end == 0 || end == pattern.npos) return false;
            if (!AppendPlace(text, pattern.substr(1, end - 1), values)) return false;
        }
        pattern.remove_prefix(end + 1);
    }
}

}

bool FormatValue::AppendTo(std::string& text, std::string_view pattern) const {
    switch (_kind) {
        case Kind::Text:
            text += _text;
            return true;
        case Kind::Signed:
        case Kind::Unsigned:
            // A text that comes with an integer replaces its digits only if there is no pattern.
            if (pattern.empty() && !_text.empty()) {
                text += _text;
                return true;
            }
            if (pattern.starts_with('X') || pattern.starts_with('x')) {
                // Keeps only the bytes of the original type, since a negative number fills all 64
                // bits: -1 with a _size of 1 is masked with 0xFF and prints "FF". A _size of 0
                // would shift by 64, which is undefined.
                return AppendHexadecimal(text, static_cast<uint64_t>(_integer) & ~0ull >> (64 - 8 * _size), pattern);
            }
            if (_kind == Kind::Signed) return Decimal(_integer).AppendTo(text, pattern);
            return Decimal(static_cast<uint64_t>(_integer)).AppendTo(text, pattern);
        case Kind::Float:
            // Cast back to float, so that the shortest digits are sought among floats; as a
            // double, 0.1f would print as 0.100000001 and more.
            return AppendReal(text, static_cast<float>(_real), pattern);
        case Kind::Double:
            return AppendReal(text, _real, pattern);
        case Kind::Date:
            return _date->AppendTo(text, pattern);
        case Kind::Span:
            _span->AppendTo(text);
            // A span takes no pattern. It has been appended even when this returns false, and
            // TryFormat removes it.
            return pattern.empty();
    }
    return false;
}

std::string Format(std::string_view pattern, FormatValues values) {
    std::string text;
    if (!TryFormat(text, pattern, values)) throw DataError("Bad format or missing value: " + std::string(pattern));
    return text;
}

bool TryFormat(std::string& text, std::string_view pattern, FormatValues values) {
    // What the text held before the call survives a failure.
    size_t length = text.size();
    if (AppendFilled(text, pattern, values)) return true;
    text.resize(length);
    return false;
}

}
