#include "client/core/GameSteps.h"
#include "client/core/Neighbours.h"
#include "client/core/PopupParam.h"
#include "client/core/text/Localization.h"
#include "client/net/NetworkManager.h"
#include "client/protocol/Account.h"
#include "engine/device/Device.h"

namespace vanta {
namespace {

constexpr std::string_view ConnectOff = "Data_Connect_Off";
constexpr std::string_view ButtonOk = "Data_Popup_Button_Ok";

// In seconds.
constexpr float NoticeRepeatDelay = 1;

}

void NetworkManager::ProcessConnectRetry() {
    eCurrentSceneType scene = GameScenes::Get().CurrentSceneType();
    if (scene == eCurrentSceneType::Zone) HaltZone::Run();
    _disconPopupShowing = true;

    // The watch on the connection then asks again, if it is still gone.
    auto resumeWatch = [this] { _disconPopupShowing = false; };
    if (scene == eCurrentSceneType::Login) {
        return GameWindows::Get().ShowPopup(PopupYesNoParam{.title = "Connection Error",
                                                            .body = Localization::Get("Data_ReAccess_Confirm"),
                                                            .yes = Localization::Get("Data_Popup_Button_ReStart"),
                                                            .no = Localization::Get("Data_Popup_Button_End"),
                                                            .onYes = [this] { Reconnect(); },
                                                            .onNo = Device::Quit,
                                                            .onDismissed = resumeWatch});
    }
    bool isDead = scene == eCurrentSceneType::Zone && GamePlayer::Get().IsDead();
    auto popup = PopupOKParam::Localized(ConnectOff, isDead ? "Data_Connect_Off_ReAccess" : "Data_ReAccess_Confirm",
                                         ButtonOk, [this, isDead] { isDead ? ReturnToLogin() : Reconnect(); });
    popup.onDismissed = resumeWatch;
    GameWindows::Get().ShowPopup(std::move(popup));
}

void NetworkManager::ShowDisconnectPopup_ToLogin() {
    ShowUntilAnswered(PopupOKParam::Localized(ConnectOff, "Data_LoginBack", ButtonOk, [this] {
        DisconnectServer(true, false);
        GameScenes::Get().LoadLogin();
    }));
}

void NetworkManager::ShowDisconnectPopup_ToLogin(ePacketCommonResult refusal) {
    GameWindows::Get().ShowPacketResultMessage(refusal);
    ShowDisconnectPopup_ToLogin();
}

void NetworkManager::ProcessUserKick(std::string_view notifyMessage) {
    DisconnectServer(true, false);
    _disconPopupShowing = true;
    auto popup =
        PopupOKParam::Localized(ConnectOff, "Data_Connect_Off_ReAccess", ButtonOk, [this] { ReturnToLogin(); });
    if (!notifyMessage.empty()) popup.body = notifyMessage;
    ShowUntilAnswered(popup);
}

void NetworkManager::ShowUntilAnswered(const PopupOKParam& notice) {
    PopupOKParam popup = notice;
    auto repeat = [this, notice, login = _loginCount] {
        if (login == _loginCount) return ShowUntilAnswered(notice);
        _disconPopupShowing = false;
    };
    popup.onDismissed = [this, repeat] { CallLater("RepeatNotice", NoticeRepeatDelay, repeat); };
    GameWindows::Get().ShowPopup(std::move(popup));
}

void NetworkManager::Reconnect() {
    _disconPopupShowing = false;
    _doneConnected = false;
    ConnectRetry();
}

void NetworkManager::ReturnToLogin() {
    _disconPopupShowing = false;
    // The player knows of the loss, and is not to be asked about it again on the way.
    if (!_game.IsConnected()) _doneConnected = false;
    GameScenes::Get().LoadLogin();
}

void NetworkManager::Process_SC_UserKick(const SC_UserKick& packet) {
    if (GameScenes::Get().CurrentSceneType() != eCurrentSceneType::Login) DisconnectServer(true, false);
    GamePlayer::Get().StopPCAction();

    switch (packet.userKickType) {
        case eUserKickType::AllUserKickByManagement:
        case eUserKickType::UserKickByManagement:
            return ShowUntilAnswered(
                PopupOKParam::Localized("UI_Btn_Notice_Title", "UI_UserKickOut", "UI_Common_Confirm", Device::Quit));
        case eUserKickType::UserKickByNotPlaying:
            return ShowUntilAnswered(PopupOKParam::Localized("UI_Btn_Notice_Title", "UI_AutoShutDown_Desc",
                                                             "UI_Common_Confirm", [this] { ReturnToLogin(); }));
    }
    if (packet.userLogoutType != eUserLogoutType::TimeOut || !packet.notifyMessage.Empty()) {
        return ProcessUserKick(packet.notifyMessage);
    }
    _disconPopupShowing = true;
    ShowUntilAnswered(PopupOKParam::Localized("UI_AutoShutDown_Title", "UI_AutoShutDown_Desc", "UI_Common_Button_1",
                                              [this] { ReturnToLogin(); }));
}

}
