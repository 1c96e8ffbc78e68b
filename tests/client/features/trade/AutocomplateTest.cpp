// Names that are suggested while a player types.

#include <algorithm>
#include <string>
#include <vector>

#include <gtest/gtest.h>

#include "client/core/text/Hangul.h"
#include "client/features/trade/Autocomplate.h"
#include "engine/base/Random.h"
#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"

namespace vanta {
namespace {

// By their positions.
std::vector<AutocomplateObject> Entries(const std::vector<std::string>& names) {
    std::vector<AutocomplateObject> entries;
    // The size is read before the entry is added, so the first name gets 0 and the ids equal the
    // positions.
    for (const std::string& name : names) entries.push_back({.name = name, .itemId = static_cast<int>(entries.size())});
    return entries;
}

// Also checks that the returned bool agrees with whether anything was found.
std::string Suggest(Autocomplate& names, std::string_view word, int maxCount = 10) {
    std::vector<std::string> found;
    EXPECT_EQ(names.SearchWords(word, found, maxCount), !found.empty());
    return Join(found, ", ");
}

TEST(AutocomplateTest, APartOfANameFindsIt) {
    // The last name consists of ignored characters alone; no word below may find it.
    Autocomplate names(
        Entries({"기사의 장검", "[희귀] 장검", "닭고기 꼬치", "Old Longsword", "Long Bow", "ㄳ 부적", " []"}));
    // Brackets and blanks count neither in the word nor in a name. Hangul is compared letter by
    // letter: 자 is the beginning of 장, and 달 that of 닭, whose final consonants are ㄹ and ㄱ. 닥 goes
    // from the vowel straight to ㄱ and finds nothing.
    const struct {
        const char* word;
        const char* found;
    } cases[] = {
        {"장검", "기사의 장검, [희귀] 장검"},
        {"의장", "기사의 장검"},
        {"[ 의 장 ]", "기사의 장검"},
        // While a syllable is typed.
        {"자", "기사의 장검, [희귀] 장검"},
        {"희귀자", "[희귀] 장검"},
        {"달", "닭고기 꼬치"},
        {"닭", "닭고기 꼬치"},
        {"닥", ""},
        // Initial consonants; those of one name only.
        {"ㄱㅅㅇ", "기사의 장검"},
        {"ㄷㄱㄱ", "닭고기 꼬치"},
        {"ㄱㅅ", "기사의 장검, ㄳ 부적"},
        {"ㄳ", "ㄳ 부적"},
        // A match begins with a syllable, not with its vowel.
        {"ㅏ", ""},
        {"Long", "Old Longsword, Long Bow"},
        {"lONG", "Old Longsword, Long Bow"},
        {"ngs", "Old Longsword"},
        {"Long Bows", ""},
        {"", ""},
        {" [", ""},
    };
    for (const auto& [word, found] : cases) EXPECT_EQ(Suggest(names, word), found) << word;
}

TEST(AutocomplateTest, WhatEndsAlikeComesTogether) {
    std::vector<std::string> swords;
    // The names are "Sword" with 0 to 14 letters before it, so from the match on they are all
    // alike.
    for (int i = 0; i < 15; ++i) swords.push_back(std::string(i, 'x') + "Sword");
    swords.push_back("Sword of Kings");
    Autocomplate names(Entries(swords));
    std::vector<AutocomplateObject> found;
    names.SearchWords("Sword", found, 10);
    // The limit of 10 does not cut through names with the same ending: all 15 come, and the search
    // stops before "Sword of Kings". A limit of 16 lets that one in.
    EXPECT_EQ(found.size(), 15u);
    names.SearchWords("Sword", found, 16);
    EXPECT_EQ(found.size(), 16u);

    names.AddData({.name = "Swordfish"});
    EXPECT_EQ(Suggest(names, "Swordf"), "Swordfish") << "added after a search";
    // Init drops the names, too.
    names.Init();
    EXPECT_EQ(Suggest(names, "S"), "");
}

// Against looking into each name. Few different letters make for many that are alike.
TEST(AutocomplateTest, ItFindsWhatIsThere) {
    // Syllables that begin alike, single and double consonants, a vowel, a Latin letter and a
    // blank, so that short texts often overlap.
    constexpr std::string_view Letters[] = {"가", "각", "갃", "나", "난", "ㄱ", "ㅏ", "ㄳ", "a", " "};
    // A fixed seed gives the same texts in each run, so a failure can be repeated.
    Random random(1);
    auto write = [&](int longest) {
        std::string text;
        for (int i = random.Between(1, longest + 1); i > 0; --i)
            text += Letters[random.Below(static_cast<int>(std::size(Letters)))];
        return text;
    };
    std::vector<std::string> texts(300);
    for (std::string& text : texts) text = write(6);
    std::vector<AutocomplateObject> entries = Entries(texts);
    Autocomplate names(entries);

    // The slow way: a name matches if its initial consonants contain the letters, or if its
    // letters from the start of some syllable begin with them.
    auto contains = [](std::string name, const std::u16string& letters) {
        std::erase(name, ' ');
        std::u16string consonants = ToUtf16(ConsonantsVowels::GetConsonants(name));
        if (!name.empty() && consonants.find(letters) != consonants.npos) return true;
        for (size_t i = 0; i < ToUtf16(name).size(); ++i) {
            if (ToUtf16(ConsonantsVowels::GetConsonantsVowels(name, i)).starts_with(letters)) return true;
        }
        return false;
    };
    for (int i = 0; i < 300; ++i) {
        std::string word = write(3);
        SCOPED_TRACE(word);
        std::string typed = word;
        std::erase(typed, ' ');
        std::u16string letters = ToUtf16(ConsonantsVowels::GetConsonantsVowels(typed));
        std::vector<int> expected;
        for (const AutocomplateObject& entry : entries) {
            // A word of blanks has no letters and would match everything, but is expected to find
            // nothing.
            if (!letters.empty() && contains(entry.name, letters)) expected.push_back(entry.itemId);
        }

        std::vector<AutocomplateObject> all;
        // The limit is above the 300 names, so this result is complete.
        names.SearchWords(word, all, 1000);
        std::vector<int> found;
        for (const AutocomplateObject& entry : all) found.push_back(entry.itemId);
        std::vector<int> few;
        names.SearchWords(word, all, 5);
        for (const AutocomplateObject& entry : all) few.push_back(entry.itemId);
        // More than five may come, since names with the same ending are not separated.
        EXPECT_GE(few.size(), std::min<size_t>(5, found.size()));
        // A smaller limit has to give the beginning of the full result, in the same order. That is
        // why found is sorted only afterwards.
        EXPECT_TRUE(std::ranges::equal(few, std::vector(found.begin(), found.begin() + std::ssize(few))));
        std::ranges::sort(found);
        // The expected ids were collected by position and are ascending already.
        EXPECT_EQ(found, expected);
    }
}

}
}
