/*
 * Keeps the accounts with their characters in memory and, if KeepIn has named a file, in JSON.
 * SignIn comes first: it hands out the account on which the other methods work, with `groupId` at
 * 0 until a group is chosen, and characters are then found, made and deleted in that group alone.
 * The methods that change accounts do not save; this is left to whoever calls them. Without
 * KeepIn, Save does nothing and the realm ends with the process.
 */
#include "demo/server/Realm.h"

#include <algorithm>
#include <limits>

#include "client/wire/DataProtoModel.h"
#include "engine/base/Encoding.h"
#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Unicode.h"

namespace vanta::demo {
namespace {

using Result = ePacketCommonResult;

constexpr size_t ShortestName = 2;
constexpr size_t LongestName = 16;
// Of the sample's tables. A class begins with the item that lies its own number behind the second.
constexpr int32_t NeutralGrade = 2;
constexpr int32_t FirstWeapons = 110;

}

lobbyCharacterInfo* Account::FindCharacter(int64_t id) {
    // Not done with the brackets operator, which would add an empty group. Do not keep the
    // returned pointer past DeleteCharacter, which may erase its target.
    auto group = characters.find(groupId);
    if (group == characters.end()) return nullptr;
    for (lobbyCharacterInfo& character : group->second) {
        if (character.charProfile.charId == id) return &character;
    }
    return nullptr;
}

// As JSON, in which the characters of a group are their message in Base64.
void Realm::KeepIn(std::string file) {
    Json saved = Json::Parse(Files::Exists(file) ? Files::Read(file).value_or("") : "{}");
    _lastCharId = saved["lastCharId"].AsInt64();
    for (const Json& entry : saved["accounts"].Items()) {
        Account& account = _accounts[entry["uId"].AsInt64()];
        // The visitor key and the chosen group are not in the file; a full login through SignIn
        // sets them anew.
        account = {.uId = entry["uId"].AsInt64(), .charId = entry["charId"].AsInt64()};
        if (entry.Find("leaveTime")) account.leaveTime = DateTime(entry["leaveTime"].AsInt64());
        for (const Json& group : entry["groups"].Items()) {
            DataProtoModel::Read(account.characters[group["id"].AsInt()], FromBase64(group["characters"].AsText()));
        }
    }
    // Set last, so that Save has no file to overwrite while the accounts are only half read.
    _file = std::move(file);
}

void Realm::Save() const {
    if (_file.empty()) return;
    Json::List accounts;
    for (const auto& [uId, account] : _accounts) {
        Json::List groups;
        for (const auto& [groupId, characters] : account.characters) {
            WireWriter message;
            DataProtoModel::Write(characters, message);
            groups.push_back(Json::Object{{"id", groupId}, {"characters", ToBase64(message.Bytes())}});
        }
        accounts.push_back(Json::Object{{"uId", uId}, {"charId", account.charId}, {"groups", groups}});
        if (account.leaveTime) accounts.back().Set("leaveTime", account.leaveTime->Ticks());
    }
    Files::Replace(
        _file, Json(Json::Object{{"lastCharId", _lastCharId}, {"accounts", accounts}}).ToText(JsonLayout::Indented));
}

const std::vector<ServerGroupPacket>& Realm::Groups() {
    static const std::vector<ServerGroupPacket> groups = {
        {.groupId = 1,
         .name = "Dawn",
         .state = eServerGroupState::Open,
         .recommandType = eServerRecommandType::Recommand,
         .busyType = eServerBusyType::Normal},
        {.groupId = 2,
         .name = "Dusk",
         .state = eServerGroupState::Open,
         .recommandType = eServerRecommandType::New,
         .busyType = eServerBusyType::Idle},
    };
    return groups;
}

Account* Realm::SignIn(const CS_OrrinLogin& request) {
    if (request.player_id < 1 || request.playerToken.Empty()) return nullptr;
    // Any other type continues an earlier login: it must bring the key given then, and gets the
    // account as it is, with its group still chosen.
    if (request.loginType != eLoginType::Login) {
        bool isKnown = request.uId == request.player_id && IsVisitor(request.uId, request.visitorKey);
        return isKnown ? &_accounts.at(request.uId) : nullptr;
    }
    Account& account = _accounts[request.player_id];
    account.uId = request.player_id;
    // The new key replaces that of the login before, which then no longer matches in IsVisitor.
    // The range begins at 1, so 0 is not drawn.
    account.visitorKey = std::uniform_int_distribution<int64_t>(1, std::numeric_limits<int64_t>::max())(_keys);
    account.lastLogin = DateTime::Now();
    // None of the ids in Groups is 0.
    account.groupId = 0;
    account.isInZone = false;
    return &account;
}

bool Realm::IsVisitor(int64_t uId, int64_t visitorKey) const {
    auto found = _accounts.find(uId);
    return found != _accounts.end() && found->second.visitorKey == visitorKey;
}

SC_Create_Character Realm::CreateCharacter(Account& account, const CS_Create_Character& request) {
    // Checked before `_lastCharId` grows, so a refusal uses up no id. The last id is saved too, so
    // that the id of a deleted character is not given again after a restart.
    SC_Create_Character reply{CheckNewCharacter(account, request)};
    if (reply.result != Result::Success) return reply;
    // Each class has the body of its own number.
    reply.charInfo.charProfile = {._tableId = static_cast<int32_t>(request.classType),
                                  .uId = account.uId,
                                  .name = request.name,
                                  .level = 1,
                                  .maxLevel = 1,
                                  .charId = ++_lastCharId,
                                  .propensityGradeId = NeutralGrade,
                                  .charCustom = request.charCustom};
    // For the class with the number 3 this is item 113.
    int32_t weapon = FirstWeapons + static_cast<int32_t>(request.classType);
    reply.charInfo.viewItemList = {{weapon, static_cast<int32_t>(eEquipSlotType::MainWeapon), true}};
    reply.charInfo.regDate = reply.charInfo.updateDate = DateTime::Now();
    account.characters[account.groupId].push_back(reply.charInfo);
    return reply;
}

// Deletion takes two requests. The first sets the time, later ones only report it until it has
// passed, and the next one after that erases the character. Recovery works up to that moment, even
// when the time is over.
SC_Delete_Character Realm::DeleteCharacter(Account& account, const CS_Delete_Character& request) {
    lobbyCharacterInfo* character = account.FindCharacter(request.charId);
    if (!character) return {Result::NotFoundCharacter, request.charId};
    if (request.actionType == eCharacterDeleteType::Recovery) {
        character->charState = eCharacterState::None;
        character->reservedDeleteTime = {};
    } else if (character->charState != eCharacterState::ReserveDelete) {
        character->charState = eCharacterState::ReserveDelete;
        character->reservedDeleteTime = DateTime::Now() + TimeSpan::FromMinutes(DeleteMinutes);
    } else if (character->reservedDeleteTime <= DateTime::Now()) {
        std::erase_if(account.characters[account.groupId],
                      [&](const lobbyCharacterInfo& other) { return other.charProfile.charId == request.charId; });
        // `character` dangles after the erasure, so this reply takes the id from the request and
        // does not go on to the common one below.
        return {Result::Success, request.charId, eCharacterState::Deleted};
    }
    return {Result::Success, request.charId, character->charState, character->reservedDeleteTime};
}

Result Realm::CheckNewCharacter(Account& account, const CS_Create_Character& request) const {
    if (request.classType < eCharacterClass::Knight || request.classType > eCharacterClass::Wizard) {
        return Result::FailedCharacterType;
    }
    size_t length = Utf16View(request.name).Length();
    if (length < ShortestName || length > LongestName) return Result::InvalidCharacterNameLength;
    if (IsNameTaken(request.name)) return Result::DuplicatedCharacterName;
    // The brackets add an empty group if there is none, which is why the account is not const
    // here. Characters that wait for deletion still hold their slot.
    return account.characters[account.groupId].size() < SlotCount ? Result::Success
                                                                  : Result::NotEnoughCharacterSlotCount;
}

// Looks through every account and group, so "Dawn" in one group also bars "dawn" in the other. A
// character that waits for deletion keeps its name.
bool Realm::IsNameTaken(std::string_view name) const {
    auto hasName = [name](const lobbyCharacterInfo& other) { return EqualsIgnoringCase(other.charProfile.name, name); };
    for (const auto& [id, account] : _accounts) {
        for (const auto& [groupId, characters] : account.characters) {
            if (std::ranges::any_of(characters, hasName)) return true;
        }
    }
    return false;
}

}
