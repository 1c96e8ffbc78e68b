#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Maths.h"
#include "engine/text/ShapedText.h"
#include "engine/text/TextStyle.h"

namespace engine {

class GlyphAtlas;
class Texture;

// A glyph on the screen: its rectangle, and its UV rectangle on its page.
struct GlyphQuad {
    Rect place;
    Rect area;
    Color color;
};

// The glyphs of a text that lie on one page. The page keeps them for as long as it is referenced.
struct GlyphBatch {
    std::shared_ptr<Texture> page;
    std::vector<GlyphQuad> quads;
};

// A text, measured and broken into lines. Its owner keeps the layout for as long as text and style stay the same.
//
// Positions in the text count its UTF-16 units, those of markup included. Lengths are in UI units.
class TextLayout {
public:
    TextLayout(std::string_view text, const TextStyle& style);

    // Of the longest line when none is wrapped. An empty text takes no room.
    float PreferredWidth() const;
    // Of all lines when they are wrapped at `width`.
    float PreferredHeight(float width) const;

    // Lays out the text in a rectangle. The functions below refer to this layout.
    void Place(const Rect& rectangle);

    struct Line {
        // The positions of its first character, and after its last one: before the line break, if there is one.
        size_t start = 0;
        size_t end = 0;
        float top = 0;
        float bottom = 0;
        float baseline = 0;
        float left = 0;
        float width = 0;
    };
    const std::vector<Line>& Lines() const { return _lines; }

    // The caret before a position: as high as the line, with a width of 0.
    Rect CaretAt(size_t position) const;
    // The position whose caret is nearest to a point.
    size_t PositionAt(Vector2 point) const;

    // The glyphs as they are drawn at `pixelsPerUnit`. They are sharp where the coordinates' origin lies on a whole
    // pixel. Colours of the markup replace `color`, except for its alpha.
    std::vector<GlyphBatch> Draw(GlyphAtlas& atlas, float pixelsPerUnit, const Color& color) const;

    // What a character adds to the width of a line.
    static float Advance(char32_t letter, const TextStyle& style);

private:
    // Where the lines begin, as indices of characters, followed by the end of the text.
    struct Breaks {
        std::vector<uint32_t> starts;
        // Whether a word was too long for its line.
        bool cutsWord = false;
    };

    Breaks BreakLines(float width) const;
    uint32_t EndLine(uint32_t start, float width, bool& cutsWord) const;
    float Height(const Breaks& breaks) const;
    float HeightOf(uint32_t start, uint32_t end) const;
    Line MeasureLine(uint32_t start, uint32_t next, float top) const;
    float ScaleToFit(Vector2 size) const;
    size_t LineOf(uint32_t letter) const;
    // Converts an x within the paragraph to one on the screen.
    float XOnLine(size_t line, float x) const;

    TextStyle _style;
    ShapedText _text;
    // Shrinks the text to fit.
    float _scale = 1;
    std::vector<uint32_t> _starts;
    std::vector<Line> _lines;
};

}
