// The window around the settings: where it opens, and what it shows.

#include "client/features/quickslots/UIQuickslotManager.h"
#include "client/net/NetworkManager.h"
#include "client/platform/options/VantaOptions.h"
#include "tests/client/features/options/OptionWorld.h"

namespace vanta {
namespace {

using Texts = std::vector<std::string>;

// Checks the option window as a whole: which tab and page it opens with, which entries it offers,
// and that choices are stored even if it is never closed. Names reads the labels of a menu's
// active entries in their order. The tests end the game, pause it or cut the connection while the
// window is open, then read the options again. Calling Cancel on a group of options brings back
// what is stored, so a value that outlives it has been saved.
Texts Names(std::string_view menu) {
    Texts names;
    for (const Ref<SceneObject>& entry : SceneObject::FindActive(menu)->Children()) {
        if (entry->IsActive()) names.push_back(entry->Find<Label>()->Text());
    }
    return names;
}

class OptionWindowTest : public OptionWorld {};

TEST_F(OptionWindowTest, ItOpensWhereItWasLeftUntilTheGameEnds) {
    OpenWindow();
    EXPECT_TRUE(Me().Sees("obj_control_AutoBattle"));
    OpenPage(eOptionUIMenu::Notify, 1);
    EXPECT_EQ(Names("obj_menu"), (Texts{"시스템", "전투"}));
    // Pushing the tab that is already open must not lead back to its first page.
    Me().Push("tgl_topmenu_Notify");
    EXPECT_TRUE(Me().Sees("obj_notify_Battle") && !Me().Sees("obj_notify_System")) << "that tab is open";

    CloseWindow();
    OpenWindow();
    // Opening the window anew keeps the tab but not the page: it was left on the second page and
    // shows the first.
    EXPECT_TRUE(Me().Sees("obj_notify_System"));

    Restart();
    OpenWindow();
    EXPECT_TRUE(Me().Sees("obj_control_AutoBattle"));
}

TEST_F(OptionWindowTest, WhatIsChosenLastsThoughTheGameEndsMeanwhile) {
    OpenPage(eOptionUIMenu::Control, 2);
    Press("tgl_1_QuickSlotExpand");
    OpenPage(eOptionUIMenu::Control, 0);
    Press("tgl_0_HPPotion");
    // The window is still open here, so the choices on both pages must have been stored without
    // its closing.
    Restart();
    OpenPage(eOptionUIMenu::Control, 0);
    EXPECT_TRUE(IsOn("tgl_0_HPPotion"));
    OpenPage(eOptionUIMenu::Control, 2);
    EXPECT_TRUE(IsOn("tgl_1_QuickSlotExpand"));
}

TEST_F(OptionWindowTest, WhatIsChosenLastsThoughTheSystemEndsThePausedGame) {
    OpenPage(eOptionUIMenu::Exploration, 0);
    Press("tglNPC");
    OpenPage(eOptionUIMenu::Control, 2);
    Press("tgl_1_QuickSlotExpand");
    // Pausing has to store the choices, as a paused game may end without another chance. The two
    // Cancel calls below would otherwise undo them.
    FrameLoop::Pause(true);
    VantaOptions::exploration.Cancel();
    VantaOptions::control.Cancel();
    EXPECT_FALSE(VantaOptions::exploration.monsterNPC);
    EXPECT_TRUE(VantaOptions::control.QuickSlotExpend);

    // The player comes back, and thinks again.
    FrameLoop::Pause(false);
    // The window goes on working after the pause: this choice replaces the one stored meanwhile,
    // and the quickslots must follow it.
    Press("tgl_0_QuickSlotExpand");
    CloseWindow();
    EXPECT_FALSE(UIQuickslotManager::Find()->IsExpandedQuickslot());
}

class OptionsAtLoginTest : public StartWorld {};

TEST_F(OptionsAtLoginTest, WhatIsChosenLastsThoughTheConnectionIsLostMeanwhile) {
    Start();
    Me().AwaitLogin();
    Me().Push("btnSettingReal");
    Me().Await("obj_system");
    Me().Wait(0.5);
    // The second entry of the menu leads to the volumes. It is tapped by hand because this fixture
    // has no OpenPage.
    Me().Tap(*SceneObject::FindActive("obj_menu")->Child(1)->Get<Rectangle>());
    Me().Wait(0.2);
    Me().Tap("tgl_off_BGMVolume");
    servers->game.Disconnect();
    AwaitText("Data_ReAccess_Confirm");
    Me().Push("btn_yes");
    Me().Await("the login", [] { return NetworkManager::Instance().IsConnected(); });
    Me().Wait(1);
    // echoBGM is true when the music is switched off, so the choice has survived the new
    // connection.
    EXPECT_TRUE(VantaOptions::system.echoBGM);
    Me().Hit(Key::Escape);
    Me().Wait(0.5);
    EXPECT_FALSE(Me().Sees("obj_system"));
    VantaOptions::system.Cancel();
    EXPECT_TRUE(VantaOptions::system.echoBGM) << "it is stored";
}

class OptionsInLobbyTest : public FeatureWorld {};

TEST_F(OptionsInLobbyTest, OutsideOfZonesThereIsTheSystemAlone) {
    UIManager::Instance().ShowUI<UIOptionWindow>();
    Me().Wait(0.5);
    // A list with a single entry: the other tabs are absent from the menu outside of zones.
    EXPECT_EQ(Names("obj_topmenu"), Texts{"시스템"});
    EXPECT_TRUE(Me().Sees("obj_system_Graphic"));
}

}
}
