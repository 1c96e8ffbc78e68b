/*
 * Checks the cheat box from the tap on a button to the lines that come out. The menu opens and
 * closes the box, tabs choose a category, and a button runs the lines of its row in the table.
 * CheatLines collects what is run, and each Take empties it, so every expectation covers the steps
 * since the one before.
 */
#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderCheatboxUIData.h"
#include "client/features/hud/menu/HUDMenu.h"
#include "client/tools/cheat/UICheatbox.h"
#include "client/tools/cheat/UICheatboxButton.h"
#include "tests/client/CheatLines.h"
#include "tests/client/TableChanges.h"
#include "tests/client/TextIn.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class UICheatboxTest : public PlayWorld {
protected:
    void Toggle() {
        HUDMenu::OnBtnCheat();
        Me().Wait(0.5);
    }
    static Ref<UICheatbox> Box() { return UIManager::Instance().GetActiveUI<UICheatbox>(); }
    // In their order on the screen.
    template <class Card>
    static std::vector<Ref<Card>> Cards() {
        return Box()->Object().FindAll<Card>();
    }

    CheatLines lines;
};

TEST_F(UICheatboxTest, AButtonRunsAllLinesOfItsRowWithTheParameter) {
    auto& table = DataManager::Get<LoaderCheatboxUIData>();
    std::vector<Text> categories = table.GetAllCategory();
    TableChanges changes;
    const CheatboxUIData& row = *table.GetCheat(categories.at(1)).at(0);
    // Three lines in one row show that a button runs them all, in order.
    changes.Set(row.command, {"additem 1", "additem 2", "addse"});

    Toggle();
    std::vector<Ref<UICheatboxTab>> tabs = Cards<UICheatboxTab>();
    ASSERT_EQ(tabs.size(), categories.size());
    EXPECT_EQ(TextIn(*tabs[1], "txt_category"), categories[1]);
    Me().Tap(tabs[1]->RectTransform());
    Me().Wait(0.3);
    Ref<UICheatboxButton> first = Cards<UICheatboxButton>().at(0);
    EXPECT_EQ(TextIn(*first, "txt_display"), row.description);
    Me().Tap(first->RectTransform());
    EXPECT_THAT(lines.Take(), ElementsAre("additem 1", "additem 2", "addse"));
    Me().Write("inp_param", "30 4");
    Me().Tap(first->RectTransform());
    // The parameter is added to each line, not just to the last.
    EXPECT_THAT(lines.Take(), ElementsAre("additem 1 30 4", "additem 2 30 4", "addse 30 4"));

    // A typed line goes out as it is, with its slash, capitals and double space.
    Me().Write("inp_cheat", "/AddItem 7  1");
    Me().Push("btn_summit");
    EXPECT_THAT(lines.Take(), ElementsAre("/AddItem 7  1"));
    Me().Push("btn_cancel");
    // Cancelling has emptied both fields: this press runs nothing, and the button's lines come
    // without "30 4".
    Me().Push("btn_summit");
    Me().Tap(first->RectTransform());
    EXPECT_THAT(lines.Take(), ElementsAre("additem 1", "additem 2", "addse"));
    Toggle();
    EXPECT_FALSE(Box());
}

TEST_F(UICheatboxTest, QuestsAreJumpedToByTheirIds) {
    // Case and slashes do not matter, even inside the word, and a second number is ignored.
    // Without a number, with a word or with one too large for an int, nothing is run.
    for (auto line : {"/JumpQuest 12", "jumpquest", "jumpquest twelve", "jumpquest 99999999999", "jump/quest 3 4"}) {
        UICheatbox::RunCheat(line);
    }
    EXPECT_THAT(lines.Take(), ElementsAre("jumpquest 12", "jumpquest 3"));
}

TEST_F(UICheatboxTest, NothingRunsWithoutACharacter) {
    // Starts anew and stops in the lobby, where no character is in play yet.
    LaunchEngine();
    QuickStart::EnterLobby(Me());
    CheatLines inLobby;
    UICheatbox::RunCheat("additem 1");
    EXPECT_THAT(inLobby.Take(), IsEmpty());
}

}
}
