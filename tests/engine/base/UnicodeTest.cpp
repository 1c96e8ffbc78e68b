/*
 * Checks text kept as UTF-8 but counted and cut in UTF-16 units, its conversion both ways, letter
 * case, and the splitting, joining, replacing and trimming of strings. Broken input never throws
 * in the conversions tried here: it turns into U+FFFD, and the counting view has to agree with the
 * converters on how many.
 */
#include <stdexcept>
#include <string>
#include <vector>

#include <gtest/gtest.h>

#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"

using namespace engine;

TEST(Unicode, CountsUtf16Units) {
    Utf16View text("a가😀b");
    EXPECT_EQ(text.Length(), 5u);
    // The emoji takes two units, 2 and 3, so "b" is unit 4 and the length is 5.
    EXPECT_EQ(std::u16string({text.At(1), text.At(2), text.At(3), text.At(4)}), u"가😀b");
    EXPECT_THROW(text.At(5), std::out_of_range);
    EXPECT_EQ(text.Find("b"), 4u);
    EXPECT_EQ(text.Find("c"), std::string_view::npos);
    EXPECT_EQ(text.Sub(1, 1), "가");
    EXPECT_EQ(text.Sub(4), "b");
    // A start beyond the end gives an empty piece, where At throws.
    EXPECT_EQ(text.Sub(9, 2), "");
}

TEST(Unicode, NoCutHalvesALetter) {
    Utf16View text("a😀b");
    // The emoji is units 1 and 2. A cut between them moves back to its start, so Sub(0, 2) leaves
    // it out, Sub(2) has it whole, and the two pieces still add up to the text.
    EXPECT_EQ(text.Sub(0, 2), "a");
    EXPECT_EQ(text.Sub(2), "😀b");
}

TEST(Unicode, BrokenTextReadsAsReplacements) {
    struct Case {
        std::string text;
        std::u16string units;
    };
    const Case cases[] = {
        {"a\x80g", u"a\uFFFDg"},                 // a follower on its own
        {"\xEA\xB0", u"\uFFFD"},                 // cut short
        {"\xEA\xB0g", u"\uFFFDg"},               // the next letter is kept
        {"\xC0\xAF", u"\uFFFD\uFFFD"},           // written too long
        {"\xED\xA0\x80", u"\uFFFD\uFFFD\uFFFD"}, // a surrogate
        {"\xF4\x90\x80\x80", u"\uFFFD\uFFFD\uFFFD\uFFFD"},
        {"\xFF", u"\uFFFD"},
    };
    for (const Case& c : cases) {
        EXPECT_EQ(ToUtf16(c.text), c.units);
        EXPECT_EQ(Utf16View(c.text).Length(), c.units.size());
        EXPECT_EQ(ToValidUtf8(c.text), ToUtf8(c.units));
        // The same fault must read the same behind a run of plain letters and a longer one.
        EXPECT_EQ(ToValidUtf8("12345678가" + c.text), "12345678가" + ToUtf8(c.units));
    }
    // Each half of a pair that stands without its other half becomes one replacement.
    EXPECT_EQ(ToUtf8(std::u16string{0xD83D, u'a', 0xDE00}), "\uFFFDa\uFFFD");
}

TEST(Unicode, Utf16AndBack) {
    // The first and last letter of every length.
    std::string text = "\x01\x7F\u0080\u07FF\u0800\uD7FF\uE000\uFFFF\U00010000\U0010FFFF";
    EXPECT_EQ(ToUtf16(text), u"\x01\x7F\u0080\u07FF\u0800\uD7FF\uE000\uFFFF\U00010000\U0010FFFF");
    EXPECT_EQ(ToUtf8(ToUtf16(text)), text);
}

TEST(Unicode, LetterCase) {
    EXPECT_EQ(ToLower("AZaz ÀÿŸĀāŹ ΑΣΏ АЯЂёҀ Ａ 가Ꭰ😀"), "azaz àÿÿāāź ασώ аяђёҁ ａ 가Ꭰ😀");
    EXPECT_EQ(ToUpper("azAZ àÿĀāź ασώ аяђҁ ａ ß÷ı"), "AZAZ ÀŸĀĀŹ ΑΣΏ АЯЂҀ Ａ ß÷ı");
    EXPECT_TRUE(IsUpper(u'Ж') && !IsUpper(u'ж') && !IsUpper(u'1') && !IsUpper(u'가'));
    EXPECT_TRUE(EqualsIgnoringCase("Éa", "éA"));
    EXPECT_FALSE(EqualsIgnoringCase("ab", "abc"));
    EXPECT_FALSE(EqualsIgnoringCase("abc", "abd"));
}

TEST(Strings, SplitAndJoin) {
    using Pieces = std::vector<std::string_view>;
    EXPECT_EQ(Split("3,,1,", ","), (Pieces{"3", "", "1", ""}));
    EXPECT_EQ(Split("3,,1,", ",", EmptyPieces::Drop), (Pieces{"3", "1"}));
    EXPECT_EQ(Split("", "\r\n"), (Pieces{""}));
    // The separator counts as a whole, so the lone line feed after "b" stays in its piece.
    EXPECT_EQ(Join(Split("a\r\nb\n\r\nc", "\r\n"), ", "), "a, b\n, c");
}

TEST(Strings, ReplaceAndTrim) {
    // What was put in is not searched again: the first two letters become "a" and the search goes
    // on at the third, which gives "aab" and not "ab".
    EXPECT_EQ(ReplaceAll("aaab", "aa", "a"), "aab");
    EXPECT_EQ(ReplaceAll("abc", "", "x"), "abc");
    EXPECT_EQ(Trim(" \t a b \r\n"), "a b");
    EXPECT_EQ(Trim(" \n"), "");
}
