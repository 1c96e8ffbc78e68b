// The characters of an account, created, selected and deleted.

#include "client/protocol/Lobby.h"

#include <algorithm>

#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/skill/LoaderSkillBuff.h"
#include "client/data/loaders/social/LoaderBannedWord.h"
#include "demo/server/Characters.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "demo/server/Tutorial.h"
#include "engine/base/Unicode.h"

namespace vanta::demo {
namespace {

// Both bounds are inclusive and count UTF-16 units, so a character outside the basic plane counts
// as two.
constexpr size_t ShortestName = 2;
constexpr size_t LongestName = 16;

const LoaderConstantConfig& Constants() {
    return Tables::Get<LoaderConstantConfig>();
}

// Tells whether SelectCharacter has to drop the buff. The comparison relies on the order of the
// enum: RemoveTrue and the values below it end with the log-out, those above it stay.
bool EndsWithLogOut(const BuffPacket& buff) {
    Row<SkillBuff> row = Tables::Get<LoaderSkillBuff>().GetSkillBuff(buff.buffId);
    return CellOf(row, &SkillBuff::RemoveOnLogoutType) <= eRemoveOnLogoutType::RemoveTrue;
}

SC_UserInfo TellUserInfo(Player& player, const CS_UserInfo&) {
    const HouseholdRecord& household = player.Household();
    // A purse without an entry for Dia gives a null pointer, which is told as 0.
    const int64_t* dia = household.purse.Find(eItemType::Dia);
    SC_UserInfo reply{.result = Result::Success,
                      .userInfo = {.uId = player.uId,
                                   .freeCash = dia ? *dia : 0,
                                   .lastLoginDate = player.signInTime,
                                   .openSlotCount = CharacterSlotCount(player),
                                   .lastCharId = household.lastCharId}};
    for (const CharacterRecord& character : household.characters) {
        // The list gets a copy, so the guild's name is filled in for the client without changing
        // the saved character. Characters that are reserved for deletion are listed as well.
        lobbyCharacterInfo& info = reply.characterInfoList.emplace_back(character.info);
        if (character.guild.id != 0) info.guildName = character.guild.name;
    }
    return reply;
}

// Changes nothing and returns the first rule that the request breaks: class, length, wording, name
// already taken, free slot. CreateCharacter adds the character only on Success.
Result CheckNewCharacter(Player& player, const CS_Create_Character& request) {
    // Relies on the playable classes lying side by side in the enum, from Knight to Wizard.
    if (request.classType < eCharacterClass::Knight || request.classType > eCharacterClass::Wizard) {
        return Result::FailedCharacterType;
    }
    size_t length = Utf16View(request.name).Length();
    if (length < ShortestName || length > LongestName) return Result::InvalidCharacterNameLength;
    bool isName = LoaderBannedWord::CheckValidForName(request.name) &&
                  !Tables::Get<LoaderBannedWord>().HasNameBannedWord(request.name);
    if (!isName) return Result::InvalidCharacterName;
    if (IsNameTaken(player.world, request.name)) return Result::DuplicatedCharacterName;
    // A character that is reserved for deletion keeps its slot until it is erased. With 4 slots
    // and 4 characters there is no room.
    bool hasSlot = std::ssize(player.Household().characters) < CharacterSlotCount(player);
    return hasSlot ? Result::Success : Result::NotEnoughCharacterSlotCount;
}

SC_Create_Character CreateCharacter(Player& player, const CS_Create_Character& request) {
    Result result = CheckNewCharacter(player, request);
    if (result != Result::Success) return {result};
    CharacterRecord& character = AddCharacter(player, request.name, request.classType, request.charCustom);
    // The tutorial begins before the reply copies the info, so the client gets the character as
    // Begin has left it.
    Tutorial(player.world, character).Begin();
    return {Result::Success, character.info};
}

SC_Select_Character SelectCharacter(Player& player, const CS_Select_Character& request) {
    CharacterRecord* character = player.FindCharacter(request.charId);
    if (!character) return {Result::NotFoundCharacter};
    // A character that is reserved for deletion has to be recovered before it can be played.
    if (character->info.charState != eCharacterState::None) return {Result::DeletedCharacter};
    // The id is stored twice: in place for this session, and in the household, from where
    // TellUserInfo reports it as the last one.
    player.place.charId = player.Household().lastCharId = request.charId;
    player.place.isLeaving = false;
    // Its client tells from the zone what this character wants to see.
    player.talk.filter = Talk::NoFilter;
    // These buffs stay in the record after a log-out and are cleared here, when the character is
    // selected again.
    std::erase_if(character->buffs, EndsWithLogOut);
    // The client no longer knows how long what was used before has to cool down.
    character->itemCooldowns.Clear();
    character->groupCooldowns.Clear();
    return {Result::Success};
}

SC_CharacterDeleteCheck CheckDeletion(Player& player, const CS_CharacterDeleteCheck& request) {
    const CharacterRecord* character = player.FindCharacter(request.charId);
    if (!character) return {Result::NotFoundCharacter, request.charId};
    int32_t level = character->info.charProfile.level;
    // If the constant is 10, level 1 passes, levels 2 to 9 don't, and 10 and above do.
    bool isOldEnough = level == 1 || level >= Constants().GetDeletableCharacterLevel();
    return {isOldEnough ? Result::Success : Result::CannotDeleteCharacterByLevel, request.charId};
}

// It is reserved first, and done when it is asked for again after a while.
SC_Delete_Character DeleteCharacter(Player& player, const CS_Delete_Character& request) {
    CharacterRecord* character = player.FindCharacter(request.charId);
    if (!character) return {Result::NotFoundCharacter, request.charId};
    lobbyCharacterInfo& info = character->info;
    // Recovery wins over the rest: it clears the state and the time, however long the reservation
    // has lasted.
    if (request.actionType == eCharacterDeleteType::Recovery) {
        info.charState = eCharacterState::None;
        info.reservedDeleteTime = {};
    } else if (info.charState != eCharacterState::ReserveDelete) {
        info.charState = eCharacterState::ReserveDelete;
        info.reservedDeleteTime =
            player.world.now + TimeSpan::FromMinutes(Constants().Expect("CharacterDeleteMinute").Value1);
    } else if (info.reservedDeleteTime <= player.world.now) {
        // Has to come before the erase, as it needs the record.
        ForgetCharacter(player.world, *character);
        std::vector<CharacterRecord>& characters = player.Household().characters;
        // The index comes from the distance between pointers, so the character has to be an
        // element of this very vector.
        characters.erase(characters.begin() + (character - characters.data()));
        // Returns at once: after the erase, info no longer refers to this character and must not
        // be read below.
        return {Result::Success, request.charId, eCharacterState::Deleted};
    }
    return {Result::Success, request.charId, info.charState, info.reservedDeleteTime};
}

SC_LeaveLobby LeaveLobby(Player& player, const CS_LeaveLobby&) {
    // The whole place is replaced, so the selected character and whatever else it held fall back
    // to their defaults.
    player.place = {.stage = Stage::SignedIn};
    return {Result::Success};
}

const Requests lobbyRequests = {
    {Stage::Lobby, TellUserInfo},  {Stage::Lobby, CreateCharacter}, {Stage::Lobby, SelectCharacter},
    {Stage::Lobby, CheckDeletion}, {Stage::Lobby, DeleteCharacter}, {Stage::Lobby, LeaveLobby},
};

}
}
