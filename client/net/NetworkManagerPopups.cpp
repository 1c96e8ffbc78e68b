/*
 * Shows the popups about the game connection and carries out their buttons. Each popup belongs to
 * the state in which it is shown: it comes back if dismissed while that state lasts, and is
 * withdrawn when the state changes. So the methods here change the state first and show the popup
 * afterwards. The buttons lead to a new attempt, back to the question, to the login, or out of the
 * game.
 */
#include "client/core/GameSteps.h"
#include "client/core/Neighbours.h"
#include "client/core/PopupParam.h"
#include "client/core/text/Localization.h"
#include "client/net/ConnectionSteps.h"
#include "client/net/NetworkManager.h"
#include "client/protocol/Account.h"
#include "engine/device/Device.h"

namespace vanta {
namespace {

constexpr std::string_view ConnectOff = "Data_Connect_Off";
constexpr std::string_view ButtonOk = "Data_Popup_Button_Ok";

// In seconds. Most attempts to reconnect succeed before the player could read that there are any.
constexpr float NoticeDelay = 1;
constexpr float NoticeRepeatDelay = 1;

// A lesson would keep the popup from being touched.
void ClearTheScreen() {
    MakeWay::Run();
    if (GameScenes::Get().CurrentSceneType() == eCurrentSceneType::Zone) HaltZone::Run();
}

}

void NetworkManager::ConnectRetry() {
    // False while an attempt is under way, so a second one is not begun. The change closes the old
    // attempt and cancels delayed calls, so both steps below must follow it.
    if (!_state.Retry()) return;
    BeginConnect();
    ShowConnecting();
}

void NetworkManager::ShowConnecting() {
    // Time already spent reconnecting counts: if the connection returns after 0.4 seconds, the
    // call from Process_OnConnected waits the other 0.6. After a longer wait the difference is
    // negative, and the notice is due.
    CallLater(CallsOfState, NoticeDelay - _disconnectedElapsedTime, [this] {
        ShowUntilAnswered(PopupOKParam::Localized(ConnectOff, "Data_TitleStep_ServerAccess", "Data_Popup_Button_Cancle",
                                                  [this] { GiveUp(); }));
    });
}

void NetworkManager::ProcessConnectRetry() {
    _state.Ask();
    ClearTheScreen();
    eCurrentSceneType scene = GameScenes::Get().CurrentSceneType();
    // From here there is no login to return to, so the other choice is to quit.
    if (scene == eCurrentSceneType::Login) {
        return ShowUntilAnswered(PopupYesNoParam{.title = "Connection Error",
                                                 .body = Localization::Get("Data_ReAccess_Confirm"),
                                                 .yes = Localization::Get("Data_Popup_Button_ReStart"),
                                                 .no = Localization::Get("Data_Popup_Button_End"),
                                                 .onYes = [this] { ConnectRetry(); },
                                                 .onNo = Device::Quit});
    }
    // Kept by value, so that the button does what the text has announced, even if the player's
    // condition changes meanwhile.
    bool isDead = scene == eCurrentSceneType::Zone && GamePlayer::Get().IsDead();
    ShowUntilAnswered(PopupOKParam::Localized(ConnectOff,
                                              isDead ? "Data_Connect_Off_ReAccess" : "Data_ReAccess_Confirm", ButtonOk,
                                              [this, isDead] { isDead ? ReturnToLogin() : ConnectRetry(); }));
}

void NetworkManager::ShowDisconnectPopup_ToLogin(ePacketCommonResult refusal) {
    ShowLeaving(PopupOKParam::Localized(ConnectOff, "Data_LoginBack", ButtonOk, [this] { ReturnToLogin(); }), refusal);
}

void NetworkManager::ProcessUserKick(std::string_view notifyMessage) {
    // Resting, unlike Lost, is not timed by CheckConnect, so no offer to reconnect follows.
    DisconnectServer(true, false);
    auto popup =
        PopupOKParam::Localized(ConnectOff, "Data_Connect_Off_ReAccess", ButtonOk, [this] { ReturnToLogin(); });
    if (!notifyMessage.empty()) popup.body = notifyMessage;
    ShowLeaving(popup);
}

template <class Popup>
void NetworkManager::ShowUntilAnswered(Popup popup) {
    // OnStateChanged and OnAnswered withdraw popups by this owner.
    popup.owner = this;
    // The handler captures the popup before the handler is set on it, so repeated showings do not
    // nest handlers. If a button has changed the state meanwhile, nothing is shown again;
    // otherwise it returns after a second.
    popup.onDismissed = [this, popup, state = _state.Now()] {
        if (_state.Now() == state) CallLater(CallsOfState, NoticeRepeatDelay, [=, this] { ShowUntilAnswered(popup); });
    };
    GameWindows::Get().ShowPopup(std::move(popup));
}

void NetworkManager::ShowLeaving(const PopupOKParam& notice, ePacketCommonResult refusal) {
    // This comes first, as the change withdraws this manager's popups and would remove the new
    // notice too.
    _state.Leave();
    ClearTheScreen();
    if (refusal != ePacketCommonResult::Success) GameWindows::Get().ShowPacketResultMessage(refusal);
    ShowUntilAnswered(notice);
}

void NetworkManager::GiveUp() {
    GameScenes::Get().CurrentSceneType() == eCurrentSceneType::Login ? ProcessConnectRetry() : ReturnToLogin();
}

void NetworkManager::ReturnToLogin() {
    DisconnectServer(true, false);
    GameScenes::Get().LoadLogin();
}

void NetworkManager::Process_SC_UserKick(const SC_UserKick& packet) {
    if (GameScenes::Get().CurrentSceneType() != eCurrentSceneType::Login) DisconnectServer(true, false);
    GamePlayer::Get().StopPCAction();

    switch (packet.userKickType) {
        case eUserKickType::AllUserKickByManagement:
        case eUserKickType::UserKickByManagement:
            return ShowLeaving(
                PopupOKParam::Localized("UI_Btn_Notice_Title", "UI_UserKickOut", "UI_Common_Confirm", Device::Quit));
        case eUserKickType::UserKickByNotPlaying:
            return ShowLeaving(PopupOKParam::Localized("UI_Btn_Notice_Title", "UI_AutoShutDown_Desc",
                                                       "UI_Common_Confirm", [this] { ReturnToLogin(); }));
    }
    // Kicks of other types arrive here. Only a timeout without a message gets the notice below; a
    // timeout with one, or any other log-out, goes through ProcessUserKick, which closes the
    // connection at the login too.
    if (packet.userLogoutType != eUserLogoutType::TimeOut || !packet.notifyMessage.Empty()) {
        return ProcessUserKick(packet.notifyMessage);
    }
    ShowLeaving(PopupOKParam::Localized("UI_AutoShutDown_Title", "UI_AutoShutDown_Desc", "UI_Common_Button_1",
                                        [this] { ReturnToLogin(); }));
}

}
