/*
 * Checks the helpers that put pictures and readable values on the screen, and the rules for names.
 * The picture test needs the fixture's content, because it holds one load back while a newer one
 * finishes. The others are tables of input and expected result, where the rows next to a limit
 * matter most.
 */
#include "client/data/VantaCommon.h"
#include "client/ui/StringAsNumericComparer.h"
#include "client/ui/UIUtil.h"
#include "tests/client/ui/UIWorld.h"

namespace vanta {
namespace {

using UIUtilTest = UIWorld;

TEST_F(UIUtilTest, ALateClassIconDoesNotReplaceANewerPicture) {
    const std::function<void(Ref<Image>)> newer[] = {
        [](Ref<Image> image) { UIUtil::SetClassSpriteIcon(image, eCharacterClass::Archer); },
        [](Ref<Image> image) { UI().LoadIconSpriteAsync(10009, image); },
    };
    for (const auto& show : newer) {
        Ref<Image> image = Show("img_class")->Get<Image>();
        // Holds back the knight's picture, so the newer request, though made second, finishes
        // first. Clear then lets the old load arrive late, and it must not overwrite what the
        // image shows by now.
        content.Faults().Hold("Art/Icon_RuntimeLoad/Class/Knight");
        UIUtil::SetClassSpriteIcon(image, eCharacterClass::Knight);
        show(image);
        Settle();
        Asset<Sprite> shown = image->GetSprite();
        content.Faults().Clear();
        Settle();
        // Without this, two empty sprites would compare as equal below and the test would pass
        // with nothing shown.
        EXPECT_TRUE(shown && image->IsEnabled());
        EXPECT_EQ(image->GetSprite(), shown);
    }
}

TEST_F(UIUtilTest, ValuesReadAsPlayersExpect) {
    using U = UIUtil;
    using enum eCharacterClass;
    // 90,061 seconds are one day, one hour, one minute and one second, hence "1 d 01:01:01". A
    // unit price is cut and not rounded, so 9.999 reads "9.99". A note in brackets is taken off an
    // item's name, but a bracket that is not closed stays.
    const std::pair<std::string, const char*> cases[] = {
        {U::GetDisplayCurrencyText(1'000'000'000), "999,999,999+"},
        {U::GetDisplayCurrencyText(999'999'999), "999,999,999"},
        {U::GetItemStack(9999), "9,999"},
        {U::GetItemStack(10'000), "10K"},
        {U::GetItemStack(100'000'000), "100M"},
        {U::GetTradePrice(9999), "9999"},
        {U::GetTradePrice(20'000), "20,000"},
        {U::GetTradePrice(12'345), "12,345"},
        {U::GetTradePriceFormatF2(0.5), "0.5"},
        {U::GetTradePriceFormatF2(12), "12"},
        {U::GetTradeUnitPriceFormat(9.999, false), "9.99"},
        {U::GetTradeUnitPriceFormat(9.999, true), "9.9990"},
        {U::GetTradeTimeString(20240507), "2024.05.07"},
        {U::GetFormattedTime(TimeSpan::FromSeconds(90'061), true), "1 d 1 h left"},
        {U::GetFormattedTime(TimeSpan::FromSeconds(3601), false), "1 h"},
        {U::GetFormattedTime({}, false), ""},
        {U::GetTimeString(3600), "60:00"},
        {U::GetTimeString(90'061), "1 d 01:01:01"},
        {U::GetTimeString(TimeSpan::FromMinutes(65)), "1 h 05 min"},
        {U::GetTimeStringSimple(60), "60 s"},
        {U::GetTimeStringSimple(86'400), "24 h"},
        {U::GetTimeStringRestore(86'400), "24 h 0 min"},
        {U::GetTimeString2(3600), "60 min"},
        {U::GetTimeString2(86'400), "1 d 0 h 0 min"},
        {U::GetUseClass({Knight, Archer}, Wizard), "<color=red>Knight, Archer</color>"},
        {U::GetUseClass({Knight, Archer}, None), "Knight, Archer"},
        {U::GetItemName("Sword (bound)", 3, false, true), "[+3] Sword "},
        {U::GetItemName("Sword (", 0, true, true), "Sword ("},
        {U::ParseColorTag("a", U::GetImpossibleColor()), "<color=#CC4024>a</color>"},
        {U::ToItemGradeString(eItemRank{42}), ""},
        {U::ToLocalString(eResetRechargeType::Week, 1, 3), "This week 1/3"},
        {U::ToLocalString(eResetRechargeType::None, 1, 3), ""},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(text, expected);
}

TEST(NamesTest, KoreanLettersCountTwice) {
    // The length must lie between 4 and 16, with a Korean syllable counted as 2. So "가ab" just
    // reaches 4, eight syllables make 16, and one more letter is too much.
    const std::pair<const char*, bool> cases[] = {
        {"abc", false}, {"abcd", true}, {"abcdefghijklmnop", true}, {"abcdefghijklmnopq", false},
        {"가", false},  {"가ab", true}, {"가나다라마바사아", true}, {"가나다라마바사아a", false}};
    for (auto [name, isValid] : cases) EXPECT_EQ(VantaCommon::IsStringLengthValid(name, 16, 8, 4, 2), isValid) << name;
}

TEST(NamesTest, NumbersInThemAreSortedAsNumbers) {
    // Listed in the expected order. Equal numbers are ordered by their leading zeros, most first,
    // and the long row of nines is too big for a signed 64-bit integer.
    const char* names[] = {"",  "a",  "Ab", "a-", "a2", "a007", "a07", "a7", "a10", "a99999999999999999999",
                           "B", "가", "9",  "-x"};
    for (size_t i = 0; i < std::size(names); ++i) {
        for (size_t j = 0; j < std::size(names); ++j) {
            // Each pair is compared both ways, and a name with itself must give false, as sorting
            // needs a strict order.
            EXPECT_EQ(StringAsNumericComparer()(names[i], names[j]), i < j) << names[i] << " " << names[j];
        }
    }
}

}
}
