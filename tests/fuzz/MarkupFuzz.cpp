/*
 * Checks that the pieces of any markup follow each other within the text, and that a player's text
 * put through PlainText no longer acts as markup.
 */
#include <stdexcept>

#include "client/core/text/PlainText.h"
#include "engine/text/Markup.h"
#include "tests/fuzz/Fuzzing.h"

namespace vanta {

std::vector<std::string> SoundInputs() {
    // The last input ends within a character: these two bytes begin a UTF-8 sequence of three.
    return {"<b>a<i>b</i></b><size=30>c</size><color=#FF0000>d</color><color=red>e</color>", "<<b></b>>", "a\xE2\x80"};
}

void ReadInput(std::string_view bytes) {
    const char* read = bytes.data();
    for (const engine::MarkupPiece& piece : engine::ReadMarkup(bytes)) {
        if (piece.text.data() < read) throw std::logic_error("the pieces overlap");
        read = piece.text.data() + piece.text.size();
    }
    if (read > bytes.data() + bytes.size()) throw std::logic_error("a piece ends behind the text");

    // Whatever stands around it, a player's text changes neither its own look nor that of others.
    std::string plain = PlainText(bytes);
    std::string around = "<b>" + plain + "</b>.";
    std::vector<engine::MarkupPiece> pieces = engine::ReadMarkup(around);
    // For the plain text "ab", "<b>ab</b>." must give a bold "ab" and a "." that is not bold. An
    // empty text leaves only the ".".
    bool isKept = pieces.size() == (plain.empty() ? 1 : 2) && pieces.back().text == "." && !pieces.back().bold;
    if (!isKept || (!plain.empty() && (pieces[0].text != plain || !pieces[0].bold))) {
        throw std::logic_error("a player's text has markup");
    }
}

}
