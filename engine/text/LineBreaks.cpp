/*
 * Decides from two neighbouring characters alone whether a line may end between them. Blanks stay
 * on the line of the text before them, words hold together, and punctuation keeps to what it opens
 * or closes.
 */
#include "engine/text/LineBreaks.h"

#include <string_view>

#include "engine/base/Lists.h"

namespace engine {
namespace {

// Straight quotes are in both lists because they can open or close, so a break neither follows nor
// precedes them unless there is a blank.
constexpr std::u32string_view Opening = U"([{<‘“«‹「『【〔〈《（［｛￦₩$#@'\"";
constexpr std::u32string_view Closing = U")]}>’”»›」』】〕〉》）］｝!%,.:;?~…·、。，．！？：；％～°ー'\"";

// Letters that fill a square and make no words by standing together. Korean ones do, and have spaces between them.
bool IsSyllable(char32_t letter) {
    bool isKorean = (letter >= 0x3131 && letter < 0x3190) || (letter >= 0xA960 && letter < 0xA980);
    return (letter >= 0x2E80 && letter < 0xAC00 && !isKorean) || (letter >= 0xF900 && letter < 0xFB00) ||
           (letter >= 0xFF00 && letter < 0xFFE0) || (letter >= 0x20000 && letter < 0x40000);
}

}

bool IsBlank(char32_t letter) {
    return letter == ' ' || letter == '\t' || letter == 0x3000 ||
           (letter >= 0x2000 && letter <= 0x200B && letter != 0x2007);
}

bool MayBreak(char32_t before, char32_t after) {
    // In a row of blanks only the place after the last one qualifies, so the next line starts with
    // a visible character.
    if (IsBlank(after)) return false;
    if (IsBlank(before)) return true;
    if (!IsSyllable(before) && !IsSyllable(after)) return false;
    return !Contains(Opening, before) && !Contains(Closing, after);
}

}
