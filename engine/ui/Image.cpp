/*
 * Turns a sprite, or a plain colour, into the quads of a shape. Each direction of the area is cut
 * into pieces, by tiling or by the sprite's borders, and a piece pairs a stretch of the element
 * with the stretch of texture seen there. The pieces are then cut down to the filled part, and
 * every row that remains is crossed with the remaining columns. Fills that sweep around the centre
 * take a separate path, without borders or tiles.
 */
#include "engine/ui/Image.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/graphics/Texture.h"
#include "engine/object/SceneObject.h"

namespace engine {

REGISTER_KIND(Image);

namespace {

constexpr int MostTiles = 64;

// What is seen of the sprite along a stretch of the element, in one direction.
struct Piece {
    float start;
    float length;
    float uvStart;
    float uvLength;

    // Cuts the piece to a range and moves its texture stretch in proportion: one from 0 to 10 that
    // shows 0 to 1, cut to 5 and beyond, shows 0.5 to 1. Outside the range the length comes out as
    // zero or less, which the caller has to skip.
    Piece Within(float from, float to) const {
        float first = std::max(start, from);
        float rest = std::min(start + length, to) - first;
        float scale = length > 0 ? uvLength / length : 0;
        return {first, rest, uvStart + (first - start) * scale, rest * scale};
    }
};

using Pieces = std::vector<Piece>;

Pieces Tiled(const Piece& whole, float size) {
    // Limits the number of quads and, for a positive length, keeps the step above zero so that the
    // loop ends. A sprite 5 wide on an element 640 wide is tiled as if it were 10 wide.
    size = std::max(size, whole.length / MostTiles);
    Pieces pieces;
    for (float at = 0; at < whole.length; at += size) {
        Piece tile{whole.start + at, size, whole.uvStart, whole.uvLength};
        // The last tile is cut off, not squeezed: at a length of 25 and a size of 10, the third
        // shows half of the texture.
        pieces.push_back(tile.Within(whole.start, whole.start + whole.length));
    }
    return pieces;
}

// The borders keep their size, as long as there is room for them.
Pieces Bordered(const Piece& whole, float size, float before, float after) {
    // Borders that do not fit shrink together. Two of 30 on a length of 40 become 20 each, still
    // showing their whole texture, and nothing is left for the middle.
    float scale = std::min(whole.length / std::max(before + after, 1.0f), 1.0f);
    float uvScale = whole.uvLength / size;
    float inner = whole.length - (before + after) * scale;
    return {{whole.start, before * scale, whole.uvStart, before * uvScale},
            {whole.start + before * scale, inner, whole.uvStart + before * uvScale, (size - before - after) * uvScale},
            {whole.start + before * scale + inner, after * scale, whole.uvStart + (size - after) * uvScale,
             after * uvScale}};
}

Rect Fitted(const Rect& area, float aspect) {
    // The tighter direction decides: an aspect of 2 in an area of 100 by 100 gives 100 by 50, with
    // 25 free below and above.
    Vector2 size{std::min(area.width, area.height * aspect), std::min(area.height, area.width / aspect)};
    return {area.x + (area.width - size.x) / 2, area.y + (area.height - size.y) / 2, size.x, size.y};
}

// A point of the edge of a square that reaches from -1 to 1, so far around from the top.
Vector2 PointOfSweep(float share) {
    float angle = share * 2 * Pi;
    Vector2 direction{std::sin(angle), std::cos(angle)};
    // Moves the point from the circle out to the square. A share of 0.125 is 45 degrees and lands
    // on the corner (1, 1).
    return direction / std::max(std::abs(direction.x), std::abs(direction.y));
}

void AddSweep(Shape& shape, const Rect& area, const Rect& uv, float fill, bool clockwise, const Color& color) {
    auto corner = [&](Vector2 point) {
        // Place and texture are mirrored by the same share, so only the sweep changes direction
        // and the picture stays as it is.
        Vector2 share{((clockwise ? point.x : -point.x) + 1) / 2, (point.y + 1) / 2};
        return Shape::Corner{{area.x + area.width * share.x, area.y + area.height * share.y},
                             {uv.x + uv.width * share.x, uv.y + uv.height * share.y}};
    };
    Vector2 last = PointOfSweep(0);
    // It turns at the corners.
    for (float end : {0.125f, 0.375f, 0.625f, 0.875f, 1.0f}) {
        Vector2 next = PointOfSweep(std::min(end, fill));
        // A triangle from the centre, as a quad whose last corner is doubled. A fill of 0.25 takes
        // two of them: from the top to the corner, then to the middle of the side.
        shape.Add({corner({0, 0}), corner(last), corner(next), corner(next)}, color);
        if (end >= fill) return;
        last = next;
    }
}

}

void Image::SetSprite(Asset<Sprite> sprite) {
    if (_sprite == sprite) return;
    _sprite = std::move(sprite);
    MarkContentStale();
}

void Image::SetFill(float share) {
    Set(_fill, std::clamp(share, 0.0f, 1.0f));
}

float Image::PreferredSize(Axis axis) const {
    if (!_sprite) return 0;
    const Edges& border = _sprite->Border();
    const Rect& area = _sprite->Area();
    bool horizontal = axis == Axis::Horizontal;
    float borders = horizontal ? border.left + border.right : border.bottom + border.top;
    return borders > 0 ? borders : horizontal ? area.width : area.height;
}

void Image::BuildShape(Shape& shape) {
    Rect area = Element().CurrentArea();
    // Phrased as a negation so that a size that is not a number stops here as well.
    if (!(area.width > 0 && area.height > 0 && _fill > 0)) return;
    Rect uv{0, 0, 1, 1};
    Rect inSprite = area;
    Edges border;
    if (_sprite) {
        shape.Use(_sprite->GetTexture());
        uv = _sprite->UvArea();
        inSprite = _sprite->Area();
        border = _sprite->Border();
        if (_keepsAspect) area = Fitted(area, inSprite.width / inSprite.height);
    }
    // The comparison needs both sweeping directions to stay last in the enum. A full sweep goes on
    // below and so does get borders or tiles.
    if (_fillDirection >= FillDirection::Clockwise && _fill < 1) {
        return AddSweep(shape, area, uv, _fill, _fillDirection == FillDirection::Clockwise, GetColor());
    }

    Piece across{area.x, area.width, uv.x, uv.width};
    Piece upwards{area.y, area.height, uv.y, uv.height};
    Pieces columns =
        _tiled ? Tiled(across, inSprite.width) : Bordered(across, inSprite.width, border.left, border.right);
    Pieces rows =
        _tiled ? Tiled(upwards, inSprite.height) : Bordered(upwards, inSprite.height, border.bottom, border.top);
    Rect shown = Filled(area);
    for (Piece row : rows) {
        row = row.Within(shown.y, shown.y + shown.height);
        // Without borders the outer two of the three pieces have no length, so that a single quad
        // remains.
        if (!(row.length > 0)) continue;
        for (Piece column : columns) {
            column = column.Within(shown.x, shown.x + shown.width);
            if (!(column.length > 0)) continue;
            shape.Add({column.start, row.start, column.length, row.length},
                      {column.uvStart, row.uvStart, column.uvLength, row.uvLength}, GetColor());
        }
    }
}

Rect Image::Filled(const Rect& area) const {
    switch (_fillDirection) {
        case FillDirection::Right:
            return {area.x, area.y, area.width * _fill, area.height};
        case FillDirection::Left:
            return {area.x + area.width * (1 - _fill), area.y, area.width * _fill, area.height};
        case FillDirection::Up:
            return {area.x, area.y, area.width, area.height * _fill};
        case FillDirection::Down:
            return {area.x, area.y + area.height * (1 - _fill), area.width, area.height * _fill};
        default:
            return area;
    }
}

}
