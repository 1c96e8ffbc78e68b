/*
 * Packs font, glyph and look into one key and finds or makes the glyph's spot under it. On a miss
 * the picture goes onto the open page, or, when that is full, onto an emptied or new page that
 * becomes the open one. Callers keep a page from being emptied by holding a shared pointer to it.
 */
#include "engine/text/GlyphAtlas.h"

#include <cmath>

#include "engine/text/GlyphPage.h"

namespace engine {
namespace {

// From the top: 28 bits of font id, 16 of glyph, 16 of size, 2 of shift, then bold and italic. A
// size of 12.5 is stored as 800, a shift of 0.75 as 3.
uint64_t KeyOf(const Font& font, uint16_t glyph, const GlyphLook& look) {
    auto size = static_cast<uint64_t>(std::lround(look.size * 64));
    auto shift = static_cast<uint64_t>(std::lround(look.shift * 4));
    return uint64_t{font.Id()} << 36 | uint64_t{glyph} << 20 | (size & 0xFFFF) << 4 | (shift & 3) << 2 |
           uint64_t{look.bold} << 1 | uint64_t{look.italic};
}

}

const GlyphAtlas::Spot& GlyphAtlas::Find(const Font& font, uint16_t glyph, const GlyphLook& look) {
    uint64_t key = KeyOf(font, glyph, look);
    auto found = _spots.find(key);
    if (found != _spots.end()) return found->second;
    Spot spot = Draw(font.Draw(glyph, look));
    return _spots[key] = spot;
}

GlyphAtlas::Spot GlyphAtlas::Draw(const GlyphPicture& picture) {
    if (picture.coverage.empty()) return {};
    std::optional<PixelArea> area;
    if (_open) area = _open->Add(picture);
    if (!area) {
        _open = &EmptyPage();
        area = _open->Add(picture);
    }
    auto part = [](int pixels) { return static_cast<float>(pixels) / GlyphPage::Side; };
    // The area has an edge of one pixel around the picture.
    return {.page = _open,
            .area = {part(area->x), part(area->y), part(area->width), part(area->height)},
            .place = {static_cast<float>(picture.left - 1), static_cast<float>(picture.bottom - 1),
                      static_cast<float>(area->width), static_cast<float>(area->height)}};
}

GlyphPage& GlyphAtlas::EmptyPage() {
    for (const std::shared_ptr<GlyphPage>& page : _pages) {
        // _pages holds one reference itself, so a count of 1 means that nobody else uses the page.
        // Its spots must go along with its pixels, or Find would return areas that have been
        // wiped.
        if (page.use_count() > 1) continue;
        std::erase_if(_spots, [&](const auto& entry) { return entry.second.page == page.get(); });
        page->Clear();
        return *page;
    }
    return *_pages.emplace_back(std::make_shared<GlyphPage>());
}

}
