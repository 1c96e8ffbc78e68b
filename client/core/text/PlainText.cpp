/*
 * Takes the typed text apart letter by letter, drops what IsControl rejects and escapes the markup
 * in the rest.
 */
#include "client/core/text/PlainText.h"

#include "client/Namespace.h"
#include "engine/base/Unicode.h"
#include "engine/text/Markup.h"

namespace vanta {
namespace {

constexpr bool IsControl(char32_t letter) {
    bool isDirection = (letter >= 0x202A && letter <= 0x202E) || (letter >= 0x2066 && letter <= 0x2069) ||
                       letter == 0x200E || letter == 0x200F || letter == 0x061C;
    bool isLineBreak = letter == 0x2028 || letter == 0x2029;
    return letter < ' ' || (letter >= 0x7F && letter < 0xA0) || isDirection || isLineBreak;
}

}

std::string PlainText(std::string_view typed) {
    std::string shown;
    while (!typed.empty()) {
        char32_t letter = TakeLetter(typed);
        // IsControl would drop both, and the words around them would run together.
        if (letter == '\n' || letter == '\t') letter = ' ';
        if (!IsControl(letter)) AppendLetter(shown, letter);
    }
    // Escaped last, so that a tag that only forms once a dropped letter is gone is escaped too.
    return EscapeMarkup(shown);
}

}
