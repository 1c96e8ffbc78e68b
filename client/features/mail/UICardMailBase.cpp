/*
 * Draws what all mail cards share, then hands over to Set for the rest.
 */
#include "client/features/mail/UICardMailBase.h"

#include "client/features/mail/MailText.h"

namespace vanta {

void UICardMailBase::UpdateItemData(const ListData& data) {
    _mailData = data.Shared<InstanceMail>();
    // A null entry hides the card, and Set is never called for it.
    Object().SetActive(_mailData != nullptr);
    if (!_mailData) return;
    SetText("txt_title", MailText::Faded(*_mailData, MailText::Title(*_mailData)));
    SetText("txt_shortmaintext", MailText::Faded(*_mailData, MailText::MessageInLine(*_mailData)));
    SetText("txt_remaintime", MailText::RemainTime(*_mailData));
    SetActive("obj_newmail", _mailData->State() == eMailState::UnRead);
    Set(*_mailData);
}

void UICardMailBase::Init() {
    // The mail is looked up at the click, so a reused card opens the one it shows now.
    SetButtonClickHandler("btnReadMail", [this] { MailContents::Instance().ReqMailRead(_mailData->mailId); });
}

}
