/*
 * Covers the way from a text key to the words on screen, along with the Hangul and string helpers
 * beside it. A small table in resources is there as soon as a language is created; further tables,
 * listed by header rows, are loaded later and add their keys. Lookups fall back to the key itself,
 * so a missing text shows up as its key in the expected strings. Fonts follow the chosen language.
 */
#include "client/core/text/Hangul.h"
#include "client/core/text/L10NTextManager.h"
#include "client/core/text/Localization.h"
#include "client/core/text/StringExtension.h"
#include "client/core/util/StringHash.h"
#include "client/data/records/Texts.h"
#include "engine/base/Csv.h"
#include "engine/text/FallbackFonts.h"
#include "engine/text/Font.h"
#include "tests/client/GameWorld.h"

using namespace vanta;

namespace {

class TextTest : public GameWorld<> {
protected:
    // The columns stand in mixed order with an extra one between them, so they have to be found by
    // their headings. The two languages use the placeholders of "Of" in opposite order.
    TextTest() {
        folder.Write("resources/Localization.csv",
                     "Korean,Note,KEY,English\n"
                     "안녕,,Hello,\"Hello,\\nyou\"\n"
                     "{1}의 {0},,Of,\"{0} of {1:N0}\"\n");
    }

    // Writes the file and lists it in the headers, then loads the full list again, so the order of
    // the calls is the order of the list.
    void WriteTable(int id, const std::string& name, std::string_view text) {
        folder.Write("content/Assets/ResourceBundles/Data/Localization/" + name + ".csv", text);
        headers.push_back({id, name});
        tables.Load(headers);
    }

    std::vector<Localization_Header> headers;
};

}

TEST(StringHash, CountsUnitsModulo255) {
    using TroskUtil::GetCrcHashCode;
    EXPECT_EQ(GetCrcHashCode(""), 0);
    EXPECT_EQ(GetCrcHashCode("abc"), 891568578);
    EXPECT_EQ(GetCrcHashCode("a"), -1756872260);
    // 0x140 is 320, and 320 modulo 255 is 65, the code of "A". The emoji below counts as two
    // UTF-16 units: 55357 leaves 22 (0x16) and 56832 leaves 222 (0xDE).
    EXPECT_EQ(GetCrcHashCode("\u0140"), GetCrcHashCode("A"));
    // D83D DE00
    EXPECT_EQ(GetCrcHashCode("\U0001F600"), GetCrcHashCode("\u0016\u00DE"));
}

TEST_F(TextTest, AKeyShowsItsTextOrItself) {
    // Before a language is created the key comes back untouched, with neither its placeholder nor
    // its escape replaced.
    EXPECT_EQ(Localization::Format("{0}\\n", 1), "{0}\\n");
    EXPECT_TRUE(L10NTextManager::Create(Language::English));
    EXPECT_EQ(Localization::Get("Hello"), "Hello,\nyou");
    // An unknown key is shown as its own text, with the written \n turned into a line break.
    EXPECT_EQ(Localization::Get("No\\nText"), "No\nText");
    EXPECT_EQ(Localization::Get("null"), "");
    EXPECT_EQ(Localization::Format("Of", "one", 2000), "one of 2,000");
    // The text needs two arguments; with one it can't be filled in, and the key is shown instead.
    EXPECT_EQ(Localization::Format("Of", "one"), "Of");
    EXPECT_EQ(Localization::Format("{0}%", 5), "5%");
}

TEST_F(TextTest, TheFirstTextOfAKeyStaysAndABrokenTableSpoilsNoOther) {
    // The table with id 0 is not loaded, or Sword would read "unused".
    WriteTable(0, "Unused", "KEY,English\nSword,unused\n");
    // The row "Short" lacks a column. Rows before it stay, so Sword is "first", while "Behind"
    // after it is lost. "Hello" keeps the text from resources.
    WriteTable(4, "Broken", "KEY,English\nHello,late\nSword,first\nShort\nBehind,lost\n");
    WriteTable(2, "Foreign", "KEY,Korean\nBow,활\n");
    // Listed without a file; the next WriteTable hands this header over with its own.
    headers.push_back({3, "Missing"});
    WriteTable(1, "Items", "KEY,English\nSword,second\nBow,bow\n");
    L10NTextManager::Create(Language::English);
    // Until LoadAllAsync has run, only the keys from resources have a text.
    EXPECT_EQ(Localization::Get("Sword"), "Sword");
    RoutineHandle loading = Routines::Start(L10NTextManager::Instance().LoadAllAsync());
    EXPECT_TRUE(run.RunUntil([&] { return !loading.Running(); }));
    for (const char* key : {"Hello", "Sword", "Behind", "Bow"}) Note(Localization::Get(key));
    EXPECT_EQ(Happened(), "Hello,\nyou first Behind bow");
    using testing::HasSubstr;
    EXPECT_THAT(logged,
                testing::ElementsAre(HasSubstr("Missing.csv"), HasSubstr("Broken.csv"), HasSubstr("Foreign.csv")));

    // Row 1 has a text and passes. Row 2 has no message, and row 3 names the key that was lost
    // behind the short row, so these two are reported.
    tables.Load<SystemMessageData>(
        {{.Id = 1, .ExpressMessage = "Bow"}, {.Id = 2}, {.Id = 3, .ExpressMessage = "Behind"}});
    L10NTextManager::Instance().CheckforSystemMessages();
    EXPECT_EQ(tables.Said(),
              "SystemMessage 데이터 ExpressMessage 없음 Id:2, ExpressMessage:\n"
              "SystemMessage 데이터 Localization 없음 SystemMessageData Id:3, ExpressMessage:Behind");
}

TEST_F(TextTest, TheLanguageFollowsTheDeviceOrThePlayer) {
    WriteTable(1, "Items", "KEY,English,Korean\nBow,bow,활\n");
    for (const char* font : {"NanumSquareB", "NanumBarunGothic"}) {
        folder.Write(Format("resources/Font/{0}.ttf", font),
                     *Files::Read(Format("client/resources/Font/{0}.ttf", font)));
    }
    device.language = "fr";
    // A device language without a match gives false, yet English is in use afterwards.
    EXPECT_FALSE(L10NTextManager::Create(Language::Unknown));
    EXPECT_EQ(L10NTextManager::GetLanguage(), Language::English);
    device.language = "Korean";
    EXPECT_TRUE(L10NTextManager::Create(Language::Unknown));
    EXPECT_EQ(Localization::Get("Hello"), "안녕");
    EXPECT_EQ(L10NTextManager::Instance().CurFont()->Name(), "NanumSquareB");

    Subscription change = L10NTextManager::OnChangeLanguage().Subscribe([] { Note(Localization::Get("Hello")); });
    L10NTextManager::SetLanguage(Language::Korean);
    // The two calls lead to one notice, as Korean is already the language. When it comes, the
    // English text is in place, and after the wait the listed table has followed too.
    L10NTextManager::SetLanguage(Language::English);
    run.Run(0.2);
    EXPECT_EQ(Happened(), "Hello,\nyou");
    EXPECT_EQ(Localization::Get("Bow"), "bow");
    EXPECT_EQ(L10NTextManager::Instance().CurFont()->Name(), "NanumBarunGothic");
}

TEST_F(TextTest, TheChineseFontComesAndGoesWithItsLanguage) {
    folder.Write("resources/Localization.csv", "KEY,English,Chinese\n");
    folder.Write("resources/Font/arudjingxiheib5_bd.otf", *Files::Read("client/resources/Font/arudjingxiheib5_bd.otf"));
    FallbackFonts fallbacks({});
    L10NTextManager::Create(Language::Chinese);
    Asset<Font> font = L10NTextManager::Instance().CurFont();
    ASSERT_TRUE(font);
    // The Chinese font is also entered as a fallback for other fonts and must leave that list with
    // its language.
    EXPECT_EQ(fallbacks.Fonts(), std::vector{font});
    L10NTextManager::SetLanguage(Language::English);
    EXPECT_TRUE(fallbacks.Fonts().empty());
}

// Reads the table that the client ships. The header row is checked as well: four columns and no
// empty field.
TEST(ShippedTexts, HaveEveryLanguage) {
    std::string table = Files::ReadText("client/resources/Localization.csv").value();
    CsvReader csv(table);
    for (std::vector<std::string> row; csv.Next(row);) {
        EXPECT_THAT(row, testing::AllOf(testing::SizeIs(4), testing::Each(testing::Ne(""))));
    }
}

TEST(Hangul, SyllablesFallIntoTheirLetters) {
    // A syllable gives its first consonant, while a double letter standing alone is split: ㄳ
    // becomes ㄱㅅ. The next function does the reverse, splitting the final of 값 into ㅂㅅ but leaving
    // a lone ㄳ whole.
    EXPECT_EQ(ConsonantsVowels::GetConsonants("가값ㄳ힣 a1\U0001F600"), "ㄱㄱㄱㅅㅎ a1\U0001F600");
    EXPECT_EQ(ConsonantsVowels::GetConsonantsVowels("값꽈ㄳ힣a"), "ㄱㅏㅂㅅㄲㅘㄳㅎㅣㅎa");
    // The numbers are a start and an end that is not included: 1 to 2 takes only 나. An end past
    // the text is cut, and a start at its end gives nothing.
    EXPECT_EQ(ConsonantsVowels::GetConsonantsVowels("가나다", 1, 2), "ㄴㅏ");
    EXPECT_EQ(ConsonantsVowels::GetConsonantsVowels("가나다", 2, 9), "ㄷㅏ");
    EXPECT_EQ(ConsonantsVowels::GetConsonantsVowels("가나다", 3, 9), "");

    // Order counts: "가ㄴ" is type 4 but "ㄱ가" is type 2.
    const std::pair<const char*, int> words[] = {{"", 0},     {"ㄱㄴ", 2}, {"가", 1},  {"가ㄴ", 4},
                                                 {"+7ㄳ", 2}, {"ㄱ가", 2}, {"+12", 1}, {"ㅏ", 1}};
    for (auto [word, type] : words) EXPECT_EQ(static_cast<int>(ConsonantsVowels::GetWordsType(word)), type) << word;

    // 수철 ends in the consonant ㄹ and takes the first particle. The space before it is left out
    // when the last argument is false.
    EXPECT_EQ(TroskUtil::AppendHangleJongsung("수철", "이", "가"), "수철 이");
    EXPECT_EQ(TroskUtil::AppendHangleJongsung("철수A", "이", "가", false), "철수A가");
    EXPECT_EQ(TroskUtil::AppendHangleJongsung("Ann", "이", "가", false), "Ann이");
}

TEST(PackedValues, LoseTheirEmptyPieces) {
    // Packing puts a comma after the last value too. Unpacking skips empty pieces, so that comma
    // adds no value and the converter is never handed an empty piece.
    EXPECT_EQ(PackValues(std::vector{3, 1, 2}), "3,1,2,");
    EXPECT_THAT(UnPackValues("3,,1,", [](std::string_view piece) { return piece[0] - '0'; }),
                testing::ElementsAre(3, 1));
}
