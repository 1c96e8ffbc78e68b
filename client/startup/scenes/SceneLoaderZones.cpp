// How a zone is loaded.

#include "client/core/Client.h"
#include "client/core/ContentsManager.h"
#include "client/core/Waiters.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/net/NetworkManager.h"
#include "client/player/navigation/PathfindManager.h"
#include "client/startup/StartupNeighbours.h"
#include "client/startup/lobby/LobbyManager.h"
#include "client/startup/scenes/LoadingManager.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/startup/scenes/SceneToCome.h"
#include "client/startup/scenes/UIPopupTestProgress.h"
#include "client/ui/UIManager.h"
#include "client/zone/streaming/ZoneStreaming.h"
#include "engine/base/Clock.h"
#include "engine/base/DataError.h"
#include "engine/base/Log.h"
#include "engine/content/RenderSettings.h"

namespace vanta {
namespace {

// Both zones may lie in the same place, so it is hidden now, and unloaded once the new one is seen.
void HideFormerZone() {
    ZoneStreaming* streaming = ZoneStreaming::Existing();
    if (!streaming) return;
    // TODO(DayNightController): that of the former zone stops.
    streaming->Release();
    streaming->EnableEnvironmentObjects(false);
    streaming->Object().SetActive(false);
}

// It slows down towards its end.
Routine coShowProgress(float from, float to, float duration) {
    for (float left = 1; left > 0; left -= Clock::FrameTime() / duration) {
        if (auto popup = UIManager::Find<UIPopupTestProgress>()) popup->SetValue(Lerp(to, from, left * left));
        co_await NextFrame();
    }
}

}

Routine SceneLoader::OrBackToLogin(Routine load) {
    try {
        co_return co_await std::move(load);
    } catch (const std::exception& failure) {
        Log::Exception("the zone cannot be entered", failure);
    }
    NetworkManager::Instance().DisconnectServer(true, false);
    LoadLogin();
    UIManager::Instance().ShowWidget(true);
    UIManager::Instance().ShowPopup(
        PopupOKParam::Localized("Data_Popup_Title_CommonError", "Data_LoginBack", "Data_Popup_Button_Ok", nullptr));
    // The sequence that this belongs to has been replaced, and must not go on to the new one's work.
    co_await NextFrame();
}

Routine SceneLoader::LoadFirstZone(int zoneId, Vector3 pos) {
    UIManager::Instance().ShowUI<UIPopupTestProgress>();
    ShowProgress(0, 0.5f, 2);
    BeginZone(zoneId);
    co_await Waiters::Seconds(1.5f);

    Ref<Scene> scene = co_await SceneToCome(_zone->SceneName.Value());
    Fog zoneFog = RenderSettings::Instance().fog;
    ZoneStreaming::CreateInScene(*scene).EnableEnvironmentObjects(false);
    ApplyLobbyEnvironment();
    LobbyManager::Instance().ReleaseHandler();
    GameZoneScene::Get().BindHub(*scene);
    ShowProgress(0.5f, 0.9f, 4);
    co_await ZoneBackgroundLoading(scene, pos);

    GameZoneCamera::Get().CreateInScene(*scene);
    GameZoneCamera::Get().ChangeView(eCamaraViewType::FullShotView, true);
    InitPlayerManager::Run();
    GameZoneScene::Get().PreloadWorldMap();
    GameZoneScene::Get().PreloadZoneMap(zoneId);
    ShowProgress(0.95f, 1, 1);
    LobbyManager::Instance().DisableVirtualCameraBrain();
    Scenes::SetActive(*scene);
    co_await CreateMyCharacter(scene);

    Client::EventScheduler().ExecuteTrigger(ClientStateTrigger::OnEnterGame);
    ContentsManager::Instance().EnterGame();
    CloseProgress();
    co_await LeaveLobbyForZone(scene, zoneFog);
    GameZonePlayer::Get().RecalculateGround();
    OnZoneEnter(*_zone);
}

Routine SceneLoader::LeaveLobbyForZone(Ref<Scene> scene, Fog zoneFog) {
    GameZoneCamera& camera = GameZoneCamera::Get();
    camera.StartSpaceTransition(LobbyManager::Instance().LobbyMainCamera());
    camera.TargetPlayer();
    camera.ChangeView(eCamaraViewType::FullShotView, true);
    // TODO(ZonePlayer): the streaming follows its character.
    co_await LobbyManager::Instance().UnloadLobbyScene();
    co_await ClearScenesAsync(scene);

    RenderSettings::Instance().fog = zoneFog;
    ZoneStreaming::Instance().EnableEnvironmentObjects(true);
    _currentSceneType = eCurrentSceneType::Zone;
    camera.SwitchPostEffectsOff();
    NetworkManager::Instance().Send(CS_ZonePlayReady());
    camera.ResetUserView();
    co_await camera.RunSpaceTransition();
}

Routine SceneLoader::LoadNextZone(int zoneId, Vector3 pos) {
    BeginZone(zoneId);
    co_await LoadingManager::ShowFade(LoadingFade::Black, 0.1f, false);

    Ref<Scene> scene = co_await SceneToCome(_zone->SceneName.Value());
    GameZoneScene& zone = GameZoneScene::Get();
    GameZoneCamera& camera = GameZoneCamera::Get();
    HideFormerZone();
    camera.ChangeView(eCamaraViewType::LoadingView, false);
    camera.CreateInScene(*scene);
    camera.ChangeView(eCamaraViewType::LoadingView, false);
    zone.ReleaseHub();
    zone.BindHub(*scene);
    Scenes::SetActive(*scene);
    _currentSceneType = eCurrentSceneType::Zone;
    co_await ZoneBackgroundLoading(scene, pos);
    co_await CreateMyCharacter(scene);

    zone.PreloadZoneMap(zoneId);
    camera.TargetPlayer();
    // TODO(ZonePlayer): the streaming follows its character.
    co_await LoadingManager::Fade().HideLoading();
    camera.ChangeToUserView();
    co_await ClearScenesAsync(scene);

    NetworkManager::Instance().Send(CS_ZonePlayReady());
    GameZonePlayer::Get().RecalculateGround();
    ContentsManager::Instance().EnterZone();
    OnZoneEnter(*_zone);
}

void SceneLoader::BeginZone(int zoneId) {
    _zone = DataManager::Get<LoaderZoneSettingData>().GetZoneData(zoneId);
    if (!_zone) throw DataError(Format("there is no zone {0}", zoneId));
    GameZonePlayer::Get().SetPlayerNotReady();
}

Routine SceneLoader::ZoneBackgroundLoading(Ref<Scene> scene, Vector3 pos) {
    _currentZoneId = _zone->Id;
    Ref<ZoneStreaming> streaming = &ZoneStreaming::CreateInScene(*scene);
    co_await PathfindManager::Instance().LoadAreaData(_zone->SpawnerName.Value());
    co_await PathfindManager::Instance().LoadNavmesh(_zone->NavMeshName.Value());
    streaming->Init();
    co_await streaming->StartStream(pos);
}

Routine SceneLoader::CreateMyCharacter(Ref<Scene> scene) {
    _recvZoneMySpawn.reset();
    NetworkManager::Instance().Send(CS_ZoneMySpawn());
    co_await Until([this] { return _recvZoneMySpawn || !NetworkManager::Instance().IsConnected(); });
    if (!_recvZoneMySpawn) throw DataError("the connection is lost");
    SC_ZoneMySpawn reply = *std::exchange(_recvZoneMySpawn, std::nullopt);
    if (reply.result != ePacketCommonResult::Success) throw DataError(Format("the server says {0}", reply.result));

    reply.actorSyncPacket.characterPacket.position.SetAngle(-180);
    co_await GameZonePlayer::Get().SpawnMyCharacter(scene, reply.actorSyncPacket);
    UIManager::Instance().CreateHUD();
}

void SceneLoader::ShowProgress(float from, float to, float duration) {
    StartRoutine(_coShowProgress, coShowProgress(from, to, duration));
}

void SceneLoader::CloseProgress() {
    _coShowProgress.Stop();
    UIManager::Instance().CloseUI<UIPopupTestProgress>();
}

}
