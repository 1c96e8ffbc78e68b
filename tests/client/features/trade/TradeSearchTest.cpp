// The popups that narrow what the exchange lists.

#include <gmock/gmock.h>

#include "client/core/text/Localization.h"
#include "client/features/trade/popups/UIPopupTradeSearch.h"
#include "client/features/trade/popups/UIPopupTradeSearchOption.h"
#include "tests/client/Happened.h"
#include "tests/client/TextIn.h"
#include "tests/client/features/trade/TradeWorld.h"

namespace vanta {
namespace {

// Drives the two search popups with simulated typing, taps and drags, and checks both what they
// show and what they hand back. Search opens the name search with a callback that notes how many
// names came and for which text, so a test reads the outcome from Happened(), or an empty string
// where the callback did not run. Popup() looks up the open popup on every call, so it turns null
// once that popup has closed. The option popup reports through a callback of its own into a string
// local to its test.
class TradeSearchTest : public TradeWorld {
protected:
    // The search is open, and has been given this text.
    void Search(const std::string& text) {
        // The result is dropped on purpose: the call clears earlier notes, so that the next one
        // tells of this search alone.
        Happened();
        UIManager::Instance().ShowUI<UIPopupTradeSearch>()->onResultCallback =
            [](const std::vector<AutocomplateObject>& names, const std::string& typed) {
                Note(Format("{0} for '{1}'", names.size(), typed));
            };
        Me().Wait(0.3);
        Me().Type(text);
    }
    static Ref<UIPopupTradeSearch> Popup() { return UIManager::Instance().GetActiveUI<UIPopupTradeSearch>(); }
};

TEST_F(TradeSearchTest, ItemsAreFoundByPartsOfTheirNames) {
    Search("ㄱㅂㅂ");
    Me().Wait(0.3);
    ReusableScrollRect& list = *Popup()->Element<ReusableScrollRect>("scrollView");
    // With at least two suggestions, the single name reported below must come from the choice and
    // not from a list of one.
    EXPECT_GT(list.GetDataList().size(), 1u);
    // Copied before the tap, because the choice closes the popup that owns the list.
    std::string first = list.GetDataList()[0].Get<AutocomplateObject>()->name;
    Me().Tap(*list.GetSlot(0));
    EXPECT_EQ(Happened(), Format("1 for '{0}'", first));
    EXPECT_FALSE(Popup());

    // An empty result means that the callback stays silent and the popup stays open.
    const struct {
        const char* text;
        const char* result;
    } cases[] = {
        // All that is suggested, even if the button is faster than the suggestions.
        {" 경비병의 검 ", "1 for '경비병의 검'"},
        {"qqq", "0 for 'qqq'"},
        {"", ""},
        {"   ", ""},
    };
    for (const auto& [text, result] : cases) {
        SCOPED_TRACE(text);
        Search(text);
        Me().Hit(Key::Return);
        Me().Wait(0.1);
        EXPECT_EQ(Happened(), result);
        // This looks at the first character: an empty result starts with the terminator, so the
        // popup must remain, while "0 for 'qqq'" starts with the digit, which is not zero, so it
        // must be gone.
        EXPECT_EQ(static_cast<bool>(Popup()), *result == 0);
        if (!Popup()) continue;
        AwaitText("UI_ItemCollection_SearchEntry");
        Popup()->Close();
        Me().Wait(0.1);
    }
}

TEST_F(TradeSearchTest, TheBestSuggestionIsInSightHoweverFarThePlayerHasScrolledBefore) {
    Search("ㄱ");
    Me().Wait(0.3);
    ReusableScrollRect& list = *Popup()->Element<ReusableScrollRect>("scrollView");
    Me().Drag(list.Element(), {0, 300});
    // Position 1 is the top. Unless the list has really left it, the last check would pass without
    // any scrolling back.
    ASSERT_LT(list.Position(Axis::Vertical), 1);
    Me().Push("obj_input");
    Me().Type("ㅂ");
    Me().Wait(0.5);
    EXPECT_EQ(list.Position(Axis::Vertical), 1);
}

TEST_F(TradeSearchTest, AHintStandsWhereNothingHasBeenAskedFor) {
    // Blanks alone count as nothing asked, but " qqq" is a real search without a match.
    for (auto [text, guide] : {std::pair("", "UI_Trade_Search_Hint"), std::pair("  ", "UI_Trade_Search_Hint"),
                               std::pair(" qqq", "UI_Trade_Search_None")}) {
        Search(text);
        Me().Wait(0.3);
        EXPECT_EQ(TextIn(*Popup(), "lbl_guide"), Localization::Get(guide)) << text;
        Popup()->Close();
        Me().Wait(0.1);
    }
}

TEST_F(TradeSearchTest, RanksAndLevelsAreChosenByTouch) {
    std::string chosen;
    auto open = [&](const TradeSearchOption& option) {
        Ref<UIPopupTradeSearchOption> popup = UIManager::Instance().ShowUI<UIPopupTradeSearchOption>();
        popup->SetData(option, [&](const TradeSearchOption& result) {
            chosen = Format("{0} {1}-{2}", result.rankFlag, result.minEnchantLevel, result.maxEnchantLevel);
        });
        Me().Wait(0.3);
        return popup;
    };
    auto isOn = [](const char* key) { return SceneObject::FindActive(key)->Get<Toggle>()->IsOn(); };

    Ref<UIPopupTradeSearchOption> popup = open({});
    EXPECT_TRUE(isOn("tgl_gradeAll"));
    // While all ranks are chosen, every single toggle is on too, so this tap takes out one rank
    // and leaves its neighbours.
    Me().Tap("tgl_grade2");
    EXPECT_FALSE(isOn("tgl_gradeAll"));
    EXPECT_TRUE(isOn("tgl_grade1"));
    Me().Tap("tgl_grade2");
    EXPECT_TRUE(isOn("tgl_gradeAll"));
    Me().Tap("tgl_gradeAll");
    EXPECT_FALSE(isOn("tgl_grade5"));
    // Each rank is one bit of the flag: ranks 0 and 2 give 1 + 4 = 5, which the checks below
    // expect.
    Me().Tap("tgl_grade0");
    Me().Tap("tgl_grade2");

    // One handle stops before the other.
    Me().Drag("obj_right", {-200, 0});
    // Far more than the slider's width, so the left handle is stopped by the right one, one level
    // below it.
    Me().Drag("obj_left", {2000, 0});
    std::string levels = TextIn(*popup, "lbl_levels");
    Me().Push("btn_OK");
    int highest = 0;
    // The lower level is matched but not stored, hence a single conversion. Where the right handle
    // lands depends on the layout, so its level is read back instead of being fixed here.
    EXPECT_EQ(std::sscanf(chosen.c_str(), "5 %*d-%d", &highest), 1);
    EXPECT_THAT(highest, testing::AllOf(testing::Gt(1), testing::Lt(10)));
    EXPECT_EQ(chosen, Format("5 {0}-{1}", highest - 1, highest));
    EXPECT_EQ(levels, Format("+{0} ~ +{1}", highest - 1, highest));

    // What was chosen before is shown again, and dropped with the popup.
    popup = open({.rankFlag = 3, .minEnchantLevel = 4, .maxEnchantLevel = 5});
    // Flag 3 is 1 + 2, so ranks 0 and 1 are on and rank 2 is off.
    EXPECT_TRUE(isOn("tgl_grade1"));
    EXPECT_FALSE(isOn("tgl_grade2"));
    // Emptied after the earlier OK, so that it shows whether cancelling calls the callback.
    chosen.clear();
    Me().Drag("obj_right", {2000, 0});
    EXPECT_EQ(TextIn(*popup, "lbl_levels"), "+4 ~ +10");
    Me().Push("btn_cancel");
    EXPECT_EQ(chosen, "");
}

}
}
