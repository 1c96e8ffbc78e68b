/*
 * Checks the trie against a plain search of random text, then the chat filter and the name checks
 * against small word lists. The lists are stored as files before the load, and the filter is asked
 * only after it; the length and letter checks are static and take just the name.
 */
#include <random>

#include "client/data/loaders/social/LoaderBannedWord.h"
#include "tests/client/data/TableTest.h"

namespace vanta {

using BannedWordTest = TableTest;

TEST(Trie, FindsWhatASearchAtEveryPlaceFinds) {
    std::mt19937 random(1);
    auto text = [&](size_t most) {
        std::u16string units(random() % (most + 1), 0);
        for (char16_t& unit : units) unit = u"abB가"[random() % 4];
        return units;
    };
    for (int round = 0; round < 300; ++round) {
        std::vector<std::u16string> words(round % 20);
        for (std::u16string& word : words) word = text(5);
        std::u16string line = text(12);
        std::vector<std::u16string_view> expected;
        for (size_t end = 1; end <= line.size(); ++end) {
            // Matches are expected by their end, the longest first, and a word listed twice counts
            // twice. Since start stays below end, an empty word in the list must never be found.
            for (size_t start = 0; start < end; ++start) {
                auto part = std::u16string_view(line).substr(start, end - start);
                expected.insert(expected.end(), std::ranges::count(words, part), part);
            }
        }
        Trie trie(words);
        EXPECT_EQ(trie.Find(line), expected);
        EXPECT_EQ(trie.FindsAny(line), !expected.empty());
        EXPECT_EQ(trie.Has(line), !line.empty() && std::ranges::count(words, line) > 0);
    }
}

TEST_F(BannedWordTest, ChatIsMaskedAndKeepsItsShape) {
    tables.SetFile("BannedWordForChat.csv",
                   "\xEF\xBB\xBF"
                   "Bad\r\n\r\nab\r\n바보\r\n바보야\r\n0\r\n-\r\n");
    tables.SetFile("WhiteWordForChat.csv", "abc\r\n바보온달\r\nbadge");
    tables.Load();
    const auto& filter = Get<LoaderBannedWord>();
    // The emoji, two UTF-16 units, becomes two spaces. The longer 바보야 wins over 바보. In plain Latin
    // text badly and bad! stay, but beside Korean letters the ab of xab is masked.
    const char* const cases[][2] = {
        {"", ""},
        {"Hello BAD world", "Hello *** world"},
        {"  Hello badly  ÄB ", "  Hello badly  ÄB "},
        {"bad😀Go bad!", "***  Go bad!"},
        {"이바보야 Ok바보", "이*** Ok**"},
        {"바보온달은바보", "바보온달은**"},
        {"바보온달은10살", "바보온달은1*살"},
        {"가ABC나xab", "가ABC나x**"},
        {"가bad나badge", "가***나***ge"},
    };
    for (auto [line, masked] : cases) EXPECT_EQ(filter.ChatBannedWordFilter(line), masked);

    EXPECT_TRUE(filter.HasChatBannedWord("so B a Dly"));
    EXPECT_FALSE(filter.HasChatBannedWord("a Badge for 바보 온달"));
    EXPECT_FALSE(filter.HasChatBannedWord("aabcb"));
    EXPECT_FALSE(filter.HasNameBannedWord("bad"));
}

TEST_F(BannedWordTest, ANameKeepsToItsLettersItsWidthAndTheList) {
    tables.SetFile("BannedWordForName.csv", "bad");
    tables.Load();
    EXPECT_TRUE(Get<LoaderBannedWord>().HasNameBannedWord("xB A Dx"));
    EXPECT_FALSE(Get<LoaderBannedWord>().HasNameBannedWord("bald"));

    for (const char* name : {"", "aaAa9", "가각힝"}) EXPECT_TRUE(LoaderBannedWord::CheckValidForName(name)) << name;
    for (const char* name : {"aaa", "x가가가", "a b", "a_b", "ㄱ", "갂", "😀"}) {
        EXPECT_FALSE(LoaderBannedWord::CheckValidForName(name)) << name;
    }
    // The limits fit a Latin letter counting 2 and a syllable 3, with at most 24: twelve letters,
    // eight syllables, or 6 * 2 + 4 * 3. Eleven letters and one syllable make 25 and are refused.
    for (const char* name : {"ab", "가", "abcdefghijkl", "가나다라마바사아", "abcdef가나다라"}) {
        EXPECT_TRUE(LoaderBannedWord::CheckNameLength(name)) << name;
    }
    for (const char* name : {"", "a", "abcdefghijklm", "가나다라마바사아자", "abcdefghijk가"}) {
        EXPECT_FALSE(LoaderBannedWord::CheckNameLength(name)) << name;
    }
}

}
