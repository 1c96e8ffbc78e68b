// The menu bar, the buttons that come and go, the whole menu, and the way back to the lobby.

#include "client/core/BlockContents.h"
#include "client/core/Client.h"
#include "client/features/hud/menu/UIHUDInstanceMenu.h"
#include "client/features/hud/menu/UIHUDMenuDetail.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "demo/tools/tour/Tools.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

// Fills the menu with signs that play would bring about, then walks through it to the lobby. Red
// dots, the lock on the store and the passing buttons are set straight in the client's managers
// before the menu is opened. The passing buttons are reset after their picture, while the dots and
// the lock stay for the pictures that follow.
void ShowInstanceMenu(Guide& guide) {
    // None of what they stand for happens in the sample.
    Ref<UIHUDInstanceMenu> buttons = UIManager::Instance().GetUI<UIHUDInstanceMenu>();
    for (UIHUDInstanceMenu::MenuItem item : EnumValues<UIHUDInstanceMenu::MenuItem>()) {
        buttons->ToggleHUDInstanceMenuButton(item, true);
    }
    buttons->SetPopupStoreRemainTime("02:15");
    guide.Reach("coming-and-going");
    buttons->ResetInstanceMenu();
}

const Tour menu(
    "menu",
    [](Guide& guide) {
        guide.Reach("bar");
        using enum eRedDotFlag;
        for (eRedDotFlag kind : {Skill, Inventory, Mail, Quest}) RedDotManager::Instance().SetDirty(kind, true);
        // This entry for the store, under the account's own server group, is what the picture
        // "locked" later shows.
        BlockContents::Instance().UpdateBlockInfo({{eContentsType::BMStore, Client::Account().ServerGroupId(), 1}});
        ShowInstanceMenu(guide);
        guide.Push("btn_menu_Menu");
        guide.Reach("open", 0.5);
        // The button is sought inside the whole menu, because the bar has a btn_menu_BMStore of
        // its own.
        guide.PushIn(guide.AwaitWindow<UIHUDMenuDetail>(), "btn_menu_BMStore");
        guide.Reach("locked");
        guide.PushIn(guide.AwaitWindow<UIHUDMenuDetail>(), "btn_menu_Tip");
        guide.Reach("help");
        TapTool(guide, "OK");
        guide.Push("btn_menu_Exit");
        guide.Reach("exit", 3);
        guide.Push("btn_yes");
        // The exit is complete only when the character selection is there, so the last picture
        // waits for it.
        guide.AwaitSelection();
        guide.Reach("lobby");
    },
    Tour::Begin::InZone);

}
}
