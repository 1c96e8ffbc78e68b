#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

namespace engine {

// A nullable string, as in packets. Null is `nullptr`: it reads as an empty string, but equals no string.
class Text {
public:
    Text() = default;
    Text(std::nullptr_t) {}
    Text(const char* value) : _value(value), _present(true) {}
    Text(std::string_view value) : _value(value), _present(true) {}
    Text(std::string value) : _value(std::move(value)), _present(true) {}

    const std::string& Value() const { return _value; }
    operator const std::string&() const { return _value; }
    operator std::string_view() const { return _value; }
    bool Empty() const { return _value.empty(); }

    // Makes the text non-null, to be written in place.
    std::string& Edit() {
        _present = true;
        return _value;
    }

    friend bool operator==(const Text&, const Text&) = default;
    friend bool operator==(const Text& text, std::nullptr_t) { return !text._present; }
    template <class Other>
        requires(std::is_convertible_v<const Other&, std::string_view> && !std::is_same_v<Other, Text>)
    friend bool operator==(const Text& text, const Other& other) {
        return text._present && text._value == std::string_view(other);
    }

private:
    std::string _value;
    bool _present = false;
};

}
