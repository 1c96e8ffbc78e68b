/*
 * Turns a text into runs, letters and placed glyphs. ShapeText splits off the markup and feeds the
 * pieces to a Shaper, which gives each letter a font, starts a run whenever style or font changes,
 * and gathers letters until the run or paragraph ends. Only then are they shaped together, so that
 * the font can join them. Letter positions count UTF-16 units of the written text, tags included.
 */
#include "engine/text/ShapedText.h"

#include "engine/base/Unicode.h"
#include "engine/text/FallbackFonts.h"
#include "engine/text/Markup.h"

namespace engine {
namespace {

constexpr char32_t ZeroWidthBlank = 0x200B;

// Accents, the later parts of a Korean syllable and the like, which the font of the letter before them has to show.
bool JoinsTheLetterBefore(char32_t letter) {
    return (letter >= 0x0300 && letter < 0x0370) || (letter >= 0x1160 && letter < 0x1200) || letter == 0x200D ||
           (letter >= 0x20D0 && letter < 0x2100) || (letter >= 0xFE00 && letter < 0xFE10);
}

// Control characters are replaced and not dropped, so that each still has a letter with its
// position.
char32_t ShownLetter(char32_t letter) {
    if (letter == '\t') return ' ';
    bool control = letter < ' ' || (letter >= 0x7F && letter < 0xA0);
    return control && letter != '\n' ? ZeroWidthBlank : letter;
}

// In order of preference and never empty, as the Shaper takes the first one for the main font.
std::vector<Asset<Font>> FontsFor(const TextStyle& style) {
    std::vector<Asset<Font>> fonts;
    if (style.font) fonts.push_back(style.font);
    if (auto* fallbacks = FallbackFonts::Existing()) {
        fonts.insert(fonts.end(), fallbacks->Fonts().begin(), fallbacks->Fonts().end());
    }
    if (fonts.empty()) {
        static const auto boxes = std::make_shared<Font>();
        fonts.push_back(boxes);
    }
    return fonts;
}

class Shaper {
public:
    explicit Shaper(const TextStyle& style) : _style(style), _fonts(FontsFor(style)) { _shaped.mainFont = _fonts[0]; }

    // `position` is where the piece begins in the whole text; answers where it ends.
    size_t Add(const MarkupPiece& piece, size_t position) {
        std::string_view rest = piece.text;
        // Points into _fonts, which stays unchanged after construction. It starts as null for each
        // piece, so a new piece gets its own run even in the same font.
        const Asset<Font>* font = nullptr;
        while (!rest.empty()) {
            char32_t letter = ShownLetter(TakeLetter(rest));
            // An accent stays in the font of its base letter, even if that lacks it, because
            // shaping cannot combine letters across runs.
            if (!font || !JoinsTheLetterBefore(letter)) {
                const Asset<Font>* next = &FontFor(letter);
                if (next != font) StartRun(piece, *next);
                font = next;
            }
            if (letter == '\n') {
                EndParagraph(letter, position);
            } else {
                AddLetter(letter, position);
                _unplaced += letter;
            }
            // Characters from 0x10000 on take a surrogate pair in UTF-16.
            position += letter < 0x10000 ? 1 : 2;
        }
        return position;
    }

    ShapedText End(size_t position) {
        // Even an empty text needs a run for its end mark to refer to.
        if (_shaped.runs.empty()) StartRun({}, _fonts[0]);
        EndParagraph(0, position);
        return std::move(_shaped);
    }

private:
    const Asset<Font>& FontFor(char32_t letter) const {
        for (const Asset<Font>& font : _fonts) {
            if (font->Has(letter)) return font;
        }
        // No font has the letter, so the main font shows its box.
        return _fonts[0];
    }

    void StartRun(const MarkupPiece& look, const Asset<Font>& font) {
        // The waiting letters belong to the run before, which has to be the last one while they
        // are shaped.
        PlaceLetters();
        // A bold main font makes fallback fonts bold as well, so that mixed text looks even. Fonts
        // that are bold already get no synthetic bold on top.
        bool bold = _style.bold || look.bold || _shaped.mainFont->IsBold();
        _shaped.runs.push_back({.font = font,
                                .size = look.size.value_or(_style.size),
                                .bold = bold && !font->IsBold(),
                                .italic = _style.italic || look.italic,
                                .color = look.color});
    }

    void AddLetter(char32_t letter, size_t position) {
        _shaped.letters.push_back({.value = letter,
                                   .position = static_cast<uint32_t>(position),
                                   .run = static_cast<uint32_t>(_shaped.runs.size() - 1),
                                   .x = _end});
    }

    // The mark is added after the letters are placed, so its x is the width of the paragraph.
    // TextLayout relies on this.
    void EndParagraph(char32_t letter, size_t position) {
        PlaceLetters();
        AddLetter(letter, position);
        _end = 0;
    }

    // Shapes the waiting letters, which are the last ones in _shaped.letters, and moves _end past
    // them. Glyphs refer to letters by their index in _unplaced, which is shifted here to the
    // index in the whole text.
    void PlaceLetters() {
        if (_unplaced.empty()) return;
        const ShapedText::Run& run = _shaped.runs.back();
        auto first = static_cast<uint32_t>(_shaped.letters.size() - _unplaced.size());
        size_t next = 0;
        auto place = [&](size_t letter, bool joined) {
            _shaped.letters[first + letter].x = _end;
            _shaped.letters[first + letter].joined = joined;
        };
        size_t firstGlyph = _shaped.glyphs.size();
        run.font->Shape(_unplaced, _shaped.glyphs);
        for (size_t i = firstGlyph; i < _shaped.glyphs.size(); ++i) {
            Glyph& glyph = _shaped.glyphs[i];
            // Letters skipped since the last glyph share it. If "fin" gives glyphs for letters 0
            // and 2, the "i" is joined and lies, like the "n", where the first glyph ends.
            for (; next <= glyph.letter; ++next) place(next, next < glyph.letter);
            // Glyphs without advance, such as accents, must not push the text along. At size 24
            // the others get 1 more.
            if (run.bold && glyph.advance > 0) glyph.advance += Font::BoldAdvance;
            glyph = {.id = glyph.id,
                     .letter = first + glyph.letter,
                     .advance = glyph.advance * run.size,
                     .x = _end + glyph.x * run.size,
                     .y = glyph.y * run.size};
            _end += glyph.advance;
        }
        for (; next < _unplaced.size(); ++next) place(next, true);
        _unplaced.clear();
    }

    const TextStyle& _style;
    std::vector<Asset<Font>> _fonts;
    ShapedText _shaped;
    // The last letters of the last run, as long as they have no place.
    std::u32string _unplaced;
    // Of the paragraph so far.
    float _end = 0;
};

}

ShapedText ShapeText(std::string_view text, const TextStyle& style) {
    std::vector<MarkupPiece> pieces;
    if (style.markup) {
        pieces = ReadMarkup(text);
    } else if (!text.empty()) {
        pieces.push_back({.text = text});
    }
    Shaper shaper(style);
    size_t position = 0;
    const char* read = text.data();
    // Counts the tags between pieces into the position. In "<b>hi</b>" the "h" is at 3 and the end
    // of the text at 9.
    auto skipTagsUntil = [&](const char* end) {
        position += Utf16View({read, static_cast<size_t>(end - read)}).Length();
    };
    for (const MarkupPiece& piece : pieces) {
        skipTagsUntil(piece.text.data());
        position = shaper.Add(piece, position);
        read = piece.text.data() + piece.text.size();
    }
    skipTagsUntil(text.data() + text.size());
    return shaper.End(position);
}

}
