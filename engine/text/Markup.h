#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"

namespace engine {

// A piece of a text between tags, and the style that they give it.
struct MarkupPiece {
    // A view into the text.
    std::string_view text;
    bool bold = false;
    bool italic = false;
    std::optional<float> size;
    std::optional<Color> color;
};

// Parses <b> <i> <size=30> <color=#RRGGBB> and <color=red>, each closed by its </...>. Tags that are unknown, unmatched
// or have an invalid value are kept as plain text.
std::vector<MarkupPiece> ReadMarkup(std::string_view text);

// The text with an invisible character in each of its tags, so that they read as plain text.
std::string EscapeMarkup(std::string_view text);

}
