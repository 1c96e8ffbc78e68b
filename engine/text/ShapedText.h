#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"
#include "engine/text/TextStyle.h"

namespace engine {

// A text shaped into glyphs, one unwrapped line per paragraph.
struct ShapedText {
    // Characters with one style and one font.
    struct Run {
        Asset<Font> font;
        float size = 0;
        // Synthetic bold.
        bool bold = false;
        bool italic = false;
        std::optional<Color> color;
    };
    struct Letter {
        // '\n' between paragraphs, 0 at the end of the text.
        char32_t value = 0;
        // In the text as it was written, in UTF-16 units.
        uint32_t position = 0;
        uint32_t run = 0;
        // From the start of the paragraph.
        float x = 0;
        // Whether it shares the glyphs of the character before it. It then lies where these end.
        bool joined = false;
    };
    std::vector<Run> runs;
    std::vector<Letter> letters;
    // Placed like the characters, in the units of their font size.
    std::vector<Glyph> glyphs;
    // Gives lines their height, whichever fonts show their characters.
    Asset<Font> mainFont;
};

ShapedText ShapeText(std::string_view text, const TextStyle& style);

}
