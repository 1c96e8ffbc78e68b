/*
 * Runs the form for writing a mail, from the first input to the server's answer. OnSendMail checks
 * the fields and searches for the receiver, FindSenderInfoResult asks the player to confirm,
 * SendMail sends, and SendMailResult closes the form on success. The mailbox's events reach every
 * form that listens, so _search and _mail tell whether an answer belongs to this one. Refresh
 * keeps the fee and the send button in step with these replies.
 */
#include "client/features/mail/MailWriteView.h"

#include <algorithm>

#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/core/text/StringExtension.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/social/LoaderBannedWord.h"
#include "client/data/loaders/social/LoaderMailData.h"
#include "client/features/mail/UIUserInfoPopup.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Strings.h"
#include "engine/ui/InputField.h"

namespace vanta {

void MailWriteView::Write(const std::string& sender, eMailType type) {
    // Set silently because the toggle's handler passes an empty name. Had it run first, the call
    // below would find the type unchanged and return without filling in the receiver.
    Element<Toggle>(type == eMailType::Guild ? "TabGuild" : "TabPersonal")->SetOnSilently(true);
    OnChangeSenderType(sender, type);
    Refresh();
}

void MailWriteView::Reply(const MailContents::MailPtr& mail) {
    // Must be set before Write, which reaches OnChangeSenderType, where a reply takes its names
    // from this mail.
    _replied = mail;
    Write(mail->fromCharName, eMailType::User);
}

void MailWriteView::OnInitalize() {
    _inputUserName = Element<InputField>("inputUserName");
    _inputTitle = Element<InputField>("inputTitle");
    _inputContents = Element<InputField>("inputContents");
    for (const Ref<InputField>& input : {_inputUserName, _inputTitle, _inputContents}) {
        input->filter = UIUtil::FilterInput;
    }
    UIBase& owner = *OwnerUI();
    owner.SetToggleChangeHandler("TabPersonal", [this](bool on) {
        if (on) OnChangeSenderType({}, eMailType::User);
    });
    owner.SetToggleChangeHandler("TabGuild", [this](bool on) {
        if (on) OnChangeSenderType({}, eMailType::Guild);
    });
    owner.SetButtonClickHandler("btnSendMail", [this] { OnSendMail(); });
    MailContents& mails = MailContents::Instance();
    owner.ListenUntilDestroyed(
        mails.OnFindSenderInfoResult,
        [this](auto result, const FoundSenderInfo& info, eMailType type) { FindSenderInfoResult(result, info, type); });
    // It tells how many have been sent today.
    owner.ListenUntilDestroyed(mails.OnReceiveMailList, [this] { Refresh(); });
    // A form may stay open while the day changes. The poll then leads to a new list, whose arrival
    // redraws the fee with the new day's count.
    owner.CallRepeatedly("FollowDay", 1, 1, [&mails] { mails.FollowDay(); });
    owner.ListenUntilDestroyed(mails.OnSendMailResult, [this](auto result) { SendMailResult(result); });
    // A lost reply brings no result event, so this redraw is what lets the send button follow
    // IsWaiting again.
    owner.ListenUntilDestroyed(NetworkManager::Instance().OnReplyLost, [this] { Refresh(); });
    UIManager::Instance().LoadIconSpriteAsync(UIUtil::GetIconIDByPriceType(ePriceType::Gold),
                                              Element<Image>("imgNeedSendCost"));
}

void MailWriteView::Show(bool isShown) {
    Element("mailWrite")->SetActive(isShown);
    Element("btnSendMail")->SetActive(isShown);
}

void MailWriteView::OnRefresh(bool) {
    ShowSendCost();
    UIUtil::Interactable(Element<Button>("btnSendMail"), !IsWaiting());
}

void MailWriteView::OnChangeSenderType(const std::string& sender, eMailType type) {
    // Keeps typed text from being wiped when the type is the same. The type starts as None, so the
    // first User or Guild call gets through.
    if (type == _mailRecievedType) return;
    _mailRecievedType = type;
    bool isGuild = type == eMailType::Guild;
    // A reply switches between the writer's guild and character name and keeps the title and
    // message. Otherwise a change of type starts an empty form.
    if (_replied) {
        _inputUserName->SetText(isGuild ? _replied->fromGuildName : _replied->fromCharName);
    } else {
        _inputUserName->SetText(sender);
        _inputTitle->SetText({});
        _inputContents->SetText({});
    }
    Ref<Label> caption = Element<Label>("UI_Mail_Receiving"); // not a text key
    caption->SetText(Localization::Get(isGuild ? "UI_Mail_AcceptGuild" : "UI_Mail_AcceptUser"));
    Element<Label>("txt_receiverGuide")->SetText(Localization::Get(ReceiverGuide()));
    ShowSendCost();
}

std::string_view MailWriteView::Receiver() const {
    // The result is a view without the outer spaces, not a copy: "  Ann " gives "Ann". Use it at
    // once rather than storing it.
    return Trim(_inputUserName->Text());
}

std::string_view MailWriteView::ReceiverGuide() const {
    return _mailRecievedType == eMailType::Guild ? "UI_Mail_GuildNameGuide" : "UI_Mail_PersonalNameGuide";
}

void MailWriteView::ShowSendCost() {
    constexpr int64_t sendGoldCostMax = 99'999'999;
    int sentToday = MailContents::Instance().SentCount(_mailRecievedType);
    // The fee depends on the type and on how many were sent today, and is capped: 150,000,000
    // becomes 99,999,999. It is stored so that OnSendMail checks the balance against the very
    // amount on display.
    _sendGoldCost =
        std::min(DataManager::Get<LoaderMailData>().GetSendFee(_mailRecievedType, sentToday), sendGoldCostMax);
    std::string cost = Format("{0:N0}", _sendGoldCost);
    bool isEnough = UIUtil::CheckBalance(ePriceType::Gold, _sendGoldCost);
    Element<Label>("txtNeedSendCost")->SetText(isEnough ? cost : StringExtension::Color(cost, "#FF0000"));
}

bool MailWriteView::IsBannedWord() const {
    const LoaderBannedWord& words = DataManager::Get<LoaderBannedWord>();
    return words.HasChatBannedWord(_inputTitle->Text()) || words.HasChatBannedWord(_inputContents->Text());
}

void MailWriteView::OnSendMail() {
    UIManager& windows = UIManager::Instance();
    // The checks stop at the first failure, so the player sees one message at a time. Text made
    // only of spaces counts as empty.
    if (Trim(_inputTitle->Text()).empty()) return windows.ShowSystemMessageLocalized("UI_Mail_TitleGuide");
    if (Trim(_inputContents->Text()).empty()) return windows.ShowSystemMessageLocalized("UI_Mail_ContentGuide");
    if (Receiver().empty()) return windows.ShowSystemMessageLocalized(ReceiverGuide());
    if (!UIUtil::CheckBalance(ePriceType::Gold, _sendGoldCost)) return windows.ShowGoldReqPopup();
    MailContents& mails = MailContents::Instance();
    // This only starts the search. No mail goes out until the player has confirmed the receiver
    // found.
    _search = _mailRecievedType == eMailType::Guild ? mails.ReqSearchGuildByName(Receiver())
                                                    : mails.ReqSearchCharacterByName(Receiver());
    Refresh();
}

void MailWriteView::FindSenderInfoResult(MailContents::Result result, const FoundSenderInfo& info, eMailType type) {
    // Whoever has closed the form and opened it again has asked for nobody yet.
    if (!_search.HasEnded()) return;
    // Reset before the redraw and before any return below, so that whatever the outcome, this
    // search no longer holds the button back.
    _search = {};
    Refresh();
    // The player may have changed the tab while waiting. A character found then says nothing about
    // the guild now wanted.
    if (type != _mailRecievedType) return;
    UIManager& windows = UIManager::Instance();
    if (IsBannedWord()) return windows.ShowSystemMessageLocalized("UI_GuildFound_naming_Swearing");
    if (result == MailContents::Result::Success) {
        // The popup keeps this callback after the function has returned, hence Guarded around the
        // captured form. The name comes from the search result, so later edits of the receiver
        // field don't redirect the mail.
        auto onYes = Guarded([this, name = info.name, type] { SendMail(name, type); });
        return windows.ShowUI<UIUserInfoPopup>([=](UIUserInfoPopup& popup) { popup.Set(info, onYes, type); });
    }
    if (type == eMailType::User) return windows.ShowSystemMessageLocalized("UIPK_NotFoundUser");
    // The typed name is put into a message, so its markup is removed first.
    windows.ShowSystemMessage(Localization::Format("UIPK_Mail_NotFoundGuild", PlainText(Receiver())));
}

void MailWriteView::SendMail(const std::string& receiver, eMailType type) {
    // A second confirmation, or another mail still being sent, must not start one more.
    if (IsWaiting()) return;
    // Title and message are read now, at the confirmation, and go out untrimmed. Just one of the
    // two receiver names is then filled, by type.
    MailInfo mail{.title = _inputTitle->Text(), .message = _inputContents->Text(), .mailType = type};
    (type == eMailType::Guild ? mail.guildName : mail.reciver) = receiver;
    _mail = MailContents::Instance().ReqSendMail(mail);
    Refresh();
}

void MailWriteView::SendMailResult(MailContents::Result result) {
    // Also that of a mail whose form was closed before the reply.
    Refresh();
    if (!_mail.HasEnded()) return;
    _mail = {};
    // After a failure the form stays open with its text, so the player can try again.
    if (result == MailContents::Result::Success) OwnerUI()->Close();
}

}
