/*
 * Draws one bookmarked item and opens it through onOpen. The icon and the button around it do the
 * same thing, while btnDetail shows the item's details instead. The toggle reflects the bookmarks
 * that TradeContents holds.
 */
#include "client/features/trade/UICardTradeMainItem.h"

#include "client/features/trade/TradeContents.h"
#include "client/features/trade/TradeItemMarks.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UICardTradeMainItem, "UI/Trade/UICardTradeMainItem.prefab");

void UICardTradeMainItem::Init() {
    UICardItemSlot& icon = *Element<UICardItemSlot>("icon");
    icon.SetUp(TRADE_ITEM_ATTR);
    icon.UseFunctions(UICardItemSlot::Usable, true);
    // The slot's normal use is replaced, so a touch on the icon opens the bookmark and does not
    // use the item. The check accepts everything, as the character need not be able to use an item
    // to look at its offers.
    icon.OverrideUseFunction([this](const auto&) { OnClickItem(); }, {});
    icon.OverrideCanUseCheckFunction([](const InstanceItem&) { return true; });
    SetButtonClickHandler("btnItem", [this] { OnClickItem(); });
    SetButtonClickHandler("btnDetail", [this] { OnDetailItemPopup(); });
    SetToggleChangeHandler("toggle_favorite",
                           [this](bool isOn) { SetBookMark("toggle_favorite", _bookmark->itemId, isOn); });
}

void UICardTradeMainItem::Show(const ListData& data) {
    _bookmark = data.Shared<InstanceTradeSummary>();
    Row<ItemData> item = _bookmark->itemData;
    // Made with a count of 1 from the itemId alone, as no particular offer is meant.
    ShowIcon(std::make_shared<InstanceItem>(_bookmark->itemId, 1));
    ShowName(item, _bookmark->enchantLevel, "lbl_itemName");
    Element<TradeItemClasses>("obj_classgroup")->SetData(item);
    SetText("lbl_option", item ? UIUtil::GetTradeItemOptionText(*item) : "");
    SetText("lbl_price", UIUtil::GetTradePriceFormatF2(_bookmark->minPrice));
    // Set silently, so that drawing the card does not run the handler that changes the bookmark.
    Element<Toggle>("toggle_favorite")->SetOnSilently(TradeContents::Instance().IsBookMarkItem(_bookmark->itemId));
}

void UICardTradeMainItem::OnDetailItemPopup() {
    GameInventory::Get().ShowItemDetail(Element<UICardItemSlot>("icon")->Item(),
                                        {.posType = ItemDetailRequest::PosType::Center});
}

}
