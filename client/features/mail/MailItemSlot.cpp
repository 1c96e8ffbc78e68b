/*
 * Wraps a card slot that shows what is attached to a mail. The constructor sets the slot up once,
 * and Show can then fill it for one mail after another.
 */
#include "client/features/mail/MailItemSlot.h"

#include <memory>
#include <utility>

namespace vanta {

MailItemSlot::MailItemSlot(Ref<UICardItemSlot> slot) : _slot(std::move(slot)) {
    using enum UICardItemSlot::Functions;
    _slot->SetUp(LongPressDetailInfo | SimpleTooltip | StackText | GradeBackground | AttachedOption | Broken |
                 ApprisalIcon);
    _slot->detail.isDisabledButton = true;
}

void MailItemSlot::Show(const InstanceMail& mail) {
    _slot->Object().SetActive(mail.bAttachItem());
    // The slot is already hidden here, so no item is built.
    if (!mail.bAttachItem()) return;
    _slot->SetData(std::make_shared<InstanceItem>(mail.attachedItemId, mail.attachedItemCount));
    _slot->SetCompleteData(!mail.HasItemToTake());
}

}
