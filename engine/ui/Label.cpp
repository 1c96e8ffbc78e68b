/*
 * Turns a text and its style into glyph quads for the canvas. Shaped builds the layout on demand,
 * Placed fits it to the element's area, and BuildShape adds the resulting quads page by page. Both
 * cached steps stay valid until TextChanged drops them, so a change of text or style has to pass
 * through it.
 */
#include "engine/ui/Label.h"

#include <algorithm>
#include <cmath>

#include "engine/object/SceneObject.h"
#include "engine/text/GlyphAtlas.h"

namespace engine {

REGISTER_KIND(Label);

namespace {

// Grounds are dark, and letters in a dim colour could hardly be read there, so they get a lighter tone. Greys are meant
// to be faint, and what is darker still stands on bright grounds.
constexpr float Dark = 0.28f;
constexpr float Dim = 0.6f;

// Mixes in just enough white to lift the colour towards Dim. Pure red has a brightness of 0.46, so
// white is 0.14 / 0.54 = 0.26 and the result is (1, 0.26, 0.26).
Color Readable(const Color& color) {
    auto [weakest, strongest] = std::minmax({color.r, color.g, color.b});
    float brightness = std::sqrt(0.21f * color.r * color.r + 0.72f * color.g * color.g + 0.07f * color.b * color.b);
    if (strongest - weakest <= 0.2f || brightness <= Dark || brightness >= Dim) return color;
    float white = (Dim - brightness) / (1 - brightness);
    return {std::lerp(color.r, 1.0f, white), std::lerp(color.g, 1.0f, white), std::lerp(color.b, 1.0f, white), color.a};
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
    // An empty _placedIn differs from any area, so a new layout is placed before its first use.
    if (_placedIn != area) Shaped().Place(area);
    _placedIn = area;
    return *_layout;
}

void Label::BuildShape(Shape& shape) {
    for (const GlyphBatch& batch : Placed().Draw(GlyphAtlas::Instance(), shape.PixelsPerUnit(), GetColor())) {
        shape.Use(batch.page);
        for (const GlyphQuad& glyph : batch.quads) shape.Add(glyph.place, glyph.area, Readable(glyph.color));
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
