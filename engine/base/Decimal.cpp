/*
 * Holds a number as a sign and two strings of decimal digits, so that rounding and grouping work
 * on text and not on binary fractions. A constructor stores the sign and splits the digits at the
 * point. AppendTo parses the pattern into a Layout, then scales, rounds, pads and trims a copy of
 * the number. Scaling for a percentage comes before rounding, because it moves two decimals into
 * the whole part. The pattern is parsed before anything is appended, so a bad one leaves the text
 * as it was.
 */
#include "engine/base/Decimal.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <iterator>
#include <limits>
#include <optional>

#include "engine/base/Parse.h"

namespace engine {
namespace {

// The defaults stand for the empty pattern: with npos as the maximum, Round never cuts a decimal.
struct Layout {
    size_t minWhole = 1;
    size_t minDecimals = 0;
    size_t maxDecimals = std::string::npos;
    bool thousands = false;
    bool percentage = false;
};

// Counts the places of a pattern made of signs: "#,0.0##" gives minWhole 1, minDecimals 1,
// maxDecimals 3 and thousands. A second point, or a comma after the point, is refused.
std::optional<Layout> ReadSigns(std::string_view pattern) {
    Layout layout{0, 0, 0};
    bool inDecimals = false;
    for (char sign : pattern) {
        bool always = sign == '0';
        if (sign == '.' && !inDecimals) {
            inDecimals = true;
        } else if (sign == ',' && !inDecimals) {
            layout.thousands = true;
        } else if (!always && sign != '#') {
            return {};
        } else if (inDecimals) {
            ++layout.maxDecimals;
            // A "0" also makes the places before it show: "0.0#0" needs three decimals.
            if (always) layout.minDecimals = layout.maxDecimals;
        } else if (always || layout.minWhole > 0) {
            // After the first "0" a "#" counts as well, so "0##" needs three whole digits.
            ++layout.minWhole;
        }
    }
    return layout;
}

std::optional<Layout> ReadLayout(std::string_view pattern) {
    if (pattern.empty()) return Layout{};
    char letter = pattern.front();
    if (std::string_view("NnFfPpDd").find(letter) == std::string_view::npos) return ReadSigns(pattern);

    bool isWhole = letter == 'D' || letter == 'd';
    size_t count = isWhole ? 1 : 2;
    if (pattern.size() > 1) {
        std::optional<uint8_t> digits = Parse<uint8_t>(pattern.substr(1));
        if (!digits) return {};
        count = *digits;
    }
    if (isWhole) return Layout{count, 0, 0};
    bool percentage = letter == 'P' || letter == 'p';
    return Layout{1, count, count, letter == 'N' || letter == 'n' || percentage, percentage};
}

// The sign is dropped here because the constructors keep it apart. A neighbour wins only if its
// text is strictly shorter, so on a tie the value's own digits stay.
template <class Real>
std::string ShortestDigits(Real value) {
    value = std::abs(value);
    std::string shortest = FixedDigits(value);
    if (value == std::trunc(value)) return shortest;
    for (Real direction : {Real(0), std::numeric_limits<Real>::max()}) {
        std::string neighbour = FixedDigits(std::nextafter(value, direction));
        if (neighbour.size() < shortest.size()) shortest = neighbour;
    }
    return shortest;
}

}

// The negation is done in unsigned arithmetic, because the lowest int64_t has no positive
// counterpart: it becomes 2^63.
Decimal::Decimal(int64_t value) : Decimal(value < 0 ? 0 - static_cast<uint64_t>(value) : static_cast<uint64_t>(value)) {
    _negative = value < 0;
}

Decimal::Decimal(uint64_t value) {
    SetDigits(std::to_string(value));
}

Decimal::Decimal(float value) : _negative(std::signbit(value)) {
    SetDigits(ShortestDigits(value));
}

Decimal::Decimal(double value) : _negative(std::signbit(value)) {
    SetDigits(ShortestDigits(value));
}

bool Decimal::AppendTo(std::string& text, std::string_view pattern) const {
    std::optional<Layout> layout = ReadLayout(pattern);
    if (!layout) return false;
    Decimal number = *this;
    if (layout->percentage) number.MultiplyByHundred();
    number.Round(layout->maxDecimals);

    std::string& whole = number._whole;
    std::string& decimals = number._decimals;
    // Tested after rounding, so that -0.001 under "F2" prints as "0.00" without a minus.
    bool isZero = whole.empty() && decimals.find_first_not_of('0') == decimals.npos;
    if (_negative && !isZero) text += '-';

    if (whole.size() < layout->minWhole) whole.insert(0, layout->minWhole - whole.size(), '0');
    for (size_t i = 0; i < whole.size(); ++i) {
        // A comma goes where a multiple of three digits is left: in 1234567 before the digits at
        // index 1 and 4.
        if (layout->thousands && i > 0 && (whole.size() - i) % 3 == 0) text += ',';
        text += whole[i];
    }

    // If there are only zeros, or no decimals, npos + 1 wraps to 0 and minDecimals alone decides
    // the length.
    decimals.resize(std::max(decimals.find_last_not_of('0') + 1, layout->minDecimals), '0');
    if (!decimals.empty()) text += '.' + decimals;
    if (layout->percentage) text += '%';
    return true;
}

void Decimal::SetDigits(std::string_view digits) {
    size_t point = std::min(digits.find('.'), digits.size());
    _whole = digits.substr(0, point);
    if (_whole == "0") _whole.clear();
    if (point < digits.size()) _decimals = digits.substr(point + 1);
}

// Moves the point by two places: 0.05 has the decimals "05", which become the whole part "05" and
// then "5". For zero nothing but zeros is found, and the whole part ends up empty again.
void Decimal::MultiplyByHundred() {
    if (_decimals.size() < 2) _decimals.resize(2, '0');
    _whole.append(_decimals, 0, 2);
    _whole.erase(0, _whole.find_first_not_of('0'));
    _decimals.erase(0, 2);
}

void Decimal::Round(size_t decimals) {
    if (_decimals.size() <= decimals) return;
    std::string digits = '0' + _whole + _decimals.substr(0, decimals);
    std::string_view dropped = std::string_view(_decimals).substr(decimals);
    bool isHalf = dropped.front() == '5' && dropped.find_first_not_of('0', 1) == dropped.npos;
    bool isOdd = (digits.back() - '0') % 2 == 1;
    if (isHalf ? isOdd : dropped.front() >= '5') {
        size_t last = digits.find_last_not_of('9');
        ++digits[last];
        std::fill(digits.begin() + static_cast<ptrdiff_t>(last) + 1, digits.end(), '0');
    }
    _decimals = digits.substr(digits.size() - decimals);
    digits.resize(digits.size() - decimals);
    _whole = digits.substr(std::min(digits.find_first_not_of('0'), digits.size()));
}

template <class Real>
std::string FixedDigits(Real value) {
    // Room for the smallest double.
    char digits[400];
    return std::string(digits, std::to_chars(digits, std::end(digits), value, std::chars_format::fixed).ptr);
}

// The template's body is in this source file, so other files can link only against the types
// instantiated here.
template std::string FixedDigits(float value);
template std::string FixedDigits(double value);

}
