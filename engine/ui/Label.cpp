#include "engine/ui/Label.h"

#include <algorithm>

#include "engine/graphics/ColorBytes.h"
#include "engine/object/SceneObject.h"
#include "engine/text/GlyphAtlas.h"

namespace engine {

REGISTER_KIND(Label);

namespace {

// Grounds are dark. Letters in a dim colour could hardly be read there, so they get a pale edge. Greys are meant to be
// faint, and what is darker still stands on bright grounds.
constexpr ColorBytes PaleEdge{0xE6, 0xE1, 0xD6, 0x90};

bool NeedsPaleEdge(const Color& color) {
    auto [least, most] = std::minmax({color.r, color.g, color.b});
    float brightness = 0.21f * color.r * color.r + 0.72f * color.g * color.g + 0.07f * color.b * color.b;
    return most - least > 0.2f && brightness > 0.08f && brightness < 0.28f;
}

void AddPaleEdge(Shape& shape, const GlyphQuad& glyph) {
    if (!NeedsPaleEdge(glyph.color)) return;
    ColorBytes edge = PaleEdge.Tinted({255, 255, 255, ColorBytes(glyph.color).a});
    for (Vector2 step : {Vector2{1, 1}, {1, -1}, {-1, 1}, {-1, -1}}) {
        Rect place = glyph.place;
        place.x += step.x;
        place.y += step.y;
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
    for (const GlyphBatch& batch : Placed().Draw(GlyphAtlas::Instance(), shape.PixelsPerUnit(), GetColor())) {
        shape.Use(batch.page);
        for (const GlyphQuad& glyph : batch.quads) AddPaleEdge(shape, glyph);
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
