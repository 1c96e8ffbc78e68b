#pragma once

#include <optional>

#include "client/protocol/Account.h"
#include "client/protocol/Chat.h"
#include "client/protocol/Contents.h"
#include "client/protocol/ZoneEntry.h"
#include "demo/server/Session.h"

namespace vanta::demo {

// One player at the game server: from the sign-in through the lobby into a zone, where nothing happens yet.
class GameSession : public Session {
public:
    using Session::Session;

    void OnConditionsChanged() override;

private:
    void Handle(ePacketId id, std::string_view body) override;
    void RefuseIfLocking(ePacketId id);
    // Each returns false, after a Reply that says so, if the player has not reached that state.
    template <class Reply>
    bool IsSignedIn();
    template <class Reply>
    bool IsInGroup();

    void SignIn(const CS_OrrinLogin& request);
    ePacketCommonResult Admit(const CS_OrrinLogin& request);
    void Logout(const CS_Logout&);
    void ReserveLeaving(const CS_ReserveLeaveAccount&);
    void CancelLeaving(const CS_CancelLeaveAccount&);
    void ConfirmLeaving(const CS_ConfirmLeaveAccount&);
    void SelectGroup(const CS_Select_ServerGroup& request);
    void CancelWaiting(const CS_CancelWaiting&);

    void TellUserInfo(const CS_UserInfo&);
    void CreateCharacter(const CS_Create_Character& request);
    void SelectCharacter(const CS_Select_Character& request);
    void CheckDeletion(const CS_CharacterDeleteCheck& request);
    void DeleteCharacter(const CS_Delete_Character& request);
    void LeaveLobby(const CS_LeaveLobby&);

    void EnterZone(const CS_ZoneEnter& request);
    void SpawnCharacter(const CS_ZoneMySpawn&);
    void BeginPlay(const CS_ZonePlayReady&);
    void LeaveZone(const CS_ZoneLeave& request);
    void TellBlockedContents(const CS_BlockContentsInfo&);
    void TellChatServer(const CS_GetChattingServerInfo&);

    // Null until the player has signed in.
    Account* _account = nullptr;
    // Set instead of `_account` for a player who has requested the account's deletion.
    Account* _leaving = nullptr;
    std::optional<CS_Select_ServerGroup> _waiting;
};

}
