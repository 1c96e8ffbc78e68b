/*
 * Answers the requests of one client from sign-in over the choice of server group and character to
 * entering and leaving a zone. Handle passes each request to a method that checks the state,
 * changes it and replies, and saves the realm after those requests whose effects must last. The
 * session points either to an account that is signed in or to one that waits to be deleted, and it
 * may hold a group choice back while there is a queue. Most steps build on earlier ones: a group
 * needs a sign-in, and a zone needs a group and a selected character.
 */
#include "demo/server/GameSession.h"

#include <algorithm>

#include "engine/base/Encoding.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"

namespace vanta::demo {
namespace {

using Result = ePacketCommonResult;

// The other requests that lock the player's screen. Each is answered by the id behind its own.
constexpr ePacketId Locking[] = {
    ePacketId::CS_EnchantItem,      ePacketId::CS_TradeSellCancel,     ePacketId::CS_ItemCraft,
    ePacketId::CS_ItemOptionAttach, ePacketId::CS_GuildPlaceEnterZone, ePacketId::CS_PvpHistoryList,
    ePacketId::CS_PvpHistoryTaunt,  ePacketId::CS_PvpHistoryRevenge,   ePacketId::CS_BM_Buy,
    ePacketId::CS_BM_BuyList,       ePacketId::CS_CashItemStorageList, ePacketId::CS_PopFromCashItemStorage,
    ePacketId::CS_EventBMList,      ePacketId::CS_HiddenBossZoneEnter,
};

// The requests that change what outlasts the server.
constexpr ePacketId Lasting[] = {
    ePacketId::CS_Create_Character,    ePacketId::CS_Delete_Character,   ePacketId::CS_ZoneEnter,
    ePacketId::CS_ReserveLeaveAccount, ePacketId::CS_CancelLeaveAccount, ePacketId::CS_ConfirmLeaveAccount,
};

// Handle folds these three ids into one, so that a single method serves the sign-in of each
// platform.
bool IsPlatformSignIn(ePacketId id) {
    return id == ePacketId::CS_OrrinLogin_IOS || id == ePacketId::CS_OrrinLogin_AOS ||
           id == ePacketId::CS_OrrinLogin_Windows;
}

OrderedMap<int32_t, std::vector<CharacterSummaryData>> Summaries(const Account& account) {
    OrderedMap<int32_t, std::vector<CharacterSummaryData>> summaries;
    // A group without characters gets no entry. Characters that wait for their deletion are listed
    // like the others.
    for (const auto& [groupId, characters] : account.characters) {
        for (const lobbyCharacterInfo& character : characters) {
            const ProfilePacket& profile = character.charProfile;
            // The table id of a profile also serves as the character's class.
            summaries.GetOrAdd(groupId).push_back(
                {profile.name, profile.level, static_cast<eCharacterClass>(profile._tableId), character.updateDate});
        }
    }
    return summaries;
}

}

void GameSession::OnConditionsChanged() {
    // The held choice is cleared before it is tried again, because SelectGroup stores it anew if
    // there is still a queue. If the queue shrinks from 5 to 3, the client gets the new number and
    // goes on waiting; at 0 it gets its group.
    if (_waiting) SelectGroup(*std::exchange(_waiting, std::nullopt));
}

void GameSession::Handle(ePacketId id, std::string_view body) {
    bool isKnown = Dispatch(IsPlatformSignIn(id) ? ePacketId::CS_OrrinLogin : id, body, &GameSession::SignIn,
                            &GameSession::Logout, &GameSession::SelectGroup, &GameSession::CancelWaiting,
                            &GameSession::TellUserInfo, &GameSession::CreateCharacter, &GameSession::SelectCharacter,
                            &GameSession::CheckDeletion, &GameSession::DeleteCharacter, &GameSession::LeaveLobby,
                            &GameSession::EnterZone, &GameSession::SpawnCharacter, &GameSession::BeginPlay,
                            &GameSession::ReserveLeaving, &GameSession::CancelLeaving, &GameSession::ConfirmLeaving,
                            &GameSession::LeaveZone, &GameSession::TellBlockedContents, &GameSession::TellChatServer);
    if (!isKnown) RefuseIfLocking(id);
    // Comes after the handler, so that its changes are included. A request that was refused leads
    // to a save as well.
    if (Contains(Lasting, id)) _shared.realm.Save();
}

// A reply without a body has no result of success.
void GameSession::RefuseIfLocking(ePacketId id) {
    // A request that is neither handled nor listed gets no reply at all.
    if (!Contains(Locking, id)) return;
    auto reply = static_cast<ePacketId>(static_cast<int>(id) + 1);
    auto header = PacketHeader{PacketHeader::HEADER_SIZE, reply, eThrowPacketType::GameToGateway}.Bytes();
    SendBytes({header.begin(), header.end()});
}

// Sends the refusal itself, as the reply type that the client expects, so a caller only has to
// return on false. An account that waits to be deleted does not count as signed in.
template <class Reply>
bool GameSession::IsSignedIn() {
    if (!_account) Send(Reply{.result = Result::InvalidUserState});
    return _account != nullptr;
}

template <class Reply>
bool GameSession::IsInGroup() {
    // IsSignedIn has already replied in this case, so no second refusal may follow. A groupId of 0
    // means that no group is chosen.
    if (!IsSignedIn<Reply>()) return false;
    if (_account->groupId == 0) Send(Reply{.result = Result::NotFoundServerGroup});
    return _account->groupId != 0;
}

void GameSession::SignIn(const CS_OrrinLogin& request) {
    // Admit runs while the reply is built and sets the account that the rest of this method reads.
    SC_Login reply{.result = Admit(request), .serverTime = DateTime::Now(), .loginType = request.loginType};
    if (request.loginType == eLoginType::Login) {
        // This login type gets two replies. Only a failed login ends with the first; maintenance
        // or a pending deletion is reported as success there, and the second reply carries the
        // real result.
        bool isRefused = reply.result == Result::FailedLogin;
        Send(SC_OrrinLogin{isRefused ? reply.result : Result::Success});
        if (isRefused) return;
    }
    if (_leaving) {
        // Leave time is certain to be set here, as Admit picks _leaving by it. A time that has
        // passed gives 0, not a negative number.
        reply.remainLeaveSeconds =
            std::max(0, static_cast<int>((*_leaving->leaveTime - DateTime::Now()).TotalSeconds()));
    }
    // Without an account the client learns only the result, the time and the seconds that remain.
    if (!_account) return Send(reply);

    reply.addedUid = _account->uId;
    reply.visitorKey = _account->visitorKey;
    reply.serverGroupInfoList = Realm::Groups();
    reply.version = "demo";
    reply.characterInfoListDic = Summaries(*_account);
    Send(reply);
    if (request.loginType == eLoginType::FastZoneLogin) Send(SC_ZonePlayReadyForFastLogin{Result::Success});
}

Result GameSession::Admit(const CS_OrrinLogin& request) {
    // Drops the former state first, so a failed attempt leaves nobody signed in and at most one of
    // the two pointers is set afterwards.
    Logout({});
    if (_shared.conditions.isUnderMaintenance) return Result::Maintenance;
    Account* account = _shared.realm.SignIn(request);
    // The fast login resumes play, so it also needs an account that is still marked as in a zone.
    if (!account || (request.loginType == eLoginType::FastZoneLogin && !account->isInZone)) {
        return request.loginType == eLoginType::Login ? Result::FailedLogin : Result::FailedFastLogin;
    }
    (account->leaveTime ? _leaving : _account) = account;
    // Logout has cleared _leaving above, so if it is set now, it is this account.
    return _leaving ? Result::LeaveWaitTime : Result::Success;
}

void GameSession::Logout(const CS_Logout&) {
    // Only the session forgets the account. Its group and its mark of being in a zone are not
    // changed here.
    _account = _leaving = nullptr;
    _waiting.reset();
}

void GameSession::ReserveLeaving(const CS_ReserveLeaveAccount&) {
    if (!IsSignedIn<SC_ReserveLeaveAccount>()) return;
    // The session stays signed in. The leave time takes effect at the next sign-in, which puts the
    // account into _leaving instead.
    _account->leaveTime = DateTime::Now() + TimeSpan::FromMinutes(Realm::LeaveMinutes);
    Send(SC_ReserveLeaveAccount{Result::Success, *_account->leaveTime});
}

void GameSession::CancelLeaving(const CS_CancelLeaveAccount&) {
    if (!_leaving) return Send(SC_CancelLeaveAccount{Result::InvalidUserState});
    // Lifts the deletion but signs nobody in: _account is still null, so the client has to sign in
    // again.
    std::exchange(_leaving, nullptr)->leaveTime.reset();
    Send(SC_CancelLeaveAccount{Result::Success});
}

// Resets the account to its defaults except for the uId, so its characters and the leave time are
// gone. Handle saves this afterwards.
void GameSession::ConfirmLeaving(const CS_ConfirmLeaveAccount&) {
    // The second of tolerance matters because SignIn rounds the remaining time down to whole
    // seconds. With 59.9 seconds left the client is told 59, and may confirm 0.9 seconds early.
    bool isDue = _leaving && _leaving->leaveTime && *_leaving->leaveTime < DateTime::Now() + TimeSpan::FromSeconds(1);
    if (!isDue) return Send(SC_ConfirmLeaveAccount{Result::InvalidUserState});
    *_leaving = {.uId = _leaving->uId};
    _leaving = nullptr;
    Send(SC_ConfirmLeaveAccount{Result::Success});
}

void GameSession::SelectGroup(const CS_Select_ServerGroup& request) {
    if (!IsSignedIn<SC_Select_ServerGroup>()) return;
    int32_t groupId = request.serverGroupId;
    if (std::ranges::count(Realm::Groups(), groupId, &ServerGroupPacket::groupId) == 0) {
        return Send(SC_Select_ServerGroup{Result::InvalidSelectServerGroupId, groupId});
    }
    if (_shared.conditions.isUnderMaintenance) return Send(SC_Select_ServerGroup{Result::Maintenance, groupId});
    if (_shared.conditions.queueLength > 0) {
        // The group is not set yet. OnConditionsChanged repeats the request, and a later choice
        // replaces this one.
        _waiting = request;
        return Send(SC_WaitingNumber{_shared.conditions.queueLength});
    }
    _account->groupId = groupId;
    Send(SC_Select_ServerGroup{Result::Success, groupId});
}

void GameSession::CancelWaiting(const CS_CancelWaiting&) {
    // Confirmed even if nothing was waiting.
    _waiting.reset();
    Send(SC_CancelWaiting());
}

void GameSession::TellUserInfo(const CS_UserInfo&) {
    if (!IsInGroup<SC_UserInfo>()) return;
    UserInfoPacket user{.uId = _account->uId,
                        .freeCash = 1000,
                        .lastLoginDate = _account->lastLogin,
                        .openSlotCount = Realm::SlotCount,
                        .lastCharId = _account->charId};
    Send(SC_UserInfo{Result::Success, user, _account->characters[_account->groupId]});
}

void GameSession::CreateCharacter(const CS_Create_Character& request) {
    // The realm's reply is sent as it is, whether it has created the character or refused.
    if (IsInGroup<SC_Create_Character>()) Send(_shared.realm.CreateCharacter(*_account, request));
}

void GameSession::SelectCharacter(const CS_Select_Character& request) {
    if (!IsInGroup<SC_Select_Character>()) return;
    const lobbyCharacterInfo* character = _account->FindCharacter(request.charId);
    if (!character) return Send(SC_Select_Character{Result::NotFoundCharacter});
    // A character that waits for its deletion is still found, but cannot be played.
    if (character->charState != eCharacterState::None) return Send(SC_Select_Character{Result::DeletedCharacter});
    // EnterZone and SpawnCharacter work with this id, and TellUserInfo reports it as the last one.
    _account->charId = request.charId;
    Send(SC_Select_Character{Result::Success});
}

void GameSession::CheckDeletion(const CS_CharacterDeleteCheck& request) {
    if (!IsInGroup<SC_CharacterDeleteCheck>()) return;
    // Only looks the character up and changes nothing.
    Result result = _account->FindCharacter(request.charId) ? Result::Success : Result::NotFoundCharacter;
    Send(SC_CharacterDeleteCheck{result, request.charId});
}

void GameSession::DeleteCharacter(const CS_Delete_Character& request) {
    if (IsInGroup<SC_Delete_Character>()) Send(Realm::DeleteCharacter(*_account, request));
}

void GameSession::LeaveLobby(const CS_LeaveLobby&) {
    if (!IsSignedIn<SC_LeaveLobby>()) return;
    // Requests that need a group are refused from here on until one is selected again. The account
    // stays signed in.
    _account->groupId = 0;
    Send(SC_LeaveLobby{Result::Success});
}

void GameSession::EnterZone(const CS_ZoneEnter& request) {
    if (!IsInGroup<SC_ZoneEnter>()) return;
    lobbyCharacterInfo* character = _account->FindCharacter(_account->charId);
    // The name must be that of the character selected before; a request cannot switch to another
    // one.
    if (!character || character->charProfile.name != request.charName) {
        return Send(SC_ZoneEnter{Result::NotFoundCharacter});
    }
    // Everyone starts in the first zone, wherever the character was last.
    character->lastZoneId = Realm::FirstZone;
    character->lastAreaId = 1;
    character->updateDate = DateTime::Now();
    // The later zone requests and the fast login depend on this mark, which LeaveZone takes away.
    _account->isInZone = true;
    Send(SC_ZoneEnter{Result::Success, Realm::FirstZone});
}

void GameSession::SpawnCharacter(const CS_ZoneMySpawn&) {
    if (!IsInGroup<SC_ZoneMySpawn>()) return;
    const lobbyCharacterInfo* character = _account->FindCharacter(_account->charId);
    // Entering a zone has to come first, as selecting a character is not enough.
    if (!character || !_account->isInZone) return Send(SC_ZoneMySpawn{Result::NotFoundAcotrInZone});
    SC_ZoneMySpawn reply{Result::Success};
    // These values are the same for every character, while the profile and the visible items are
    // its own.
    reply.actorSyncPacket.characterPacket = {.zId = 1, .HP = 100};
    reply.actorSyncPacket.profilePacket = character->charProfile;
    reply.actorSyncPacket.otherEquipItemPacket = character->viewItemList;
    Send(reply);
}

void GameSession::BeginPlay(const CS_ZonePlayReady&) {
    if (IsInGroup<SC_ZonePlayReady>()) {
        Send(SC_ZonePlayReady{_account->isInZone ? Result::Success : Result::NotFoundAcotrInZone});
    }
}

void GameSession::LeaveZone(const CS_ZoneLeave& request) {
    if (!IsInGroup<SC_ZoneLeave>()) return;
    // Reads and clears the mark in one step, so leaving a second time is refused.
    if (!std::exchange(_account->isInZone, false)) return Send(SC_ZoneLeave{Result::NotFoundAcotrInZone});
    Send(SC_ZoneLeave{Result::Success, request.zoneChangeType, Realm::FirstZone});
}

void GameSession::TellBlockedContents(const CS_BlockContentsInfo&) {
    if (IsSignedIn<SC_BlockContentsInfo>()) Send(SC_BlockContentsInfo{.result = Result::Success});
}

void GameSession::TellChatServer(const CS_GetChattingServerInfo&) {
    if (!IsSignedIn<SC_GetChattingServerInfo>()) return;
    // For address "host", port 7000 and uId 12 the text is "host:7000,12", which is then sent as
    // Base64.
    std::string key = Format("{0}:{1},{2}", _shared.chatServer.address, _shared.chatServer.port, _account->uId);
    // No group is required, so the groupId may be 0 here.
    Send(SC_GetChattingServerInfo{Result::Success, ToBase64(key), _account->visitorKey, _account->groupId});
}

}
