/*
 * Shows one whisper partner with grade, guild marks and a red dot for unread whispers. SetData may
 * give the card another partner at any time, so the handlers bound in Init read _targetInfo when
 * they are pressed. Selecting clears the unread state and tells the listener; deleting asks first.
 */
#include "client/features/chat/UICardWhisper.h"

#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/social/LoaderRankingData.h"
#include "client/features/chat/ChatLook.h"
#include "client/features/chat/ChatManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/input/PointerEvents.h"

namespace vanta {

REGISTER_KIND(UICardWhisper, "UI/Chat/UICardWhisper.prefab");

void UICardWhisper::SetData(const WhisperTargetInfo& target, const ChatMessage& line) {
    // A finger on it has not meant the other partner.
    if (target.name != _targetInfo.name) PointerEvents::Instance().CancelClicks(Object());
    _targetInfo = target;
    _line = line;
    SetText("txt_message", Localization::Format("UI_Chatting_Whisper_Taget", PlainText(target.name)),
            ChatLook::GetChatTextColor(line.type));
    // The player's own line bears the crest of the player's guild.
    line.SenderIsMe() ? _chatMarkIcon.SetHide() : _chatMarkIcon.UpdateInfo(line.senderCID, line.guildId, line.crestId);
    // The grade comes from the target, not from the line, which may be the player's own.
    Element<DynamicIcon>("img_rankicon")
        ->ShowIcon(DataManager::Get<LoaderRankingData>().GetRankingGradeIconId(target.rankingGradeType));
    // Another partner may have another unread state without any event being raised.
    RefreshRedDot();
}

void UICardWhisper::Init() {
    _chatMarkIcon.Init(*this);
    SetButtonClickHandler("btn_select", [this] { Select(); });
    SetButtonClickHandler("btn_delete", [this] { AskToDelete(); });
}

void UICardWhisper::OnShow() {
    ListenWhileShown(ChatManager::Instance().OnChangeNewWhisper, [this] { RefreshRedDot(); });
    // Changes made while the card was hidden were not heard.
    RefreshRedDot();
}

void UICardWhisper::RefreshRedDot() {
    SetActive("obj_reddot_whisper", ChatManager::Instance().IsNewWhisper(_targetInfo.cid));
}

void UICardWhisper::Select() {
    // The listener may return this card to its pool.
    WhisperTargetInfo target = _targetInfo;
    // Works on the copied target, and before onSelect, after which the card may already stand for
    // somebody else.
    ChatManager::Instance().RemoveNewWhisper(target.cid);
    if (onSelect) onSelect(target);
}

void UICardWhisper::AskToDelete() {
    // The name is copied into the answer, so that the conversation deleted is the one asked about,
    // even if the card has changed partners meanwhile.
    UIManager::Instance().ShowPopup(
        PopupYesNoParam{.title = "UI_Chatting_Popup_Whisper_Delete",
                        .body = "UI_Chatting_Popup_WhisperName_Success",
                        .onYes = [name = _targetInfo.name] { ChatManager::Instance().DeleteChatWhisperData(name); }});
}

}
