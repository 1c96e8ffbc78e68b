#include "engine/ui/Label.h"

#include <algorithm>

#include "engine/object/SceneObject.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/ui/Outline.h"

namespace engine {

REGISTER_KIND(Label);

namespace {

// Grounds are dark. Letters in a dim colour could hardly be read there, so a fine pale line runs around them. Greys are
// meant to be faint, and what is darker still stands on bright grounds.
constexpr float Dark = 0.08f;
constexpr float Dim = 0.28f;
// On the black of an outline.
constexpr float DimOnBlack = 0.18f;
// In UI units: half a pixel of a screen 1600 wide.
constexpr float EdgeWidth = 0.6f;
// More would fill the gaps of dense letters.
constexpr float EdgeAlpha = 0.33f;

bool IsDim(const Color& color, float most) {
    auto [weakest, strongest] = std::minmax({color.r, color.g, color.b});
    float brightness = 0.21f * color.r * color.r + 0.72f * color.g * color.g + 0.07f * color.b * color.b;
    return strongest - weakest > 0.2f && brightness > Dark && brightness < most;
}

void AddEdge(Shape& shape, const GlyphQuad& glyph) {
    Color edge{1, 1, 1, glyph.color.a * EdgeAlpha};
    for (Vector2 step : {Vector2{1, 0}, {-1, 0}, {0, 1}, {0, -1}}) {
        Rect place = glyph.place;
        place.x += step.x * EdgeWidth;
        place.y += step.y * EdgeWidth;
        shape.Add(place, glyph.area, edge);
    }
}

}

void Label::SetText(std::string_view text) {
    if (_text == text) return;
    _text = text;
    TextChanged();
}

float Label::PreferredHeight() const {
    return Shaped().PreferredHeight(Element().Width());
}

float Label::PreferredSize(Axis axis) const {
    if (axis == Axis::Horizontal) return Shaped().PreferredWidth();
    return Shaped().PreferredHeight(Element().CurrentSize().x);
}

const TextLayout& Label::Placed() const {
    Rect area = Element().Area();
    if (_placedIn != area) Shaped().Place(area);
    _placedIn = area;
    return *_layout;
}

void Label::BuildShape(Shape& shape) {
    float dim = Object().Get<Outline>() ? DimOnBlack : Dim;
    for (const GlyphBatch& batch : Placed().Draw(GlyphAtlas::Instance(), shape.PixelsPerUnit(), GetColor())) {
        shape.Use(batch.page);
        for (const GlyphQuad& glyph : batch.quads) {
            if (IsDim(glyph.color, dim)) AddEdge(shape, glyph);
        }
        for (const GlyphQuad& glyph : batch.quads) shape.Add(glyph.place, glyph.area, glyph.color);
    }
}

void Label::TextChanged() {
    _layout.reset();
    _placedIn.reset();
    MarkContentStale();
}

TextLayout& Label::Shaped() const {
    if (!_layout) _layout.emplace(_text, _style);
    return *_layout;
}

}
