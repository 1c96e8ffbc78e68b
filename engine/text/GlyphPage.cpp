#include "engine/text/GlyphPage.h"

#include <algorithm>
#include <utility>

namespace engine {
namespace {

PageArea Around(const PageArea& a, const PageArea& b) {
    int x = std::min(a.x, b.x), y = std::min(a.y, b.y);
    return {x, y, std::max(a.x + a.width, b.x + b.width) - x, std::max(a.y + a.height, b.y + b.height) - y};
}

}

std::optional<PageArea> GlyphPage::TakeChanged() {
    return std::exchange(_changed, std::nullopt);
}

std::optional<PageArea> GlyphPage::Add(const GlyphPicture& picture) {
    PageArea area = {0, 0, picture.width + 2, picture.height + 2};
    Shelf* shelf = ShelfFor(area.width, area.height);
    if (!shelf) return {};
    area.x = std::exchange(shelf->end, shelf->end + area.width);
    area.y = shelf->top;
    for (int y = 0; y < picture.height; ++y) {
        std::copy_n(picture.coverage.begin() + y * picture.width, picture.width,
                    _pixels.begin() + (area.y + 1 + y) * Side + area.x + 1);
    }
    _changed = _changed ? Around(*_changed, area) : area;
    return area;
}

void GlyphPage::Clear() {
    _pixels.assign(size_t{Side} * Side, 0);
    _shelves.clear();
    _changed = PageArea{0, 0, Side, Side};
}

GlyphPage::Shelf* GlyphPage::ShelfFor(int width, int height) {
    Shelf* best = nullptr;
    for (Shelf& shelf : _shelves) {
        bool hasRoom = shelf.height >= height && shelf.end + width <= Side;
        if (hasRoom && (!best || shelf.height < best->height)) best = &shelf;
    }
    if (best && best->height <= height + height / 4) return best;
    int top = _shelves.empty() ? 0 : _shelves.back().top + _shelves.back().height;
    if (top + height > Side) return best;
    return &_shelves.emplace_back(Shelf{.top = top, .height = height});
}

}
