#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>

namespace vanta {

// Decomposes Korean syllables into their letters (jamo), so that a search finds what a player is still typing. All
// other characters stay as they are.
struct ConsonantsVowels {
    enum class WordsType { Empty = 0, Ordinary = 1, BeginsWithConsonant = 2, GoesOnWithConsonant = 4 };

    // The first letter of each syllable. A compound consonant that stands alone becomes its two parts.
    static std::string GetConsonants(std::string_view str);
    // All letters of the syllables between two positions, which count UTF-16 units. A compound final becomes its parts.
    static std::string GetConsonantsVowels(std::string_view str, size_t startIndex = 0,
                                           size_t endIndex = std::string_view::npos);
    // The same of one character.
    static void AppendLetters(std::u16string& letters, char16_t unit);
    // Nullopt unless it is a compound consonant.
    static std::optional<std::pair<char16_t, char16_t>> GetCompatibilityConsonants(char16_t ch);
    // Whether a typed word contains a bare consonant. "+" and digits at its beginning do not count.
    static WordsType GetWordsType(std::string_view words);
};

namespace TroskUtil {

// The name with its particle: `second` if its last syllable ends in a vowel, else `first`.
std::string AppendHangleJongsung(std::string_view name, std::string_view first, std::string_view second,
                                 bool space = true);

}

}
