/*
 * Shows a list of trade items with their total price and buys what is left in it on OK. Init wires
 * the cards' callbacks first, then SetItemData fills the popup. Cards hold no selection of their
 * own: they ask whether their item is the one in _selected, so a change of selection must store
 * the item before it redraws the marks. Removing a card shows the list and the total again.
 */
#include "client/features/trade/popups/UIPopupTradeMultiDecision.h"

#include <algorithm>
#include <utility>

#include "client/core/item/InstanceItem.h"
#include "client/core/text/Localization.h"
#include "client/features/trade/TradeContents.h"
#include "client/features/trade/UICardTradeMultiDecision.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(UIPopupTradeMultiDecision, "UI/Trade/UIPopupTradeMultiDecision.prefab");

std::string UIPopupTradeMultiDecision::BuyAllText(int count) {
    std::string text = Localization::Format("UI_Trade_BuyAll", count);
    // The whole text is stripped of digits, so "Buy 0" turns into "Buy " and its space stays.
    if (count == 0) std::erase_if(text, [](char letter) { return letter >= '0' && letter <= '9'; });
    return text;
}

void UIPopupTradeMultiDecision::Init() {
    TradeItemDetailPopup::Init();
    _list = Element<ReusableScrollRect>("itemScrollview");
    _list->LoadBaseItem<UICardTradeMultiDecision>([this](UICardTradeMultiDecision& card) {
        card.onSelect = [this](const TradeItemPtr& item) { OnClickCard(item); };
        card.onDelete = [this](const TradeItemPtr& item) { OnDeleteCard(item); };
        card.isSelected = [this](const TradeItemPtr& item) { return item == _selected; };
    });
    SetCloseButton("btnClose");
    SetCloseButton("btnCancel", eUISoundType::cancelBtnClick);
    // The list is read at the click, so items deleted before it are not bought.
    SetButtonClickHandler("btnOK", [this] { Buy(_items); });
}

void UIPopupTradeMultiDecision::SetItemData(const TradeItems& items, bool isBasket,
                                            const SC_TradeItemPriceCheck& prices) {
    _items = items;
    _isBasket = isBasket;
    SetPrices(prices);
    // The items must not be empty, since the first one becomes the selection without a check.
    _selected = items.front();
    ShowItem(std::make_shared<InstanceItem>(*_selected));
    ShowList();
}

void UIPopupTradeMultiDecision::ShowList() {
    _list->SetData(_items);
    SetActive("obj_basket", _isBasket);
    SetText("lbl_basket_count", std::to_string(_items.size()));
    ShowBuyPrice(*this, Sum(_items, [](const TradeItemPtr& item) { return item->price; }));
    // For a basket 0 is passed, which leaves the number off the button; the count has its own
    // label there.
    SetText("txt_buyall", BuyAllText(_isBasket ? 0 : static_cast<int>(_items.size())));
}

void UIPopupTradeMultiDecision::Select(const TradeItemPtr& item) {
    TradeItemPtr last = std::exchange(_selected, item);
    for (const auto& card : _list->reusableContent().GetSlotObjectList<UICardTradeMultiDecision>()) card->ShowMark();
    if (!_isBasket) return;
    ShowItem(std::make_shared<InstanceItem>(*item));
    // The reply may never come.
    if (KeyOf(*item) != KeyOf(*last)) SetPrices({});
    TradeContents::Instance().ReqTradeItemInfo(item->itemId, item->enchantLevel,
                                               Guarded([this, item](const SC_TradeItemPriceCheck& prices) {
                                                   // Replies can arrive after the player has moved on.
                                                   // If A is touched and then B, A's prices are dropped
                                                   // unless both share a key.
                                                   if (KeyOf(*item) == KeyOf(*_selected)) SetPrices(prices);
                                               }));
}

void UIPopupTradeMultiDecision::OnClickCard(const TradeItemPtr& item) {
    if (item != _selected) Select(item);
}

void UIPopupTradeMultiDecision::OnDeleteCard(const TradeItemPtr& item) {
    auto found = std::ranges::find(_items, item);
    if (found == _items.end()) return;
    found = _items.erase(found);
    TradeContents::Instance().RemoveFromBasket(item->serial);
    // An empty list has no total and no item to select, so the popup closes before either is
    // needed.
    if (_items.empty()) return Close();
    ShowList();
    if (item == _selected) Select(found == _items.end() ? _items.back() : *found);
}

}
