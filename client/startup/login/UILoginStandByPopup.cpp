#include "client/startup/login/UILoginStandByPopup.h"

#include "client/core/Client.h"
#include "client/core/Waiters.h"
#include "client/core/text/Localization.h"
#include "client/net/NetworkManager.h"

namespace vanta {

REGISTER_KIND(UILoginStandByPopup, "UI/Login/UILoginStandByPopup.prefab");

void UILoginStandByPopup::SetData(int32_t waitingCount) {
    SetText("txt_servername", Client::Account().ServerName());
    SetText("txt_serverwaitingrank", Localization::Format("UI_LOGIN_WAITING_RANKING", waitingCount));
}

void UILoginStandByPopup::Init() {
    for (auto key : {"btn_close", "btn_waitingcancel"}) SetButtonClickHandler(key, [this] { OnClickWaitingCancel(); });
}

// The request does not lock the screen, but a server that says nothing to it counts as lost all the same.
void UILoginStandByPopup::OnClickWaitingCancel() {
    NetworkManager::Instance().Send(CS_CancelWaiting());
    if (_coCancel.Running()) return;
    StartRoutine(_coCancel, WaitAndDo(Seconds(NetworkManager::TIMEOUT_LOCK_TIME),
                                      [] { NetworkManager::Instance().DisconnectServer(false, true); }));
}

}
