/*
 * Shows the whisper lines exchanged with one partner, who is identified by name. Open chooses the
 * partner, ShowLines fills the list from the stored conversation, and AddLine appends what arrives
 * while the page is shown. Both also clear the partner's mark for new whispers.
 */
#include "client/features/chat/ChatWhisperPage.h"

#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/social/LoaderRankingData.h"
#include "client/features/chat/ChatManager.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

REGISTER_KIND(ChatWhisperPage);

void ChatWhisperPage::Init() {
    _markIcon.Init(*this);
    _lines = Element<ChatLineList>("whisperchatScrollRect");
    SetButtonClickHandler("btn_goback", [this] { onBack(); });
}

void ChatWhisperPage::OnShow() {
    ListenWhileShown(ChatManager::Instance().OnReceiveWhisper,
                     [this](const WhisperTargetInfo& partner, const ChatMessage& line) { AddLine(partner, line); });
    ShowLines();
}

void ChatWhisperPage::Open(const std::string& partner) {
    _partner = partner;
    SetText("txt_whispername", Localization::Format("UI_Chatting_Whisper_Taget", PlainText(partner)));
    // A page that is already active has to be refilled here; otherwise OnShow does it. Both read
    // _partner, which is therefore set first.
    if (IsActive()) ShowLines();
    Object().SetActive(true);
}

void ChatWhisperPage::ShowMarks(const ChatMessage& line) {
    // An own line carries the player's grade and guild, not the partner's, so it hides the marks.
    bool isOfPartner = !line.SenderIsMe();
    int icon = isOfPartner ? DataManager::Get<LoaderRankingData>().GetRankingGradeIconId(line.rankingGradeType) : 0;
    Element<DynamicIcon>("img_whispertargetrankingicon")->ShowIcon(icon);
    isOfPartner ? _markIcon.UpdateInfo(line.senderCID, line.guildId, line.crestId) : _markIcon.SetHide();
}

void ChatWhisperPage::ShowLines() {
    ChatManager& chat = ChatManager::Instance();
    _lines->maxLines = chat.MaxChatLog();
    // Cleared before the lookup, so that a partner without a conversation gets an empty list and
    // not the lines of the one before.
    _lines->Clear();
    const ChatWhisperData* conversation = chat.GetChatWhisperData(_partner);
    if (!conversation) return;
    _lines->SetLines(conversation->msgQueue);
    chat.RemoveNewWhisper(conversation->target.cid);
}

void ChatWhisperPage::AddLine(const WhisperTargetInfo& partner, const ChatMessage& line) {
    // The event is raised for every conversation, not just this one.
    if (partner.name != _partner) return;
    ChatManager::Instance().RemoveNewWhisper(line.senderCID);
    _lines->Add(line);
    _lines->ScrollToEnd();
}

}
