#pragma once

#include "client/core/GameSteps.h"
#include "client/core/Neighbours.h"
#include "client/protocol/enums/Camera.h"
#include "engine/base/Routine.h"
#include "engine/object/Scene.h"
#include "engine/world/Camera.h"
#include "engine/world/CameraView.h"

// What the start-up flow needs from the zone and the features, in the manner of core/Neighbours.h and core/GameSteps.h.
// Without providers, a zone is its ground and scenery.
namespace vanta {

struct ActorSyncPacket;

class GameZoneScene : public Neighbour<GameZoneScene> {
public:
    // The zone's hub is created in its scene, and handles packets until it is released. There may be none to release.
    virtual void BindHub(Scene&) {}
    virtual void ReleaseHub() {}
    virtual void PreloadWorldMap() {}
    virtual void PreloadZoneMap(int /*zoneId*/) {}
};

class GameZoneCamera : public Neighbour<GameZoneCamera> {
public:
    // Replaces that of the previous zone.
    virtual void CreateInScene(Scene&) {}
    virtual void ChangeView(eCamaraViewType, bool /*immediately*/) {}
    virtual void ChangeToUserView() {}
    virtual void ResetUserView() {}
    virtual void TargetPlayer() {}
    virtual Ref<CameraView> CurrentView() { return {}; }
    // From the lobby's view to the zone's.
    virtual void StartSpaceTransition(Ref<Camera> /*from*/) {}
    virtual Routine RunSpaceTransition() { co_return; }
    virtual void SwitchPostEffectsOff() {}
};

class GameZonePlayer : public Neighbour<GameZonePlayer> {
public:
    virtual void SetPlayerNotReady() {}
    // Creates the player's controller in the scene, and finishes when it has its character, new or carried over.
    virtual Routine SpawnMyCharacter(Ref<Scene>, const ActorSyncPacket&) { co_return; }
    virtual void RecalculateGround() {}
    virtual void ShowSpawnEffect(bool /*isAppear*/) {}
};

class GameSettings : public Neighbour<GameSettings> {
public:
    virtual void ApplyStoredGraphicsPreset() {}
    virtual void ShowOptionWindow() {}
};

// The lobby's scene has loaded.
struct EnterLobbyOrder {
    enum Name { Contents, Party, Guild, ShowQueue };
};
using EnterLobby = GameSteps<EnterLobbyOrder>;

// The first zone is loaded, and the player's character is requested next.
struct InitPlayerManagerOrder {
    enum Name { Quests, Chat, Friends, Achievements, Observation };
};
using InitPlayerManager = GameSteps<InitPlayerManagerOrder>;

}
