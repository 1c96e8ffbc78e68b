#pragma once

#include <cstdint>
#include <optional>

#include "engine/text/Alignment.h"
#include "engine/text/Font.h"

namespace engine {

struct TextStyle {
    // Null means the first of the fallback fonts.
    Asset<Font> font;
    float size = 20;
    bool bold = false;
    bool italic = false;
    // <b> <i> <color=#RRGGBB> <size=30>, closed by </b> and so on, are parsed. Invalid tags show as written.
    bool markup = true;
    // A multiple of the font's line height.
    float lineSpacing = 1;
    Alignment alignment = Alignment::TopLeft;
    // Lines break where the rectangle ends; otherwise they overflow.
    bool wrap = true;
    // Lines that do not fit the rectangle's height are left out, except the first one.
    bool truncate = false;
    // Best fit: the text takes the largest whole size from this one to `size` at which it fits the rectangle.
    std::optional<float> leastSize;

    bool operator==(const TextStyle&) const = default;
};

}
