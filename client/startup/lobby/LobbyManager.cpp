/*
 * Runs the lobby from the login reply to the request to enter a zone. The replies follow one
 * another: login, server group, user info, and then a stage chosen by the number of characters.
 * _lobbyType holds the stage that is wanted, and MoveLobbyType is the way to change it; LoadStages
 * catches up with it when it changes during a load. Two watchers started with the main scene
 * handle a connection that is slow or lost, one before the character list has come and one during
 * entry. ResumeSelection undoes an entry that failed.
 */
#include "client/startup/lobby/LobbyManager.h"

#include "client/core/Client.h"
#include "client/core/Neighbours.h"
#include "client/core/sound/SoundManager.h"
#include "client/core/util/ServerTime.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/net/NetworkManager.h"
#include "client/net/PermissionManager.h"
#include "client/platform/PerformanceManager.h"
#include "client/protocol/ZoneEntry.h"
#include "client/startup/StartupPopups.h"
#include "client/startup/lobby/UILobbyCreate.h"
#include "client/startup/lobby/UILobbySelect.h"
#include "client/startup/lobby/ZoneCharacterLobby.h"
#include "client/startup/login/UILoginStandByPopup.h"
#include "client/startup/scenes/LoadingManager.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/ui/popups/LockProgressScreenForNonPacket.h"
#include "engine/base/Clock.h"
#include "engine/content/Content.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/world/CameraDriver.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;

constexpr int LobbyMusic = 2;
constexpr std::string_view SelectEffect = "Skill/Command/FX_LobbySelect_BottomEF01.prefab";

// In seconds.
constexpr double LongestWindowWait = 3;

// The other values (UnDo, Login and None) have no scene, so nothing is loaded for them.
bool HasStage(eLobbyMoveType type) {
    return type == eLobbyMoveType::Select || type == eLobbyMoveType::Create;
}

void LoadLogin() {
    GameScenes::Get().LoadLogin();
}

// The fade would cover the popup.
void GiveUp(Result result) {
    LoadingManager::Fade().HideImmediateLoading();
    NetworkManager::Instance().ShowDisconnectPopup_ToLogin(result);
}

// The list is taken by value because the routine runs on after its caller has returned; a
// reference could dangle at the first wait.
Routine UnloadScenes(std::vector<Ref<Scene>> scenes) {
    for (const Ref<Scene>& scene : scenes) {
        if (scene) co_await Content::Instance().UnloadScene(scene);
    }
}

}

const PacketHandlers<LobbyManager> LobbyManager::Handlers = {
    &LobbyManager::Process_SC_Login_Lobby,        &LobbyManager::Process_SC_Select_ServerGroup,
    &LobbyManager::Process_SC_UserInfo,           &LobbyManager::Process_SC_Create_Character,
    &LobbyManager::Process_SC_Select_Character,   &LobbyManager::Check_SC_Delete_Character,
    &LobbyManager::Process_SC_Delete_Character,   &LobbyManager::Process_SC_LeaveLobby,
    &LobbyManager::Process_SC_CancelLeaveAccount,
};

void LobbyManager::InitHandler() {
    NetworkManager::Instance().BindHandler(*this);
}

void LobbyManager::ReleaseHandler() {
    // This can run during shutdown, when the network manager may already be gone.
    if (NetworkManager* network = NetworkManager::Existing()) network->UnBindHandler(*this);
}

void LobbyManager::ReqUserInfo() {
    NetworkManager::Instance().Send(CS_UserInfo{Client::Account().UID()});
}

void LobbyManager::SetMainLobbyScene(Ref<Scene> scene) {
    _lobbyScene = scene;
    StartRoutine(WatchUserInfo());
    // This watcher has no end of its own, whereas WatchUserInfo ends once _lobbyType leaves UnDo.
    StartRoutine(WatchEntry());
}

// Either starts a stage load or refreshes the stage that is already there. _isInitLobby is false
// from here until one of the two is done.
void LobbyManager::MoveLobbyType(eLobbyMoveType next) {
    using enum eLobbyMoveType;
    _isInitLobby = false;
    if (_objSelectEffect) _objSelectEffect->SetActive(false);
    // UnDo as a request means going back: to the selection if there are characters, otherwise to
    // the login. Before the first list has come it stays UnDo, and nothing happens.
    if (next == UnDo && _lobbyType != UnDo) next = LobbyCharacterCount() == 0 ? Login : Select;

    // The new type is stored before the checks below, because a running LoadStages reads
    // _lobbyType to learn what is wanted. Asking for Select while on Select gives true.
    bool stays = std::exchange(_lobbyType, next) == next;
    if (next == Login && !stays) LoadLogin();
    // A second load must not start beside a running one. That one compares types when it finishes
    // and loads again if needed.
    if (!HasStage(next) || _coStage.Running()) return;
    if (!stays) return StartRoutine(_coStage, LoadStages());

    // The characters may be others than before the connection was lost.
    if (next == Select) CreateLobbyCharacter();
    ResetSelectCharacter();
    _isInitLobby = true;
}

void LobbyManager::OnZoneEnterRefused(Result result) {
    // Only None means that an entry is under way. A refusal that comes at another time has nothing
    // to undo.
    if (_lobbyType != eLobbyMoveType::None) return;
    UIManager::Instance().ShowPacketResultMessage(result);
    // This sets _lobbyType back to Select, so the move below finds the type unchanged and
    // refreshes the characters without loading the scene again.
    ResumeSelection();
    MoveLobbyType(eLobbyMoveType::Select);
}

void LobbyManager::DisableVirtualCameraBrain() {
    Ref<CameraDriver> driver = _lobbyMainCamera ? _lobbyMainCamera->Object().Get<CameraDriver>() : nullptr;
    if (driver) driver->SetEnabled(false);
}

Routine LobbyManager::UnloadLobbyScene() const {
    // The scenes are copied into the routine, which therefore needs nothing from this object once
    // it has started.
    return UnloadScenes({_lobbyScene, _selectStage.scene, _createStage.scene});
}

void LobbyManager::OnEnabled() {
    if (GraphicsDevice* graphics = GraphicsDevice::Existing()) graphics->globals.SetFloat("_RainOn", 0);
    SoundManager::PlaySound(LobbyMusic);
}

void LobbyManager::OnStarted() {
    // The first zone's notices have to find it.
    InventoryManager::Instance();
    UIManager::Instance().ShowHUD(false, false);
    // On a slow connection the hero comes while the lobby is still in sight, and its name with it.
    UIManager::Instance().HideCanvas(eUIDrawType::Billboard);
    UIManager::Instance().CloseUI<UILoginStandByPopup>();
    Content::Instance().Instantiate(SelectEffect, &Object()).Then(Guarded([this](Ref<SceneObject> effect) {
        // The effect may fail to load; the pointer then stays null, and MoveLobbyType checks for
        // that.
        if (!effect) return;
        _objSelectEffect = effect;
        effect->SetActive(false);
    }));
}

void LobbyManager::OnFixedStep() {
    // Characters whose models are still loading are not in this map and so are not updated.
    for (const auto& [charId, character] : _loadedLobbyCharacters) character->UpdateDelta(Clock::FixedStep);
    CheckReservedDeletions();
}

// The characters go with the scene.
void LobbyManager::OnDisabled() {
    UIManager* ui = UIManager::Existing();
    // Without a UI manager the windows cannot be closed, and the characters are left to the scene.
    if (!ui) return;
    ui->CloseUI<UILobbySelect>();
    ui->CloseUI<UILobbyCreate>();
    while (!_placedCharacters.empty()) DespawnCharacter(_placedCharacters.begin()->first);
}

// The screen is black until the server has told the characters, and would hide what is asked about the connection.
Routine LobbyManager::WatchUserInfo() {
    NetworkManager& network = NetworkManager::Instance();
    double givenUp = Clock::RealTime() + NetworkManager::TIMEOUT_LOCK_TIME;
    bool isUncovered = false;
    while (_lobbyType == eLobbyMoveType::UnDo) {
        if (Clock::RealTime() > givenUp && network.IsConnected()) network.DisconnectServer(false, true);
        // The deadline moves on while there is no connection, so only time spent connected without
        // a character list counts towards it.
        if (!network.IsConnected()) givenUp = Clock::RealTime() + NetworkManager::TIMEOUT_LOCK_TIME;
        if (network.IsPlayerTold()) {
            LoadingManager::Fade().HideImmediateLoading();
            // Remembers that the black screen was taken away, so that it is put back once and not
            // in each frame of the loss.
            isUncovered = true;
        } else if (isUncovered && network.IsLost() && !LoadingManager::Instance().isLoading()) {
            // Once more.
            isUncovered = false;
            co_await LoadingManager::ShowFade(LoadingFade::Black, 0, true);
        }
        co_await NextFrame();
    }
}

// The lock of its request has gone with the connection, and the picture is as bare as the entry has left it.
Routine LobbyManager::WatchEntry() {
    auto isLost = [this] { return IsEntering() && NetworkManager::Instance().IsLost(); };
    while (true) {
        co_await Until(isLost);
        // The lock lasts until the end of this pass of the loop, that is until the connection is
        // no longer lost or the entry is given up.
        ProgressLock untilAsked;
        co_await While(isLost);
    }
}

// A scene that is on its way cannot be called off: it arrives, and then gives way to the stage that is wanted by now.
Routine LobbyManager::LoadStages() {
    eLobbyMoveType type;
    do {
        // The type is copied because _lobbyType can change during the load. If Create is asked for
        // while Select loads, the two differ afterwards and Create is loaded next. If Login is
        // asked for, the loop ends.
        type = _lobbyType;
        co_await LoadStage(type);
    } while (type != _lobbyType && HasStage(_lobbyType));
}

Routine LobbyManager::LoadStage(eLobbyMoveType type) {
    bool isSelect = type == eLobbyMoveType::Select;
    Stage& stage = isSelect ? _selectStage : _createStage;
    Stage& other = isSelect ? _createStage : _selectStage;
    // The server may be quicker than the scene loader, which clears away all other scenes.
    while (!_lobbyScene) co_await NextFrame();
    // The first showing of a stage covers the screen without fading; later ones take FADE_TIME.
    co_await LoadingManager::ShowFade(LoadingFade::Black, stage.wasShown ? LoadingFade::FADE_TIME : 0, !stage.wasShown);

    if (!stage.scene) stage.scene = co_await Content::Instance().LoadScene(stage.address, SceneMode::Additive);
    // Leaving here keeps the other stage's scene loaded, since that is unloaded only once the new
    // one has arrived.
    if (!stage.scene) co_return GiveUp(Result::InvaildTableData);
    if (other.scene) co_await Content::Instance().UnloadScene(other.scene);
    AllHideCharacter();
    // Until the window of the stage is there, its characters do not move.
    double givenUp = Clock::RealTime() + LongestWindowWait;
    const UIManager& ui = UIManager::Instance();
    // The windows are opened elsewhere. If none has appeared after LongestWindowWait, the stage is
    // uncovered anyway, so a missing window cannot leave the screen black.
    auto hasWindow = [&] { return isSelect ? ui.IsActiveUI<UILobbySelect>() : ui.IsActiveUI<UILobbyCreate>(); };
    while (!hasWindow() && Clock::RealTime() < givenUp) {
        co_await NextFrame();
    }
    co_await LoadingManager::Fade().HideLoading();

    // Only the selection stage shows the account's characters, so the creation stage needs no
    // roots or models here.
    if (isSelect) {
        PrepareLoad();
        CreateLobbyCharacter();
    }
    stage.wasShown = true;
    // If another stage is wanted by now, the lobby does not count as ready, and LoadStages goes
    // round again.
    _isInitLobby = type == _lobbyType;
}

// The player has asked to enter the game, and nothing has come of it.
void LobbyManager::ResumeSelection() {
    // Only None is turned back. UnDo has to stay as it is, so that the move after the first
    // character list counts as a change and loads the stage.
    if (_lobbyType == eLobbyMoveType::None) _lobbyType = eLobbyMoveType::Select;
    Client::Account().SetSelectCharacter(std::nullopt);
    SetEnteringCharacter(0);
}

void LobbyManager::Process_SC_Login_Lobby(const SC_Login& packet) {
    if (packet.result != Result::Success) return GiveUp(packet.result);
    TroskUtil::SetServerTime(packet.serverTime);
    NetworkManager& network = NetworkManager::Instance();
    network.Send(CS_Select_ServerGroup{network.LastServerGroup, PermissionManager::Instance().ClientVersion});
}

void LobbyManager::Process_SC_Select_ServerGroup(const SC_Select_ServerGroup& packet) {
    // Success continues the chain with the user info. Maintenance closes the connection and waits
    // for the player to dismiss the notice, and other results give up at once.
    if (packet.result == Result::Success) return ReqUserInfo();
    if (packet.result != Result::Maintenance) return GiveUp(packet.result);
    NetworkManager::Instance().DisconnectServer(true, false);
    ShowMaintenance([] { GiveUp(Result::Maintenance); });
}

void LobbyManager::Process_SC_UserInfo(const SC_UserInfo& packet) {
    NetworkManager::Instance().OnAnswered();
    if (packet.result != Result::Success) {
        // Without a stage there is nothing to go back to, so a failure ends in the disconnect
        // popup. With one on screen the player keeps the old list.
        if (!HasStage(_lobbyType)) GiveUp(packet.result);
        return;
    }
    Client::Account().SetUserInfo(packet);
    SetCharacterInfos(packet.characterInfoList, packet.userInfo.lastCharId);
    // Comes before the move below. If the connection was lost during entry, the type goes from
    // None to Select here, and the move then refreshes the selection in place.
    ResumeSelection();
    PerformanceManager::Instance().SetDemandedInterval(2);
    MoveLobbyType(LobbyCharacterCount() == 0 ? eLobbyMoveType::Create : eLobbyMoveType::Select);
}

void LobbyManager::Process_SC_Select_Character(const SC_Select_Character& packet) {
    const lobbyCharacterInfo* selected = currentSelectLobbyCharacter();
    // A success for a character that is no longer in the list is treated as a failure, since the
    // entry below needs its record.
    if (packet.result != Result::Success || !selected) {
        ResumeSelection();
        // Staging the entry has taken its pose and the aim of its head.
        if (Ref<ZoneCharacterLobby> character = GetCharacter(_selectCharId)) ShowCharacter(*character);
        ResetSelectCharacter();
        // After other refusals the player stays in the lobby and can choose again. These two also
        // close the connection, and their notices lead to the login.
        if (packet.result != Result::Maintenance && packet.result != Result::UserBlock) return;
        NetworkManager::Instance().DisconnectServer(true, false);
        if (packet.result == Result::Maintenance) return ShowMaintenance(LoadLogin);
        auto notice = PopupOKParam::Localized("Data_Popup_Title", "Data_User_Block_01", "UI_Common_Confirm", LoadLogin);
        // Closing the notice without its button has to lead to the login too, because the
        // connection is already gone.
        notice.onDismissed = LoadLogin;
        return UIManager::Instance().ShowPopup(notice);
    }
    // Set before the zone is requested, because OnZoneEnterRefused ignores a refusal unless the
    // type is None.
    MoveLobbyType(eLobbyMoveType::None);
    Client::Account().SetCharacterInfos(_lobbyCharInfos.All());
    // The account receives the list and the selected record before OnEnterGame, so its listeners
    // can already read them there.
    Client::Account().SetSelectCharacter(*selected);
    OnEnterGame();
    NetworkManager::Instance().Send(
        CS_ZoneEnter{.zoneChangeType = eZoneChangeType::LastPosition, .charName = selected->charProfile.name});
}

void LobbyManager::Process_SC_CancelLeaveAccount(const SC_CancelLeaveAccount& packet) {
    if (packet.result != Result::Success) return;
    SceneLoader::ReturnToLogin();
}

}
