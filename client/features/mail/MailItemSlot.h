#pragma once

#include "client/features/mail/InstanceMail.h"
#include "client/ui/cards/UICardItemSlot.h"

namespace vanta {

// The icon of what is attached to a mail.
class MailItemSlot {
public:
    explicit MailItemSlot(Ref<UICardItemSlot> slot);

    // Hidden if there is nothing, and greyed once it has been taken.
    void Show(const InstanceMail& mail);

private:
    Ref<UICardItemSlot> _slot;
};

}
