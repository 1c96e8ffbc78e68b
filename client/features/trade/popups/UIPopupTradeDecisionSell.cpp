/*
 * Lets the player offer an item from the bag or renew an offer that has expired. Each Open leads
 * to its own SetItemData, which sets one of _item and _offer and clears the other; the rest of the
 * code tells the two cases apart by that. Changes of amount or price end in RefreshInfo, which
 * works out the price for each and the commission. OnClickOK checks the conditions and sends the
 * matching request.
 */
#include "client/features/trade/popups/UIPopupTradeDecisionSell.h"

#include <algorithm>

#include "client/core/CurrencyHelper.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/features/trade/TradeContents.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/cards/UICardItemSlot.h"
#include "client/ui/popups/UIKeyPadPopup.h"

namespace vanta {

REGISTER_KIND(UIPopupTradeDecisionSell, "UI/Trade/UIPopupTradeDecisionSell.prefab");

namespace {

constexpr int TooManyOffers = 327;

// Value1 is the lowest price that may be asked and Value2 the highest.
const ConstantConfig& PriceLimits() {
    return DataManager::Get<LoaderConstantConfig>().Expect("TradeSellMinMaxCash");
}

}

void UIPopupTradeDecisionSell::Open(const ItemPtr& item, const SC_TradeItemPriceCheck& prices) {
    UIManager::Instance().ShowUI<UIPopupTradeDecisionSell>([item, prices](UIPopupTradeDecisionSell& popup) {
        popup.SetPrices(prices);
        popup.SetItemData(item);
    });
}

void UIPopupTradeDecisionSell::Open(const TradeItemPtr& offer, const SC_TradeItemPriceCheck& prices) {
    UIManager::Instance().ShowUI<UIPopupTradeDecisionSell>([offer, prices](UIPopupTradeDecisionSell& popup) {
        popup.SetPrices(prices);
        popup.SetItemData(offer);
    });
}

void UIPopupTradeDecisionSell::Init() {
    TradeItemDetailPopup::Init();
    _commisionRate = DataManager::Get<LoaderConstantConfig>().Expect("TradeRegistrationCommissionRate").Value1;
    // How many are offered stands beside it.
    Element<UICardItemSlot>("icon")->UseFunctions(UICardItemSlot::StackText, false);
    SetCloseButton("btnClose");
    SetCloseButton("btnCancel", eUISoundType::cancelBtnClick);
    SetButtonClickHandler("btnOK", [this] { OnClickOK(); });
    _amount = Element<AmountPicker>("obj_amount");
    _amount->onChanged = [this] { RefreshInfo(); };
    SetButtonClickHandler("btn_sellprice", [this] { ShowKeyPadForPrice(); });
}

void UIPopupTradeDecisionSell::OnShow() {
    ListenWhileShown(InventoryManager::Instance().OnItemsChanged, [this] {
        // Renewing an offer does not depend on the bag, so changes there do not matter to it.
        if (!_item) return;
        // The hero may be drinking these potions.
        ItemPtr left = InventoryManager::Instance().GetItem(_item->serial);
        // With the stack gone there is nothing left to offer.
        if (!left) return Close();
        // Replaced before the refresh, since the upper limit of the picker reads the count from
        // _item.
        _item = left;
        _amount->Refresh();
    });
}

void UIPopupTradeDecisionSell::SetItemData(const ItemPtr& item) {
    _item = item;
    _offer = nullptr;
    _price = PriceLimits().Value1;
    _amount->least = 1;
    // Read anew at each call rather than fixed, so that the limit follows the stack when it
    // shrinks.
    _amount->most = [this] { return _item->count; };
    // Its details offer nothing to do with it, since it is not the one in the bag.
    auto shown = std::make_shared<InstanceItem>(item->itemId, item->count, item->enchantLevel, item->renewedId);
    shown->optionStatList = item->optionStatList;
    ShowItem(shown);
    // Comes last because a change of the picker leads to RefreshInfo, which reads _item and
    // _price.
    _amount->Reset();
}

void UIPopupTradeDecisionSell::SetItemData(const TradeItemPtr& offer) {
    _item = nullptr;
    _offer = offer;
    _price = offer->price;
    // The offer keeps its count, so that count is the least amount and no upper limit from the bag
    // is given.
    _amount->least = static_cast<int>(offer->count);
    _amount->most = nullptr;
    ShowItem(std::make_shared<InstanceItem>(*offer));
    _amount->Reset();
}

void UIPopupTradeDecisionSell::RefreshInfo() {
    SetActive("btn_sellprice", _item != nullptr);
    SetText("lbl_totalprice", UIUtil::GetTradePrice(_price));
    int count = _amount->Amount();
    // _price is for all of them together: 100 for 8 gives 12.5 each. A count below 1 gives 0
    // instead of a division by zero.
    double each = count < 1 ? 0 : static_cast<double>(_price) / count;
    SetText("lbl_price", UIUtil::GetTradeUnitPriceFormat(each, false));
    // At a rate of 5, a price of 200 costs 1000 gold. Having exactly that much is enough.
    bool canPay = CurrencyHelper::Currency().Gold >= GetCommission();
    SetText("lbl_registration_price", UIUtil::GetTradePrice(GetCommission()),
            canPay ? Color::FromBytes(149, 145, 137) : UIUtil::GetImpossibleColor());
}

void UIPopupTradeDecisionSell::ShowKeyPadForPrice() {
    UIKeyPadPopup::ShowPad({.title = Localization::Get("UI_Trade_SetPrice"),
                            .maxNumber = PriceLimits().Value2,
                            .fn = Guarded([this](int price) {
                                // The keypad limits only the upper end, so a lower entry is raised
                                // here: with a least price of 10, an entry of 3 becomes 10.
                                _price = std::max(price, PriceLimits().Value1);
                                RefreshInfo();
                            }),
                            .allowZero = false,
                            .isBackBlock = true});
}

// The commission is checked for renewals too. The list of offers must still be shorter than the
// limit: with a limit of 10, the player may go on with 9 in the list but not with 10.
bool UIPopupTradeDecisionSell::CanSell() const {
    UIManager& windows = UIManager::Instance();
    if (!windows.CheckOpen(eContentsType::Trade)) return false;
    if (CurrencyHelper::Currency().Gold < GetCommission()) {
        windows.ShowGoldReqPopup();
        return false;
    }
    int most = DataManager::Get<LoaderConstantConfig>().Expect("TradeSellRegisterMaxCount").Value1;
    if (std::ssize(TradeContents::Instance().LstSellItemInfo()) < most) return true;
    windows.ShowSystemMessage(TooManyOffers);
    return false;
}

void UIPopupTradeDecisionSell::OnClickOK() {
    // The popup stays open if a check fails, so the amount and price entered are not lost.
    if (!CanSell()) return;
    TradeContents& trade = TradeContents::Instance();
    if (_offer) {
        // True asks to offer it again instead of only withdrawing it.
        trade.ReqCacelTrade(_offer, true);
    } else if (InventoryManager::Instance().GetItem(_item->serial)) {
        // Sent only if the bag still holds the item with this serial; otherwise the popup just
        // closes. The price passed is the total, not the price for each.
        trade.ReqTradeSellItem(_item->itemId, _item->serial, _amount->Amount(), _price);
    }
    Close();
}

}
