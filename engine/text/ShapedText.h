#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"
#include "engine/text/TextStyle.h"

namespace engine {

// A text as signs on a line, each paragraph on one of its own, whatever their length.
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
        // Whether it shares the signs of the letter before it. It then lies where these end.
        bool joined = false;
    };
    struct Sign {
        // The first of its letters.
        uint32_t letter = 0;
        uint16_t glyph = 0;
        float x = 0;
        float y = 0;
    };

    std::vector<Run> runs;
    std::vector<Letter> letters;
    std::vector<Sign> signs;
    // Gives lines their height, whichever fonts show their letters.
    Asset<Font> mainFont;
};

ShapedText ShapeText(std::string_view text, const TextStyle& style);

}
