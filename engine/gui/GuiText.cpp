/*
 * Splits a text with markup into pieces of one font, size and colour and places them on lines
 * while it is being constructed, so that the size is known before anything is drawn. The
 * constructor hands each piece to Add, which breaks it wherever a given width is exceeded, or to
 * AddCut, which ends the first line with an ellipsis. Both place text through Put, which appends
 * to the last line, so there must be a line before the first piece comes. Draw then walks over the
 * finished pieces without measuring again.
 */
#include "engine/gui/GuiText.h"

#include <algorithm>
#include <cmath>

#include <imgui.h>

#include "engine/base/Unicode.h"
#include "engine/gui/GuiFonts.h"
#include "engine/text/Markup.h"

namespace engine {
namespace {

constexpr std::string_view Ellipsis = "…";

}

GuiText::GuiText(std::string_view text, const GuiStyle& style, GuiFonts& fonts, float scale, float width) {
    fonts.Notice(text);
    if (style.cuts) fonts.Notice(Ellipsis);
    // Even an empty text has this line, and so a height: a font size of 13 at a scale of 2 gives
    // 26.
    _lines.push_back({0, style.fontSize * scale});
    for (const MarkupPiece& markup : ReadMarkup(text)) {
        float size = markup.size.value_or(style.fontSize) * scale;
        Piece piece{.font = fonts.Find(size, style.bold || markup.bold),
                    .size = size,
                    .color = markup.color.value_or(style.text)};
        if (style.cuts) {
            piece.text = markup.text;
            // Once a piece has been cut, the markup after it is dropped as well.
            if (!AddCut(piece, width)) break;
            continue;
        }
        std::string_view rest = markup.text;
        while (true) {
            size_t end = rest.find('\n');
            piece.text = rest.substr(0, end);
            Add(piece, width);
            // A break at the very end still opens a line: "a\n" has two, the second of them empty
            // but as high as the font.
            if (end == rest.npos) break;
            _lines.push_back({0, style.fontSize * scale});
            rest.remove_prefix(end + 1);
        }
    }
    for (const Line& line : _lines) _size = {std::max(_size.x, line.width), _size.y + line.height};
}

void GuiText::Add(Piece piece, float width) {
    while (width > 0) {
        size_t length = LengthWithin(piece, std::max(width - _lines.back().width, 1.0f));
        if (length == piece.text.size()) break;
        // The break falls between two letters, or not even one letter fits.
        bool isInWord = length == 0 || (piece.text[length - 1] != ' ' && piece.text[length] != ' ');
        if (isInWord && _lines.back().width > 0) {
            // The word goes on the next line as a whole, if it fits there.
            length = 0;
        } else if (length == 0) {
            // On an empty line a letter is taken even if it is too wide. Otherwise the loop would
            // add empty lines forever.
            std::string_view rest = piece.text;
            TakeLetter(rest);
            length = piece.text.size() - rest.size();
            if (rest.empty()) break;
        }
        Piece first = piece;
        first.text = piece.text.substr(0, length);
        Put(first);
        _lines.push_back({0, piece.size});
        // The spaces at the break go too, or the next line would seem indented.
        piece.text.remove_prefix(length);
        while (piece.text.starts_with(' ')) piece.text.remove_prefix(1);
    }
    Put(piece);
}

size_t GuiText::LengthWithin(const Piece& piece, float width) {
    const char* begin = piece.text.data();
    const char* end = begin + piece.text.size();
    // The library wants a factor here and not a size: 26 pixels in a font made for 13 is 2.
    return piece.font->CalcWordWrapPositionA(piece.size / piece.font->FontSize, begin, end, width) - begin;
}

bool GuiText::AddCut(Piece piece, float width) {
    const std::string_view whole = piece.text;
    const std::string_view line = whole.substr(0, whole.find('\n'));
    // What fits into this width.
    auto cut = [&](float space) {
        const char* end = nullptr;
        piece.font->CalcTextSizeA(piece.size, std::max(space, 0.0f), 0, line.data(), line.data() + line.size(), &end);
        return std::string_view(line.data(), end);
    };
    float left = width > 0 ? width - _lines.back().width : INFINITY;
    piece.text = cut(left);
    // Compared with the whole and not with its first line, so that "ab\ncd" gets an ellipsis even
    // where "ab" fits.
    if (piece.text.size() == whole.size()) {
        Put(piece);
        return true;
    }
    Piece ellipsis = piece;
    ellipsis.text = Ellipsis;
    // Cut again to make room: with 100 pixels left and an ellipsis of 12, the text gets 88.
    piece.text = cut(left - piece.font->CalcTextSizeA(piece.size, INFINITY, 0, Ellipsis.begin(), Ellipsis.end()).x);
    Put(piece);
    Put(ellipsis);
    return false;
}

void GuiText::Put(Piece piece) {
    Line& line = _lines.back();
    piece.left = line.width;
    piece.line = _lines.size() - 1;
    const char* begin = piece.text.data();
    line.width += piece.font->CalcTextSizeA(piece.size, INFINITY, 0, begin, begin + piece.text.size()).x;
    // An empty piece adds its height to the line as well, though there is nothing of it to draw.
    line.height = std::max(line.height, piece.size);
    if (!piece.text.empty()) _pieces.push_back(piece);
}

void GuiText::Draw(Rect area, Alignment alignment, float opacity) const {
    ImDrawList& list = *ImGui::GetWindowDrawList();
    Vector2 share = ShareBefore(alignment);
    float top = area.y + std::max(area.height - _size.y, 0.0f) * share.y;
    size_t line = 0;
    for (const Piece& piece : _pieces) {
        // Pieces are stored in the order of their lines, so one pass is enough, and lines without
        // pieces are still stepped over.
        for (; line < piece.line; ++line) top += _lines[line].height;
        float left = area.x + std::max(area.width - _lines[line].width, 0.0f) * share.x + piece.left;
        Color color = piece.color;
        const char* begin = piece.text.data();
        // Pieces share the lower edge of their line: one of 13 beside one of 26 starts 13 pixels
        // further down.
        list.AddText(piece.font, piece.size, {std::round(left), std::round(top + _lines[line].height - piece.size)},
                     ImGui::ColorConvertFloat4ToU32({color.r, color.g, color.b, color.a * opacity}), begin,
                     begin + piece.text.size());
    }
}

}
