/*
 * Builds the parts of the HUD, refreshes them when they are there already, and shows or hides
 * their canvases. Most parts are created asynchronously, so whatever a part needs at the start is
 * done in the callback of its creation. The menu bar serves as the sign that the set is complete:
 * CreateHUDSet only refreshes once it exists, so CreateHUDMenu belongs after it. ShowHUDCanvases
 * can be called at any time and works out each canvas from the current state.
 */
#include "client/features/hud/HUDSet.h"

#include "client/features/buffs/UIHUDBuffContainer.h"
#include "client/features/character/UIWidgetStatEquips.h"
#include "client/features/chat/world/UIHUDChatting.h"
#include "client/features/hud/UIAttackButton.h"
#include "client/features/hud/UIHUDAttackInfo.h"
#include "client/features/hud/UIHUDClassInfo.h"
#include "client/features/hud/UIHUDExpAndDeviceState.h"
#include "client/features/hud/UIHUDHpMp.h"
#include "client/features/hud/UIHUDScreenHall.h"
#include "client/features/hud/map/UIMapMenu.h"
#include "client/features/hud/map/UIMinimap_V2.h"
#include "client/features/hud/menu/UIHUDInstanceMenu.h"
#include "client/features/hud/menu/UIHUDMenu.h"
#include "client/features/hud/notices/UIHUDNewEquipItemNotice.h"
#include "client/features/hud/notices/UIHUDNewItemNotice.h"
#include "client/features/hud/search/UIHUDTapQuestSearch.h"
#include "client/features/hud/search/UIHUDTargetPicking.h"
#include "client/features/interaction/UIPickingInterection.h"
#include "client/features/party/hud/UIHUDParty.h"
#include "client/features/party/hud/UIHUDPartyBut.h"
#include "client/features/quests/UITalkPortrait.h"
#include "client/features/quickslots/UIQuickslotManager.h"
#include "client/player/camera/UICameraSelecter.h"
#include "client/player/input/UIJoystick.h"
#include "client/ui/UIGoldCash.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/UITopStateBar.h"
#include "client/ui/popups/UIProgressBar.h"

namespace vanta {
namespace {

template <class T>
void Create() {
    UIManager::Instance().CreateUIAsync<T>();
}

// Ahead of its first use.
template <class T>
void CreateClosed() {
    // Closed from the callback, since the part does not exist yet when the request returns.
    UIManager::Instance().CreateUIAsync<T>([](T&) { UIManager::Instance().CloseUI<T>(); });
}

template <class T>
void Refresh() {
    // A part that does not exist is passed over, so this can run before all of them are there.
    if (Ref<T> part = UIManager::Instance().GetUI<T>()) part->Refresh();
}

void RefreshHUDSet() {
    Refresh<UIHUDAttackInfo>();
    Refresh<UIHUDClassInfo>();
    Refresh<UIHUDHpMp>();
    Refresh<UIHUDExpAndDeviceState>();
    Refresh<UIHUDBuffContainer>();
    Refresh<UIAttackButton>();
}

}

// As long as the menu bar is missing, each call requests the whole set again. Afterwards a call
// refreshes just the parts that show the character's state.
void CreateHUDSet() {
    // The menu bar comes last.
    if (UIManager::Find<UIHUDMenu>()) return RefreshHUDSet();
    UIQuickslotManager::CreateQuickslotUI();
    Create<UIMinimap_V2>();
    Create<UIMapMenu>();
    Create<UIGoldCash>();
    Create<UIHUDAttackInfo>();
    Create<UIHUDClassInfo>();
    Create<UIHUDHpMp>();
    Create<UIHUDExpAndDeviceState>();
    Create<UICameraSelecter>();
    Create<UIJoystick>();
    Create<UIAttackButton>();
    CreateClosed<UIPickingInterection>();
    // A screen that waits for it keeps it open.
    UIManager::Instance().CreateUIAsync<UITopStateBar>(
        [](UITopStateBar& bar) { bar.Object().SetActive(static_cast<bool>(bar.GetScreenUI())); });
    Create<UIHUDTapQuestSearch>();
    Create<UIHUDBuffContainer>();
    Create<UIHUDNewEquipItemNotice>();
    Create<UIHUDNewItemNotice>();
    Create<UIHUDInstanceMenu>();
    Create<UIHUDChatting>();
    // Both party parts start to follow the party only once they have been created.
    UIManager::Instance().CreateUIAsync<UIHUDPartyBut>([](UIHUDPartyBut& button) { button.FollowParty(); });
    UIManager::Instance().CreateUIAsync<UIHUDParty>([](UIHUDParty& panel) { panel.FollowParty(); });
    CreateClosed<UIProgressBar>();
    Create<UIHUDScreenHall>();
    CreateClosed<UIHUDTargetPicking>();
}

void CreateHUDMenu() {
    // Makes repeated calls harmless: a menu bar that exists is kept.
    if (!UIManager::Instance().GetUI<UIHUDMenu>()) UIManager::Instance().CreateUI<UIHUDMenu>();
}

void ShowHUDCanvases(bool show) {
    UIManager* ui = UIManager::Existing();
    // Without a UI manager there is nothing to show, and this call does not create one.
    if (!ui) return;
    Ref<UIWidgetStatEquips> sheet = ui->GetUI<UIWidgetStatEquips>();
    // Covered means that the camera has left its default UI level or that the equipment stat sheet
    // is open. The sheet may not exist, so it is tested before it is asked.
    bool isCovered = GameView::Get().CurrentUILevel() != CameraUILevel::Default || (sheet && sheet->IsActive());
    // While somebody speaks, the gauges above the player's character remain, and messages do not cover the words.
    bool isTalking = UITalkPortrait::IsAnyActive();
    // The flag is true for a canvas that is to be visible. With show true and nothing covering the
    // view, a conversation turns off HUD and Message but leaves Billboard on. With show false, HUD
    // and Billboard go, while Message depends on the conversation alone.
    ui->HideCanvas(eUIDrawType::HUD, show && !isCovered && !isTalking);
    ui->HideCanvas(eUIDrawType::Billboard, show && !isCovered);
    ui->HideCanvas(eUIDrawType::Message, !isTalking);
}

}
