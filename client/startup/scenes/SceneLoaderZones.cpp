// How a zone is loaded.

#include <memory>

#include "client/core/Client.h"
#include "client/core/ContentsManager.h"
#include "client/core/GameSteps.h"
#include "client/core/Waiters.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/features/hud/HUDSet.h"
#include "client/features/worldmap/WorldMapAssets.h"
#include "client/net/NetworkManager.h"
#include "client/platform/PerformanceManager.h"
#include "client/player/ZonePlayer.h"
#include "client/player/camera/CameraManager.h"
#include "client/player/navigation/PathfindManager.h"
#include "client/startup/StartupNeighbours.h"
#include "client/startup/lobby/LobbyManager.h"
#include "client/startup/scenes/LoadingManager.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/startup/scenes/SceneToCome.h"
#include "client/startup/scenes/UIPopupTestProgress.h"
#include "client/ui/UIManager.h"
#include "client/zone/ZoneManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "client/zone/streaming/WeatherManager.h"
#include "client/zone/streaming/ZoneStreaming.h"
#include "engine/base/Clock.h"
#include "engine/base/DataError.h"
#include "engine/base/Log.h"

namespace vanta {
namespace {

// From the next zone's scene on, the ambient light and the fog are that zone's.
void ClearFormerSky() {
    // Disabled before the next scene loads, or the former zone's day and night would go on writing
    // over the new light.
    ZoneStreaming* streaming = ZoneStreaming::Existing();
    if (streaming && streaming->dayNight) streaming->dayNight->SetEnabled(false);
    WeatherManager::Instance().InitWeather();
}

// Both zones may lie in the same place, so it is hidden now, and unloaded once the new one is seen.
void HideFormerZone() {
    // Has to run before the next zone's streaming is created, while Existing still finds the
    // former one.
    ZoneStreaming* streaming = ZoneStreaming::Existing();
    if (!streaming) return;
    streaming->Release();
    streaming->EnableEnvironmentObjects(false);
    streaming->Object().SetActive(false);
}

// The camera and the scenery that is loaded follow it from now on.
void FollowMyCharacter() {
    // The character is used without a check, so CreateMyCharacter must have finished.
    Ref<SceneObject> character = &ZonePlayer::Instance().PC()->Object();
    CameraManager::Instance().SetTarget(character);
    ZoneStreaming::Instance().SetStreamTarget(character);
}

// It slows down towards its end.
Routine coShowProgress(float from, float to, float duration) {
    // The square of the remaining part gives the slowing. From 0 to 0.5 in 2 seconds, half of the
    // time leaves 0.5, squared 0.25, so the bar already stands at 0.375. The popup is looked up in
    // each frame because it may be closed in between.
    for (float left = 1; left > 0; left -= Clock::FrameTime() / duration) {
        if (auto popup = UIManager::Find<UIPopupTestProgress>()) popup->SetValue(Lerp(to, from, left * left));
        co_await NextFrame();
    }
}

}

Routine SceneLoader::OrBackToLogin(Routine load) {
    try {
        // Failures of the load, such as an unknown zone or a refused spawn, surface at this await.
        // Success returns here and skips the way back.
        co_return co_await std::move(load);
    } catch (const std::exception& failure) {
        Log::Exception("the zone cannot be entered", failure);
    }
    // Outside of the handler, since C++ allows no co_await within a catch block and one follows
    // below.
    ReturnToLogin();
    UIManager::Instance().ShowWidget(true);
    // After ReturnToLogin, whose LoadLogin deletes all UI and would take this popup with it.
    UIManager::Instance().ShowPopup(
        PopupOKParam::Localized("Data_Popup_Title_CommonError", "Data_LoginBack", "Data_Popup_Button_Ok", nullptr));
    // The sequence that this belongs to has been replaced, and must not go on to the new one's work.
    co_await NextFrame();
}

// The lobby's stage stays in view while the zone's scene is loaded beside it and the character is
// made. Only LeaveLobbyForZone hands the picture over, so up to there nothing of the zone may
// show.
Routine SceneLoader::LoadFirstZone(int zoneId, Vector3 pos) {
    UIManager::Instance().ShowUI<UIPopupTestProgress>();
    // The bar follows the clock and not the real progress. When a step takes longer than its
    // stretch, the bar waits near the end of it.
    ShowProgress(0, 0.5f, 2);
    BeginZone(zoneId);
    // The largest of what ZoneBackgroundLoading waits for.
    WorldMapAssets::Instance().Minimap(_zone->NavMeshName.Value());
    co_await Waiters::Seconds(1.5f);

    // The stage's own, since it is seen for a while longer.
    Environment stageEnvironment = PresentEnvironment();
    Ref<Scene> scene = co_await SceneToCome(_zone->SceneName.Value());
    // Loading the scene has brought in the zone's light and fog. They are kept for
    // LeaveLobbyForZone, and the stage's own return below.
    Environment zoneEnvironment = PresentEnvironment();
    ZoneStreaming::CreateInScene(*scene).EnableEnvironmentObjects(false);
    Apply(stageEnvironment);
    // Released before the zone's handlers are bound, so the two managers do not both handle
    // packets.
    LobbyManager::Instance().ReleaseHandler();
    ZoneManager::CreateInScene(*scene).InitHandler();
    ShowProgress(0.5f, 0.9f, 4);
    co_await ZoneBackgroundLoading(scene, pos);

    CameraManager::CreateInScene(*scene).ChangeCamera(eCamaraViewType::FullShotView, true);
    InitPlayerManager::Run();
    WorldMapAssets::Instance().PreLoadWorldMapResource();
    WorldMapAssets::Instance().PreLoadZoneData(zoneId);
    ShowProgress(0.95f, 1, 1);
    LobbyManager::Instance().DisableVirtualCameraBrain();
    Scenes::SetActive(*scene);
    // Throws when the server refuses, and OrBackToLogin then leads away with the lobby still
    // loaded.
    co_await CreateMyCharacter(scene);

    ContentsManager::Instance().EnterGame();
    CloseProgress();
    co_await LeaveLobbyForZone(scene, zoneEnvironment);
    OnZoneEnter(*_zone);
}

Routine SceneLoader::WatchJourney() {
    co_await Until([] { return !NetworkManager::Instance().IsConnected(); });
    BreakOffJourneyIfLost();
}

void SceneLoader::BreakOffJourneyIfLost() {
    // Both the watch and the MakeWay step come here. Without a journey, or while connected, there
    // is nothing to break off.
    if (!_coJourney.Running() || NetworkManager::Instance().IsConnected()) return;
    // Read before the type is set to Lobby below, after which IsZone would be false. The character
    // is asked for too, because late in the first zone's load it exists while the type is still
    // Lobby.
    bool wasInGame = IsZone() || ZonePlayer::FindPC();
    // The client signs in for the scene that it is in, maybe before the lobby has loaded.
    _currentSceneType = eCurrentSceneType::Lobby;
    // Ends the journey as well, so a second call stops at the check above.
    LoadLobby();
    // Without a character there is no zone to leave, and loading the lobby is enough.
    if (!wasInGame) return;
    ReturnToLobby::Run();
    Client::Instance().ZoneLeave(eZoneChangeType::GotoLobby);
}

Routine SceneLoader::LeaveOnArrival() {
    // BeginZone has withdrawn the ready state, so readiness in the former zone does not count as
    // arrival. As long as there is no player the wait goes on.
    co_await Until([] {
        ZonePlayer* player = ZonePlayer::Existing();
        return player && player->IsPlayerReady() && !ZonePlayer::IsTeleporting();
    });
    ZoneManager::SendZoneLeave(eZoneChangeType::GotoLobby);
}

Routine SceneLoader::LeaveLobbyForZone(Ref<Scene> scene, Environment zoneEnvironment) {
    // Needs the lobby's camera, so it must come before the lobby scene is unloaded.
    CameraManager::Instance().CreateSTField(LobbyManager::Instance().LobbyMainCamera());
    FollowMyCharacter();
    CameraManager::Instance().ChangeCamera(eCamaraViewType::FullShotView, true);
    co_await LobbyManager::Instance().UnloadLobbyScene();
    co_await ClearScenesAsync(scene);

    // Not earlier, because ambient light and fog are global and would have changed the lobby's
    // stage while it was in view.
    Apply(zoneEnvironment);
    ZoneStreaming::Instance().EnableEnvironmentObjects(true);
    // Before it is seen.
    ZonePlayer::Instance().PC()->RecalculateGroundPosition();
    _currentSceneType = eCurrentSceneType::Zone;
    // From here on a lost connection no longer leads to the lobby by way of the watch.
    EndJourney();
    CameraManager::SetPostEffect(false, true);
    ZoneManager::Instance().SendZonePlayReady();
    CameraManager::SetUserCameraIndex(0);
    PerformanceManager::Instance().SetDemandedInterval(1);
    CameraManager::Instance().Run();
    // Until nothing of the lobby's picture hides the world.
    co_await Until([] {
        // Looked up anew each time, since the camera manager may go away during the wait. Its
        // absence, or that of STF, ends the wait too.
        CameraManager* camera = CameraManager::Existing();
        return !camera || !camera->STF || camera->STF->IsAnimated();
    });
}

// Here the former zone is exchanged for the next one behind a black screen, so unlike the first
// zone's load this needs no saved light and no progress bar.
Routine SceneLoader::LoadNextZone(int zoneId, Vector3 pos) {
    BeginZone(zoneId);
    // Awaited in full, since the sky, the zone and the camera are all replaced below.
    co_await LoadingManager::ShowFade(LoadingFade::Black, 0.1f, false);

    ClearFormerSky();
    Ref<Scene> scene = co_await SceneToCome(_zone->SceneName.Value());
    HideFormerZone();
    // The camera's view sets the light of the zone.
    ZoneStreaming::CreateInScene(*scene);
    // The former camera manager has to go before the next scene gets its own.
    CameraManager::ClearInstance();
    CameraManager::CreateInScene(*scene).ChangeCamera(eCamaraViewType::LoadingView, false);
    // Existing still finds the former zone's manager here; after CreateInScene its handlers could
    // no longer be reached this way.
    if (ZoneManager* formerHub = ZoneManager::Existing()) formerHub->ReleaseHandler();
    ZoneManager::CreateInScene(*scene).InitHandler();
    Scenes::SetActive(*scene);
    _currentSceneType = eCurrentSceneType::Zone;
    co_await ZoneBackgroundLoading(scene, pos);
    co_await CreateMyCharacter(scene);
    EndJourney();

    WorldMapAssets::Instance().PreLoadZoneData(zoneId);
    FollowMyCharacter();
    // It has turned on arriving, and is to be seen from its front.
    CameraManager::Instance().ChangeCamera(eCamaraViewType::LoadingView, true);
    // The former zone is hidden but still loaded at this point; unloading it waits until the new
    // one is in view.
    co_await LoadingManager::Fade().HideLoading();
    CameraManager::Instance().ChangeCamera(CameraManager::CurrentCameraIndex(), false);
    co_await ClearScenesAsync(scene);

    ZoneManager::Instance().SendZonePlayReady();
    ZonePlayer::Instance().PC()->RecalculateGroundPosition();
    ContentsManager::Instance().EnterZone();
    // Comes after everything else, so listeners find the character, the camera and the streaming
    // in place.
    OnZoneEnter(*_zone);
}

void SceneLoader::BeginZone(int zoneId) {
    _zone = DataManager::Get<LoaderZoneSettingData>().GetZoneData(zoneId);
    // Thrown before the journey begins, and caught by OrBackToLogin.
    if (!_zone) throw DataError(Format("there is no zone {0}", zoneId));
    // Withdrawn until the player is ready in the new zone; LeaveOnArrival relies on this.
    if (ZonePlayer* player = ZonePlayer::Existing()) player->SetPlayerReady(false);
    BeginJourney();
}

Routine SceneLoader::ZoneBackgroundLoading(Ref<Scene> scene, Vector3 pos) {
    // Changes ahead of the scene type on the way from the lobby, so for a while the id is a zone's
    // while the type is still Lobby.
    _currentZoneId = _zone->Id;
    Ref<ZoneStreaming> streaming = &ZoneStreaming::CreateInScene(*scene);
    // Its upload takes longer than a frame should, so it has to end behind the loading screen.
    WorldMapAssets::Picture minimap = WorldMapAssets::Instance().Minimap(_zone->NavMeshName.Value());
    co_await PathfindManager::Instance().LoadAreaData(_zone->SpawnerName.Value());
    co_await PathfindManager::Instance().LoadNavmesh(_zone->NavMeshName.Value());
    streaming->Init();
    // Loads around the arrival position, because the character that streaming will follow does not
    // exist yet.
    co_await streaming->StartStream(pos);
    // It was asked for ahead of the other loads, so only what remains of it is waited for.
    if (!minimap.Done()) co_await minimap;
}

Routine SceneLoader::CreateMyCharacter(Ref<Scene> scene) {
    // Cleared before the request is sent, so a reply left from an earlier attempt cannot pass for
    // this one.
    _recvZoneMySpawn.reset();
    NetworkManager::Instance().Send(CS_ZoneMySpawn());
    NetworkManager::Instance().AwaitAnswer();
    // SetRecvZoneMySpawn fills this when the packet arrives. A refusal also counts as an answer,
    // and is told apart below.
    co_await Until([this] { return _recvZoneMySpawn.has_value(); });
    NetworkManager::Instance().OnAnswered();
    SC_ZoneMySpawn reply = *std::exchange(_recvZoneMySpawn, std::nullopt);
    if (reply.result != ePacketCommonResult::Success) throw DataError(Format("the server says {0}", reply.result));

    // Replaces the angle that the server sent, whatever it was, before the character is placed.
    reply.actorSyncPacket.characterPacket.position.SetAngle(-180);
    co_await SpawnMyCharacter(scene, std::move(reply.actorSyncPacket));
    CreateHUDMenu();
}

// New, or the one that has come along from the last zone.
Routine SceneLoader::SpawnMyCharacter(Ref<Scene> scene, ActorSyncPacket actor) {
    // The player object belongs to a scene, so it is made anew for each zone even when the
    // character itself comes along.
    ZonePlayer::ClearInstance();
    ZonePlayer::CreateInScene(*scene);
    PlayerInfo::Instance().TopLevel = actor.profilePacket.maxLevel;
    ZoneObjectManager& objects = ZoneObjectManager::Instance();
    Ref<ZoneBattleCharacter> known = objects.FindBattleCharacterByCharId(actor.profilePacket.charId);
    // The cast gives null both for an unknown id and for an object of another kind, and either
    // leads to a new spawn. A known character needs no wait for its model.
    if (auto* pc = dynamic_cast<ZoneCharacterPC*>(known.Get())) co_return objects.ReSpawnMyCharacter(*pc, actor);
    // Starts as false. It is shared because the callback may still come after this routine has
    // been stopped, when a local variable would be gone.
    auto isLoaded = std::make_shared<bool>();
    objects.SpawnMyCharacter(actor, [isLoaded](ZoneCharacter& pc) {
        ZonePlayer::Instance().OnMyPCModelLoaded(static_cast<ZoneCharacterPC&>(pc));
        *isLoaded = true;
    });
    co_await Until([isLoaded] { return *isLoaded; });
}

void SceneLoader::ShowProgress(float from, float to, float duration) {
    // All stretches of the bar share one handle, so CloseProgress can stop whichever is running.
    StartRoutine(_coShowProgress, coShowProgress(from, to, duration));
}

void SceneLoader::CloseProgress() {
    // LoadLogin and LoadLobby also call this when a load is broken off midway, so the bar may be
    // in any stretch or not shown at all.
    _coShowProgress.Stop();
    UIManager::Instance().CloseUI<UIPopupTestProgress>();
}

}
