#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"

namespace engine {

// A piece of a text between tags, and how these want it to look.
struct MarkupPiece {
    // Lies inside the text.
    std::string_view text;
    bool bold = false;
    bool italic = false;
    std::optional<float> size;
    std::optional<Color> color;
};

// Reads <b> <i> <size=30> <color=#RRGGBB> and <color=red>, each closed by its </...>. Tags that are unknown, without
// counterpart or with a value that makes no sense belong to the text.
std::vector<MarkupPiece> ReadMarkup(std::string_view text);

}
