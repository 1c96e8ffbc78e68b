/*
 * Splits Korean syllables by arithmetic on their code and builds on that the letters for a search,
 * the classification of a typed word and the choice of a particle. ToSyllable does the splitting,
 * one UTF-16 unit at a time, and the public functions differ in which letters they keep. No state
 * is held between calls.
 */
#include "client/core/text/Hangul.h"

#include <algorithm>

#include "client/Namespace.h"
#include "engine/base/Unicode.h"

namespace vanta {
namespace {

// In the order in which syllables are composed of them. The first final stands for none.
constexpr std::u16string_view ChoSung = u"ㄱㄲㄴㄷㄸㄹㅁㅂㅃㅅㅆㅇㅈㅉㅊㅋㅌㅍㅎ";
constexpr std::u16string_view JungSung = u"ㅏㅐㅑㅒㅓㅔㅕㅖㅗㅘㅙㅚㅛㅜㅝㅞㅟㅠㅡㅢㅣ";
constexpr std::u16string_view JongSung = u" ㄱㄲㄳㄴㄵㄶㄷㄹㄺㄻㄼㄽㄾㄿㅀㅁㅂㅄㅅㅆㅇㅈㅊㅋㅌㅍㅎ";
// Each before its two parts.
constexpr std::u16string_view CompatibilityJaum[] = {u"ㄳㄱㅅ", u"ㄵㄴㅈ", u"ㄶㄴㅎ", u"ㄺㄹㄱ", u"ㄻㄹㅁ", u"ㄼㄹㅂ",
                                                     u"ㄽㄹㅅ", u"ㄾㄹㅌ", u"ㄿㄹㅍ", u"ㅀㄹㅎ", u"ㅄㅂㅅ"};

struct Syllable {
    char16_t initial;
    char16_t vowel;
    std::optional<char16_t> final;
};

// Syllables are numbered by initial, then vowel, then final: 28 finals for each vowel, 21 x 28 =
// 588 syllables for each initial. 한 has offset 10588, which gives initial 18 (ㅎ), vowel 4 / 28 = 0
// (ㅏ) and final 4 (ㄴ).
std::optional<Syllable> ToSyllable(char16_t unit) {
    if (unit < u'가' || unit > u'힣') return std::nullopt;
    int offset = unit - u'가';
    Syllable syllable{ChoSung[offset / 588], JungSung[offset % 588 / 28]};
    if (offset % 28 > 0) syllable.final = JongSung[offset % 28];
    return syllable;
}

// Doubled letters such as ㄲ are not in the table of compounds and stay one letter.
void AppendParts(std::u16string& letters, char16_t letter) {
    if (auto parts = ConsonantsVowels::GetCompatibilityConsonants(letter)) {
        letters += {parts->first, parts->second};
    } else {
        letters += letter;
    }
}

// Compounds such as ㄳ occur only as finals, so the list of initials alone would miss them.
bool IsConsonant(char16_t unit) {
    return ChoSung.find(unit) != ChoSung.npos || ConsonantsVowels::GetCompatibilityConsonants(unit);
}

}

std::string ConsonantsVowels::GetConsonants(std::string_view str) {
    std::u16string letters;
    for (char16_t unit : Utf16View(str)) {
        std::optional<Syllable> syllable = ToSyllable(unit);
        AppendParts(letters, syllable ? syllable->initial : unit);
    }
    return ToUtf8(letters);
}

std::string ConsonantsVowels::GetConsonantsVowels(std::string_view str, size_t startIndex, size_t endIndex) {
    // Also keeps the unsigned subtraction below from wrapping around.
    if (endIndex <= startIndex) return {};
    std::u16string letters;
    for (char16_t unit : Utf16View(Utf16View(str).Sub(startIndex, endIndex - startIndex))) {
        // 값 becomes ㄱㅏㅂㅅ, since its final ㅄ is split.
        AppendLetters(letters, unit);
    }
    return ToUtf8(letters);
}

void ConsonantsVowels::AppendLetters(std::u16string& letters, char16_t unit) {
    if (std::optional<Syllable> syllable = ToSyllable(unit)) {
        letters += {syllable->initial, syllable->vowel};
        if (syllable->final) AppendParts(letters, *syllable->final);
    } else {
        // A compound consonant that stands alone stays whole here, unlike in GetConsonants.
        letters += unit;
    }
}

std::optional<std::pair<char16_t, char16_t>> ConsonantsVowels::GetCompatibilityConsonants(char16_t ch) {
    for (std::u16string_view compound : CompatibilityJaum) {
        if (compound[0] == ch) return std::pair(compound[1], compound[2]);
    }
    return std::nullopt;
}

ConsonantsVowels::WordsType ConsonantsVowels::GetWordsType(std::string_view words) {
    if (words.empty()) return WordsType::Empty;
    std::u16string units = ToUtf16(words);
    size_t first = units.find_first_not_of(u"+0123456789");
    // "+12ㄱ" begins with a consonant, "가ㄱ" goes on with one, and "+12" finds no first character
    // and is ordinary.
    if (first != units.npos && IsConsonant(units[first])) return WordsType::BeginsWithConsonant;
    return std::ranges::any_of(units, IsConsonant) ? WordsType::GoesOnWithConsonant : WordsType::Ordinary;
}

std::string TroskUtil::AppendHangleJongsung(std::string_view name, std::string_view first, std::string_view second,
                                            bool space) {
    std::string_view particle = first;
    for (char16_t unit : Utf16View(name)) {
        // Each syllable overrides the one before, so the last decides, even with other characters
        // after it: 사과 and 사과1 both take `second`. A name without syllables keeps `first`.
        if (std::optional<Syllable> syllable = ToSyllable(unit)) particle = syllable->final ? first : second;
    }
    return std::string(name).append(space ? " " : "").append(particle);
}

}
