/*
 * Checks how text with tags is split into pieces that each carry their own look. Pieces writes the
 * result as one string, so that a case is a pair of texts, and tags that make no sense must come
 * back as plain text.
 */
#include <string>

#include <gtest/gtest.h>

#include "engine/text/Markup.h"

namespace engine {
namespace {

// "[bi 30 FF0000FF:text]" for each piece, with only what the tags have set.
std::string Pieces(std::string_view text) {
    std::string pieces;
    for (const MarkupPiece& piece : ReadMarkup(text)) {
        std::string look = std::string(piece.bold ? "b" : "") + (piece.italic ? "i" : "");
        // The size is written without its fraction. It is that of the innermost tag, so 10 within
        // 30 shows as 10 and not as a sum.
        if (piece.size) look += " " + std::to_string(static_cast<int>(*piece.size));
        // A named colour comes out as its eight digits, alpha last: red is FF0000FF.
        if (piece.color) look += " " + piece.color->ToText();
        pieces += "[" + look + ":" + std::string(piece.text) + "]";
    }
    return pieces;
}

TEST(Markup, TagsSetTheLookOfWhatTheyEnclose) {
    struct Case {
        const char* text;
        const char* pieces;
    };
    const Case cases[] = {
        {"", ""},
        {"plain", "[:plain]"},
        {"a<b>b</b>c", "[:a][b:b][:c]"},
        {"<b><i>both</i> bold</b>", "[bi:both][b: bold]"},
        {"<size=30>big<size=10>small</size></size>", "[ 30:big][ 10:small]"},
        {"<color=red>r<color=#0102037F>x</color></color>", "[ FF0000FF:r][ 0102037F:x]"},
        {"<b></b>", ""},
        // Nothing of these makes sense.
        {"1 < 2 > 1", "[:1 < 2 > 1]"},
        {"<u>x</u>", "[:<u>x</u>]"},
        {"<b>open", "[:<b>open]"},
        {"closed</b>", "[:closed</b>]"},
        {"<color>x</color>", "[:<color>x</color>]"},
        {"<color=nice>x</color>", "[:<color=nice>x</color>]"},
        {"<size=-3>x</size>", "[:<size=-3>x</size>]"},
        {"<b=1>x</b>", "[:<b=1>x</b>]"},
        {"<<b>x</b>", "[:<][b:x]"},
        // A tag that was not closed inside another one belongs to the text.
        {"<b><i>x</b></i>", "[b:<i>x][:</i>]"},
    };
    for (const Case& c : cases) EXPECT_EQ(Pieces(c.text), c.pieces) << c.text;
}

}
}
