/*
 * Shows the purchases and sales that TradeContents holds as one merged list. Opening it lists what
 * is already there and then asks the server again, with a waiting sign for as long as there is
 * nothing to show. A change of the filter rebuilds the list from the same data, without a request.
 */
#include "client/features/trade/TradeHistoryMenu.h"

#include <algorithm>
#include <tuple>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/features/trade/TradeContents.h"
#include "client/features/trade/UICardTradeHistory.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/widgets/WaitingSign.h"

namespace vanta {

REGISTER_KIND(TradeHistoryMenu);

void TradeHistoryMenu::Init() {
    _list = Element<ReusableScrollRect>("historyScrolView");
    _list->LoadBaseItem<UICardTradeHistory>();
    _filter = Element<Dropdown>("obj_fillter");
    _filter->SetEntries({Localization::Get("TradeCategoryName_2"), Localization::Get("UI_Trade_TapMenu_Sell"),
                         Localization::Get("UI_Trade_TapMenu_buy")});
    _filter->Changed.Add([this](int) {
        // While the sign turns, nothing is known that could be listed.
        if (!Element("historyWaiting")->IsActiveSelf()) SetShowAccountHistoryList();
    });
}

void TradeHistoryMenu::Open() {
    _filter->SetValueSilently(static_cast<int>(eAccountGroup::All));
    RedDotManager::Instance().RemoveTrade(RedDotManager::TradeMenuType::Account);
    TradeContents& trade = TradeContents::Instance();
    // What has been told before. Whether there is nothing at all only the reply will tell.
    bool isKnown = !trade.LstBuyHistoryItemInfo().empty() || !trade.LstSellHistoryItemInfo().empty();
    if (isKnown) SetShowAccountHistoryList();
    AwaitedReply reply = trade.ReqTradeHistoryList();
    // The sign ends with the first of these: entries in the list, the notice that there are none,
    // or a reply no longer awaited.
    Element<WaitingSign>("historyWaiting")->ShowWhile([this, reply] {
        bool isBlank = _list->GetDataList().empty() && !Element("obj_noitemnotice")->IsActiveSelf();
        return isBlank && reply.IsAwaited();
    });
}

void TradeHistoryMenu::SetShowAccountHistoryList() {
    const TradeContents& trade = TradeContents::Instance();
    auto group = static_cast<eAccountGroup>(_filter->Value());
    TradeItems entries;
    // All passes both tests, so the sales are appended to the purchases.
    if (group != eAccountGroup::Sell) entries = trade.LstBuyHistoryItemInfo();
    if (group != eAccountGroup::Buy) {
        entries.insert(entries.end(), trade.LstSellHistoryItemInfo().begin(), trade.LstSellHistoryItemInfo().end());
    }
    // At equal times the higher rank comes first; if that is equal too, the stable sort keeps
    // purchases ahead of sales.
    std::ranges::stable_sort(entries, std::greater(), [](const TradeItemPtr& entry) {
        return std::tuple(entry->selledTime, CellOf(entry->itemData, &ItemData::ItemRank));
    });
    // Cut only after sorting, so that the oldest go. The limit is for the merged list: at 50, 40
    // purchases and 30 sales leave the latest 50.
    size_t most = DataManager::Get<LoaderConstantConfig>().Expect("TradeSellHistoryMaxCount").Value1;
    if (entries.size() > most) entries.resize(most);
    _list->SetData(entries);
    _list->MoveToScroll(0);
    SetActive("obj_noitemnotice", entries.empty());
}

}
