#pragma once

#include <map>
#include <set>
#include <vector>

#include "client/core/Singleton.h"
#include "client/net/PacketHandlers.h"
#include "client/protocol/Account.h"
#include "client/protocol/Login.h"
#include "client/startup/lobby/LobbyRoster.h"
#include "engine/world/Camera.h"

namespace vanta {

class ZoneCharacterLobby;

// The lobby: the account's characters and the one that is selected, the two stages on which they are selected and
// created, and the handlers of the server's replies there. Slots are 1-based.
class LobbyManager : public SceneSingleton<LobbyManager> {
public:
    static const PacketHandlers<LobbyManager> Handlers;

    // Its listeners are notified once, of the next reply to a creation request.
    Event<ePacketCommonResult> OnCreateCharacter;
    Event<> OnUpdateLobbyCharacter;
    Event<const lobbyCharacterInfo&> OnSelectLobbyCharacter;
    // The server has created a character.
    Event<> OnCharacterCreated;
    // The server lets the selected character enter the game.
    Event<> OnEnterGame;

    // The stages, and entering and leaving (LobbyManager.cpp).
    void InitHandler();
    void ReleaseHandler();
    void ReqUserInfo();
    void SetMainLobbyScene(Ref<Scene> scene);
    void SetMainLobbyCamera(Ref<Camera> camera) { _lobbyMainCamera = camera; }
    Ref<Camera> LobbyMainCamera() const { return _lobbyMainCamera; }

    // The stage that is shown or loading; None once the game is being entered.
    eLobbyMoveType LobbyType() const { return _lobbyType; }
    // The stage has finished loading.
    bool IsInitLobby() const { return _isInitLobby; }
    void MoveLobbyType(eLobbyMoveType next);

    void OnZoneEnterRefused(ePacketCommonResult result);
    void DisableVirtualCameraBrain();
    // The routine outlives the manager.
    Routine UnloadLobbyScene() const;

    // The characters (LobbyManagerCharacters.cpp). The records stay valid until the next reply.
    const lobbyCharacterInfo* GetCharacterInfo(int64_t charId) const { return _lobbyCharInfos.Find(charId); }
    const lobbyCharacterInfo* currentSelectLobbyCharacter() const { return GetCharacterInfo(_selectCharId); }
    size_t LobbyCharacterCount() const { return _lobbyCharInfos.Size(); }
    bool HasOpenSlot() const;
    void SetSelectCharacter(int64_t charId, bool bForceAnimation);

    // These act on the selected character.
    void SendCheckEnableDeleteCharacter();
    void DeleteCharacter(eCharacterDeleteType type);
    // For a question about it: by the time of the answer it may be gone, and another one selected.
    std::function<void()> DeletionOnceConfirmed(eCharacterDeleteType type);

    // The objects on the selection stage (LobbyManagerStage.cpp).
    const std::vector<Ref<SceneObject>>& CharacterSpawnRoots() const { return _characterSpawnRoots; }
    // By their ids; only those whose models have loaded.
    const std::map<int64_t, Ref<ZoneCharacterLobby>>& CharacterObjects() const { return _loadedLobbyCharacters; }
    Ref<ZoneCharacterLobby> GetCharacter(int64_t charId) const;
    Ref<ZoneCharacterLobby> GetCharacterBySlot(int slot) const;
    const lobbyCharacterInfo* GetCharacterInfoBySlotIndex(int slot) const;
    eLobbySlot GetSlotState(int slot) const;
    // It has a character that is not to be deleted.
    bool IsLiveSlot(int slot) const;
    // The neighbour of the selected one; null if there is no other.
    Ref<ZoneCharacterLobby> GetNextCharacter(bool reverse) const;
    // Applies the pose for its current state; 0 means all characters.
    void SetLobbyCharacterAnimation(int64_t charId, bool bForce);
    // While that one enters the world the others dissolve, also those that load meanwhile. With 0 they are back.
    void SetEnteringCharacter(int64_t charId);
    bool IsEntering() const { return _enteringCharId != 0; }

protected:
    void OnEnabled() override;
    void OnStarted() override;
    void OnFixedStep() override;
    void OnDisabled() override;

private:
    struct Stage {
        std::string_view address;
        Ref<Scene> scene;
        bool wasShown = false;
    };

    Routine WatchUserInfo();
    Routine WatchEntry();
    Routine LoadStages();
    Routine LoadStage(eLobbyMoveType type);
    void ResumeSelection();
    void Process_SC_Login_Lobby(const SC_Login& packet);
    void Process_SC_Select_ServerGroup(const SC_Select_ServerGroup& packet);
    void Process_SC_UserInfo(const SC_UserInfo& packet);
    void Process_SC_Select_Character(const SC_Select_Character& packet);
    void Process_SC_LeaveLobby(const SC_LeaveLobby&) { MoveLobbyType(eLobbyMoveType::Login); }
    void Process_SC_CancelLeaveAccount(const SC_CancelLeaveAccount& packet);

    // LobbyManagerCharacters.cpp
    void SetCharacterInfos(const std::vector<lobbyCharacterInfo>& list, int64_t lastCharId);
    void ResetSelectCharacter();
    void RemoveCharacterInfo(int64_t charId);
    void DeleteCharacterProcess();
    bool CheckEnableDeleteCharacter(const lobbyCharacterInfo& info) const;
    // The player enters the game, or is at another question or stage: what was asked before has no point any more.
    bool HasGoneOn() const;
    void CheckReservedDeletions();
    void Process_SC_Create_Character(const SC_Create_Character& packet);
    void Check_SC_Delete_Character(const SC_CharacterDeleteCheck& packet);
    void Process_SC_Delete_Character(const SC_Delete_Character& packet);

    // LobbyManagerStage.cpp
    void PrepareLoad();
    void CreateLobbyCharacter();
    void CreateCharacter(int slot, const lobbyCharacterInfo& info);
    void ShowCharacter(ZoneCharacterLobby& character);
    void DissolveForEntry(ZoneCharacterLobby& character);
    void DespawnCharacter(int64_t charId);
    void AllHideCharacter();
    Routine UpdateSelectEffect(int64_t charId, bool bForceAnimation);
    int32_t LobbyActionOf(ZoneCharacterLobby& character, const lobbyCharacterInfo& info) const;

    Ref<Scene> _lobbyScene;
    Stage _selectStage{"Lobby/lobby_A02"};
    Stage _createStage{"Lobby/lobby_A01"};
    eLobbyMoveType _lobbyType = eLobbyMoveType::UnDo;
    bool _isInitLobby = false;
    Ref<Camera> _lobbyMainCamera;
    RoutineHandle _coStage;

    LobbyRoster _lobbyCharInfos;
    int64_t _selectCharId = 0;
    int64_t _prevSelectCharId = 0;
    int64_t _enteringCharId = 0;
    // Characters whose deletion is due and has been requested. It is requested again only after the next character
    // list.
    std::set<int64_t> _dueDeletions;
    // Whether that one may be deleted is still to be answered. 0 for none.
    int64_t _checkedCharId = 0;

    std::vector<Ref<SceneObject>> _characterSpawnRoots;
    // Includes those whose models are still loading.
    std::map<int64_t, Ref<ZoneCharacterLobby>> _placedCharacters;
    std::map<int64_t, Ref<ZoneCharacterLobby>> _loadedLobbyCharacters;
    // The markers of the slots that are locked.
    std::map<int, Ref<SceneObject>> _slotSelectObjects;
    Ref<SceneObject> _objSelectEffect;
    RoutineHandle _coUpdateSelectEffect;
};

}
