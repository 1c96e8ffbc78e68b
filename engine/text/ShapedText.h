#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"
#include "engine/text/TextStyle.h"

namespace engine {

// A text as glyphs on a line, each paragraph on one of its own, whatever their length.
struct ShapedText {
    // Letters of one look that one font shows.
    struct Run {
        Asset<Font> font;
        float size = 0;
        // Drawn bolder than the font is.
        bool bold = false;
        bool italic = false;
        std::optional<Color> color;
    };
    struct Letter {
        // '\n' between paragraphs, 0 at the end of the text.
        char32_t value = 0;
        // In the text as it was written, in 16-bit units.
        uint32_t position = 0;
        uint32_t run = 0;
        // From the start of the paragraph.
        float x = 0;
        // Whether it shares the glyphs of the letter before it. It then lies where these end.
        bool joined = false;
    };
    std::vector<Run> runs;
    std::vector<Letter> letters;
    // Placed like the letters, in the units of their size.
    std::vector<Glyph> glyphs;
    // Gives lines their height, whichever fonts show their letters.
    Asset<Font> mainFont;
};

ShapedText ShapeText(std::string_view text, const TextStyle& style);

}
