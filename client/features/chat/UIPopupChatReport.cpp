/*
 * Shows one chat line with its sender and hands it to ChatManager together with the ticked
 * reasons. SetChatData has to run first, since a line without a sender name is not reported.
 */
#include "client/features/chat/UIPopupChatReport.h"

#include "client/core/text/PlainText.h"
#include "client/features/chat/ChatManager.h"
#include "engine/ui/Toggle.h"

namespace vanta {

REGISTER_KIND(UIPopupChatReport, "UI/Chat/UIPopupChatReport.prefab");

void UIPopupChatReport::SetChatData(const ChatMessage& line) {
    _reportMsg = line;
    SetText("txt_reportcharacter", PlainText(line.senderName));
    SetText("txt_reportcontent", PlainText(line.message));
}

void UIPopupChatReport::Init() {
    SetCloseButton("btnClose");
    SetCloseButton("NoUseButton", eUISoundType::buttonClick);
    SetButtonClickHandler("OKButton", [this] { Report(); });
}

void UIPopupChatReport::Report() {
    using enum eChatReportFlag;
    if (_reportMsg.senderName.empty()) return;
    // Each ticked toggle adds its own flag, so several reasons travel in one number; with none
    // ticked it stays 0.
    int32_t reasons = 0;
    auto add = [&](std::string_view key, eChatReportFlag reason) {
        if (Element<Toggle>(key)->IsOn()) reasons |= static_cast<int32_t>(reason);
    };
    add("tgl_sexual", Sexual);
    add("tgl_spam", Spam);
    add("tgl_ad", AD);
    add("tgl_swear", Swear);
    ChatManager::Instance().SendReport(_reportMsg, reasons);
}

}
