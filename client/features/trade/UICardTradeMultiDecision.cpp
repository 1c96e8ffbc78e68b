/*
 * Draws one offer of a purchase of several and reports selection and removal; which one is
 * selected is asked through isSelected.
 */
#include "client/features/trade/UICardTradeMultiDecision.h"

#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UICardTradeMultiDecision, "UI/Trade/UICardTradeMultiDecision.prefab");

void UICardTradeMultiDecision::Init() {
    TradeCardBase::Init();
    SetButtonClickHandler("btnSelect", [this] { onSelect(TradeItemPtr(_offer)); });
    SetButtonClickHandler("btnDelete", [this] { onDelete(TradeItemPtr(_offer)); });
}

void UICardTradeMultiDecision::Show(const ListData& data) {
    _offer = data.Shared<InstanceTradeItem>();
    ShowIcon(std::make_shared<InstanceItem>(*_offer));
    SetText("lbl_price", UIUtil::GetTradePrice(_offer->price));
    // This calls isSelected as soon as there is an offer, so the callback must be set before the
    // first Show.
    ShowMark();
}

}
