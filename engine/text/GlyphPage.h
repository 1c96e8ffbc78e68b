#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "engine/text/Font.h"

namespace engine {

// A part of a page, in pixels from its upper left corner.
struct PageArea {
    int x = 0;
    int y = 0;
    int width = 0;
    int height = 0;

    bool operator==(const PageArea&) const = default;
};

// A picture full of glyphs, with one byte a pixel.
class GlyphPage : public std::enable_shared_from_this<GlyphPage> {
public:
    static constexpr int Side = 2048;

    GlyphPage() { Clear(); }

    // Row by row from the top.
    const std::vector<uint8_t>& Pixels() const { return _pixels; }
    // What has changed since the last call, if anything has: at first the whole page.
    std::optional<PageArea> TakeChanged();

    // Finds room for a glyph and an empty edge around it. None when the page is full.
    std::optional<PageArea> Add(const GlyphPicture& picture);
    void Clear();

    // The texture that shows this page: whoever draws it keeps it here.
    std::shared_ptr<void> texture;

private:
    // Glyphs of about the same height stand side by side.
    struct Shelf {
        int top = 0;
        int height = 0;
        int end = 0;
    };

    Shelf* ShelfFor(int width, int height);

    std::vector<uint8_t> _pixels;
    std::vector<Shelf> _shelves;
    std::optional<PageArea> _changed;
};

}
