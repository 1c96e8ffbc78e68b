/*
 * Offers the actions that fit one entry of the friend window and passes the chosen one on to the
 * friend, watch, guild, party or chat code. Open stores a copy of the entry and decides which
 * buttons are shown and which can be pressed. Init attaches the handlers, which read the stored
 * copy when a button is pressed, so the same handlers serve whichever entry was opened last. A
 * press goes through SetAction, which calls onDone before the action, so the owner must have
 * assigned onDone by then.
 */
#include "client/features/friends/FriendMenu.h"

#include <utility>

#include "client/core/text/PlainText.h"
#include "client/features/chat/UIWidgetChat.h"
#include "client/features/friends/FriendManager.h"
#include "client/features/friends/ObservationManager.h"
#include "client/features/friends/UIPopupMemo.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/party/PartyManager.h"
#include "client/ui/ButtonCaption.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(FriendMenu);

void FriendMenu::Open(Kind kind, const FriendListEntry& entry) {
    _kind = kind;
    _entry = entry;
    SetText("txt_clickfriendname", PlainText(entry.name));
    bool isFriend = kind == Kind::Friend;
    bool isMember = kind == Kind::Member;
    // Friends and watched characters carry a memo; the entries made for guild members leave it
    // empty, so members get no memo button.
    bool isKnown = isFriend || kind == Kind::Watched;
    SetActive("btn_friendapear_whisper", isKnown || isMember);
    SetActive("btn_friendapear_memo", isKnown);
    SetActive("btn_friendapear_partyinvite", isFriend || isMember);
    SetActive("btn_guildapear_friendadd", isMember);
    SetActive("btn_guildapear_alerttarget", isMember);
    SetActive("btn_guildapear_guildkick", isMember && GuildManager::Instance().CanBanish(entry.charId));
    // The caption and the action sent by AskForFriendship both come from FriendManager for the
    // same id, which keeps the label and the press in agreement.
    ShowCaption(*this, "btn_guildapear_friendadd", "txt_guildapear_friendadd",
                FriendManager::Instance().GetActionKey(entry.charId));
    // Watch tests the same flag: a watched member gets the removing caption and sends Remove, any
    // other sends Picking.
    ShowCaption(*this, "btn_guildapear_alerttarget", "txt_guildapear_alerttarget",
                entry.isWatched ? "UI_Picking_Remove_Observation" : "UI_Chatting_AddCheck");
    SetActive("btn_friendapear_deletefriend", isFriend);
    SetActive("btn_observationapear_observationremove", kind == Kind::Watched);
    SetActive("btn_requestapear_accept", kind == Kind::Received);
    SetActive("btn_requestapear_reject", kind == Kind::Received);
    SetActive("btn_requestapear_requestcancel", kind == Kind::Sent);
    // An offline character keeps these two buttons in view but disabled. The party button is also
    // disabled for somebody who is already in the party.
    UIUtil::Interactable(Element<Button>("btn_friendapear_whisper"), entry.isConnected);
    UIUtil::Interactable(Element<Button>("btn_friendapear_partyinvite"),
                         entry.isConnected && !PartyManager::Instance().IsPartyMember(entry.charId));
    Object().SetActive(true);
}

void FriendMenu::Init() {
    // The name is read at the press and not here, because no entry need have been opened when Init
    // runs.
    auto ask = [this](eFriendActionType action) {
        return [this, action] { FriendManager::Instance().SendFriendAction(action, _entry.name); };
    };
    SetAction("btn_friendapear_whisper", [this] {
        UIManager::Instance().ShowUI<UIWidgetChat>(
            [name = _entry.name](UIWidgetChat& chat) { chat.SetWhisperTarget(name); });
    });
    SetAction("btn_friendapear_partyinvite", [this] { Invite(); });
    SetAction("btn_friendapear_deletefriend", ask(eFriendActionType::Dissolve));
    SetAction("btn_friendapear_memo", [this] { ChangeMemo(); });
    SetAction("btn_guildapear_friendadd", [this] { AskForFriendship(); });
    SetAction("btn_guildapear_alerttarget", [this] { Watch(); });
    SetAction("btn_guildapear_guildkick", [this] { GuildManager::AskToBanish(_entry.charId, _entry.name); });
    SetAction("btn_observationapear_observationremove", [this] {
        ObservationManager::Instance().SendObservationAction(eObservationActionType::Remove, _entry.name);
    });
    SetAction("btn_requestapear_accept", ask(eFriendActionType::Accept));
    SetAction("btn_requestapear_reject", ask(eFriendActionType::Reject));
    // Withdrawing one's own request sends the same Reject action as declining somebody else's.
    SetAction("btn_requestapear_requestcancel", ask(eFriendActionType::Reject));
}

void FriendMenu::SetAction(std::string_view key, std::function<void()> action) {
    SetButtonClickHandler(key, [this, action = std::move(action)] {
        // The action may close the window.
        onDone();
        // The friend window's onDone clears the selection and so closes this menu. Close just
        // hides the object and leaves _entry filled, which is why the action can still read it
        // here.
        action();
    });
}

void FriendMenu::Invite() const {
    PartyManager::Instance().Invite(_entry.charId, _entry.name, _entry.characterClass);
}

void FriendMenu::AskForFriendship() const {
    FriendManager& friends = FriendManager::Instance();
    friends.SendFriendAction(friends.GetAction(_entry.charId), _entry.name);
}

void FriendMenu::Watch() const {
    ObservationManager::Instance().SendObservationAction(
        _entry.isWatched ? eObservationActionType::Remove : eObservationActionType::Picking, _entry.name);
}

void FriendMenu::ChangeMemo() const {
    // The kind is copied now because the popup answers later, when the menu may already show an
    // entry of another kind.
    auto send = [isFriend = _kind == Kind::Friend](const std::string& name, const std::string& memo) {
        isFriend ? FriendManager::Instance().SendFriendMemo(name, memo)
                 : ObservationManager::Instance().SendObservationMemo(name, memo);
    };
    UIManager::Instance().ShowUI<UIPopupMemo>(
        [entry = _entry, send](UIPopupMemo& popup) { popup.SetMemoInfo(entry.name, entry.memo, send); });
}

}
