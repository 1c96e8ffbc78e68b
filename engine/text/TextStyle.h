#pragma once

#include <cstdint>
#include <optional>

#include "engine/text/Alignment.h"
#include "engine/text/Font.h"

namespace engine {

struct TextStyle {
    // None is the first of the fallback fonts.
    Asset<Font> font;
    float size = 20;
    bool bold = false;
    bool italic = false;
    // <b> <i> <color=#RRGGBB> <size=30>, closed by </b> and so on, are read. What makes no sense shows as written.
    bool markup = true;
    // Times the font's own distance between lines.
    float lineSpacing = 1;
    Alignment alignment = Alignment::TopLeft;
    // Lines break where the rectangle ends; otherwise they go on beyond it.
    bool wrap = true;
    // Lines that do not fit the rectangle's height are left out, but for the first one.
    bool truncate = false;
    // The text takes the largest whole size from this one to `size` at which it fits the rectangle.
    std::optional<float> leastSize;

    bool operator==(const TextStyle&) const = default;
};

}
