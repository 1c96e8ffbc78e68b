#pragma once

#include <optional>
#include <string_view>

namespace engine {

// Parses a whole string, ignoring surrounding whitespace: an integer, `float` or `double` with "." on every device, or
// "true" or "false" in any case. Nullopt for anything else and for numbers that T cannot hold.
//     std::optional<int> count = Parse<int>(text);
template <class T>
std::optional<T> Parse(std::string_view text);

}
