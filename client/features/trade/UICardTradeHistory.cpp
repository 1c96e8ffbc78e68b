/*
 * Draws one past trade, with the full price and the balance left after commission. Purchases and
 * sales share the card and differ in which blocks are active.
 */
#include "client/features/trade/UICardTradeHistory.h"

#include "client/core/text/Localization.h"
#include "client/features/trade/TradeItemMarks.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UICardTradeHistory, "UI/Trade/UICardTradeHistory.prefab");

void UICardTradeHistory::Show(const ListData& data) {
    const InstanceTradeItem& entry = *data.Get<InstanceTradeItem>();
    Row<ItemData> item = entry.itemData;
    bool isSale = entry.menu == eTradeMenu::Sell;
    // Equipment has no price per unit, and an item without a table row is treated the same way.
    bool hasEachPrice = item && !UIUtil::IsEquipedCategoryItem(item);
    ShowIcon(std::make_shared<InstanceItem>(entry));
    ShowName(item, entry.enchantLevel);
    Element<TradeItemClasses>("obj_classgroup")->SetData(item);
    Element<TradeItemAppraisal>("obj_appraisal")->SetData(ShownItem());
    SetText("lbl_option", item ? UIUtil::GetTradeItemOptionText(*item) : "");
    std::string date;
    entry.selledTime.AppendTo(date, Localization::Get("UI_Featured_Trade_Period"));
    SetText("lbl_value3", date);
    SetActive("obj_buy", !isSale);
    SetActive("obj_sell", isSale);
    SetActive("obj_balanceAccounts", isSale);
    SetActive("obj_originEachPrice", hasEachPrice);
    SetActive("obj_balanceEachPrice", hasEachPrice);
    // A price of 1000 with a commission of 50 leaves 950; for a count of 4 that is 237.5 each.
    int32_t balance = entry.price - entry.commisionPrice;
    SetText("lbl_originAccounts_price", UIUtil::GetTradePrice(entry.price));
    SetText("lbl_balanceAccounts_price", UIUtil::GetTradePrice(balance));
    if (!hasEachPrice) return;
    // A count of zero or less is taken as 1, so the division below is always defined. The double
    // keeps the fraction.
    double count = entry.count > 0 ? static_cast<double>(entry.count) : 1;
    SetText("lbl_originAccounts_eachPrice", UIUtil::GetTradeUnitPriceFormat(entry.eachPrice, false));
    SetText("lbl_balanceAccounts_eachPrice", UIUtil::GetTradeUnitPriceFormat(balance / count, false));
}

}
