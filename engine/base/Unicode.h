#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace engine {

// Strings are UTF-8. Invalid bytes decode as U+FFFD.

// Removes and returns the first code point of a non-empty string.
char32_t TakeLetter(std::string_view& rest);
void AppendLetter(std::string& text, char32_t letter);

// One half of a surrogate pair.
constexpr bool IsSurrogate(char32_t unit) {
    return unit >= 0xD800 && unit < 0xE000;
}

std::u16string ToUtf16(std::string_view text);
std::string ToUtf8(std::u16string_view units);
// For external input.
std::string ToValidUtf8(std::string_view text);

// A string as UTF-16 code units, in which the game counts lengths and positions and computes hashes:
//     for (char16_t unit : Utf16View(name)) ...
// A character outside the basic plane (an emoji) is two units, a surrogate pair.
class Utf16View {
public:
    explicit Utf16View(std::string_view text) : _text(text) {}

    size_t Length() const;
    // Throws std::out_of_range past the end.
    char16_t At(size_t index) const;
    // At most `count` units from `start` on; empty past the end. A cut through a surrogate pair falls before the pair,
    // so that no character is split and adjacent pieces lose none.
    std::string_view Sub(size_t start, size_t count = std::string_view::npos) const;
    // The unit at which `part` begins, or npos.
    size_t Find(std::string_view part) const;

    struct End {};
    class Iterator {
    public:
        explicit Iterator(std::string_view text) : _at(text.data()), _next(_at), _end(_at + text.size()) { Read(); }
        char16_t operator*() const { return _unit; }
        bool operator==(End) const { return _at == _end; }

        Iterator& operator++() {
            if (_second == 0) {
                _at = _next;
                Read();
            } else {
                _unit = _second;
                _second = 0;
            }
            return *this;
        }

    private:
        void Read() {
            if (_at == _end) return;
            if (static_cast<unsigned char>(*_at) < 0x80) {
                _unit = static_cast<char16_t>(*_at);
                _next = _at + 1;
            } else {
                ReadBeyondAscii();
            }
        }
        void ReadBeyondAscii();

        const char* _at;
        const char* _next;
        const char* _end;
        char16_t _unit = 0;
        // The second half of a pair while its first half is the current unit.
        char16_t _second = 0;
    };
    Iterator begin() const { return Iterator(_text); }
    End end() const { return {}; }

private:
    std::string_view _text;
};

// Case mapping is locale-independent: Latin, Greek, Cyrillic, Armenian and full-width letters, each of which has one
// counterpart. A string keeps its length in units.
char16_t ToLower(char16_t unit);
char16_t ToUpper(char16_t unit);
std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);
inline bool IsUpper(char16_t unit) {
    return ToLower(unit) != unit;
}
bool EqualsIgnoringCase(std::string_view a, std::string_view b);

}
