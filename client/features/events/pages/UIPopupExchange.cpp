/*
 * Lets the player pick an amount for one offer and sends the exchange. The amount picker drives
 * the display: it asks the offer for the most that is possible, and its change callback redraws
 * the price and the button. Changes to the events and lost replies go through the picker too.
 */
#include "client/features/events/pages/UIPopupExchange.h"

#include "client/features/events/EventPopupContents.h"
#include "client/features/events/UIEventListPopup.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/cards/UICardItemSlot.h"

namespace vanta {

REGISTER_KIND(UIPopupExchange, "UI/Event/Exchange/UIPopupExchange.prefab");

void UIPopupExchange::Open(const ExchangeOffer& offer) {
    UIManager::Instance().ShowUI<UIPopupExchange>([offer](UIPopupExchange& popup) { popup.SetData(offer); });
}

void UIPopupExchange::Init() {
    Ref<UICardItemSlot> slot = Element<UICardItemSlot>("obj_itemslot");
    slot->SetUp(UICardItemSlot::REWARD_ITEM_SLOT_ATTR);
    slot->detail.posType = ItemDetailRequest::PosType::Right;
    _amount = Element<AmountPicker>("obj_amount");
    _amount->most = [this] { return _offer.TimesPossible(); };
    _amount->onChanged = [this] { ShowOffer(); };
    _amount->padNeighbour = Element<Rectangle>("rect_Root");
    SetButtonClickHandler("btn_yes", [this] { OnYes(); });
    SetCloseButton("btn_no");
    SetCloseButton("btn_Close");
}

void UIPopupExchange::OnShow() {
    auto refresh = [this] {
        // The window may be shown before SetData has given it an offer.
        if (_offer.row) _amount->Refresh();
    };
    ListenWhileShown(EventPopupContents::Instance().OnChanged, refresh);
    ListenWhileShown(NetworkManager::Instance().OnReplyLost, refresh);
}

void UIPopupExchange::SetData(const ExchangeOffer& offer) {
    // Stored before Reset, since the picker's callbacks read the offer.
    _offer = offer;
    _amount->Reset();
}

void UIPopupExchange::ShowOffer() {
    _offer.Show(*this, _amount->Amount());
    // Also disabled while an exchange is under way, so a second one cannot be started from here.
    UIUtil::Interactable(Element<Button>("btn_yes"),
                         _offer.TimesPossible() > 0 && !EventPopupContents::Instance().IsExchanging());
}

void UIPopupExchange::OnYes() {
    UIEventListPopup::ShowRewardConfirmPopupOnce(Guarded([this] {
        // Read after the player has agreed, not at the click. At a price of 100, an amount of 3
        // sends 300 and 3. The product fits into 32 bits as long as the amount is within
        // TimesPossible.
        int times = _amount->Amount();
        EventPopupContents::Instance().ReqGetEventExchangeReward(_offer.row->id, _offer.event->eventId,
                                                                 _offer.row->eventItemExchangeCount * times, times);
        Close();
    }));
}

}
