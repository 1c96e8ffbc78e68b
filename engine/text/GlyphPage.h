#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/graphics/Texture.h"
#include "engine/text/Font.h"

namespace engine {

// A texture full of glyphs.
class GlyphPage : public Texture, public std::enable_shared_from_this<GlyphPage> {
public:
    static constexpr int Side = 2048;

    GlyphPage() : Texture(Side, Side, TextureFormat::Alpha8) {}

    // Draws a glyph where there is room for it and padding around it. Nullopt when the page is full.
    std::optional<PixelArea> Add(const GlyphPicture& picture);
    void Clear();

private:
    // Glyphs of about the same height lie side by side.
    struct Shelf {
        int bottom = 0;
        int height = 0;
        int end = 0;
    };

    Shelf* ShelfFor(int width, int height);

    std::vector<Shelf> _shelves;
};

}
