#include "client/features/mail/UIMailRecievedItemPopup.h"

#include "client/ui/cards/UICardItemSlotReusable.h"
#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

REGISTER_KIND(UIMailRecievedItemPopup, "UI/Mail/UIMailRecievedItemPopup.prefab");

void UIMailRecievedItemPopup::Init() {
    UIPopupResultItemBox::Init();
    // They stand for what is in the bag by now, so their details offer nothing to do.
    Element<ReusableScrollRect>("scroll_itemresults")
        ->SetSlotSetup<UICardItemSlotReusable>([this](UICardItemSlotReusable& slot) {
            SetUpSlot(slot, UICardItemSlot::REWARD_ITEM_SLOT_ATTR | UICardItemSlot::CheckTarget, false);
            slot.detail.isBackBlock = true;
            slot.OverrideUseFunction([this](const ItemPtr& item) { OnClickSlot(item); }, {});
        });
}

}
