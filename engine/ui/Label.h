#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

#include "engine/text/TextLayout.h"
#include "engine/ui/Arranger.h"
#include "engine/ui/Graphic.h"

namespace engine {

// Shows a text in its rectangle.
class Label : public Graphic, public Sized {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        Graphic::Members(member);
        member("text", &Label::Text, &Label::SetText);
        member("font", &Label::GetFont, &Label::SetFont);
        member("fontSize", &Label::FontSize, &Label::SetFontSize);
        member("leastFontSize", &Label::LeastFontSize, &Label::SetLeastFontSize);
        member("bold", &Label::IsBold, &Label::SetBold);
        member("italic", &Label::IsItalic, &Label::SetItalic);
        member("alignment", &Label::GetAlignment, &Label::SetAlignment);
        member("lineSpacing", &Label::LineSpacing, &Label::SetLineSpacing);
        member("wrap", &Label::Wraps, &Label::SetWrap);
        member("truncate", &Label::Truncates, &Label::SetTruncate);
        member("markup", &Label::ReadsMarkup, &Label::SetMarkup);
    }

    const std::string& Text() const { return _text; }
    void SetText(std::string_view text);

    // Null means the default font.
    const Asset<Font>& GetFont() const { return _style.font; }
    void SetFont(Asset<Font> font) { Set(_style.font, std::move(font)); }
    float FontSize() const { return _style.size; }
    void SetFontSize(float size) { Set(_style.size, size); }
    // Where this is above 0, a text too large for its rectangle shrinks down to it.
    float LeastFontSize() const { return _style.leastSize.value_or(0); }
    void SetLeastFontSize(float size) { Set(_style.leastSize, size > 0 ? std::optional(size) : std::nullopt); }
    bool IsBold() const { return _style.bold; }
    void SetBold(bool bold) { Set(_style.bold, bold); }
    bool IsItalic() const { return _style.italic; }
    void SetItalic(bool italic) { Set(_style.italic, italic); }
    Alignment GetAlignment() const { return _style.alignment; }
    void SetAlignment(Alignment alignment) { Set(_style.alignment, alignment); }
    // A multiple of the font's line height.
    float LineSpacing() const { return _style.lineSpacing; }
    void SetLineSpacing(float factor) { Set(_style.lineSpacing, factor); }
    // Whether lines wrap at the rectangle's edge, or overflow.
    bool Wraps() const { return _style.wrap; }
    void SetWrap(bool wrap) { Set(_style.wrap, wrap); }
    // Whether lines below the rectangle are left out.
    bool Truncates() const { return _style.truncate; }
    void SetTruncate(bool truncate) { Set(_style.truncate, truncate); }
    // Whether <b>, <i>, <size=30> and <color=#RRGGBB> are parsed.
    bool ReadsMarkup() const { return _style.markup; }
    void SetMarkup(bool read) { Set(_style.markup, read); }

    // Of the longest line when none is wrapped.
    float PreferredWidth() const { return PreferredSize(Axis::Horizontal); }
    // Of all lines at the current width.
    float PreferredHeight() const;
    float PreferredSize(Axis axis) const override;

    // The text as laid out in the rectangle: its lines, and the positions of its characters.
    const TextLayout& Placed() const;

protected:
    void BuildShape(Shape& shape) override;

private:
    template <class T>
    void Set(T& value, std::type_identity_t<T> to) {
        if (value == to) return;
        value = std::move(to);
        TextChanged();
    }
    void TextChanged();
    TextLayout& Shaped() const;

    std::string _text;
    TextStyle _style;
    // Computed on demand.
    mutable std::optional<TextLayout> _layout;
    mutable std::optional<Rect> _placedIn;
};

}
