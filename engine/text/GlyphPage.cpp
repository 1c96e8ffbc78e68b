/*
 * Packs glyph pictures into a texture on shelves that are stacked from the bottom up and filled
 * from left to right. Single glyphs are not removed; Clear empties the page as a whole.
 */
#include "engine/text/GlyphPage.h"

#include <utility>

namespace engine {

std::optional<PixelArea> GlyphPage::Add(const GlyphPicture& picture) {
    PixelArea area = {0, 0, picture.width + 2, picture.height + 2};
    Shelf* shelf = ShelfFor(area.width, area.height);
    if (!shelf) return {};
    area.x = std::exchange(shelf->end, shelf->end + area.width);
    area.y = shelf->bottom;
    // Only the picture itself is written. The edge around it is blank because Clear zeroes the
    // whole page.
    Write({area.x + 1, area.y + 1, picture.width, picture.height}, picture.coverage.data());
    return area;
}

void GlyphPage::Clear() {
    _shelves.clear();
    Write({0, 0, Side, Side}, std::vector<uint8_t>(size_t{Side} * Side).data());
}

GlyphPage::Shelf* GlyphPage::ShelfFor(int width, int height) {
    Shelf* best = nullptr;
    for (Shelf& shelf : _shelves) {
        bool hasRoom = shelf.height >= height && shelf.end + width <= Side;
        if (hasRoom && (!best || shelf.height < best->height)) best = &shelf;
    }
    // A shelf may be up to a quarter too tall, so 25 for a height of 20. A taller one is used only
    // when no new shelf fits on top.
    if (best && best->height <= height + height / 4) return best;
    int bottom = _shelves.empty() ? 0 : _shelves.back().bottom + _shelves.back().height;
    if (bottom + height > Side) return best;
    return &_shelves.emplace_back(Shelf{.bottom = bottom, .height = height});
}

}
