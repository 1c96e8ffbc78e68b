// What the server has the game announce.

#include "client/data/records/Texts.h"
#include "client/features/character/UIWidgetStatEquips.h"
#include "client/features/quests/UIQuestWindow.h"
#include "client/protocol/Cheat.h"
#include "client/protocol/ZoneNotice.h"
#include "client/ui/UIManager.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

class NoticesTest : public PlayWorld {
protected:
    // The name is shown, covered by the window and seen again once that has closed. The waits add
    // up to 1.1 seconds, so the message has to last at least that long.
    template <class Window>
    void ExpectThatItCoversTheNameOfAPlace() {
        UIManager& windows = UIManager::Instance();
        windows.Messages()->ShowSystemMessage({.DisplayType = eDisplayType::OnAreaEnter, .ExpressMessage = "Meadow"},
                                              {});
        Me().Wait(0.3);
        EXPECT_TRUE(Newcomer::Sees("txt_zone"));
        windows.ShowUI<Window>(nullptr);
        Me().Wait(0.5);
        EXPECT_FALSE(Newcomer::Sees("txt_zone"));
        windows.CloseUI<Window>();
        Me().Wait(0.3);
        EXPECT_TRUE(Newcomer::Sees("txt_zone"));
    }
};

TEST_F(NoticesTest, ParametersStandForPlacesItemsFeaturesAndHiddenNames) {
    // The text of this message must be its parameter alone, as the whole of what is shown is
    // compared.
    constexpr int32_t Plain = 2041;
    constexpr int32_t PetMessage = 2094;
    // The first character picks the kind, and the rest is looked up: "#1#7" becomes "+7 " and the
    // name of item 1, each in its own colour. What finds no entry, such as "!404!1" or "#999999",
    // is shown as it came.
    constexpr struct {
        const char* parameter;
        const char* text;
    } Cases[] = {
        {"!3!1", "등불의 전당"},
        {"!404!1", "!404!1"},
        {"#1#7", "<color=#FFF666>+7 </color><color=#ABABAB>골드</color>"},
        {"#999999", "#999999"},
        {"%Craft", "제작"},
        {" ", "익명"},
    };
    for (const auto& [parameter, text] : Cases) {
        // Messages about no pet are left out, and the others are shown.
        servers->game.Notify(SC_NotifyMessage{{{PetMessage, {"Someone", "404"}}, {PetMessage}, {Plain, {parameter}}}});
        Me().Wait(0.5);
        EXPECT_EQ(TextOf("txt_zone"), text);
    }
}

TEST_F(NoticesTest, TheOperatorsWriteAcrossTheScreen) {
    // The number selects the toast's text, under the key SystemMessage_103, while the text that
    // was sent goes to the notice.
    Tell(SC_SystemMessage{103, "The servers rest at noon."});
    EXPECT_EQ(TextOf("txt_toast1"), Localization::Get("SystemMessage_103"));
    EXPECT_EQ(TextOf("txt_notice"), "The servers rest at noon.");
}

TEST_F(NoticesTest, TestersLearnWhatTheServerHasForThem) {
    Tell(SC_Cheat_DropLimit{111, 3, DateTime(2024, 3, 5)});
    EXPECT_TRUE(TextOf("txt_toast1").starts_with("드랍제한 아이템 정보 : itemId:111, 갯수:3, 제한날짜:"))
        << TextOf("txt_toast1");
    // Gives the first toast time to go, as the next text is read from the same place.
    Me().Wait(5);
    Tell(SC_Cheat_CraftLimit{7, 2});
    EXPECT_EQ(TextOf("txt_toast1"), "한정 제작 아이템 잔여 횟수 정보 : craftId:7, 잔여 횟수:2");
    Tell(SC_Cheat_StatValuePer{{{eStatType::IncreaseMoveSpeedPer, 0.5f}}});
    EXPECT_EQ(Hero().CharacterStatus.GetStatValue(eStatType::IncreaseMoveSpeedPer), 0.5f);
}

TEST_F(NoticesTest, TheNameOfAPlaceIsCoveredWithTheWorld) {
    ExpectThatItCoversTheNameOfAPlace<UIQuestWindow>();
    ExpectThatItCoversTheNameOfAPlace<UIWidgetStatEquips>();
}

}
}
