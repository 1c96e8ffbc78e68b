/*
 * Draws one offer of the buy list and passes touches on. The base card keeps the offer and handles
 * selection and the basket, while the two derived cards add the texts for equipment and for other
 * items. TradeContents owns the basket, so the tick is read from there whenever a card is drawn.
 */
#include "client/features/trade/UICardTradeBuyItem.h"

#include "client/features/trade/TradeContents.h"
#include "client/features/trade/TradeCountdown.h"
#include "client/features/trade/TradeItemMarks.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UICardTradeBuyItem, "UI/Trade/UICardTradeBuyItem.prefab");
REGISTER_KIND(UICardTradeBuyItemConsume, "UI/Trade/UICardTradeBuyItemConsume.prefab");

void UICardTradeOffer::Init() {
    TradeCardBase::Init();
    SetButtonClickHandler("btnSelect", [this] {
        // A copy of the pointer is passed, which keeps the offer alive even if the card is given
        // another one during the call.
        onSelect(TradeItemPtr(_offer));
        // Only now, since the menu has put out all marks.
        SetActive("obj_select", true);
    });
    SetToggleChangeHandler("toggle_check", [this](bool isOn) {
        TradeContents& trade = TradeContents::Instance();
        isOn ? trade.AddToBasket(TradeItemPtr(_offer)) : trade.RemoveFromBasket(_offer->serial);
    });
}

void UICardTradeOffer::ShowTick() {
    SetActive("obj_select", false);
    // Set silently, since the change handler would otherwise put the offer into the basket or take
    // it out just for being drawn. Before the first Show there is no offer to ask about.
    if (_offer) Element<Toggle>("toggle_check")->SetOnSilently(TradeContents::Instance().IsInBasket(_offer->serial));
}

void UICardTradeOffer::Show(const ListData& data) {
    _offer = data.Shared<InstanceTradeItem>();
    ShowIcon(std::make_shared<InstanceItem>(*_offer));
    Element<TradeItemClasses>("obj_classgroup")->SetData(_offer->itemData);
    Element<TradeCountdown>("lbl_time")->Start(_offer->expireTime);
    ShowTick();
}

void UICardTradeBuyItem::Show(const ListData& data) {
    // The base has to come first: it sets the offer that Offer() dereferences.
    UICardTradeOffer::Show(data);
    Row<ItemData> item = Offer().itemData;
    ShowName(item, Offer().enchantLevel);
    SetText("lbl_itemvalue", item ? UIUtil::GetTradeItemOptionText(*item, Offer().enchantLevel) : "");
    SetText("lbl_price", UIUtil::GetTradePrice(Offer().price));
    Element<TradeItemOptions>("obj_options")->SetData(Offer());
    Element<TradeItemAppraisal>("obj_appraisal")->SetData(ShownItem());
}

void UICardTradeBuyItemConsume::Show(const ListData& data) {
    UICardTradeOffer::Show(data);
    ShowName(Offer().itemData, 0);
    // The first price is for the whole offer, the second for a single unit.
    SetText("lbl_price1", UIUtil::GetTradePrice(Offer().price));
    SetText("lbl_price2", UIUtil::GetTradeUnitPriceFormat(Offer().eachPrice, false));
}

}
