/*
 * Turns shapes into quads in screen pixels and groups them, in the order they are added, into
 * batches for draw calls. Adding a shape places it, snaps it to pixels if wanted, finds a batch
 * for its texture and clips its quads to the open rectangle. A batch stores only the index of its
 * first quad and ends where the next one begins, so quads are only ever appended to the last
 * batch. Finish hands textures and vertices over, and has to run between the last Add and the
 * first Draw.
 */
#include "engine/ui/CanvasMesh.h"

#include <algorithm>
#include <cmath>
#include <cstdint>

#include "engine/base/Lists.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/Texture.h"

namespace engine {
namespace {

// A draw call costs about as much as looking up a texture for so many pixels.
constexpr float PixelsForDrawCall = 50'000;

const ValueName FirstPicture = "_FirstPicture";

constexpr int CornersOfQuad = Mesh::CornersOfQuad;
// Of a quad after four cuts, each of which adds half as many at most. A convex one has 8.
constexpr int MostCorners = 20;

// In the default rounding mode halves go to the even number: 2.5 becomes 2, and 3.5 becomes 4.
float ToWhole(float pixels) {
    return static_cast<float>(std::lrint(pixels));
}

bool IsWithin(const Rect& a, const Rect& b) {
    return a.x >= b.x && a.y >= b.y && a.x + a.width <= b.x + b.width && a.y + a.height <= b.y + b.height;
}

// `Quad` is private to the mesh.
template <class Quad>
Rect BoundsOf(const Quad& quad) {
    auto [left, right] = std::minmax({quad[0].position.x, quad[1].position.x, quad[2].position.x, quad[3].position.x});
    auto [low, high] = std::minmax({quad[0].position.y, quad[1].position.y, quad[2].position.y, quad[3].position.y});
    return {left, low, right - left, high - low};
}

// An extent on the screen, from `start` on. Thin lines are as thick wherever they stand; what is sharp begins and ends
// between pixels.
struct Span {
    float start;
    // Pixels for a unit.
    float factor;

    // Both ends are rounded on their own, so that shapes which meet still do. Below 3 pixels the
    // length is rounded instead: 2.4 pixels from 10.4 on would end at 13 and be 3 thick, but from
    // 10 on only 2; this way it is 2 in both places. Nothing gets thinner than one pixel, and a
    // length of 0 gets the factor 0 rather than a division by it.
    Span(float first, float length, float unit, bool isSharp) {
        float pixels = length * unit;
        start = isSharp ? ToWhole(first) : first;
        float end = isSharp ? ToWhole(first + pixels) : first + pixels;
        if (pixels < 3) end = start + std::max(ToWhole(pixels), 1.0f);
        factor = length > 0 ? (end - start) / length : 0;
    }
};

// A polygon with what is seen at its corners.
struct Polygon {
    // Four cuts turn 4 corners into at most 6, 9, 13 and 19. Cut does not check the room, and a
    // fifth could need 28.
    std::array<Shape::Corner, MostCorners> corners;
    int count = 0;

    // Keeps the side where `inside` is not negative.
    template <class Inside>
    void Cut(Inside inside) {
        Polygon kept;
        for (int i = 0; i < count; ++i) {
            const Shape::Corner& from = corners[i];
            const Shape::Corner& to = corners[(i + 1) % count];
            float a = inside(from.place);
            float b = inside(to.place);
            if (a >= 0) kept.corners[kept.count++] = from;
            if ((a >= 0) == (b >= 0)) continue;
            // Where the edge crosses the border: for a = 3 and b = -1 it is 0.75 of the way. The
            // signs differ here, so the divisor is not 0.
            float share = a / (a - b);
            kept.corners[kept.count++] = {from.place + (to.place - from.place) * share,
                                          from.uv + (to.uv - from.uv) * share};
        }
        *this = kept;
    }
};

}

void CanvasMesh::Clear() {
    _quads.clear();
    _batches.clear();
    // Joins relies on this flag to keep away from the last batch while there is none.
    _isCut = true;
}

int CanvasMesh::Cut() {
    // What is added from now on starts a new batch, so the number returned remains a border at
    // which a range for Draw can begin or end.
    _isCut = true;
    return static_cast<int>(_batches.size());
}

void CanvasMesh::Add(const Shape& shape, const ScreenPlace& place, const Look& look) {
    const Rect& bounds = shape.Bounds();
    // These are moved by the place's transform, without fitting their edges to pixels one by one.
    // Snapping only the pivot shifts an upright one as a whole and does not stretch it.
    if (!place.IsUpright() || shape.IsForOneScale()) {
        ScreenPlace moved = place;
        if (look.isSharp && place.IsUpright()) moved.pivot = {ToWhole(place.pivot.x), ToWhole(place.pivot.y)};
        return AddQuads(shape, moved.Around(bounds), look, [&](Vector2 point) { return moved * point; });
    }
    Vector2 corner = place * Vector2{bounds.x, bounds.y};
    Span across(corner.x, bounds.width, place.right.x, look.isSharp);
    Span upwards(corner.y, bounds.height, place.up.y, look.isSharp);
    Rect moved{across.start, upwards.start, bounds.width * across.factor, bounds.height * upwards.factor};
    auto toPixels = [&](Vector2 point) {
        return Vector2{across.start + (point.x - bounds.x) * across.factor,
                       upwards.start + (point.y - bounds.y) * upwards.factor};
    };
    if (!look.isSharp) return AddQuads(shape, moved, look, toPixels);
    // Inner corners are rounded too. Quads that share a corner get the same pixel for it, so no
    // gap opens between them.
    AddQuads(shape, moved, look, [&](Vector2 point) {
        Vector2 pixel = toPixels(point);
        return Vector2{ToWhole(pixel.x), ToWhole(pixel.y)};
    });
}

template <class ToPixels>
void CanvasMesh::AddQuads(const Shape& shape, const Rect& bounds, const Look& look, ToPixels toPixels) {
    Rect seen = bounds.Common(look.open);
    float pixels = seen.width * seen.height;
    // A shape that is clipped away entirely leaves here, before it could start a batch.
    if (!(pixels > 0)) return;
    bool isWhole = IsWithin(bounds, look.open);
    uint32_t texture = UINT32_MAX;
    float textureInBatch = 0;
    // Most quads of a shape have the same colour.
    ColorBytes color;
    // Needed in advance: if the first quad has just the default colour, the update in the loop is
    // skipped.
    ColorBytes shown = color.Tinted(look.tint);
    for (const Shape::Quad& quad : shape.Quads()) {
        if (texture != quad.texture) {
            texture = quad.texture;
            // Has to come before the quad is added, because a new batch takes the current number
            // of quads as the index of its first.
            textureInBatch = Find(shape.Textures()[texture], look.material, pixels);
        }
        if (color != quad.color) {
            color = quad.color;
            shown = color.Tinted(look.tint);
        }
        Quad& added = _quads.emplace_back();
        for (int i = 0; i < CornersOfQuad; ++i) {
            added[i] = {toPixels(quad.corners[i].place), textureInBatch, quad.corners[i].uv, shown};
        }
        if (isWhole) continue;
        // Most quads of a shape at the edge are on one side of it.
        Rect part = BoundsOf(added);
        if (IsWithin(part, look.open)) continue;
        // A copy, since the original is removed from the list to which AddClipped then appends the
        // pieces.
        Quad cut = added;
        _quads.pop_back();
        Rect left = part.Common(look.open);
        if (left.width > 0 && left.height > 0) AddClipped(cut, look.open);
    }
}

void CanvasMesh::AddClipped(const Quad& quad, const Rect& open) {
    Polygon polygon;
    for (int i = 0; i < CornersOfQuad; ++i) polygon.corners[i] = {quad[i].position, quad[i].uv};
    polygon.count = CornersOfQuad;
    polygon.Cut([&](Vector2 point) { return point.x - open.x; });
    polygon.Cut([&](Vector2 point) { return open.x + open.width - point.x; });
    polygon.Cut([&](Vector2 point) { return point.y - open.y; });
    polygon.Cut([&](Vector2 point) { return open.y + open.height - point.y; });
    // As quads around the first corner; the last one may be a triangle.
    for (int i = 1; i + 1 < polygon.count; i += 2) {
        auto corner = [&](int place) {
            const Shape::Corner& cut = polygon.corners[place];
            // Texture and colour can come from the first corner, as AddQuads gives all four the
            // same.
            return Vertex{cut.place, quad[0].texture, cut.uv, quad[0].color};
        };
        // Six corners give the quads 0 1 2 3 and 0 3 4 5. With five, the second is 0 3 4 4, a
        // triangle. Fewer than three corners give none.
        _quads.push_back({corner(0), corner(i), corner(i + 1), corner(std::min(i + 2, polygon.count - 1))});
    }
}

float CanvasMesh::Find(const std::shared_ptr<Texture>& texture, const Asset<Material>& material, float pixels) {
    if (!Joins(texture, material, pixels)) {
        _batches.push_back({.material = material, .firstQuad = static_cast<int>(_quads.size())});
        _isCut = false;
    }
    Batch& batch = _batches.back();
    batch.pixels += pixels;
    // Without a material, a quad that has no texture gets a number above those that pictures can
    // have, which end at MostTextures - 1.
    if (!texture) return material ? 0 : InterfaceShader::MostTextures;
    auto found = std::find(batch.textures.begin(), batch.textures.end(), texture);
    if (found == batch.textures.end()) {
        bool isPage = texture->Format() == TextureFormat::Alpha8;
        // Pages go in front and are numbered downwards from -1, pictures upwards from 0. A second
        // page gets place 0 of two pages, so -2, while the first moves to place 1 and stays -1.
        // Pictures move by one place as the count of pages grows by one. Thus the numbers in
        // vertices already written remain valid.
        found = batch.textures.insert(isPage ? batch.textures.begin() : found, texture);
        batch.pages += isPage;
    }
    return static_cast<float>(found - batch.textures.begin() - batch.pages);
}

bool CanvasMesh::Joins(const std::shared_ptr<Texture>& texture, const Asset<Material>& material, float pixels) const {
    // The flag has to be tested first, since the list may be empty.
    if (_isCut || _batches.back().material != material) return false;
    const Batch& batch = _batches.back();
    // With a material, a batch holds one texture or none, and never a mix.
    if (material) return texture ? batch.textures == std::vector{texture} : batch.textures.empty();
    bool isNew = texture && !Contains(batch.textures, texture);
    size_t textures = batch.textures.size() + isNew;
    if (textures > InterfaceShader::MostTextures) return false;
    // Each pixel pays for the choice among all textures of its batch.
    float apart = batch.pixels * static_cast<float>(batch.textures.size()) + pixels;
    // Say the batch covers 10,000 pixels with one texture, and a new one comes with 10,000: joined
    // costs 40,000, apart 20,000, and the difference is below the price of a draw call, so they
    // join. With 100,000 and 20,000 it is 240,000 against 120,000, and a new batch starts. If the
    // only texture is used again, both costs are equal.
    float joined = (batch.pixels + pixels) * static_cast<float>(textures);
    return joined - apart < PixelsForDrawCall;
}

void CanvasMesh::Finish() {
    for (Batch& batch : _batches) {
        for (size_t i = 0; i < batch.textures.size(); ++i) {
            // Possible only now, since a page added later would have moved the places.
            batch.values.SetTexture(InterfaceShader::TextureName(static_cast<int>(i)), batch.textures[i]);
        }
        // A vertex's number plus this count is its texture's place: with one page, -1 leads to 0
        // and the first picture to 1.
        batch.values.SetFloat(FirstPicture, static_cast<float>(batch.pages));
    }
    // The front of an empty list must not be touched.
    const Vertex* first = _quads.empty() ? nullptr : _quads.front().data();
    _mesh.SetVertices(std::span(first, _quads.size() * CornersOfQuad));
    _mesh.IndexQuads();
}

void CanvasMesh::Draw(int first, int last, const ShaderValues& frame) {
    for (int i = first; i < last; ++i) {
        const Batch& batch = _batches[i];
        // Compared with all batches, not with the end of the range, because the next batch tells
        // where this one ends even if it is not drawn.
        bool isLast = i + 1 == static_cast<int>(_batches.size());
        int quads = (isLast ? static_cast<int>(_quads.size()) : _batches[i + 1].firstQuad) - batch.firstQuad;
        // Happens when all quads for which the batch was started were clipped away.
        if (quads == 0) continue;
        const Material* material = batch.material.get();
        DrawState state = InterfaceShader::State;
        if (material && material->surface == Surface::Glowing) state.blend = Blend::Add;
        GraphicsDevice::Instance().Draw({.mesh = &_mesh,
                                         .range = {batch.firstQuad * Mesh::IndicesOfQuad, quads * Mesh::IndicesOfQuad},
                                         .shader = material
                                                       ? material->GetShader()
                                                       : &InterfaceShader::For(static_cast<int>(batch.textures.size())),
                                         .state = state,
                                         .values = {&frame, &batch.values, material}});
    }
}

}
