/*
 * Fills the rows of the exchange's lists and keeps to the limit on bookmarks. UpdateItemData takes
 * the entry of a row and hands it to Show of the derived card, for which ShowName and SetBookMark
 * are helpers.
 */
#include "client/features/trade/TradeCardBase.h"

#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/features/trade/TradeContents.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"

namespace vanta {
namespace {

constexpr int TooManyBookmarks = 323;

}

void TradeCardBase::UpdateItemData(const ListData& data) {
    // A row without an entry is hidden, so Show can rely on data that isn't null.
    Object().SetActive(static_cast<bool>(data));
    if (data) Show(data);
}

void TradeCardBase::ShowName(Row<ItemData> item, int enchantLevel, std::string_view key) {
    SetText(key, UIUtil::GetItemName(CellOf(item, &ItemData::ItemName), enchantLevel, true, false),
            UIUtil::GetItemGradeColor(CellOf(item, &ItemData::ItemRank)));
}

void TradeCardBase::SetBookMark(std::string_view star, int itemId, bool isOn) {
    TradeContents& trade = TradeContents::Instance();
    int most = DataManager::Get<LoaderConstantConfig>().Expect("TradeBookMarkMaxCount").Value1;
    bool isFull = static_cast<int>(trade.GetBookMarkAllTradeItems().Size()) >= most;
    // Only a new bookmark can exceed the limit. Removing one passes even when the list is full.
    if (isOn && isFull && !trade.IsBookMarkItem(itemId)) {
        Element<Toggle>(star)->SetOnSilently(false);
        return UIManager::Instance().ShowSystemMessage(TooManyBookmarks);
    }
    trade.SetBookMark(itemId, isOn);
}

}
