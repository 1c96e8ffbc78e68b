#pragma once

#include <string_view>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/gui/GuiStyle.h"

struct ImFont;

namespace engine {

class GuiFonts;

// A text of the Gui, divided into lines. The text must outlive it. All sizes are in pixels.
class GuiText {
public:
    // A width of 0 is unlimited.
    GuiText(std::string_view text, const GuiStyle& style, GuiFonts& fonts, float scale, float width = 0);

    Vector2 Size() const { return _size; }
    // Onto the window that is being drawn, within an area whose edges count from the top left.
    void Draw(Rect area, Alignment alignment, float opacity) const;

private:
    struct Piece {
        std::string_view text;
        ImFont* font;
        float size;
        Color color;
        // In its line.
        float left;
        size_t line;
    };
    struct Line {
        float width = 0;
        float height = 0;
    };

    void Add(Piece piece, float width);
    // Of what fits into the width, up to the end of a word where there is one.
    static size_t LengthWithin(const Piece& piece, float width);
    // False if the line ends before the piece does.
    bool AddCut(Piece piece, float width);
    void Put(Piece piece);

    std::vector<Piece> _pieces;
    std::vector<Line> _lines;
    Vector2 _size;
};

}
