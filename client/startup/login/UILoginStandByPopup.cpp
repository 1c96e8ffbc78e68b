/*
 * Shows the server's name and the waiting rank, and lets either of its buttons ask the server to
 * leave the queue.
 */
#include "client/startup/login/UILoginStandByPopup.h"

#include "client/core/Client.h"
#include "client/core/text/Localization.h"
#include "client/net/NetworkManager.h"

namespace vanta {

REGISTER_KIND(UILoginStandByPopup, "UI/Login/UILoginStandByPopup.prefab");

void UILoginStandByPopup::SetData(int32_t waitingCount) {
    SetText("txt_servername", Client::Account().ServerName());
    SetText("txt_serverwaitingrank", Localization::Format("UI_LOGIN_WAITING_RANKING", waitingCount));
}

void UILoginStandByPopup::Init() {
    for (auto key : {"btn_close", "btn_waitingcancel"}) SetButtonClickHandler(key, OnClickWaitingCancel);
}

void UILoginStandByPopup::OnClickWaitingCancel() {
    NetworkManager& network = NetworkManager::Instance();
    // Waits only if the request went out, since otherwise no answer would come. The popup does not
    // close itself here.
    if (network.Send(CS_CancelWaiting()).IsSent()) network.AwaitAnswer();
}

}
