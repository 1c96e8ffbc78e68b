/*
 * Shows one slot's state over the stage and, while its character awaits deletion, keeps the
 * remaining time up to date.
 */
#include "client/startup/lobby/UILobbyListButton.h"

#include "client/core/Waiters.h"
#include "client/core/util/ServerTime.h"
#include "client/startup/lobby/LobbyManager.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UILobbyListButton, "UI/Lobby/UILobbyListButton.prefab");

void UILobbyListButton::SetData(int slot) {
    const LobbyManager& lobby = LobbyManager::Instance();
    eLobbySlot state = lobby.GetSlotState(slot);
    ShowState(state);
    // Stopped before the state is looked at, since a slot that is no longer Dead must not go on
    // counting.
    _coUpdateDeleteTime.Stop();
    if (state != eLobbySlot::Dead) return;
    StartRoutine(_coUpdateDeleteTime, coUpdateDeleteTime(lobby.GetCharacterInfoBySlotIndex(slot)->reservedDeleteTime));
}

void UILobbyListButton::SetPosition(Vector3 mark, Vector3 deletionBadge) {
    Object().SetPosition({mark.x, mark.y, 0});
    Element("objDelete")->SetPosition({deletionBadge.x, deletionBadge.y, 0});
}

void UILobbyListButton::ShowState(eLobbySlot state) {
    SetActive("objEmpty", state == eLobbySlot::Empty);
    SetActive("objLock", state == eLobbySlot::Lock);
    SetActive("objDelete", state == eLobbySlot::Dead);
}

// Has no end of its own; SetData stops it. The time left is worked out afresh from the server's
// clock at each pass, so the waits add up no error.
Routine UILobbyListButton::coUpdateDeleteTime(DateTime end) {
    while (true) {
        SetText("txtRemainTime", UIUtil::GetTimeString2((end - TroskUtil::ServerTime()).TotalSeconds()));
        co_await Waiters::Seconds(60);
    }
}

}
