/*
 * Collects named sprites and packs them in rows into one picture, tallest first. Sprites stay in
 * the order of adding and get their places only when Pack runs, so positions read before that are
 * zero.
 */
#include "demo/tools/art/Sheet.h"

#include <algorithm>

namespace engine::art {

void Sheet::Add(std::string name, Drawing drawing, Border border) {
    _sprites.push_back({{std::move(name)}, std::move(drawing), border});
}

void Sheet::Name(std::string name, const std::string& sprite) {
    // Only first names are searched, so the sprite must already be there and be given by the name
    // it was added under.
    std::ranges::find(_sprites, sprite, [](const Sprite& one) {
        return one.names[0];
    })->names.push_back(std::move(name));
}

Drawing Sheet::Pack(int width) {
    // So that neighbours do not show at the edges of a stretched sprite.
    constexpr int Gap = 2;
    // Pointers are sorted, so the sprites themselves stay in place.
    std::vector<Sprite*> byHeight;
    for (Sprite& sprite : _sprites) byHeight.push_back(&sprite);
    std::ranges::stable_sort(byHeight, std::greater{}, [](const Sprite* sprite) { return sprite->drawing.Height(); });
    int x = Gap, y = Gap, rowHeight = 0;
    for (Sprite* sprite : byHeight) {
        // At width 64, a second sprite 30 wide needs 34 + 30 + 2 = 66 and starts a new row.
        if (x + sprite->drawing.Width() + Gap > width) {
            x = Gap;
            y += rowHeight + Gap;
            rowHeight = 0;
        }
        sprite->x = x;
        sprite->y = y;
        x += sprite->drawing.Width() + Gap;
        rowHeight = std::max(rowHeight, sprite->drawing.Height());
    }
    int height = 1;
    while (height < y + rowHeight + Gap) height *= 2;
    Drawing sheet(width, height);
    for (const Sprite& sprite : _sprites) sheet.Place(sprite.drawing, sprite.x, sprite.y);
    return sheet;
}

}
