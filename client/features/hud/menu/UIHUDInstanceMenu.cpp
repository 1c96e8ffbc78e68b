#include "client/features/hud/menu/UIHUDInstanceMenu.h"

#include "client/core/GameSteps.h"
#include "client/features/bmstore/BMPopupStoreContents.h"
#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(UIHUDInstanceMenu, "UI/HUD/UIHUDInstanceMenu.prefab");

namespace {

const ReturnToLobby::Step resetInstanceMenu(ReturnToLobby::InstanceMenu, [] {
    Ref<UIHUDInstanceMenu> menu = UIManager::Find<UIHUDInstanceMenu>();
    if (menu && menu->IsActive()) menu->ResetInstanceMenu();
});

}

void UIHUDInstanceMenu::RefreshButton() {
    if (!_isInZone) return;
    // TODO(ArenaContents): Arena is shown while the player waits for one, with lbl_arenastate and lbl_arenatime.
    // TODO(PetContents): PetChange is shown while a pet can be changed, and fades in the last two days.
    // TODO(PunitiveContents): Punitive is shown before the start, with punitive_bg{1-4} and punitive_time{1-4}.
    // TODO(HiddenBossContents): lbl_hiddenBossTime counts down, and hides HiddenBoss at its end.
    // TODO(UIHUDPKDrop): its button is refreshed, too.
}

void UIHUDInstanceMenu::ResetInstanceMenu() {
    for (MenuItem item : EnumValues<MenuItem>()) ToggleHUDInstanceMenuButton(item, false);
    _isInZone = false;
}

void UIHUDInstanceMenu::ToggleHUDInstanceMenuButton(MenuItem menuItem, bool flag) {
    SetActive(Format("btn_{0}", menuItem), flag);
}

void UIHUDInstanceMenu::SetPopupStoreRemainTime(std::string_view text) {
    SetActive("obj_PopupRemainTime", !text.empty());
    SetText("txt_PopupRemainTime", text);
}

void UIHUDInstanceMenu::Init() {
    for (MenuItem item : EnumValues<MenuItem>()) {
        SetButtonClickHandler(Format("btn_{0}", item), [item] { OnBtnClick(item); });
    }
    SetPopupStoreRemainTime("");
}

void UIHUDInstanceMenu::OnShow() {
    _isInZone = true;
    RefreshButton();
}

void UIHUDInstanceMenu::OnBtnClick(MenuItem item) {
    // TODO(HiddenBossContents): HiddenBoss opens UIHiddenBossPopup in a town, from the boss's level on.
    // TODO(ArenaContents): Arena joins it.
    // TODO(PetContents): PetChange opens their window at its tab, unless TutorialContents has not come to that yet.
    // TODO(PunitiveContents): Punitive opens UIPunitivePopup in a town, from its level on.
    if (item != MenuItem::PopupStore || !UIManager::Instance().CheckOpen(eContentsType::BMStore)) return;
    BMPopupStoreContents::Instance().ShowPopupStore(0);
}

}
