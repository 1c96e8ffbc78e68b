/*
 * Draws the outcome of one purchase: the item and its price, then either the success mark or the
 * failure mark with a reason. ReasonOf turns the result code into the text key for that reason.
 */
#include "client/features/trade/UICardTradeBuyResult.h"

#include "client/core/text/Localization.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UICardTradeBuyResult, "UI/Trade/UICardTradeBuyResult.prefab");

namespace {

std::string_view ReasonOf(ePacketCommonResult result) {
    switch (result) {
        using enum ePacketCommonResult;
        case CanceledByBuyer:
            return "UI_Trade_Condition_CancelSale";
        case ExpiredItemSell:
            return "UI_Trade_FinishSale";
        case AlreadySelled:
            return "UI_Trade_Condition_BuyOthers";
        case CannotBuySelfTradeItem:
            return "UI_Trade_Condition_MyItem";
        // Success has no case of its own and ends up here as well, but Show deactivates obj_failed
        // then.
        default:
            return "구매 불가";
    }
}

}

void UICardTradeBuyResult::Show(const ListData& data) {
    const TradeBuyResult& bought = *data.Get<TradeBuyResult>();
    // Built from the packet for this call alone, to get the table row that the name needs.
    InstanceTradeItem item(bought.itemInfo);
    bool isDone = bought.result == ePacketCommonResult::Success;
    ShowIcon(std::make_shared<InstanceItem>(item));
    ShowName(item.itemData, item.enchantLevel);
    SetText("lbl_price", UIUtil::GetTradePrice(item.price));
    SetActive("obj_success", isDone);
    SetActive("obj_failed", !isDone);
    SetText("lbl_failed", Localization::Get(ReasonOf(bought.result)));
}

}
