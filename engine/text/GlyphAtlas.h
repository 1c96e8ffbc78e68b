#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <unordered_map>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/base/Module.h"
#include "engine/text/Font.h"

namespace engine {

// A part of a page, in pixels from its upper left corner.
struct PageArea {
    int x = 0;
    int y = 0;
    int width = 0;
    int height = 0;
};

// A picture full of glyphs, with one byte a pixel.
class GlyphPage {
public:
    static constexpr int Side = 2048;

    // Row by row from the top.
    const std::vector<uint8_t>& Pixels() const { return _pixels; }
    // What has changed since the last call, if anything has: at first the whole page.
    std::optional<PageArea> TakeChanged();

    // The texture that shows this page; whoever draws it keeps it here.
    std::shared_ptr<void> texture;

private:
    friend class GlyphAtlas;

    std::vector<uint8_t> _pixels;
};

// Draws glyphs when they are first asked for, each once for every size on the screen. Pages whose shares have all been
// given back are used anew when room is needed.
class GlyphAtlas : public Module<GlyphAtlas> {
public:
    struct Spot {
        // None for a glyph without a picture, such as a blank.
        std::shared_ptr<GlyphPage> page;
        // Where it is drawn, from its place on the baseline, in pixels with y up.
        Rect place;
        Rect area;
    };
    const Spot& Find(const Font& font, uint16_t glyph, const GlyphLook& look);
};

}
