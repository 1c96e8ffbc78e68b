/*
 * Works out how often an offer can be taken and draws it for both the list card and the amount
 * window. The counts are computed from the player's current progress and payment at each call, so
 * the offer itself holds only its two rows and does not go stale.
 */
#include "client/features/events/pages/ExchangeOffer.h"

#include <algorithm>
#include <limits>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/events/EventPopupContents.h"
#include "client/features/events/EventUtil.h"
#include "client/ui/UIUtil.h"
#include "client/ui/cards/UICardItemSlot.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

// A maximum of 0 means no limit. Without progress from the server, nothing counts as taken.
int ExchangeOffer::TimesLeft() const {
    if (row->exchangeMaxCount == 0) return std::numeric_limits<int>::max();
    const UserEventPacket* exchange =
        EventPopupContents::Instance().GetUserEventPacket(UserEventType::EventExchange, event->eventId);
    return std::max(row->exchangeMaxCount - (exchange ? EventUtil::GetExchangeCount(*row, *exchange) : 0), 0);
}

int ExchangeOffer::TimesPossible() const {
    // The request has 32 bits for the price of all.
    int64_t payable = std::min<int64_t>(EventUtil::GetPayment(*event), std::numeric_limits<int32_t>::max());
    // With 250 to pay, a price of 100 and one time left, 2 are affordable and the result is 1. A
    // price of 0 gives 0 and avoids the division. Since payable is capped, price times result also
    // fits into 32 bits.
    int64_t affordable = row->eventItemExchangeCount > 0 ? payable / row->eventItemExchangeCount : 0;
    return static_cast<int>(std::min<int64_t>(affordable, TimesLeft()));
}

void ExchangeOffer::Show(UIBase& view, int times) const {
    const auto& items = DataManager::Get<LoaderItemData>();
    auto given = std::make_shared<InstanceItem>(row->eventExchangeId, row->exchangeItemGroupCount);
    // The name is read before the item is moved into the slot, which leaves the pointer empty.
    UIUtil::ShowItemName(view.Element<Label>("txt_itemname"), *given);
    view.Element<UICardItemSlot>("obj_itemslot")->SetData(std::move(given));
    view.SetText("txt_limit", row->exchangeMaxCount == 0 ? Localization::Get("UI_SettingMenu_SubTap_Target_Btn_NoLimit")
                                                         : Localization::Format(row->exchangeItemCountText, TimesLeft(),
                                                                                row->exchangeMaxCount));
    // Widened before the multiplication, so that a large amount cannot overflow.
    int64_t price = int64_t{row->eventItemExchangeCount} * times;
    view.SetText("txt_price", Format("{0:N0}", price),
                 EventUtil::GetPayment(*event) < price ? UIUtil::GetImpossibleColor() : Color());
    view.Element<DynamicIcon>("img_eventitemicon")
        ->ShowIcon(CellOf(items.GetItemData(event->eventItemId), &ItemData::IconId));
}

}
