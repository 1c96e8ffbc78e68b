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

// A glyph on the screen: where it stands, and what part of its page it shows, from 0 to 1.
struct GlyphQuad {
    Rect place;
    Rect area;
    Color color;
};

// The glyphs of a text that lie on one page. The page keeps them for as long as anyone holds a share of it.
struct GlyphBatch {
    std::shared_ptr<Texture> page;
    std::vector<GlyphQuad> quads;
};

// A text, measured and set in lines. Whoever shows it keeps the layout for as long as text and style stay the same.
//
// Positions in the text count its 16-bit units, those of markup included. Lengths are in the units of the interface.
class TextLayout {
public:
    TextLayout(std::string_view text, const TextStyle& style);

    // Of the longest line when none is wrapped. An empty text takes no room.
    float PreferredWidth() const;
    // Of all lines when they are wrapped at `width`.
    float PreferredHeight(float width) const;

    // Sets the text in a rectangle. All that follows speaks of this one.
    void Place(const Rect& rectangle);

    struct Line {
        // The positions of its first letter, and behind its last one: before the line break, if there is one.
        size_t start = 0;
        size_t end = 0;
        float top = 0;
        float bottom = 0;
        float baseline = 0;
        float left = 0;
        float width = 0;
    };
    const std::vector<Line>& Lines() const { return _lines; }

    // The line from foot to head that stands before a position, with a width of 0.
    Rect CaretAt(size_t position) const;
    // The position whose caret is nearest to a point.
    size_t PositionAt(Vector2 point) const;

    // The glyphs as they are drawn at so many pixels a unit. They are sharp where the coordinates' origin lies on a
    // whole pixel. Colours of the markup take the place of `color`, but for its alpha.
    std::vector<GlyphBatch> Draw(GlyphAtlas& atlas, float pixelsPerUnit, const Color& color) const;

    // What a letter adds to the width of a line.
    static float Advance(char32_t letter, const TextStyle& style);

private:
    // Where the lines begin, as indices of letters, and last the end of them all.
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
    // On the screen, from a place in the paragraph.
    float XOnLine(size_t line, float x) const;

    TextStyle _style;
    ShapedText _text;
    // Shrinks the text to fit.
    float _scale = 1;
    std::vector<uint32_t> _starts;
    std::vector<Line> _lines;
};

}
