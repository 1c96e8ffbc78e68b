/*
 * Draws one of the player's own offers and gives it the buttons that fit its state. Cancelling,
 * retrieving and collecting are handled from here, while registering again and checking prices go
 * to the menu through callbacks.
 */
#include "client/features/trade/UICardTradeSell.h"

#include "client/features/trade/TradeContents.h"
#include "client/features/trade/TradeCountdown.h"
#include "client/features/trade/TradeItemMarks.h"
#include "client/features/trade/popups/UIPopupItemConfirm.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UICardTradeSell, "UI/Trade/UICardTradeSell.prefab");

void UICardTradeSell::Init() {
    TradeCardBase::Init();
    // Both buttons lead to the same popup, one while the offer is being prepared and one while it
    // is selling.
    for (const char* key : {"btn_prepare", "btn_sellcancel"}) {
        SetButtonClickHandler(key, [this] { UIPopupItemConfirm::Open(_offer); });
    }
    SetButtonClickHandler("btn_retrieve", [this] { TradeContents::Instance().ReqCacelTrade(_offer, false); });
    SetButtonClickHandler("btn_calculation", [this] { TradeContents::Instance().ReqTradeAccounts(_offer->idx); });
    SetButtonClickHandler("btn_reregistration", [this] { onReRegistration(TradeItemPtr(_offer)); });
    SetButtonClickHandler("btnDetail", [this] { onCheckPrice(TradeItemPtr(_offer)); });
}

void UICardTradeSell::Show(const ListData& data) {
    _offer = data.Shared<InstanceTradeItem>();
    Row<ItemData> item = _offer->itemData;
    ShowIcon(std::make_shared<InstanceItem>(*_offer));
    ShowName(item, _offer->enchantLevel);
    Element<TradeItemClasses>("obj_classgroup")->SetData(item);
    Element<TradeItemOptions>("obj_options")->SetData(*_offer);
    Element<TradeItemAppraisal>("obj_appraisal")->SetData(ShownItem());
    SetText("lbl_option", item ? UIUtil::GetTradeItemOptionText(*item) : "");
    SetText("lbl_cost", UIUtil::GetTradePrice(_offer->price));
    // The unit price is shown only for an item that the table knows and that is not equipment.
    SetActive("obj_EachPrice", item && !UIUtil::IsEquipedCategoryItem(item));
    SetText("lbl_price2", UIUtil::GetTradeUnitPriceFormat(_offer->eachPrice, false));
    ShowState();
}

void UICardTradeSell::ShowState() {
    using enum eTradeItemState;
    auto state = _offer->State();
    // Every group is set on each call, on or off, because a card can be reused for an offer in
    // another state. An expired offer, for example, shows retrieval and registering again, and
    // hides the rest.
    SetActive("btn_prepare", state == Register || state == RegisterWait);
    for (const char* key : {"obj_sellcancel", "btn_sellcancel"}) SetActive(key, state == Selling);
    for (const char* key : {"obj_sellfail", "btn_retrieve", "btn_reregistration"}) SetActive(key, state == Expired);
    for (const char* key : {"obj_sold", "btn_calculation"}) SetActive(key, state == Selled);
    // One collection at a time: the button stays visible on a sold offer but cannot be pressed
    // while another is running.
    UIUtil::Interactable(Element<Button>("btn_calculation"), !TradeContents::Instance().IsCollecting());
    // The countdown is started only for an offer that is selling, the state in which the cancel
    // block is shown.
    if (state == Selling) Element<TradeCountdown>("lbl_sellcanceltime")->Start(_offer->expireTime);
}

}
