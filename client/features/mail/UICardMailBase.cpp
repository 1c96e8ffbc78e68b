#include "client/features/mail/UICardMailBase.h"

#include "client/features/mail/MailText.h"
#include "engine/input/PointerEvents.h"

namespace vanta {

void UICardMailBase::UpdateItemData(const ListData& data) {
    MailContents::MailPtr mail = data.Shared<InstanceMail>();
    // A finger on it has not meant the other mail. Each list from the server makes new objects of the same mails.
    if (!mail || !_mailData || mail->mailId != _mailData->mailId) PointerEvents::Instance().CancelClicks(Object());
    _mailData = mail;
    Object().SetActive(mail != nullptr);
    if (!mail) return;
    SetText("txt_title", MailText::Faded(*mail, MailText::Title(*mail)));
    SetText("txt_shortmaintext", MailText::Faded(*mail, MailText::MessageInLine(*mail)));
    SetText("txt_remaintime", MailText::RemainTime(*mail));
    SetActive("obj_newmail", mail->State() == eMailState::UnRead);
    Set(*mail);
}

void UICardMailBase::Init() {
    SetButtonClickHandler("btnReadMail", [this] { MailContents::Instance().ReqMailRead(_mailData->mailId); });
}

}
