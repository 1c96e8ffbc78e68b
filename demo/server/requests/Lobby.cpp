// The characters of an account, created, selected and deleted.

#include "client/protocol/Lobby.h"

#include <algorithm>

#include "demo/server/Characters.h"
#include "demo/server/Requests.h"
#include "engine/base/Unicode.h"

namespace vanta::demo {
namespace {

constexpr int32_t SlotCount = 4;
constexpr int DeleteMinutes = 1;
constexpr size_t ShortestName = 2;
constexpr size_t LongestName = 16;

SC_UserInfo TellUserInfo(Player& player, const CS_UserInfo&) {
    const AccountRecord& account = player.Account();
    SC_UserInfo reply{.result = Result::Success,
                      .userInfo = {.uId = player.uId,
                                   .freeCash = account.freeCash,
                                   .lastLoginDate = player.signInTime,
                                   .openSlotCount = SlotCount,
                                   .lastCharId = account.lastCharId}};
    for (const CharacterRecord& character : player.Characters()) reply.characterInfoList.push_back(character.info);
    return reply;
}

Result CheckNewCharacter(Player& player, const CS_Create_Character& request) {
    if (request.classType < eCharacterClass::Knight || request.classType > eCharacterClass::Wizard) {
        return Result::FailedCharacterType;
    }
    size_t length = Utf16View(request.name).Length();
    if (length < ShortestName || length > LongestName) return Result::InvalidCharacterNameLength;
    if (IsNameTaken(player.world, request.name)) return Result::DuplicatedCharacterName;
    return player.Characters().size() < SlotCount ? Result::Success : Result::NotEnoughCharacterSlotCount;
}

SC_Create_Character CreateCharacter(Player& player, const CS_Create_Character& request) {
    Result result = CheckNewCharacter(player, request);
    if (result != Result::Success) return {result};
    const CharacterRecord& character = AddCharacter(player.world, player.Account(), player.place.groupId, request.name,
                                                    request.classType, request.charCustom);
    return {Result::Success, character.info};
}

SC_Select_Character SelectCharacter(Player& player, const CS_Select_Character& request) {
    const CharacterRecord* character = player.FindCharacter(request.charId);
    if (!character) return {Result::NotFoundCharacter};
    if (character->info.charState != eCharacterState::None) return {Result::DeletedCharacter};
    player.place.charId = player.Account().lastCharId = request.charId;
    return {Result::Success};
}

SC_CharacterDeleteCheck CheckDeletion(Player& player, const CS_CharacterDeleteCheck& request) {
    return {player.FindCharacter(request.charId) ? Result::Success : Result::NotFoundCharacter, request.charId};
}

// It is reserved first, and done when it is asked for again after a while.
SC_Delete_Character DeleteCharacter(Player& player, const CS_Delete_Character& request) {
    CharacterRecord* character = player.FindCharacter(request.charId);
    if (!character) return {Result::NotFoundCharacter, request.charId};
    lobbyCharacterInfo& info = character->info;
    if (request.actionType == eCharacterDeleteType::Recovery) {
        info.charState = eCharacterState::None;
        info.reservedDeleteTime = {};
    } else if (info.charState != eCharacterState::ReserveDelete) {
        info.charState = eCharacterState::ReserveDelete;
        info.reservedDeleteTime = player.world.now + TimeSpan::FromMinutes(DeleteMinutes);
    } else if (info.reservedDeleteTime <= player.world.now) {
        std::erase_if(player.Characters(), [&](const CharacterRecord& other) { return &other == character; });
        return {Result::Success, request.charId, eCharacterState::Deleted};
    }
    return {Result::Success, request.charId, info.charState, info.reservedDeleteTime};
}

SC_LeaveLobby LeaveLobby(Player& player, const CS_LeaveLobby&) {
    player.place = {.stage = Stage::SignedIn};
    return {Result::Success};
}

const Requests lobbyRequests = {
    {Stage::Lobby, TellUserInfo},  {Stage::Lobby, CreateCharacter}, {Stage::Lobby, SelectCharacter},
    {Stage::Lobby, CheckDeletion}, {Stage::Lobby, DeleteCharacter}, {Stage::Lobby, LeaveLobby},
};

}
}
