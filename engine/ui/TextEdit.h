#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace engine {

// A text that is being edited, with its caret and selection. Positions count UTF-16 units, and none that it returns
// lies within a character: neither in a surrogate pair nor in a Korean syllable or an accented letter that consists of
// several code points.
class TextEdit {
public:
    TextEdit() = default;
    // With the caret at its end.
    explicit TextEdit(std::string_view text);

    const std::u16string& Units() const { return _units; }
    std::string Text() const;

    size_t Caret() const { return _caret; }
    // Of the selection. Both are the caret when nothing is selected.
    size_t Start() const;
    size_t End() const;
    std::string Selected() const;

    void MoveTo(size_t position);
    // Moves only the caret, extending the selection to it.
    void SelectTo(size_t position);

    // Replaces the selection, and puts the caret after the inserted text.
    void Insert(std::u16string_view units);

    // The character boundaries beside a position.
    size_t Before(size_t position) const;
    size_t After(size_t position) const;

private:
    bool ContinuesLetter(size_t position) const;

    std::u16string _units;
    size_t _caret = 0;
    // The other end of the selection.
    size_t _anchor = 0;
};

}
