#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

enum class EmptyPieces { Keep, Drop };

// The pieces lie inside `text`.
std::vector<std::string_view> Split(std::string_view text, std::string_view separator,
                                    EmptyPieces emptyPieces = EmptyPieces::Keep);

// `pieces` is any range of texts.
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

// Works on from left to right, never on what it has put in.
std::string ReplaceAll(std::string_view text, std::string_view part, std::string_view replacement);

// Without the blanks, tabs and line breaks at both ends. The result lies inside `text`.
std::string_view Trim(std::string_view text);

}
