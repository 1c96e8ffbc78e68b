#pragma once

#include <cstdint>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/base/Module.h"
#include "engine/text/Font.h"

namespace engine {

class GlyphPage;

// Rasterises each glyph on first use, once per GlyphLook, and caches it on a page. When room is needed, a page that
// nobody references is evicted.
class GlyphAtlas : public Module<GlyphAtlas> {
public:
    struct Spot {
        // Null for an invisible glyph, such as a space.
        GlyphPage* page = nullptr;
        // Its UV rectangle on the page.
        Rect area;
        // Where it is drawn, in pixels from its origin on the baseline.
        Rect place;
    };

    // Valid until the next call. Sizes are quantised to 1/64 pixel, shifts to quarters.
    const Spot& Find(const Font& font, uint16_t glyph, const GlyphLook& look);

private:
    Spot Draw(const GlyphPicture& picture);
    GlyphPage& EmptyPage();

    std::vector<std::shared_ptr<GlyphPage>> _pages;
    // The page that is being filled.
    GlyphPage* _open = nullptr;
    std::unordered_map<uint64_t, Spot> _spots;
};

}
