#include "engine/ui/Label.h"

#include "engine/object/SceneObject.h"
#include "engine/text/GlyphAtlas.h"

namespace engine {

REGISTER_KIND(Label);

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
