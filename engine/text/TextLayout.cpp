/*
 * Breaks a shaped text into lines, places them in a rectangle and answers questions about carets
 * and glyph quads. The text is shaped once at its own size; fitting it into less room only changes
 * _scale, and widths are divided by that before lines are broken. Place must run before CaretAt,
 * PositionAt and Draw, which read the lines it stores, whereas the preferred sizes need only the
 * shaped text. Y points up, so lines run from the top towards lower values.
 */
#include "engine/text/TextLayout.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/base/Unicode.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/text/GlyphPage.h"
#include "engine/text/LineBreaks.h"

namespace engine {
namespace {

// A size that was worked out from the text's own must not fall short of it by a rounding.
constexpr float Slack = 0.01f;

constexpr float LargestSize = 1000;
// Larger letters are drawn at this size and stretched.
constexpr float LargestPixelSize = 256;

bool EndsParagraph(const ShapedText::Letter& letter) {
    return letter.value == '\n' || letter.value == 0;
}

// The size is a divisor later, so it is kept at 1 or more. The comparison also turns NaN into 1.
TextStyle WithUsableSize(TextStyle style) {
    style.size = style.size >= 1 ? std::min(style.size, LargestSize) : 1;
    return style;
}

// The batch's shared pointer keeps the atlas from evicting the page while later glyphs of the same
// text are looked up. The returned reference holds only until the next batch is added.
GlyphBatch& BatchFor(std::vector<GlyphBatch>& batches, GlyphPage& page) {
    for (GlyphBatch& batch : batches) {
        if (batch.page.get() == &page) return batch;
    }
    return batches.emplace_back(GlyphBatch{page.shared_from_this(), {}});
}

}

// The text is shaped with the corrected _style, so that member has to be initialised before _text.
TextLayout::TextLayout(std::string_view text, const TextStyle& style)
    : _style(WithUsableSize(style)), _text(ShapeText(text, _style)) {}

float TextLayout::PreferredWidth() const {
    float width = 0;
    for (const ShapedText::Letter& letter : _text.letters) {
        if (EndsParagraph(letter)) width = std::max(width, letter.x);
    }
    return width;
}

float TextLayout::PreferredHeight(float width) const {
    // A single letter is just the end mark, so the text is empty.
    return _text.letters.size() == 1 ? 0 : Height(BreakLines(width));
}

void TextLayout::Place(const Rect& rectangle) {
    _scale = _style.leastSize ? ScaleToFit({rectangle.width, rectangle.height}) : 1;
    _starts = BreakLines(rectangle.width / _scale).starts;
    _lines.clear();
    Vector2 before = ShareBefore(_style.alignment);
    float top = 0;
    for (size_t i = 0; i + 1 < _starts.size(); ++i) {
        Line line = MeasureLine(_starts[i], _starts[i + 1], top);
        // The first line stays even when it is too tall, so at least one line exists after this
        // loop.
        if (_style.truncate && i > 0 && -line.bottom > rectangle.height + Slack) break;
        line.left = rectangle.x + (rectangle.width - line.width) * before.x;
        top -= (line.top - line.bottom) * _style.lineSpacing;
        _lines.push_back(line);
    }
    // Drops the starts of truncated lines. _starts keeps one entry more than _lines, the last
    // being the end of the last shown line.
    _starts.resize(_lines.size() + 1);

    // The lines were measured down from 0, so the last bottom is minus the text's height. In a
    // rectangle from 0 to 100, a text 40 high with a share of 0.5 rises by 100 - 60 * 0.5 = 70 and
    // spans 70 down to 30.
    float rise = rectangle.y + rectangle.height - (rectangle.height + _lines.back().bottom) * before.y;
    for (Line& line : _lines) {
        line.top += rise;
        line.bottom += rise;
        line.baseline += rise;
    }
}

Rect TextLayout::CaretAt(size_t position) const {
    if (_lines.empty()) return {};
    const auto& letters = _text.letters;
    // Positions ascend but have gaps where tags were, so a position inside a tag leads to the
    // letter after it.
    auto letter = std::lower_bound(letters.begin(), letters.end(), position,
                                   [](const ShapedText::Letter& a, size_t position) { return a.position < position; });
    auto index = static_cast<uint32_t>(letter - letters.begin());
    // Positions past the end or in truncated lines go to the last shown letter.
    index = std::min(index, _starts.back() - 1);
    size_t line = LineOf(index);
    return {XOnLine(line, letters[index].x), _lines[line].bottom, 0, _lines[line].top - _lines[line].bottom};
}

size_t TextLayout::PositionAt(Vector2 point) const {
    if (_lines.empty()) return 0;
    size_t line = 0;
    while (line + 1 < _lines.size() && point.y < _lines[line + 1].top) ++line;
    uint32_t nearest = _starts[line];
    float least = std::numeric_limits<float>::max();
    for (uint32_t i = _starts[line]; i < _starts[line + 1]; ++i) {
        float distance = std::abs(XOnLine(line, _text.letters[i].x) - point.x);
        // The caret cannot stand inside a joined glyph. Of two equally near letters the earlier
        // one wins.
        if (_text.letters[i].joined || distance >= least) continue;
        nearest = i;
        least = distance;
    }
    return _text.letters[nearest].position;
}

std::vector<GlyphBatch> TextLayout::Draw(GlyphAtlas& atlas, float pixelsPerUnit, const Color& color) const {
    std::vector<GlyphBatch> batches;
    if (!(pixelsPerUnit > 0)) return batches;
    size_t line = 0;
    for (const Glyph& glyph : _text.glyphs) {
        while (line < _lines.size() && glyph.letter >= _starts[line + 1]) ++line;
        // The remaining glyphs belong to truncated lines, or nothing has been placed yet.
        if (line == _lines.size()) break;
        const ShapedText::Run& run = _text.runs[_text.letters[glyph.letter].run];
        float size = run.size * _scale;
        // Pixels per unit for this glyph. At size 100 and 4 pixels per unit, 400 would exceed the
        // limit, so it becomes 2.56; dividing the quad by that below stretches it to full size.
        float pixels = std::min(pixelsPerUnit, LargestPixelSize / size);
        // At whole pixels the gaps between small letters would look uneven.
        float x = std::round(XOnLine(line, glyph.x) * pixels * 4) / 4;
        float y = std::round((_lines[line].baseline + glyph.y * _scale) * pixels);
        // The whole part moves the quad and the rest selects the bitmap, so 10.3 becomes 10 and a
        // shift of 0.25. Rounding down keeps the shift positive left of 0 as well.
        float whole = std::floor(x);
        const GlyphAtlas::Spot& spot = atlas.Find(
            *run.font, glyph.id, {.size = size * pixels, .shift = x - whole, .bold = run.bold, .italic = run.italic});
        if (!spot.page) continue;
        Color shown = run.color.value_or(color);
        // A colour from markup replaces the given one but still fades with its alpha.
        if (run.color) shown.a *= color.a;
        BatchFor(batches, *spot.page)
            .quads.push_back({.place = {(whole + spot.place.x) / pixels, (y + spot.place.y) / pixels,
                                        spot.place.width / pixels, spot.place.height / pixels},
                              .area = spot.area,
                              .color = shown});
    }
    return batches;
}

float TextLayout::Advance(char32_t letter, const TextStyle& style) {
    std::string text;
    AppendLetter(text, letter);
    TextStyle plain = style;
    plain.markup = false;
    return TextLayout(text, plain).PreferredWidth();
}

// Returns the first letter of each line and then the number of letters, one entry more than there
// are lines. "ab" followed by a line break gives 0, 3, 4, the second line holding only the end
// mark.
TextLayout::Breaks TextLayout::BreakLines(float width) const {
    Breaks breaks;
    auto end = static_cast<uint32_t>(_text.letters.size());
    for (uint32_t start = 0; start < end;) {
        breaks.starts.push_back(start);
        start = EndLine(start, width, breaks.cutsWord);
    }
    breaks.starts.push_back(end);
    return breaks;
}

// Returns the start of the next line. It first walks to the letter that sticks out, then back to
// the nearest allowed break. If "ab cd" has room up to the "c", it stops at the "d" and goes back
// to 3, the "c".
uint32_t TextLayout::EndLine(uint32_t start, float width, bool& cutsWord) const {
    const auto& letters = _text.letters;
    float end = letters[start].x + width + Slack;
    uint32_t i = start;
    // Blanks at the end of a line may stand out.
    while (!EndsParagraph(letters[i]) && (!_style.wrap || !(letters[i + 1].x > end) || IsBlank(letters[i].value))) ++i;
    if (EndsParagraph(letters[i])) return i + 1;
    uint32_t next = i;
    while (next > start && (letters[next].joined || !MayBreak(letters[next - 1].value, letters[next].value))) --next;
    if (next > start) return next;
    cutsWord = true;
    // No break was found, so the word is cut before the letter that sticks out. At least one
    // letter is taken, or BreakLines would never end, and joined letters stay with their glyph.
    next = std::max(i, start + 1);
    while (letters[next].joined) ++next;
    return next;
}

float TextLayout::HeightOf(uint32_t start, uint32_t end) const {
    float size = 0;
    // Runs ascend with the letters, so the first and last letter bound them. The paragraph's mark
    // counts too, which gives empty lines a height.
    for (uint32_t run = _text.letters[start].run; run <= _text.letters[end - 1].run; ++run) {
        size = std::max(size, _text.runs[run].size);
    }
    return size * _text.mainFont->LineHeight();
}

float TextLayout::Height(const Breaks& breaks) const {
    float top = 0, bottom = 0;
    for (size_t i = 0; i + 1 < breaks.starts.size(); ++i) {
        float height = HeightOf(breaks.starts[i], breaks.starts[i + 1]);
        // Spacing applies between lines only, and the last counts in full: two lines of 24 with a
        // spacing of 1.5 are 36 + 24 = 60 high.
        bottom = top + height;
        top += height * _style.lineSpacing;
    }
    return bottom;
}

TextLayout::Line TextLayout::MeasureLine(uint32_t start, uint32_t next, float top) const {
    const auto& letters = _text.letters;
    const Font& font = *_text.mainFont;
    // A wrapped line is always followed by another letter, so letters[next] exists. Blanks at its
    // end are left out of the width, which would otherwise shift centred or right-aligned text.
    bool wrapped = !EndsParagraph(letters[next - 1]);
    uint32_t end = wrapped ? next : next - 1;
    uint32_t shownEnd = end;
    while (wrapped && shownEnd > start && IsBlank(letters[shownEnd - 1].value)) --shownEnd;
    float height = HeightOf(start, next) * _scale;
    // The share of the line above the baseline, with ascent and descent centred in it. For a line
    // height of 1.2, ascent 0.8 and descent 0.2 it is 0.75.
    float above = (font.LineHeight() + font.Ascent() - font.Descent()) / 2 / font.LineHeight();
    return {.start = letters[start].position,
            .end = letters[end].position,
            .top = top,
            .bottom = top - height,
            .baseline = top - height * above,
            .width = (letters[shownEnd].x - letters[start].x) * _scale};
}

// Searches whole font sizes by halving the range between `fitting` and `tooLarge`. The least size
// is returned without a test, so the text may still overflow at that size.
float TextLayout::ScaleToFit(Vector2 size) const {
    auto fits = [&](float textSize) {
        float scale = textSize / _style.size;
        Breaks breaks = BreakLines(size.x / scale);
        // A size that would cut a word counts as too large. Without wrapping, lines are as wide as
        // their paragraphs, so the width needs its own check.
        return !breaks.cutsWord && Height(breaks) * scale <= size.y + Slack &&
               (_style.wrap || PreferredWidth() * scale <= size.x + Slack);
    };
    if (fits(_style.size)) return 1;
    float fitting = std::min(std::max(1.0f, std::floor(*_style.leastSize)), _style.size);
    float tooLarge = std::ceil(_style.size);
    while (tooLarge - fitting > 1) {
        float middle = std::floor((fitting + tooLarge) / 2);
        (fits(middle) ? fitting : tooLarge) = middle;
    }
    return fitting / _style.size;
}

size_t TextLayout::LineOf(uint32_t letter) const {
    return static_cast<size_t>(std::upper_bound(_starts.begin(), _starts.end(), letter) - _starts.begin()) - 1;
}

// Shaped x counts from the start of the paragraph, so the x of the line's first letter is taken
// off before scaling.
float TextLayout::XOnLine(size_t line, float x) const {
    return _lines[line].left + (x - _text.letters[_starts[line]].x) * _scale;
}

}
