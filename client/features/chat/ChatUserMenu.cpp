/*
 * Offers actions on the sender of one chat line, of which it keeps its own copy. Open fills the
 * menu and shows it, and OpenFor also marks the card it was opened from. A button sends its
 * request through the manager concerned, or calls onWhisper, then closes the menu and calls
 * onDone. While the menu is shown, changes in friendships and observations redraw the captions.
 */
#include "client/features/chat/ChatUserMenu.h"

#include <utility>

#include "client/core/text/PlainText.h"
#include "client/features/chat/ChatManager.h"
#include "client/features/chat/UICardChatBox.h"
#include "client/features/chat/UIPopupChatReport.h"
#include "client/features/chat/UIWidgetChatSetting.h"
#include "client/features/friends/FriendManager.h"
#include "client/features/friends/ObservationManager.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/guild/UICardGuildBoxSlot.h"
#include "client/features/party/PartyManager.h"
#include "client/ui/ButtonCaption.h"
#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(ChatUserMenu);

// The handlers read _line when they are pressed, so binding them once serves every line that is
// opened later.
void ChatUserMenu::Init() {
    SetAction("btn_block",
              [this] { ChatManager::Instance().UserBlockAction(eChatBlockActionType::Block, _line.senderName); });
    SetAction("btn_whisper", [this] { onWhisper(_line.senderName); });
    SetAction("btn_observationadd", [this] { Watch(); });
    SetAction("btn_friendadd", [this] { AskForFriendship(); });
    SetAction("btn_partyinvite", [this] {
        // The line does not tell the class.
        PartyManager::Instance().Invite(_line.senderCID, _line.senderName, eCharacterClass::Warrior);
    });
}

// The action runs before Close and onDone, so it still finds the menu as the player saw it. onDone
// is called unchecked and has to be set by then, as does onWhisper for its button.
void ChatUserMenu::SetAction(std::string_view key, std::function<void()> action) {
    SetButtonClickHandler(key, [this, action = std::move(action)] {
        action();
        Close();
        onDone();
    });
}

// Only listens. The first drawing of the relations is left to Open, which also serves a menu that
// already stands open for another line.
void ChatUserMenu::OnShow() {
    FriendManager& friends = FriendManager::Instance();
    ListenWhileShown(friends.OnFriendInfoSync, [this] { ShowRelations(); });
    ListenWhileShown(friends.OnFriendInfoSyncAll, [this] { ShowRelations(); });
    ListenWhileShown(ObservationManager::Instance().OnObservationActionResult, [this](auto...) { ShowRelations(); });
}

// Asks the managers anew each time, so it can follow any of their events. It needs _line to be
// set.
void ChatUserMenu::ShowRelations() {
    bool isWatched = ObservationManager::Instance().IsObservation(_line.senderCID);
    ShowCaption(*this, "btn_observationadd", "txt_observationadd",
                isWatched ? "UI_Picking_Remove_Observation" : "UI_Chatting_AddCheck");
    SetActive("obj_observationAddedge", !isWatched);
    SetActive("obj_observationremoveedge", isWatched);
    bool isMember = PartyManager::Instance().IsPartyMember(_line.senderCID);
    Element<Button>("btn_partyinvite")->SetInteractable(!isMember);
    ShowCaption(*this, "btn_friendadd", "txt_friendadd", FriendManager::Instance().GetActionKey(_line.senderCID));
}

void ChatUserMenu::AskForFriendship() const {
    FriendManager& friends = FriendManager::Instance();
    // The action is looked up at the press, not when the caption was drawn, so it fits the
    // relation as it is then.
    friends.SendFriendAction(friends.GetAction(_line.senderCID), _line.senderName);
}

void ChatUserMenu::Watch() const {
    ObservationManager& watched = ObservationManager::Instance();
    // One button does both: a sender who is already observed is removed, any other is added.
    watched.SendObservationAction(
        watched.IsObservation(_line.senderCID) ? eObservationActionType::Remove : eObservationActionType::Picking,
        _line.senderName);
}

void ChatUserMenu::Open(const ChatMessage& line) {
    // The settings stand in the same place.
    UIManager::Instance().CloseUI<UIWidgetChatSetting>();
    // The card of the line before must lose its mark, as a line opened without a card has none to
    // take it over.
    Mark(nullptr);
    _line = line;
    SetText("txt_clickusername", PlainText(line.senderName));
    ShowRelations();
    bool hasCrest = line.crestId > 0;
    SetActive("obj_guildBox", hasCrest);
    if (hasCrest) Element<UICardGuildBoxSlot>("obj_guildBox")->SetData(line);
    // Only without a crest, since the guild box takes its place otherwise.
    SetActive("img_userclickenermy", !hasCrest && GuildManager::Instance().GetMyGuild().IsEnermy(line.senderCID));
    Object().SetActive(true);
}

void ChatUserMenu::OpenFor(UICardChatBox& card) {
    Open(card.Line());
    // Has to follow Open, which clears the mark.
    Mark(&card);
}

void ChatUserMenu::Close() {
    Mark(nullptr);
    Object().SetActive(false);
}

// The old card is cleared before the new one is set, so the same card passed twice ends up
// selected. Null only clears.
void ChatUserMenu::Mark(Ref<UICardChatBox> card) {
    if (_marked) _marked->SetSelect(false);
    _marked = card;
    if (_marked) _marked->SetSelect(true);
}

void ChatUserMenu::Report(const ChatMessage& line) {
    // The callback holds a copy of the line, so it does not depend on the caller's.
    UIManager::Instance().ShowUI<UIPopupChatReport>([line](UIPopupChatReport& popup) { popup.SetChatData(line); });
}

void ChatUserMenu::EndFriendship(const ChatMessage& line) {
    FriendManager::Instance().SendFriendAction(eFriendActionType::Dissolve, line.senderName);
}

void ChatUserMenu::Greet(const ChatMessage& line) {
    ChatManager::Instance().SendGreet(line.senderName);
}

}
