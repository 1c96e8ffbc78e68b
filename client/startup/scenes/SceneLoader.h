#pragma once

#include <optional>
#include <string_view>

#include "client/core/Singleton.h"
#include "client/data/Row.h"
#include "client/net/PacketHandlers.h"
#include "client/protocol/ZoneEntry.h"
#include "client/protocol/enums/Startup.h"
#include "engine/content/RenderSettings.h"

namespace vanta {

struct SC_ReserveLeaveAccount;
struct ZoneSettingData;

// Tracks which kind of scene is showing, and switches from one to the next: login, lobby, zones. The kind changes when
// the new scene has fully loaded, so most of the first zone's load still counts as the lobby.
class SceneLoader : public PersistentSingleton<SceneLoader> {
public:
    static constexpr std::string_view IntroScene = "00CI";
    static constexpr std::string_view LoginScene = "01Login";
    static constexpr std::string_view LobbyScene = "02Lobby";

    static const PacketHandlers<SceneLoader> Handlers;

    // The last step of every zone's load.
    Event<const ZoneSettingData&> OnZoneEnter;

    eCurrentSceneType CurrentSceneType() const { return _currentSceneType; }
    bool IsLogin() const { return _currentSceneType == eCurrentSceneType::Login; }
    bool IsLobby() const { return _currentSceneType == eCurrentSceneType::Lobby; }
    bool IsZone() const { return _currentSceneType == eCurrentSceneType::Zone; }
    // 0 in the lobby.
    int CurrentZoneId() const { return _currentZoneId; }
    // The zone that is being loaded, or was last.
    Row<ZoneSettingData> loadZoneSettingData() const { return _zone; }

    void LoadLogin();
    // The connection is given up first.
    static void ReturnToLogin();
    // Tells the server, and leads to the login.
    void LogOut();
    // Ignored while the lobby is already loading. The screen stays black until the lobby's stage has loaded.
    void LoadLobby();
    // Work for LoadingManager. A zone that cannot be entered leads back to the login, and the player is notified.
    Routine LoadLobbyToZoneProcess(int zoneId, Vector3 pos) { return OrBackToLogin(LoadFirstZone(zoneId, pos)); }
    Routine LoadZoneToZoneProcess(int zoneId, Vector3 pos) { return OrBackToLogin(LoadNextZone(zoneId, pos)); }

    // Unbinds the packet handlers of the login, lobby and zone managers.
    static void ClearSceneInstance();

    // The player is on the way to a zone, or out of one, and the server may have the character at either end. Whoever
    // loses the connection before EndJourney is back in the lobby: there the player can join again in any case.
    void BeginJourney() { StartRoutine(_coJourney, WatchJourney()); }
    void EndJourney() { _coJourney.Stop(); }
    void BreakOffJourneyIfLost();
    // Asks for the way to the lobby once the present journey is over, unless it ends outside of the zones.
    void ReturnToLobbyOnArrival() { StartRoutine(_coReturn, LeaveOnArrival()); }

protected:
    void OnCreated() override;

private:
    struct Environment {
        Color ambient;
        Fog fog;
    };

    Routine LoadLoginProcess();
    Routine LoadLobbyProcess();
    static Routine ClearScenesAsync(Ref<Scene> except);
    static Environment PresentEnvironment();
    static void Apply(const Environment& environment);
    void ApplyLobbyEnvironment() const;
    void Process_SC_ReserveLeaveAccount(const SC_ReserveLeaveAccount& packet);

    // SceneLoaderZones.cpp
    Routine OrBackToLogin(Routine load);
    Routine LoadFirstZone(int zoneId, Vector3 pos);
    Routine WatchJourney();
    static Routine LeaveOnArrival();
    Routine LeaveLobbyForZone(Ref<Scene> scene, Environment zoneEnvironment);
    Routine LoadNextZone(int zoneId, Vector3 pos);
    void BeginZone(int zoneId);
    Routine ZoneBackgroundLoading(Ref<Scene> scene, Vector3 pos);
    Routine CreateMyCharacter(Ref<Scene> scene);
    static Routine SpawnMyCharacter(Ref<Scene> scene, ActorSyncPacket actor);
    void SetRecvZoneMySpawn(const SC_ZoneMySpawn& packet) { _recvZoneMySpawn = packet; }
    void ShowProgress(float from, float to, float duration);
    void CloseProgress();

    eCurrentSceneType _currentSceneType = eCurrentSceneType::None;
    int _currentZoneId = 0;
    Row<ZoneSettingData> _zone;
    // As it was when the lobby was first entered.
    std::optional<Environment> _lobbyEnvironment;
    std::optional<SC_ZoneMySpawn> _recvZoneMySpawn;
    RoutineHandle _coLobby;
    RoutineHandle _coJourney;
    RoutineHandle _coReturn;
    RoutineHandle _coShowProgress;
};

}
