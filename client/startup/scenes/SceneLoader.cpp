/*
 * Switches the game between login, lobby and zones, and connects the rest of the client to these
 * switches through the objects at file scope. The login and the zones load as work of
 * LoadingManager, whereas the lobby loads in a routine of this class and only borrows the fade.
 * Each switch first stops whatever load could still be running, since two loads would unload each
 * other's scenes. The scene type is set late, once the new scene is active, so until then queries
 * still report the former place.
 */
#include "client/startup/scenes/SceneLoader.h"

#include "client/core/Client.h"
#include "client/core/ContentsManager.h"
#include "client/core/Neighbours.h"
#include "client/net/ConnectionSteps.h"
#include "client/net/NetworkManager.h"
#include "client/net/PermissionManager.h"
#include "client/player/ZonePlayer.h"
#include "client/protocol/Account.h"
#include "client/startup/StartupNeighbours.h"
#include "client/startup/lobby/LobbyManager.h"
#include "client/startup/login/LoginManager.h"
#include "client/startup/scenes/LoadingManager.h"
#include "client/startup/scenes/SceneToCome.h"
#include "client/ui/UIManager.h"
#include "client/zone/ZoneManager.h"
#include "client/zone/streaming/EnvironmentSettings.h"
#include "engine/content/Content.h"

namespace vanta {
namespace {

// Only x and z are taken from the packet; the height is left at 0.
Vector3 StreamPosition(const SC_ZoneEnter& packet) {
    return {static_cast<float>(packet.lastPosX), 0, static_cast<float>(packet.lastPosZ)};
}

// The queries ask Existing and answer None, 0 or false when the manager is absent, while the
// commands to load go through Instance.
class ScenesOfLoader : public GameScenes {
public:
    eCurrentSceneType CurrentSceneType() override {
        return SceneLoader::Existing() ? SceneLoader::Existing()->CurrentSceneType() : eCurrentSceneType::None;
    }
    int CurrentZoneId() override { return SceneLoader::Existing() ? SceneLoader::Existing()->CurrentZoneId() : 0; }
    // A loading screen covers all of it.
    bool IsLoading() override { return false; }
    bool IsInLoadingSequence() override {
        return LoadingManager::Existing() && LoadingManager::Existing()->isLoading();
    }
    // False as well when there is no login manager, as then the login has been left behind.
    bool IsBeforeContent() override { return LoginManager::Existing() && !LoginManager::Existing()->IsReadyResource(); }

    void LoadLogin() override { SceneLoader::Instance().LoadLogin(); }
    void LoadLobby() override { SceneLoader::Instance().LoadLobby(); }

    void LoadZoneFromLobby(const SC_ZoneEnter& packet) override {
        // The zone id and the position are passed by value, so the work can run after the packet
        // is gone. It starts once the page has been shown.
        LoadingManager::Instance().Loading(eLoadingType::LobbyToZone, SceneLoader::Instance().LoadLobbyToZoneProcess(
                                                                          packet.zoneId, StreamPosition(packet)));
    }

    void LoadZone(const SC_ZoneEnter& packet) override {
        LoadingManager::Instance().Loading(eLoadingType::ZoneToZone, SceneLoader::Instance().LoadZoneToZoneProcess(
                                                                         packet.zoneId, StreamPosition(packet)));
    }

    void OnZoneEnterRefused(ePacketCommonResult result) override {
        if (LobbyManager* lobby = LobbyManager::Existing()) return lobby->OnZoneEnterRefused(result);
        // The former zone has been cleared.
        NetworkManager::Instance().ShowDisconnectPopup_ToLogin(result);
    }

    void OnConnectedServer(bool isConnect) override {
        if (LoginManager* login = LoginManager::Existing()) login->OnConnectedServer(isConnect);
    }
};

const GameScenes::Provided<ScenesOfLoader> scenesOfLoader;

const EnterLobby::Step resetContents(EnterLobby::Contents, [] { ContentsManager::Instance().ResetAllContents(); });
const EnterLobby::Step resetShowQueue(EnterLobby::ShowQueue, [] { UIManager::Instance().ResetShowQueue(); });

// The loading screen would hide the popup.
const MakeWay::Step breakOffJourney(MakeWay::Journey, [] {
    if (SceneLoader* loader = SceneLoader::Existing()) loader->BreakOffJourneyIfLost();
});

// Any name other than the three fixed ones counts as a zone, so a new scene that is not a zone
// needs a case here.
eCurrentSceneType TypeOfScene(std::string_view name) {
    if (name == SceneLoader::IntroScene) return eCurrentSceneType::CI;
    if (name == SceneLoader::LoginScene) return eCurrentSceneType::Login;
    return name == SceneLoader::LobbyScene ? eCurrentSceneType::Lobby : eCurrentSceneType::Zone;
}

}

const PacketHandlers<SceneLoader> SceneLoader::Handlers = {&SceneLoader::SetRecvZoneMySpawn,
                                                           &SceneLoader::Process_SC_ReserveLeaveAccount};

void SceneLoader::LoadLogin() {
    // A lobby load or a watch over a journey that went on could switch scenes underneath the
    // login.
    StopRoutines();
    CloseProgress();
    NetworkManager::Instance().OnLoadLogin();
    // The first zone may have been loading.
    if (IsZone() || ZonePlayer::FindPC()) Client::Instance().ZoneLeave(eZoneChangeType::Logout);
    // Also what stood over a login that starts over.
    UIManager::Instance().DeleteUIAll(true);
    // Otherwise a zone whose loading screen is still appearing would be loaded first.
    LoadingManager::Instance().Cancel();
    // Cancelling has also dropped the work queued in a running sequence, which Loading by itself
    // would keep and run before the login's.
    LoadingManager::Instance().Loading(eLoadingType::Fade, LoadLoginProcess());
}

void SceneLoader::ReturnToLogin() {
    NetworkManager::Instance().DisconnectServer(true, false);
    Instance().LoadLogin();
}

void SceneLoader::LogOut() {
    PermissionManager::LogOut();
    // Releases the handlers before the fade begins; LoadLoginProcess does so only once the screen
    // is covered.
    ClearSceneInstance();
    LoadLogin();
}

void SceneLoader::LoadLobby() {
    // The fade and the load take many frames, and a second request in that time must not start
    // them over.
    if (_coLobby.Running()) return;
    _currentZoneId = 0;
    // A zone may be loading.
    EndJourney();
    // Left waiting, it would ask to leave the next zone that the player enters from the lobby.
    _coReturn.Stop();
    CloseProgress();
    // A zone's load is work of LoadingManager, so it has to be stopped there and not through a
    // handle of this class.
    LoadingManager::Instance().Cancel();
    // Runs outside of LoadingManager, so isLoading stays false and its timeout does not apply.
    StartRoutine(_coLobby, LoadLobbyProcess());
}

void SceneLoader::ClearSceneInstance() {
    if (LoginManager* login = LoginManager::Existing()) login->ReleaseHandler();
    if (LobbyManager* lobby = LobbyManager::Existing()) lobby->ReleaseHandler();
    if (ZoneManager* zone = ZoneManager::Existing()) zone->ReleaseHandler();
}

void SceneLoader::OnCreated() {
    // The loader may be created in whichever scene the game starts from, so the type is read from
    // the active scene's name.
    _currentSceneType = TypeOfScene(Scenes::Active().Name());
    NetworkManager::Instance().BindHandler(*this);
    // Called for its effect alone: the settings exist from here on.
    EnvironmentSettings::Instance();
}

Routine SceneLoader::LoadLoginProcess() {
    ClearSceneInstance();
    // Unlike the lobby, the login drops the active scene before its own is loaded. The other
    // scenes go afterwards.
    co_await Content::Instance().UnloadScene(&Scenes::Active());
    Ref<Scene> login = co_await Content::Instance().LoadScene(LoginScene);
    co_await ClearScenesAsync(login);
    Scenes::SetActive(*login);
    // LoadingProcess lifts the fade only after this routine ends, so the type is right by the time
    // the login is seen.
    _currentSceneType = eCurrentSceneType::Login;
}

Routine SceneLoader::LoadLobbyProcess() {
    UIManager::Instance().ShowHUD(false, false);
    UIManager::SetScreenSpaceCamera(false);
    co_await LoadingManager::ShowFade(LoadingFade::Black, 0.25f, true);

    // After the fade, so the former scene's managers still handle packets while it can be seen.
    ClearSceneInstance();
    Ref<Scene> scene = co_await SceneToCome(LobbyScene);
    Ref<LobbyManager> lobby = &LobbyManager::CreateInScene(*scene);
    lobby->InitHandler();
    // The handler is bound first, so the reply to this request finds it in place.
    lobby->ReqUserInfo();
    co_await ClearScenesAsync(scene);

    Scenes::SetActive(*scene);
    ApplyLobbyEnvironment();
    _currentSceneType = eCurrentSceneType::Lobby;
    lobby->SetMainLobbyScene(scene);
    // On the first visit ApplyLobbyEnvironment had nothing to apply, so the light and fog present
    // now are the lobby scene's own. Later visits put this copy back over what a zone has left.
    if (!_lobbyEnvironment) _lobbyEnvironment = PresentEnvironment();
    EnterLobby::Run();
}

Routine SceneLoader::ClearScenesAsync(Ref<Scene> except) {
    for (Ref<Scene> scene : Scenes::Loaded()) {
        // Each unload may take frames, so an entry is tested for null when its turn comes.
        if (scene && scene != except) co_await Content::Instance().UnloadScene(scene);
    }
}

SceneLoader::Environment SceneLoader::PresentEnvironment() {
    const RenderSettings& look = RenderSettings::Instance();
    // Copies, so a scene loaded later does not alter what was taken here.
    return {look.ambient, look.fog};
}

void SceneLoader::Apply(const Environment& environment) {
    RenderSettings::Instance().ambient = environment.ambient;
    RenderSettings::Instance().fog = environment.fog;
}

void SceneLoader::ApplyLobbyEnvironment() const {
    if (_lobbyEnvironment) Apply(*_lobbyEnvironment);
}

void SceneLoader::Process_SC_ReserveLeaveAccount(const SC_ReserveLeaveAccount& packet) {
    if (packet.result != ePacketCommonResult::Success) {
        // A refusal leaves the player signed in and in the same scene.
        return UIManager::Instance().ShowSystemMessageLocalized("Data_Account_Final_delete_fail");
    }
    LogOut();
}

}
