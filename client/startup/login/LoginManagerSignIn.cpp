// How the login signs in, connects, and joins a server group.

#include "client/core/Client.h"
#include "client/core/ClientSettings.h"
#include "client/core/Waiters.h"
#include "client/core/text/Localization.h"
#include "client/core/util/DevicePrefs.h"
#include "client/net/NetworkManager.h"
#include "client/platform/ShutDownManager.h"
#include "client/startup/StartupPopups.h"
#include "client/startup/login/GameStart.h"
#include "client/startup/login/LocalVersionInfo.h"
#include "client/startup/login/LoginManager.h"
#include "client/startup/login/LoginPopup.h"
#include "client/startup/login/UILogin.h"
#include "client/startup/login/UILoginStandByPopup.h"
#include "client/startup/login/UIServerList.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/RenderSceneScreen.h"
#include "engine/base/Lists.h"
#include "engine/base/Parse.h"

namespace vanta {
namespace {

using orrin::AuthV4;
using orrin::ResultAPI;
using Result = ePacketCommonResult;

// In seconds.
constexpr float SignOutPatience = 3;

// Tells which codes have a text of their own. ShowSignInFailure uses the name of such a code as
// part of the text key, so a code added here needs a matching "UI_OrrinLoginError_" text; the
// others share "ETC".
bool HasOwnMessage(orrin::Code code) {
    using enum orrin::Code;
    constexpr orrin::Code Codes[] = {AuthV4SignInAppleNotHandled,
                                     AuthV4SignInAppleInvalidResponse,
                                     AuthV4SignInAppleFailed,
                                     AuthV4SignInAppleCanceled,
                                     AuthV4SignInAppleUnknown,
                                     AuthV4QQCancel,
                                     AuthV4QQInvalidResponseData,
                                     AuthV4QQResponseError,
                                     AuthV4QQNetworkError,
                                     AuthV4QQResponseFailLogin,
                                     AuthV4ORRINCancel,
                                     AuthV4ORRINInvalidParam,
                                     AuthV4ORRINResponseError,
                                     AuthV4WechatInvalidResponseData,
                                     AuthV4WechatResponseError,
                                     AuthV4WechatNetworkError,
                                     AuthV4WechatNotSupportedRequest,
                                     AuthV4WechatResponseFailLogin,
                                     AuthV4VKTokenResponseError,
                                     AuthV4VKCancel,
                                     AuthV4VKResponseError,
                                     AuthV4AppleCancel,
                                     AuthV4AppleResponseError,
                                     AuthV4AppleResponseFailLogin,
                                     AuthV4AppleLoginCancel,
                                     AuthV4GoogleResponseFailLogin,
                                     AuthV4FacebookCancel,
                                     AuthV4FacebookInvalidResponseData,
                                     AuthV4FacebookResponseError,
                                     AuthV4ProviderLoginCancel,
                                     AuthV4NetworkError,
                                     AuthV4ResponseFailProviderUserID};
    return Contains(Codes, code);
}

// Finds the provider to disconnect when the account is deleted. The first one with a user id
// decides: if it is not one of the three, the result is GUEST, and later entries are not looked
// at. An account without any linked provider is a GUEST too.
ProviderType LinkedProvider(const orrin::PlayerInfo& player) {
    constexpr ProviderType Removable[] = {ProviderType::FACEBOOK, ProviderType::GOOGLE, ProviderType::APPLE};
    for (const auto& [type, provider] : player.providerInfoData) {
        if (!provider.providerUserId.empty()) return Contains(Removable, type) ? type : ProviderType::GUEST;
    }
    return ProviderType::GUEST;
}

}

// The former connection is closed in any case, even if the new details turn out to be unusable.
// One of the two identities is enough: a typed id, or a player id of at least 1.
void LoginManager::ConnectServer(const LoginInfo& loginInfo) {
    NetworkManager::Instance().DisconnectServer(false, false);
    if (loginInfo.id.empty() && loginInfo.orrinPlayerInfo.playerId < 1) {
        return SetDescription("Data_TitleStep_NotServerLogin");
    }
    // Stored before the connection starts, because OnConnectedServer signs in with these details
    // and OnConnectFailed reads them.
    _loginInfo = loginInfo;
    PermissionManager::Instance().SetLoginInfo(loginInfo);
    // A port that is not a number becomes 0 instead of throwing.
    NetworkManager::Instance().ConnectServer(loginInfo.ip, Parse<int>(loginInfo.port).value_or(0));
}

void LoginManager::OnConnectedServer(bool isConnect) {
    if (!isConnect) return OnConnectFailed();
    // The server has answered after all, so a question to the gateway that is still open must not
    // reload the login scene under a player who is signing in.
    _gatewayRoutine.Stop();
    SignIn("Data_TitleStep_ServerLoginStart");
}

void LoginManager::OnReConnectedServer() {
    // After a log-out there are no details to sign in with, and without a connection the request
    // would reach nobody.
    if (!_loginInfo || !NetworkManager::Instance().IsConnected())
        return SetDescription("Data_TitleStep_ServerLoginFail");
    SignIn("Data_TitleStep_ServerReLogin");
}

// Needs _loginInfo to be set. OnReConnectedServer tests for it, and OnConnectedServer relies on
// ConnectServer having stored it.
void LoginManager::SignIn(std::string_view statusKey) {
    const LoginInfo& login = *_loginInfo;
    UIBaseFunction::SetText(_txtDescription, Localization::Format(statusKey, login.id));
    DevicePrefs::SetString("UserID", login.id);
    DevicePrefs::SetString("IPAdress", login.ip);
    DevicePrefs::SetString("Port", login.port);
    // Before the request, so that what its reply opens is not closed again.
    CloseFormerWindows();
    Ask(CS_OrrinLogin{.platform = eLoginPlatform::AOS,
                      .loginType = eLoginType::Login,
                      .player_id = login.orrinPlayerInfo.playerId,
                      .playerToken = login.orrinPlayerInfo.playerToken,
                      .did = login.orrinPlayerInfo.did,
                      .appID = orrin::Configuration::getAppId()});
}

// What is open belongs to the former connection: its place in the queue, its servers and its questions.
void LoginManager::CloseFormerWindows() {
    UIManager::Instance().CloseUI<UILoginStandByPopup>();
    UIManager::Instance().CloseUI<UIServerList>();
    _loginPopup->Hide();
}

// Blocks the login's buttons and starts the wait for a reply. Each handler of such a reply has to
// end both, usually by RoutineTimerStop. The template is defined here, so only this source file
// can use it.
template <Packet T>
void LoginManager::Ask(const T& request) {
    _uiLogin->SetServerConnecting(true);
    NetworkManager::Instance().Send(request);
    NetworkManager::Instance().AwaitAnswer();
}

// Starts the sign-out and a timer side by side. After three seconds the timer gives the screen
// back, but the SDK's answer still counts whenever it comes, so the callback has to cope with a
// player who has moved on.
void LoginManager::RealServerLogout() {
    _uiLogin->SetServerConnecting(true);
    StartRoutine(_signOutRoutine, WaitAndDo(Seconds(SignOutPatience), [this] { RoutineTimerStop(); }));
    // The callback shares the account's state, which must outlive this scene. It belongs to the
    // account that was signed in at the touch, so a late answer can't mark the next one as signed
    // out.
    std::shared_ptr<AccountRequests> account = PermissionManager::Instance().GetLogininfo().requests;
    ++account->signOuts;
    AuthV4::signOut([login = Ref<LoginManager>(this), account](const ResultAPI& result) {
        --account->signOuts;
        // The answer to a second touch: the first one has done it.
        if (account->isSignedOut) return;
        // A failure leaves this false, so the answer to another touch can still sign the account
        // out.
        account->isSignedOut = result.isSuccess();
        // Still in the login: the manager itself goes back to the sign-in window.
        if (login && !login->_hasJoined) return login->onAuthV4SignOut(result);
        // The player has gone on to play meanwhile, and maybe come back.
        bool isPlaying = login || !LoginManager::Existing();
        if (result.isSuccess() && isPlaying) SceneLoader::Instance().LogOut();
    });
}

void LoginManager::ShowServerList(int index) {
    // The callback takes a copy of the index and reads the account's groups when it runs, so it
    // doesn't depend on this call's variables.
    UIManager::Instance().ShowUI<UIServerList>([index](UIServerList& list) {
        list.SetServerList(Client::Account().ServerGroups(), Client::Account().DicCharacterInfoData(), index);
    });
}

// Only notes the choice and shows it. The server hears of it in JoinLobby, so the player may
// choose again as often as they like.
void LoginManager::OnSelectServerGroup(const ServerInfo& serverInfo) {
    Client::Account().SetServerInfo(serverInfo.groupId, serverInfo.name);
    _uiLogin->SetServerName(serverInfo.name);
    _uiLogin->SetRealServer(true);
    UIManager::Instance().CloseUI<UIServerList>();
}

void LoginManager::JoinLobby() {
    // The account that would join is on its way out.
    if (_signOutRoutine.Running()) return;
    // The chosen id is looked up again in the present list, since a new sign-in may have brought
    // other groups. With no choice, or one that is no longer offered, the player is asked to pick.
    const ServerInfo* group = Client::Account().ServerGroups().Find(Client::Account().ServerGroupId());
    if (!group) {
        return UIManager::Instance().ShowPopup(PopupOKParam::Localized(
            "Data_Popup_Title", "Data_Popup_Button_PickServer", "Data_Popup_Button_Ok", nullptr));
    }
    // The lobby doesn't load here but in Process_SC_Select_ServerGroup, as the server may refuse
    // or put the player in a queue. The choice is stored without waiting for that, so it is
    // remembered even then.
    NetworkManager::Instance().Send(CS_Select_ServerGroup{group->groupId, PermissionManager::Instance().ClientVersion});
    NetworkManager::Instance().LastServerGroup = group->groupId;
    DevicePrefs::SetInt("ServerGroupID", group->groupId);
    DevicePrefs::SetString("ServerName", group->name);
}

// Also the way to try again after a failed sign-in, so it sets up all that it needs each time. It
// ends without signalling: the SDK's listener carries the login on.
void LoginManager::StepLogin() {
    SetDescription("Data_TitleStep_LoginText");
    _uiLogin->Object().SetActive(true);
    _uiLogin->SetShowType(UILogin::eShowType::None);
    // A player whom the SDK remembers is signed in without a window; anyone else gets the choice
    // of providers.
    AuthV4::isAutoSignIn() ? AuthV4::signIn(ProviderType::AUTO, SignInListener())
                           : AuthV4::showSignIn(SignInListener());
    UIManager::Instance().SetCameraRender(_sceneScreen->cam());
}

AuthV4::onAuthV4SignIn LoginManager::SignInListener() {
    return Guarded([this](const ResultAPI& result, const std::optional<orrin::PlayerInfo>& player) {
        // Success alone is not enough. A result without a player, or with an id below 1, counts as
        // a failure, because ConnectServer would turn such a player away.
        result.isSuccess() && player && player->playerId >= 1 ? ShowLoginUI(*player) : ShowSignInFailure(result);
    });
}

// Lets the player start again or quit. Only codes without a text of their own are logged, and not
// in a debugging build, so a player who merely cancels causes no report.
void LoginManager::ShowSignInFailure(const ResultAPI& result) {
    bool isKnown = HasOwnMessage(result.code);
    if (!isKnown && !LocalVersionInfo::useDebugging) {
        Debug::LogException(std::runtime_error(Format("OrrinLoginError_{0}_{1}_{2}", result.code, result.errorCode,
                                                      result.errorMessage)),
                            "login");
    }
    std::string name = Format("{0}", result.code);
    // The code can be Success here, when the SDK has sent no usable player. The title is then the
    // common error and the text is that of "ETC", as Success is not in the list. Otherwise the
    // title is the code itself.
    _loginPopup->Show(result.code == orrin::Code::Success ? Localization::Get("Data_Popup_Title_CommonError") : name,
                      Localization::Get("UI_OrrinLoginError_" + (isKnown ? name : "ETC")),
                      {"Data_Popup_Button_ReStart", [this] { StepLogin(); }}, {"Data_Popup_Button_End", Device::Quit});
}

// The SDK answers in a later frame, when the counter has passed the step: so it connects from here, and the step that
// is named after that only follows the server's reply.
void LoginManager::ShowLoginUI(const orrin::PlayerInfo& playerInfo) {
    _orrinPlayerInfo = playerInfo;
    _uiLogin->SetShowType(UILogin::eShowType::None);
    // Set before connecting, so that the counter already stands at this step when the server's
    // reply comes in.
    _currentStep = eLoginStep::ConnectServer;
    ConnetRealServer();
    SetDescription("Data_TitleStep_UiReset");
}

// Reached again through OnSignedIn once the server has accepted the player. The connection is
// there by then, so the step is done at once; only without one does it connect, and the next
// sign-in brings it back here.
void LoginManager::StepConnectServer() {
    SetDescription("Data_TitleStep_ServerAccess");
    if (NetworkManager::Instance().IsConnected()) return NextStep();
    ConnetRealServer();
}

void LoginManager::ConnetRealServer() {
    const ClientSettings& settings = ClientSettings::Instance();
    _uiLogin->SetOrrinLoginState(false);
    // Address and port fall back to the settings separately. The id stays empty, which tells
    // OnConnectFailed that nobody has typed this address.
    ConnectServer({.ip = _loginIp.empty() ? settings.Server_IP : _loginIp,
                   .port = _loginPort.empty() ? std::to_string(settings.serverPort) : _loginPort,
                   .orrinPlayerInfo = _orrinPlayerInfo});
    SetDescription("Data_TitleStep_Screen");
}

// The network manager goes on trying by itself. An address that a developer has typed is not the gateway's to correct.
void LoginManager::OnConnectFailed() {
    SetDescription("Data_TitleStep_ServerLoginReStart");
    if (HasLaunchInfo() || !_loginInfo->id.empty() || _gatewayRoutine.Running()) return;
    StartRoutine(_gatewayRoutine, RestartWithLaunchInfo());
}

void LoginManager::StepLobby() {
    _uiLogin->SetShowType(UILogin::eShowType::Real_ConnectServer);
    _uiLogin->SetRealServer(true);
    ShutDownManager::Instance().Init();
    _uiLogin->ShowOptionButton();
    SetDescription("Data_TitleStep_Start");
}

// Ends every kind of waiting at once: the sign-out timer, the blocked buttons and the network
// manager's wait for a reply. It serves as the timer's own action, and reply handlers call it even
// when no sign-out is under way.
void LoginManager::RoutineTimerStop() {
    _signOutRoutine.Stop();
    _uiLogin->SetServerConnecting(false);
    NetworkManager::Instance().OnAnswered();
}

void LoginManager::onAuthV4SignOut(const ResultAPI& result) {
    RoutineTimerStop();
    // Nothing has been cleared yet, so after a failure the player is still signed in and can go
    // on.
    if (!result.isSuccess()) return ShowNotice("SystemMessage_LoginInfoCallFail");
    PermissionManager::LogOut();
    _orrinPlayerInfo = {};
    // From now on a login or server group reply that was under way is ignored, as it belongs to
    // the account that has left.
    _loginInfo.reset();
    CloseFormerWindows();
    SetDescription("Data_TitleStep_LoginText");
    _uiLogin->SetShowType(UILogin::eShowType::None);
    AuthV4::showSignIn(SignInListener());
}

void LoginManager::onAuthV4SignOutHelper(const ResultAPI& result, const std::optional<orrin::PlayerInfo>&) {
    if (result.isSuccess()) AuthV4::showSignIn(SignInListener());
}

// The account's data is applied before the steps restart, because the steps that follow show what
// it holds, such as the server groups.
void LoginManager::OnSignedIn(const SC_Login& packet) {
    SetDescription("Data_TitleStep_LoginComplete");
    GameStart::ApplyLogin(packet);
    // Also after a lost connection, whose new server groups are to be shown.
    RestartAt(eLoginStep::ConnectServer);
    if (packet.version.Empty()) return;
    // Built from the client's own version text rather than from the label, so a second sign-in
    // replaces the server's line instead of adding another.
    UIBaseFunction::SetText(_txtVersion, Format("{0}\nserver - B {1}", LocalVersionInfo::VERSION_TEXT, packet.version));
}

// The common end for each refused request of the login: it stops the waiting, says so and closes
// the connection.
void LoginManager::OnSignInRefused() {
    RoutineTimerStop();
    SetDescription("Data_TitleStep_LoginFail");
    NetworkManager::Instance().DisconnectServer(false, true);
}

// For an account that is to be deleted. With 0 seconds left the player has to decide now: delete
// for good, or keep it. With, say, 3600 left the popup shows the time, and leaving the deletion to
// run only leads back to the login.
void LoginManager::SetCancelLeaaveAccount(const SC_Login& packet) {
    auto keepAccount = [this] { Ask(CS_CancelLeaveAccount()); };
    if (packet.remainLeaveSeconds < 1) {
        return _loginPopup->Show(Localization::Get("Data_Account_Final_delete_Title "),
                                 Localization::Get("Data_Account_Final_delete_Desc"),
                                 {"Data_Popup_Button_Ok", [this] { Ask(CS_ConfirmLeaveAccount()); }},
                                 {"Data_Popup_Button_Cancle", keepAccount});
    }
    std::string left = UIUtil::GetTimeStringRestore(packet.remainLeaveSeconds);
    _loginPopup->Show(Localization::Get("Data_Account_delete_Delay_Title"),
                      Localization::Format("Data_Account_delete_Delay_Check", left),
                      {"Data_Account_delete_Delay_Progress", SceneLoader::ReturnToLogin},
                      {"Data_Account_delete_Delay_Cancel", keepAccount});
}

// Runs after the server has confirmed the deletion, and removes the account's link at the SDK as
// well. Both outcomes lead back to the login, a failure only after the player has closed the
// notice.
void LoginManager::OnClickDisconnect() {
    auto onResult = Guarded([this](const ResultAPI& result, const auto&) {
        if (result.isSuccess() && result.code == orrin::Code::Success) return SceneLoader::ReturnToLogin();
        ShowNotice("Data_Account_Final_delete_fail", SceneLoader::ReturnToLogin);
    });
    AuthV4::Helper::disconnect(LinkedProvider(_orrinPlayerInfo), onResult);
}

// The first of two replies. Success only frees the buttons; the network manager goes on waiting,
// as SC_Login is still to come and decides the sign-in.
void LoginManager::Process_SC_OrrinLogin(const SC_OrrinLogin& packet) {
    _uiLogin->SetServerConnecting(false);
    if (packet.result != Result::Success) OnSignInRefused();
}

void LoginManager::Process_SC_Login(const SC_Login& packet) {
    // The player has signed out while the reply was under way. Acting on it would bring the former
    // account back.
    if (!_loginInfo) return;
    RoutineTimerStop();
    switch (packet.result) {
        case Result::Success:
            return OnSignedIn(packet);
        case Result::Maintenance:
            // The connection is closed before the notice opens, whose button quits the game.
            NetworkManager::Instance().DisconnectServer(true, false);
            return ShowMaintenance(Device::Quit);
        case Result::LeaveWaitTime:
            return SetCancelLeaaveAccount(packet);
        default:
            return OnSignInRefused();
    }
}

void LoginManager::Process_SC_Select_ServerGroup(const SC_Select_ServerGroup& packet) {
    // The player has signed out since, and the server had hung up already.
    if (!_loginInfo) return;
    UIManager& ui = UIManager::Instance();
    ui.CloseUI<UILoginStandByPopup>();
    // Holds a copy of the result, since the maintenance notice takes this function along and the
    // packet may be gone by the time it is called.
    auto showResult = [result = packet.result] { UIManager::Instance().ShowPacketResultMessage(result); };
    if (packet.result == Result::Maintenance) return ShowMaintenance(showResult);
    // It is also refused while a sign-in awaits its answer.
    if (packet.result != Result::Success) return showResult();
    NetworkManager::Instance().OnAnswered();
    // Set before the lobby loads. A sign-out that is answered during the loading then logs the
    // game out, instead of opening a sign-in window in a scene that is about to go.
    _hasJoined = true;
    _uiLogin->Object().SetActive(false);
    // Also what has been asked for and is still loading.
    ui.DeleteUIAll(true);
    SceneLoader::Instance().LoadLobby();
}

// Opens the queue's popup or, on later packets, brings its number up to date.
void LoginManager::Process_SC_WaitingNumber(const SC_WaitingNumber& packet) {
    UIManager::Instance().CreateUIAsync<UILoginStandByPopup>(
        [count = packet.waitingNumber](UILoginStandByPopup& popup) { popup.SetData(count); });
}

// Leaving the queue doesn't end the connection, so the player is back at the server choice and can
// join again.
void LoginManager::Process_SC_CancelWaiting(const SC_CancelWaiting&) {
    NetworkManager::Instance().OnAnswered();
    UIManager::Instance().CloseUI<UILoginStandByPopup>();
}

// Once the account is kept, the login starts over, and its new sign-in is no longer met by the
// deletion question.
void LoginManager::Process_SC_CancelLeaveAccount(const SC_CancelLeaveAccount& packet) {
    RoutineTimerStop();
    packet.result == Result::Success ? SceneLoader::ReturnToLogin() : OnSignInRefused();
}

void LoginManager::Process_SC_ConfirmLeaveAccount(const SC_ConfirmLeaveAccount& packet) {
    RoutineTimerStop();
    // The server goes first. The SDK's link is removed only after the server has agreed, so a
    // refusal leaves the account whole.
    packet.result == Result::Success ? OnClickDisconnect() : OnSignInRefused();
}

}
