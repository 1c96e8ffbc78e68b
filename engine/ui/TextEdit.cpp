/*
 * Keeps a text as UTF-16 with a caret and an anchor, and the selection is what lies between them
 * in either order. Moving clamps or steps a position and then walks it off units that continue a
 * character. Inserting replaces the selection and leaves both ends behind the new text.
 */
#include "engine/ui/TextEdit.h"

#include <algorithm>

#include "engine/base/Unicode.h"

namespace engine {

TextEdit::TextEdit(std::string_view text) : _units(ToUtf16(text)), _caret(_units.size()), _anchor(_caret) {}

std::string TextEdit::Text() const {
    return ToUtf8(_units);
}

size_t TextEdit::Start() const {
    return std::min(_caret, _anchor);
}
size_t TextEdit::End() const {
    return std::max(_caret, _anchor);
}

std::string TextEdit::Selected() const {
    return ToUtf8(std::u16string_view(_units).substr(Start(), End() - Start()));
}

void TextEdit::MoveTo(size_t position) {
    SelectTo(position);
    _anchor = _caret;
}

void TextEdit::SelectTo(size_t position) {
    // A position beyond the end becomes the end, and one within a character goes back to its
    // start: in an "e" followed by U+0301, 1 becomes 0.
    _caret = std::min(position, _units.size());
    while (ContinuesLetter(_caret)) --_caret;
}

// With no selection this is a plain insertion, and with no units it deletes the selection.
void TextEdit::Insert(std::u16string_view units) {
    size_t start = Start();
    _units.replace(start, End() - start, units);
    _caret = _anchor = start + units.size();
}

size_t TextEdit::Before(size_t position) const {
    if (position > 0) --position;
    while (ContinuesLetter(position)) --position;
    return position;
}

size_t TextEdit::After(size_t position) const {
    if (position < _units.size()) ++position;
    while (ContinuesLetter(position)) ++position;
    return position;
}

bool TextEdit::ContinuesLetter(size_t position) const {
    // Both ends of the text count as boundaries. This stops the loops that step over units and
    // keeps the index in range.
    if (position == 0 || position >= _units.size()) return false;
    char16_t unit = _units[position];
    bool isLowSurrogate = unit >= 0xDC00 && unit <= 0xDFFF;
    bool isAccent = unit >= 0x0300 && unit <= 0x036F;
    // The vowels and final consonants of a Korean syllable that is written sign by sign.
    bool isInSyllable = unit >= 0x1160 && unit <= 0x11FF;
    return isLowSurrogate || isAccent || isInSyllable;
}

}
