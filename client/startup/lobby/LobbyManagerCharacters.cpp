// How the lobby's characters are selected, created and deleted.

#include "client/core/Client.h"
#include "client/core/text/Localization.h"
#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/net/NetworkManager.h"
#include "client/startup/StartupPopups.h"
#include "client/startup/lobby/LobbyManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/popups/UISimplePopup.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;

// From which level on a character that has left the first can be deleted, and how long that takes.
struct DeletionRule {
    int32_t level;
    // Display text, already localized and rounded down to one unit.
    std::string waitingTime;

    // Both constants have to exist. Without them DeleteCharacterProcess asks nothing,
    // CheckEnableDeleteCharacter skips its level test, and ShowDeletionFailure falls back to the
    // general message.
    static std::optional<DeletionRule> Read() {
        const auto& constants = DataManager::Get<LoaderConstantConfig>();
        Row<ConstantConfig> level = constants.GetConstantCofigData("CharacterDeleteLevel");
        Row<ConstantConfig> minutes = constants.GetConstantCofigData("CharacterDeleteMinute");
        if (!level || !minutes) return std::nullopt;
        return DeletionRule{level->Value1, InLargestUnit(minutes->Value1)};
    }

    // Whole units only, and the rest is dropped: 1500 minutes give 1 day, 90 give 1 hour and 45
    // stay 45 minutes.
    static std::string InLargestUnit(int32_t minutes) {
        if (minutes >= 24 * 60) return Localization::Format("UI_Basic_Time_03", minutes / (24 * 60));
        if (minutes >= 60) return Localization::Format("UI_Basic_Time_09", minutes / 60);
        return Localization::Format("UI_Basic_Time_05", minutes);
    }

    // The level is the first argument and the waiting time the second, for each text that is told
    // this way.
    std::string Tell(std::string_view key) const { return Localization::Format(key, level, waitingTime); }
};

void ShowDeletionFailure(Result result) {
    std::optional<DeletionRule> rule = DeletionRule::Read();
    if (result == Result::CannotDeleteCharacterByGuildJoined) {
        ShowRefusal(Localization::Get("UI_DeleteCharacter_Guild"));
    } else if (result == Result::CannotDeleteCharacterByLevel && rule) {
        ShowRefusal(rule->Tell("UI_CancelDeleteCharacter_Level"));
    } else {
        UIManager::Instance().ShowPacketResultMessage(result);
    }
}

}

bool LobbyManager::HasOpenSlot() const {
    // Characters waiting for their deletion are still in the roster and so still take up a slot.
    return static_cast<int>(LobbyCharacterCount()) < Client::Account().OpenCharSlotCount();
}

void LobbyManager::SetSelectCharacter(int64_t charId, bool bForceAnimation) {
    // The old selection is remembered only while its record exists; a removed character does not
    // become the previous one.
    if (currentSelectLobbyCharacter()) _prevSelectCharId = _selectCharId;
    // An unknown id keeps the current selection and notifies nobody. A known one is announced even
    // if it was selected already, which ResetSelectCharacter uses to refresh the listeners.
    if (const lobbyCharacterInfo* info = GetCharacterInfo(charId)) {
        _selectCharId = charId;
        OnSelectLobbyCharacter(*info);
    }
    SetLobbyCharacterAnimation(0, false);
    StartRoutine(_coUpdateSelectEffect, UpdateSelectEffect(charId, bForceAnimation));
}

void LobbyManager::SendCheckEnableDeleteCharacter() {
    if (!currentSelectLobbyCharacter()) return;
    // Remembered so that Check_SC_Delete_Character can tell the answer to this question from one
    // to an earlier question.
    _checkedCharId = _selectCharId;
    NetworkManager::Instance().Send(CS_CharacterDeleteCheck{_selectCharId});
}

void LobbyManager::DeleteCharacter(eCharacterDeleteType type) {
    const lobbyCharacterInfo* selected = currentSelectLobbyCharacter();
    // Only a Delete is checked here. Other types are sent for whichever character is selected.
    if (!selected || (type == eCharacterDeleteType::Delete && !CheckEnableDeleteCharacter(*selected))) return;
    NetworkManager::Instance().Send(CS_Delete_Character{_selectCharId, type});
}

std::function<void()> LobbyManager::DeletionOnceConfirmed(eCharacterDeleteType type) {
    // The id is captured when the question is put. If character 7 was asked about and 8 is
    // selected by the time of the answer, nothing is sent.
    return Guarded([this, type, charId = _selectCharId] {
        if (_selectCharId == charId) DeleteCharacter(type);
    });
}

void LobbyManager::SetCharacterInfos(const std::vector<lobbyCharacterInfo>& list, int64_t lastCharId) {
    _lobbyCharInfos = {};
    // With the marks gone, a deletion that is still due in the new list is requested again at the
    // next check.
    _dueDeletions.clear();
    for (const lobbyCharacterInfo& info : list) {
        if (info.charState != eCharacterState::Deleted) _lobbyCharInfos.Add(info);
    }
    // The selection survives a new list if its character is still there. Otherwise the server's
    // last character is taken, and if that is missing too, the first of the roster.
    if (!currentSelectLobbyCharacter()) {
        _selectCharId = GetCharacterInfo(lastCharId) ? lastCharId : _lobbyCharInfos.FirstId();
    }
}

void LobbyManager::ResetSelectCharacter() {
    if (currentSelectLobbyCharacter()) SetSelectCharacter(_selectCharId, false);
    // Sent even when no character is left, so that the listeners can show an empty list.
    OnUpdateLobbyCharacter();
}

void LobbyManager::RemoveCharacterInfo(int64_t charId) {
    // The record goes first, so that the new selection below cannot fall on the character being
    // removed.
    _lobbyCharInfos.Remove(charId);
    if (charId == _selectCharId) {
        _selectCharId = _lobbyCharInfos.FirstId();
        if (LobbyCharacterCount() == 0) MoveLobbyType(eLobbyMoveType::Create);
    }
    DespawnCharacter(charId);
    ResetSelectCharacter();
}

void LobbyManager::DeleteCharacterProcess() {
    std::optional<DeletionRule> rule = DeletionRule::Read();
    if (!rule) return;
    ShowTypedConfirmation({.title = "UI_Lobby_Select_PopUp_Title_2",
                           .body = rule->Tell("UI_Lobby_Select_PopUp_Desc_2"),
                           .phrase = "UI_DeleteCharacter_Text_01",
                           .ignored = " ",
                           .yes = "UI_RememberPlace_Button_Delete",
                           .onConfirmed = DeletionOnceConfirmed(eCharacterDeleteType::Delete)});
}

// Shows the first reason that applies and returns false, so the player sees at most one refusal.
// The last character and guild members are refused whatever their level.
bool LobbyManager::CheckEnableDeleteCharacter(const lobbyCharacterInfo& info) const {
    std::optional<DeletionRule> rule = DeletionRule::Read();
    int32_t level = info.charProfile.level;
    if (LobbyCharacterCount() < 2) {
        ShowRefusal(Localization::Get("SystemMessage_7"));
    } else if (!info.guildName.Empty()) {
        ShowRefusal(Localization::Get("UIPK_CannotDeleteCharacterByGuildJoined"));
    } else if (level > 1 && rule && level < rule->level) {
        ShowRefusal(rule->Tell("UI_CancelDeleteCharacter_Level"));
    } else {
        return true;
    }
    return false;
}

bool LobbyManager::HasGoneOn() const {
    // An open simple popup counts as another question, and a late answer must not put a second one
    // over it.
    return _lobbyType != eLobbyMoveType::Select || IsEntering() || UIManager::Instance().IsActiveUI<UISimplePopup>();
}

// Runs in each fixed step and asks the server to carry out reservations whose time has come.
void LobbyManager::CheckReservedDeletions() {
    _lobbyCharInfos.ForEach([this](const lobbyCharacterInfo& info) {
        if (info.charState != eCharacterState::ReserveDelete || info.reservedDeleteTime > TroskUtil::ServerTime()) {
            return;
        }
        // The insertion fails if the request was already sent. Without this the same request would
        // go out in each step until the reply came.
        if (!_dueDeletions.insert(info.charProfile.charId).second) return;
        NetworkManager::Instance().Send(CS_Delete_Character{info.charProfile.charId, eCharacterDeleteType::Delete});
    });
}

void LobbyManager::Process_SC_Create_Character(const SC_Create_Character& packet) {
    if (packet.result == Result::Success) {
        // The new character is selected and in the roster before the events below, so their
        // listeners find it there.
        _selectCharId = packet.charInfo.charProfile.charId;
        _lobbyCharInfos.Add(packet.charInfo);
        OnUpdateLobbyCharacter();
        OnCharacterCreated();
    } else {
        UIManager::Instance().ShowPacketResultMessage(packet.result);
    }
    OnCreateCharacter(packet.result);
    OnCreateCharacter.Clear();
}

void LobbyManager::Check_SC_Delete_Character(const SC_CharacterDeleteCheck& packet) {
    // A refusal may name no character. A request that has been given up does not tell it either.
    auto request = NetworkManager::Instance().Answered<CS_CharacterDeleteCheck>();
    // The reply's own id counts first, then that of the request it answers, and last the character
    // asked about most recently.
    int64_t charId = packet.charId != 0 ? packet.charId : request ? request->charId : _checkedCharId;
    // The player has asked about another one since, or has had the answer.
    if (charId != _checkedCharId) return;
    // Cleared before the exits below, so the question counts as answered even if its result is no
    // longer shown.
    _checkedCharId = 0;
    if (HasGoneOn()) return;
    if (packet.result != Result::Success) return ShowDeletionFailure(packet.result);
    // The selection may have moved on.
    if (charId == _selectCharId) DeleteCharacterProcess();
}

void LobbyManager::Process_SC_Delete_Character(const SC_Delete_Character& packet) {
    if (packet.result != Result::Success) return ShowDeletionFailure(packet.result);
    lobbyCharacterInfo* info = _lobbyCharInfos.Find(packet.charId);
    // The character may have left the roster since the request, and then there is nothing to
    // update.
    if (!info) return;
    if (packet.charState == eCharacterState::Deleted) return RemoveCharacterInfo(packet.charId);
    // A new date is a new reservation, which has to be requested again when it falls due. The
    // comparison needs the old date, so it comes before the record is overwritten.
    if (packet.reserveDeleteDate != info->reservedDeleteTime) _dueDeletions.erase(packet.charId);
    info->charState = packet.charState;
    info->reservedDeleteTime = packet.reserveDeleteDate;
    OnUpdateLobbyCharacter();
}

}
