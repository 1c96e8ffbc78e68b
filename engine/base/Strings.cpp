/*
 * Splits, replaces and trims text by searching forward from the end of the last match. Split and
 * Trim copy no characters, so the text must outlive their results.
 */
#include "engine/base/Strings.h"

namespace engine {

std::vector<std::string_view> Split(std::string_view text, std::string_view separator, EmptyPieces emptyPieces) {
    std::vector<std::string_view> pieces;
    auto add = [&](std::string_view piece) {
        if (!piece.empty() || emptyPieces == EmptyPieces::Keep) pieces.push_back(piece);
    };
    size_t start = 0;
    // An empty separator would match at `start` forever, so the whole text becomes one piece.
    if (!separator.empty()) {
        for (size_t end; (end = text.find(separator, start)) != text.npos; start = end + separator.size()) {
            add(text.substr(start, end - start));
        }
    }
    // The rest after the last separator: "a,b," ends with an empty piece, and an empty text gives
    // one, unless empty pieces are dropped.
    add(text.substr(start));
    return pieces;
}

std::string ReplaceAll(std::string_view text, std::string_view part, std::string_view replacement) {
    std::string result;
    size_t start = 0;
    if (!part.empty()) {
        for (size_t end; (end = text.find(part, start)) != text.npos; start = end + part.size()) {
            result += text.substr(start, end - start);
            result += replacement;
        }
    }
    result += text.substr(start);
    return result;
}

std::string_view Trim(std::string_view text) {
    constexpr std::string_view Blanks = " \t\r\n\v\f";
    size_t start = text.find_first_not_of(Blanks);
    if (start == text.npos) return {};
    // For " ab " the first letter is at 1 and the last at 2, so the length is 2 + 1 - 1 = 2.
    return text.substr(start, text.find_last_not_of(Blanks) + 1 - start);
}

}
