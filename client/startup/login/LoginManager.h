#pragma once

#include <optional>
#include <stdexcept>
#include <string>

#include "client/core/AccountInfo.h"
#include "client/core/Singleton.h"
#include "client/net/PacketHandlers.h"
#include "client/net/PermissionManager.h"
#include "client/platform/sdk/AuthV4.h"
#include "client/protocol/Account.h"
#include "client/protocol/enums/Startup.h"
#include "client/startup/login/LoginMovies.h"
#include "client/startup/login/UILogin.h"
#include "client/ui/widgets/RenderSceneScreen.h"
#include "engine/ui/Label.h"

namespace vanta {

class LoginPopup;

// Takes the game from a bare process to an account that has chosen its server group, by the steps of eLoginStep. At
// most one step starts per frame, once the previous one has signalled; while step N runs, the counter is at N + 1. Each
// login scene has a new manager, which runs all steps again.
class LoginManager : public SceneSingleton<LoginManager> {
public:
    static const PacketHandlers<LoginManager> Handlers;

    // Set by whoever finds an error in the tables.
    bool hasDataErrorLog = false;
    // Tells the designers of it, once no other popup is open.
    void CheckDataErrorLogPopup();

    // The steps (LoginManager.cpp).
    void NextStep() { _canNextStep = true; }
    bool IsReadyResource() const { return _currentStep > eLoginStep::DownloadData; }
    bool IsLogin() const { return _currentStep > eLoginStep::Login; }
    // Ends the step, and lets the player try again or quit.
    void LoginErrorProcess(eLoginError code);
    void ReleaseHandler();

    // "1.5KB" (LoginManagerDownload.cpp).
    static std::string FormatSize(int64_t bytes);

    // Signing in, and choosing a server (LoginManagerSignIn.cpp).
    const orrin::PlayerInfo& GetOrrinInfo() const { return _orrinPlayerInfo; }
    void ConnectServer(const LoginInfo& loginInfo);
    void OnConnectedServer(bool isConnect);
    // Signs in again on the connection that there is.
    void OnReConnectedServer();
    // To change the account.
    void RealServerLogout();
    // The listener for a sign-out through the SDK's helper: the next player signs in.
    void onAuthV4SignOutHelper(const orrin::ResultAPI& result, const std::optional<orrin::PlayerInfo>& playerInfo);
    void ShowServerList(int index);
    void OnSelectServerGroup(const ServerInfo& serverInfo);
    void JoinLobby();

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("uiLogin", &LoginManager::_uiLogin);
        member("uiManagedGroup", &LoginManager::_uiManagedGroup);
        member("sceneScreen", &LoginManager::_sceneScreen);
        member("txtDescription", &LoginManager::_txtDescription);
        member("txtVersion", &LoginManager::_txtVersion);
        member("movies", &LoginManager::_movies);
        member("uiEffectCanvas", &LoginManager::_uiEffectCanvas);
    }

protected:
    void OnCreated() override { _instance = this; }
    void OnStarted() override;
    void OnFrame() override;

private:
    // What a step throws.
    struct Failure : std::runtime_error {
        Failure(eLoginError code, const std::string& reason) : runtime_error(reason), code(code) {}
        eLoginError code;
    };

    void PreloadLoginPopup();
    void LoginStepEvent(eLoginStep step);
    // Signals when the step has finished. Any exception other than Failure is reported as `otherwise`.
    Routine RunStep(Routine step, eLoginError otherwise);
    void RestartAt(eLoginStep step);
    void SetDescription(std::string_view key);
    void ShowNotice(std::string_view bodyKey, std::function<void()> onOK = nullptr);
    Routine StepGameRating();
    Routine StepInitialize();
    Routine StepInitData();
    Routine StepInitUI();

    // LoginManagerDownload.cpp
    Routine GetLaunchInfo();
    void ApplyLaunchInfo(const Json& launch);
    bool HasLaunchInfo() const { return !_loginPort.empty(); }
    Routine TryLaunchInfoAgain();
    Routine RestartWithLaunchInfo();
    Routine StepDownloadData();
    static Routine CheckCatalogUpdate();
    Routine CheckDownload();
    static Routine CheckNothingWasDiscarded();
    Routine AskForDownload(int64_t total);
    Routine Download(std::vector<std::string> keys, int64_t total);

    // LoginManagerSignIn.cpp
    void StepLogin();
    orrin::AuthV4::onAuthV4SignIn SignInListener();
    void ShowSignInFailure(const orrin::ResultAPI& result);
    void ShowLoginUI(const orrin::PlayerInfo& playerInfo);
    void StepConnectServer();
    void ConnetRealServer();
    void SignIn(std::string_view statusKey);
    void CloseFormerWindows();
    template <Packet T>
    void Ask(const T& request);
    void OnConnectFailed();
    void StepLobby();
    void RoutineTimerStop();
    void onAuthV4SignOut(const orrin::ResultAPI& result);
    void OnSignedIn(const SC_Login& packet);
    void OnSignInRefused();
    void SetCancelLeaaveAccount(const SC_Login& packet);
    void OnClickDisconnect();
    void Process_SC_OrrinLogin(const SC_OrrinLogin& packet);
    void Process_SC_Login(const SC_Login& packet);
    void Process_SC_Select_ServerGroup(const SC_Select_ServerGroup& packet);
    void Process_SC_WaitingNumber(const SC_WaitingNumber& packet);
    void Process_SC_CancelWaiting(const SC_CancelWaiting&);
    void Process_SC_CancelLeaveAccount(const SC_CancelLeaveAccount& packet);
    void Process_SC_ConfirmLeaveAccount(const SC_ConfirmLeaveAccount& packet);

    Ref<UILogin> _uiLogin;
    // The title, which is hidden during a download.
    Ref<SceneObject> _uiManagedGroup;
    Ref<RenderSceneScreen> _sceneScreen;
    Ref<Label> _txtDescription;
    Ref<Label> _txtVersion;
    Ref<LoginMovies> _movies;
    Ref<SceneObject> _uiEffectCanvas;
    Ref<LoginPopup> _loginPopup;

    eLoginStep _currentStep = eLoginStep::None;
    bool _canNextStep = false;
    RoutineHandle _currentRoutine;
    // Runs while the SDK signs out, which may take too long.
    RoutineHandle _signOutRoutine;
    // The lobby is loading.
    bool _hasJoined = false;
    RoutineHandle _gatewayRoutine;
    // As received from the gateway; empty if it has sent none.
    std::string _loginIp;
    std::string _loginPort;
    bool _hasTriedDownload = false;
    orrin::PlayerInfo _orrinPlayerInfo;
    // The sign-in details for a new connection. Empty until this manager has connected, and after a log-out.
    std::optional<LoginInfo> _loginInfo;
};

}
