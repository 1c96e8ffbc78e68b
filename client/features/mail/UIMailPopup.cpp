/*
 * Shows one popup in two modes, reading and writing, with MailWriteView doing the writing.
 * SetShowType switches the controls between them, and a reply turns an open mail into a form. Take
 * and delete go to MailContents, whose update event leads back to RefreshReading.
 */
#include "client/features/mail/UIMailPopup.h"

#include "client/core/text/Localization.h"
#include "client/features/mail/MailText.h"
#include "client/features/mail/MailWriteView.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UIMailPopup, "UI/Mail/UIMailPopup.prefab");

void UIMailPopup::ReadMail(const MailContents::MailPtr& mail) {
    // Must come before SetShowType, which asks this mail for its type in read mode.
    _readingMail = mail;
    SetShowType(eShowType::MailRead);
    SetText("recievedMailSender", MailText::Sender(*mail));
    SetText("recievedMailTitle", MailText::Title(*mail));
    SetText("recievedMailMessage", MailText::Message(*mail));
    const DateTime& sent = mail->regDate;
    SetText("recievedMailDate", Localization::Format("UI_Mail_SendTime", sent.Year(), sent.Month(), sent.Day(),
                                                     sent.Hour(), sent.Minute()));
    RefreshReading();
}

void UIMailPopup::WriteMail(const std::string& sender, eMailType type) {
    SetShowType(eShowType::MailWrite);
    _write->Write(sender, type);
}

void UIMailPopup::Init() {
    SetCloseButton("btnClose");
    _recievedItemSlot.emplace(Element<UICardItemSlot>("recievedItemRoot"));
    _write = UIView::Create<MailWriteView>(this, false);
    SetButtonClickHandler("btnRememberPlace", [this] { MailContents::Instance().DeleteMail({_readingMail}); });
    SetButtonClickHandler("btnReceiveMail", [this] { OnReceiveMail(); });
    SetButtonClickHandler("btnGetMail", [this] { MailContents::Instance().GetItem({_readingMail}); });
    ListenUntilDestroyed(MailContents::Instance().OnUpdateMailList, [this] { RefreshReading(); });
}

void UIMailPopup::OnDelete() {
    // Drops the mailbox's own hold on the open mail, if the mailbox still exists.
    if (MailContents* mails = MailContents::Existing()) mails->ClearReadingMail();
}

void UIMailPopup::SetShowType(eShowType type) {
    bool isRead = type == eShowType::MailRead;
    SetText("txt_title", Localization::Get(isRead ? "UI_Mail_Read" : "UI_Mail_Write"));
    _write->SetActive(!isRead);
    SetActive("mailContents", isRead);
    SetActive("btnRememberPlace", isRead);
    SetActive("btnGetMail", isRead);
    // Mails of the System type get no reply button. In write mode the mail may be null, and the
    // first condition keeps it from being touched.
    SetActive("btnReceiveMail", isRead && _readingMail->Type() != eMailType::System);
}

void UIMailPopup::RefreshReading() {
    // While the player writes, updates are ignored: otherwise deleting the mail being answered
    // would close the form and lose the text.
    if (_write->IsActive() || !_readingMail) return;
    if (_readingMail->State() == eMailState::Deleted) return Close();
    _recievedItemSlot->Show(*_readingMail);
    UIUtil::Interactable(Element<Button>("btnGetMail"), _readingMail->HasItemToTake());
}

void UIMailPopup::OnReceiveMail() {
    // The switch activates the form before Reply fills it in.
    SetShowType(eShowType::MailWrite);
    _write->Reply(_readingMail);
}

}
