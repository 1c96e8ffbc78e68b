/*
 * Reads UTF-8 as letters or as UTF-16 units, converts between both forms and changes case.
 * Decoding goes through TakeLetter and encoding to UTF-8 through AppendLetter; both turn what is
 * invalid into U+FFFD. Utf16View counts positions in UTF-16 units while its text stays UTF-8, so
 * finding a position means walking from the start.
 */
#include "engine/base/Unicode.h"

#include <algorithm>
#include <cstdint>
#include <cstring>
#include <stdexcept>

namespace engine {
namespace {

constexpr char32_t Replacement = 0xFFFD;

bool IsAscii(char letter) {
    return static_cast<unsigned char>(letter) < 0x80;
}

bool AreEightAscii(const char* letters) {
    uint64_t bytes;
    // Copied because `letters` may lie at any address. A byte is ASCII when its top bit is clear,
    // and the mask tests all eight at once.
    std::memcpy(&bytes, letters, sizeof(bytes));
    return (bytes & 0x8080808080808080) == 0;
}

size_t UnitCount(char32_t letter) {
    return letter < 0x10000 ? 1 : 2;
}

char16_t FirstHalf(char32_t letter) {
    // U+1F600 less 0x10000 is 0xF600, whose upper ten bits are 0x3D: the first half is 0xD83D.
    return static_cast<char16_t>(0xD800 + ((letter - 0x10000) >> 10));
}

char16_t SecondHalf(char32_t letter) {
    // Subtracting 0x10000 would not change the low ten bits. U+1F600 has 0x200 there, so the
    // second half is 0xDE00.
    return static_cast<char16_t>(0xDC00 + (letter & 0x3FF));
}

// The bytes that the first `count` units take.
size_t ByteLength(std::string_view text, size_t count) {
    std::string_view rest = text;
    while (!rest.empty()) {
        std::string_view next = rest;
        size_t units = UnitCount(TakeLetter(next));
        // A letter of two units is not split: if only one more unit is wanted, the length ends
        // before it.
        if (units > count) break;
        count -= units;
        rest = next;
    }
    return text.size() - rest.size();
}

// Upper-case letters from `first` to `last`, every one or every second; their counterparts lie `distance` further.
struct CaseRange {
    char16_t first;
    char16_t last;
    int16_t step;
    // Negative where the lower-case letter comes first: U+0178 - 121 is U+00FF.
    int16_t distance;
};

// The ranges leave out letters without a simple counterpart here, such as U+0130, which both
// conversions therefore return unchanged.
constexpr CaseRange CaseRanges[] = {
    {0x00C0, 0x00D6, 1, 32}, {0x00D8, 0x00DE, 1, 32}, {0x0100, 0x012E, 2, 1},    {0x0132, 0x0136, 2, 1},
    {0x0139, 0x0147, 2, 1},  {0x014A, 0x0176, 2, 1},  {0x0178, 0x0178, 1, -121}, {0x0179, 0x017D, 2, 1},
    {0x01A0, 0x01A0, 1, 1},  {0x01AF, 0x01AF, 1, 1},  {0x01CD, 0x01DB, 2, 1},    {0x01F8, 0x021E, 2, 1},
    {0x0386, 0x0386, 1, 38}, {0x0388, 0x038A, 1, 37}, {0x038C, 0x038C, 1, 64},   {0x038E, 0x038F, 1, 63},
    {0x0391, 0x03A1, 1, 32}, {0x03A3, 0x03AB, 1, 32}, {0x0400, 0x040F, 1, 80},   {0x0410, 0x042F, 1, 32},
    {0x0460, 0x0480, 2, 1},  {0x048A, 0x04BE, 2, 1},  {0x04C1, 0x04CD, 2, 1},    {0x04D0, 0x052E, 2, 1},
    {0x0531, 0x0556, 1, 48}, {0x1E00, 0x1E94, 2, 1},  {0x1EA0, 0x1EFE, 2, 1},    {0xFF21, 0xFF3A, 1, 32},
};

// A shortcut past the table, for units other than ASCII letters. It holds because no range, nor
// any counterpart of one, lies in these areas; a new range there would need a change here too.
bool IsCaseless(char16_t unit) {
    return unit < 0xC0 || (unit >= 0x2000 && unit < 0xFF00);
}

std::string Repaired(std::string_view text) {
    std::string result;
    while (!text.empty()) AppendLetter(result, TakeLetter(text));
    return result;
}

template <char16_t (*Convert)(char16_t)>
std::string ConvertCase(std::string_view text) {
    std::string result;
    result.reserve(text.size());
    while (!text.empty()) {
        if (IsAscii(text.front())) {
            // ASCII converts to ASCII, so the result still fits one byte.
            result += static_cast<char>(Convert(static_cast<char16_t>(text.front())));
            text.remove_prefix(1);
        } else {
            char32_t letter = TakeLetter(text);
            // The table covers single units only, so letters from U+10000 on keep their case.
            AppendLetter(result, letter < 0x10000 ? Convert(static_cast<char16_t>(letter)) : letter);
        }
    }
    return result;
}

}

// Removes one letter from the front of `rest`, which must not be empty. On an error it removes the
// bytes accepted so far but not the one that broke the letter: E2 82 41 gives U+FFFD, then "A". At
// least one byte goes each time, so loops over a text come to an end.
char32_t TakeLetter(std::string_view& rest) {
    auto next = [&] {
        unsigned char byte = static_cast<unsigned char>(rest.front());
        rest.remove_prefix(1);
        return byte;
    };
    char32_t lead = next();
    if (lead < 0x80) return lead;
    // 80 to BF can only follow a lead, C0 and C1 would begin letters written too long, and leads
    // above F4 lie beyond U+10FFFF.
    if (lead < 0xC2 || lead > 0xF4) return Replacement;

    int followers = lead < 0xE0 ? 1 : lead < 0xF0 ? 2 : 3;
    // Keeps the lead's payload: five, four or three bits for one, two or three followers. E2 82 AC
    // starts with 2, becomes 0x82 and then 0x20AC.
    char32_t letter = lead & (0x3F >> followers);
    // What the byte after the lead must be so that the letter is neither written too long, nor a surrogate, nor beyond
    // the last plane.
    char32_t low = lead == 0xE0 ? 0xA0 : lead == 0xF0 ? 0x90 : 0x80;
    // Without these limits ED A0 80 would give the surrogate U+D800, and F4 90 80 80 would give
    // U+110000.
    char32_t high = lead == 0xED ? 0x9F : lead == 0xF4 ? 0x8F : 0xBF;
    for (int i = 0; i < followers; ++i) {
        if (rest.empty()) return Replacement;
        char32_t byte = static_cast<unsigned char>(rest.front());
        if (byte < low || byte > high) return Replacement;
        letter = letter << 6 | (next() & 0x3F);
        // Only the first follower has special limits.
        low = 0x80;
        high = 0xBF;
    }
    return letter;
}

void AppendLetter(std::string& text, char32_t letter) {
    // Keeps the output valid UTF-8 whatever number comes in.
    if (IsSurrogate(letter) || letter > 0x10FFFF) letter = Replacement;
    auto follower = [&](int shift) { return static_cast<char>(0x80 | (letter >> shift & 0x3F)); };
    if (letter < 0x80) {
        text += static_cast<char>(letter);
    } else if (letter < 0x800) {
        // U+00E9 gives 0xC0 | 3 = C3, then 0x80 | 0x29 = A9.
        text += {static_cast<char>(0xC0 | letter >> 6), follower(0)};
    } else if (letter < 0x10000) {
        text += {static_cast<char>(0xE0 | letter >> 12), follower(6), follower(0)};
    } else {
        text += {static_cast<char>(0xF0 | letter >> 18), follower(12), follower(6), follower(0)};
    }
}

std::u16string ToUtf16(std::string_view text) {
    std::u16string units;
    // Enough for any input: no byte yields more than one unit, and four-byte letters yield two.
    units.reserve(text.size());
    for (char16_t unit : Utf16View(text)) units += unit;
    return units;
}

std::string ToUtf8(std::u16string_view units) {
    std::string text;
    text.reserve(units.size());
    for (size_t i = 0; i < units.size(); ++i) {
        char32_t letter = units[i];
        bool pair = letter >= 0xD800 && letter < 0xDC00 && i + 1 < units.size() && units[i + 1] >= 0xDC00 &&
                    units[i + 1] < 0xE000;
        // D83D DE00 gives 0x10000 + 0xF400 + 0x200 = U+1F600. A half without its partner goes on
        // as it is, and AppendLetter replaces it.
        if (pair) letter = 0x10000 + ((letter - 0xD800) << 10) + (units[++i] - 0xDC00);
        AppendLetter(text, letter);
    }
    return text;
}

// Copies a text that is already valid and rebuilds it only after an error. A genuine U+FFFD also
// leads to the rebuilding, which reproduces it.
std::string ToValidUtf8(std::string_view text) {
    for (std::string_view rest = text; !rest.empty();) {
        // The last eight may reach back into what has been seen.
        size_t step = std::min<size_t>(rest.size(), 8);
        // With three bytes left, the window starts five bytes before them, which is still inside a
        // text of at least eight. If those earlier bytes are not ASCII, the rest is merely read
        // letter by letter.
        if (text.size() >= 8 && AreEightAscii(rest.data() + step - 8)) {
            rest.remove_prefix(step);
        } else if (TakeLetter(rest) == Replacement) {
            return Repaired(text);
        }
    }
    return std::string(text);
}

void Utf16View::Iterator::ReadBeyondAscii() {
    std::string_view rest(_at, static_cast<size_t>(_end - _at));
    char32_t letter = TakeLetter(rest);
    _next = rest.data();
    bool pair = UnitCount(letter) == 2;
    _unit = pair ? FirstHalf(letter) : static_cast<char16_t>(letter);
    // 0 stands for no second half, which is unambiguous because real ones start at 0xDC00.
    _second = pair ? SecondHalf(letter) : 0;
}

size_t Utf16View::Length() const {
    size_t length = 0;
    for (std::string_view rest = _text; !rest.empty();) length += UnitCount(TakeLetter(rest));
    return length;
}

// Walks from the start on each call, so a loop over all positions should use the iterator instead.
char16_t Utf16View::At(size_t index) const {
    for (char16_t unit : *this) {
        if (index-- == 0) return unit;
    }
    throw std::out_of_range("No such position in the text");
}

std::string_view Utf16View::Sub(size_t start, size_t count) const {
    size_t from = ByteLength(_text, start);
    // Tests for overflow before adding, so a count of npos means up to the end. A start beyond the
    // end gives an empty view.
    size_t to = count > std::string_view::npos - start ? _text.size() : ByteLength(_text, start + count);
    return _text.substr(from, to - from);
}

size_t Utf16View::Find(std::string_view part) const {
    size_t at = _text.find(part);
    // The match is found in bytes, so the units before it are counted: in "éa" the "a" is at byte
    // 2 but at position 1.
    return at == std::string_view::npos ? at : Utf16View(_text.substr(0, at)).Length();
}

char16_t ToLower(char16_t unit) {
    if (unit >= 'A' && unit <= 'Z') return unit + 32;
    if (IsCaseless(unit)) return unit;
    for (const CaseRange& range : CaseRanges) {
        if (unit < range.first || unit > range.last) continue;
        // With step 2, U+0101 is at an odd offset from U+0100: it is already lower case and stays.
        if ((unit - range.first) % range.step == 0) return static_cast<char16_t>(unit + range.distance);
    }
    return unit;
}

char16_t ToUpper(char16_t unit) {
    if (unit >= 'a' && unit <= 'z') return unit - 32;
    if (IsCaseless(unit)) return unit;
    for (const CaseRange& range : CaseRanges) {
        // Goes back to the would-be capital and tests that against the range. U+00F7 leads to
        // U+00D7, which is in no range, so the division sign stays as it is.
        int upper = unit - range.distance;
        if (upper < range.first || upper > range.last) continue;
        if ((upper - range.first) % range.step == 0) return static_cast<char16_t>(upper);
    }
    return unit;
}

std::string ToLower(std::string_view text) {
    return ConvertCase<ToLower>(text);
}

std::string ToUpper(std::string_view text) {
    return ConvertCase<ToUpper>(text);
}

// Compares unit by unit without building converted strings, and stops at the first difference.
// Halves of pairs have no case, so letters from U+10000 on must match exactly.
bool EqualsIgnoringCase(std::string_view a, std::string_view b) {
    Utf16View first(a), second(b);
    auto i = first.begin(), j = second.begin();
    while (i != first.end() && j != second.end()) {
        if (ToLower(*i) != ToLower(*j)) return false;
        ++i, ++j;
    }
    // One text may have ended first: "ab" and "abc" agree up to there but are not equal.
    return i == first.end() && j == second.end();
}

}
