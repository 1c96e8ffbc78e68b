#pragma once

#include "client/core/GameSteps.h"
#include "client/core/Neighbours.h"
#include "client/protocol/enums/Camera.h"
#include "engine/base/Routine.h"
#include "engine/object/Scene.h"
#include "engine/world/Camera.h"
#include "engine/world/CameraView.h"

// What the way from the start into a zone asks of the zone and the features, in the manner of core/Neighbours.h and
// core/GameSteps.h. While nobody answers, a zone is its scene alone.
namespace vanta {

struct ActorSyncPacket;
struct ZoneSettingData;

class GameZoneScene : public Neighbour<GameZoneScene> {
public:
    // With the tables, at every login.
    virtual void InitPathfinding() {}
    // The zone's hub is made in its scene, and handles packets until it is released. There may be none to release.
    virtual void BindHub(Scene&) {}
    virtual void ReleaseHub() {}
    virtual void EnableEnvironmentObjects(bool) {}
    // Its areas, then its navigation mesh, within the call.
    virtual void LoadNavigation(const ZoneSettingData&) {}
    // The former zone's days and nights stop.
    virtual void HandStreamingOver(Scene&) {}
    // Ends when the surroundings of the point are there.
    virtual Routine StartStream(Ref<Scene>, Vector3) { co_return; }
    virtual void StreamAroundPlayer() {}
    virtual void PreloadWorldMap() {}
    virtual void PreloadZoneMap(int /*zoneId*/) {}
};

class GameZoneCamera : public Neighbour<GameZoneCamera> {
public:
    // In place of that of the former zone.
    virtual void CreateInScene(Scene&) {}
    virtual void ChangeView(eCamaraViewType, bool /*immediately*/) {}
    virtual void ChangeToUserView() {}
    virtual void ResetUserView() {}
    virtual void TargetPlayer() {}
    virtual Ref<CameraView> CurrentView() { return {}; }
    // From the lobby's picture to the zone's.
    virtual void StartSpaceTransition(Ref<Camera> /*from*/) {}
    virtual Routine RunSpaceTransition() { co_return; }
    virtual void SwitchPostEffectsOff() {}
};

class GameZonePlayer : public Neighbour<GameZonePlayer> {
public:
    virtual void SetPlayerNotReady() {}
    // Makes the player's controller in the scene, and ends when it has its character, new or brought along.
    virtual Routine SpawnMyCharacter(Ref<Scene>, const ActorSyncPacket&) { co_return; }
    virtual void RecalculateGround() {}
    virtual void ShowSpawnEffect(bool /*isAppear*/) {}
};

class GameSettings : public Neighbour<GameSettings> {
public:
    virtual void ApplyStoredGraphicsPreset() {}
    virtual void ShowOptionWindow() {}
};

// The lobby's scene is there.
struct EnterLobbyOrder {
    enum Name { Contents, Party, Guild, ShowQueue };
};
using EnterLobby = GameSteps<EnterLobbyOrder>;

// The first zone is loaded, and the player's character is asked for next.
struct InitPlayerManagerOrder {
    enum Name { Quests, Chat, Friends, Achievements, Observation };
};
using InitPlayerManager = GameSteps<InitPlayerManagerOrder>;

}
