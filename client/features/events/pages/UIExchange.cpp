/*
 * Lists what an event's item can be exchanged for and how much of it the player has. Refresh
 * collects the offers from the table and reloads the cards, which read them by index. Hiding the
 * page also closes the amount window.
 */
#include "client/features/events/pages/UIExchange.h"

#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/events/EventUtil.h"
#include "client/features/events/pages/UIPopupExchange.h"
#include "client/ui/UIManager.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

REGISTER_KIND(UIExchange, "UI/Event/Exchange/UIExchange.prefab");

void UIExchange::Init() {
    _cards.emplace(Element("obj_offers"));
    _cards->OnReloaded = [this](int index, UICardExchangeList& card) { card.SetData(_offers[index]); };
}

void UIExchange::OnHide() {
    // Does nothing if there is no manager, instead of creating one while hiding.
    if (UIManager* windows = UIManager::Existing()) windows->CloseUI<UIPopupExchange>();
}

// Of a player who has exchanged nothing yet the server may not tell.
void UIExchange::Refresh() {
    // Cleared first, so that an event without exchange data shows an empty list.
    _offers.clear();
    if (Row<EventExchangeData> event =
            DataManager::Get<LoaderEventMissionData>().GetEventExchangeData(Info().EventId)) {
        const auto& items = DataManager::Get<LoaderItemData>();
        Row<ItemData> price = items.GetItemData(event->eventItemId);
        Element<DynamicIcon>("img_eventitemicon")->ShowIcon(CellOf(price, &ItemData::IconId));
        SetText("txt_price", Format("{0:N0}", EventUtil::GetPayment(*event)));
        // Taken by reference, because each offer keeps the address of its table element.
        for (const ExchangeElement& offer : event->exchangeList) {
            if (price && items.GetItemData(offer.eventExchangeId)) _offers.push_back({event, &offer});
        }
    }
    _cards->Reload(static_cast<int>(_offers.size()));
}

}
