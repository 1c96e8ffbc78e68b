/*
 * Judges from state and attachment whether a mail is finished with, and ranks it, finished mails
 * sharing rank 3.
 */
#include "client/features/mail/InstanceMail.h"

namespace vanta {

bool InstanceMail::bReceivedItem() const {
    return State() == eMailState::ReceivedAttachItem || (!bAttachItem() && State() == eMailState::Read);
}

int InstanceMail::sortOrder() const {
    if (bAttachItem()) return State() <= eMailState::Read ? state : 3;
    return State() == eMailState::UnRead ? 2 : 3;
}

}
