#pragma once

#include <cstdint>
#include <initializer_list>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/base/Enum.h"

namespace engine {

class DateTime;
class TimeSpan;

// An argument of Format: a number, bool, string, date, time span or enumeration value, which prints its name if it has
// one. It must not outlive what it was made from.
class FormatValue {
public:
    template <class T>
    FormatValue(const T& value) {
        if constexpr (std::is_same_v<T, bool>) {
            _text = value ? "True" : "False";
        } else if constexpr (std::is_enum_v<T>) {
            SetInteger(static_cast<std::underlying_type_t<T>>(value));
            if constexpr (DeclaredEnum<T>) _text = EnumName(value);
        } else if constexpr (std::is_integral_v<T>) {
            static_assert(!std::is_same_v<T, char>, "A letter has to come as a text");
            SetInteger(value);
        } else if constexpr (std::is_same_v<T, float>) {
            _kind = Kind::Float;
            _real = value;
        } else if constexpr (std::is_same_v<T, double>) {
            _kind = Kind::Double;
            _real = value;
        } else {
            _text = value;
        }
    }
    FormatValue(const DateTime& date) : _kind(Kind::Date), _date(&date) {}
    FormatValue(const TimeSpan& span) : _kind(Kind::Span), _span(&span) {}

    // False, with nothing appended, for a pattern that does not suit the value. Strings accept any.
    bool AppendTo(std::string& text, std::string_view pattern) const;

private:
    enum class Kind : uint8_t { Text, Signed, Unsigned, Float, Double, Date, Span };

    template <class T>
    void SetInteger(T value) {
        _kind = std::is_signed_v<T> ? Kind::Signed : Kind::Unsigned;
        _size = sizeof(T);
        _integer = static_cast<int64_t>(value);
    }

    Kind _kind = Kind::Text;
    // The size of an integer: a negative one has that many in hexadecimal.
    uint8_t _size = 0;
    union {
        int64_t _integer = 0;
        double _real;
        const DateTime* _date;
        const TimeSpan* _span;
    };
    // Also the name of an enumeration value.
    std::string_view _text;
};

using FormatValues = std::span<const FormatValue>;

// Fills values into a pattern that is known only at run time, such as a text from the tables:
//     Format("{0} of {1:N0}", name, count)
// "{1,6:N0}" is the second value, at least 6 units wide, right-aligned (left with -6), printed by the pattern N0 (see
// Decimal and DateTime; X2 is hexadecimal). "{{" and "}}" are single braces. A bad pattern or a value that is missing
// makes Format throw DataError and TryFormat return false, with nothing appended.
std::string Format(std::string_view pattern, FormatValues values);
[[nodiscard]] bool TryFormat(std::string& text, std::string_view pattern, FormatValues values);

template <class... Values>
std::string Format(std::string_view pattern, const Values&... values) {
    std::initializer_list<FormatValue> list = {values...};
    return Format(pattern, FormatValues(list.begin(), list.size()));
}

template <class... Values>
[[nodiscard]] bool TryFormat(std::string& text, std::string_view pattern, const Values&... values) {
    std::initializer_list<FormatValue> list = {values...};
    return TryFormat(text, pattern, FormatValues(list.begin(), list.size()));
}

}
