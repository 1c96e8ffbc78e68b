#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

enum class EmptyPieces { Keep, Drop };

// The pieces are views into `text`.
std::vector<std::string_view> Split(std::string_view text, std::string_view separator,
                                    EmptyPieces emptyPieces = EmptyPieces::Keep);

// `pieces` is any range of strings.
template <class Pieces>
std::string Join(const Pieces& pieces, std::string_view separator) {
    std::string text;
    bool first = true;
    for (std::string_view piece : pieces) {
        if (!first) text += separator;
        text += piece;
        first = false;
    }
    return text;
}

// Replaces from left to right, and never inside a replacement.
std::string ReplaceAll(std::string_view text, std::string_view part, std::string_view replacement);

// Without the spaces, tabs and line breaks at both ends. The result is a view into `text`.
std::string_view Trim(std::string_view text);

}
