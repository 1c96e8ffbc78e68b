#include "client/features/chat/ChatUserMenu.h"

#include <utility>

#include "client/core/text/PlainText.h"
#include "client/features/chat/ChatManager.h"
#include "client/features/chat/UICardChatBox.h"
#include "client/features/chat/UIPopupChatReport.h"
#include "client/features/chat/UIWidgetChatSetting.h"
#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(ChatUserMenu);

void ChatUserMenu::Init() {
    SetAction("btn_block",
              [this] { ChatManager::Instance().UserBlockAction(eChatBlockActionType::Block, _line.senderName); });
    SetAction("btn_whisper", [this] { onWhisper(_line.senderName); });
    // TODO(ObservationManager): btn_observationadd adds the sender to the watch list, or removes it.
    // TODO(FriendManager): btn_friendadd asks the sender to be a friend, or takes that back.
    // TODO(PartyManager): btn_partyinvite invites the sender as a Warrior.
}

void ChatUserMenu::SetAction(std::string_view key, std::function<void()> action) {
    SetButtonClickHandler(key, [this, action = std::move(action)] {
        action();
        Close();
        onDone();
    });
}

void ChatUserMenu::Open(const ChatMessage& line) {
    // The settings stand in the same place.
    UIManager::Instance().CloseUI<UIWidgetChatSetting>();
    Mark(nullptr);
    _line = line;
    SetText("txt_clickusername", PlainText(line.senderName));
    // TODO(UICardGuildBoxSlot): it shows the sender's guild in obj_guildBox; without one, img_userclickenermy an enemy.
    Object().SetActive(true);
}

void ChatUserMenu::OpenFor(UICardChatBox& card) {
    Open(card.Line());
    Mark(&card);
}

void ChatUserMenu::Close() {
    Mark(nullptr);
    Object().SetActive(false);
}

void ChatUserMenu::Mark(Ref<UICardChatBox> card) {
    if (_marked) _marked->SetSelect(false);
    _marked = card;
    if (_marked) _marked->SetSelect(true);
}

void ChatUserMenu::Report(const ChatMessage& line) {
    UIManager::Instance().ShowUI<UIPopupChatReport>([line](UIPopupChatReport& popup) { popup.SetChatData(line); });
}

void ChatUserMenu::Greet(const ChatMessage& line) {
    ChatManager::Instance().SendGreet(line.senderName);
}

}
