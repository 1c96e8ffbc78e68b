/*
 * Draws one summary line of the buy menu and reports a touch on it through onSelect. Lines without
 * offers are drawn too, but disabled and with zeros.
 */
#include "client/features/trade/UICardTradeBuyItemGroups.h"

#include "client/core/text/Localization.h"
#include "client/features/trade/TradeContents.h"
#include "client/features/trade/TradeItemMarks.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UICardTradeBuyItemGroups, "UI/Trade/UICardTradeBuyItemGroups.prefab");

void UICardTradeBuyItemGroups::Init() {
    Element<UICardItemSlot>("icon")->SetUp(TRADE_ITEM_ATTR);
    SetButtonClickHandler("btnSelect", [this] { onSelect(TradeSummaryPtr(_summary)); });
    SetToggleChangeHandler("tgl_bookmark", [this](bool isOn) { SetBookMark("tgl_bookmark", _summary->itemId, isOn); });
}

void UICardTradeBuyItemGroups::Show(const ListData& data) {
    _summary = data.Shared<InstanceTradeSummary>();
    Row<ItemData> item = _summary->itemData;
    // The icon stands for the item in general, so its count is 1; the number of offers goes into
    // lbl_count.
    ShowIcon(std::make_shared<InstanceItem>(_summary->itemId, 1, _summary->enchantLevel));
    ShowName(item, _summary->enchantLevel);
    Element<TradeItemClasses>("obj_classgroup")->SetData(item);
    SetText("lbl_option", item ? UIUtil::GetTradeItemOptionText(*item, _summary->enchantLevel) : "");
    // Bookmarks go by itemId alone, so the toggle appears for whole items, with or without offers,
    // and not in the lists of enchant levels.
    SetActive("tgl_bookmark", _summary->step == MenuStep::None_ItemGroup || _summary->step == MenuStep::ItemGroup);
    Element<Toggle>("tgl_bookmark")->SetOnSilently(TradeContents::Instance().IsBookMarkItem(_summary->itemId));
    bool hasOffers = _summary->HasOffers();
    // The summary's own price and count are used only if its step says that there are offers;
    // otherwise both read 0.
    SetText("lbl_price", hasOffers ? UIUtil::GetTradePriceFormatF2(_summary->minPrice) : "0");
    SetText("lbl_count", Localization::Format("UI_CountUnit_1", hasOffers ? _summary->count : 0));
    SetActive("obj_disable", !hasOffers);
}

}
