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

// Draws each glyph when it is first asked for, once for every look, and keeps it on a page. When room is needed, a page
// is emptied of which nobody holds a share.
class GlyphAtlas : public Module<GlyphAtlas> {
public:
    struct Spot {
        // None when there is nothing to see, as of a blank.
        GlyphPage* page = nullptr;
        // Where it lies on its page, from 0 to 1.
        Rect area;
        // Where it is drawn, in pixels from its place on the baseline.
        Rect place;
    };

    // Good until the next call. Sizes count in steps of 1/64 pixel, shifts in quarters.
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
