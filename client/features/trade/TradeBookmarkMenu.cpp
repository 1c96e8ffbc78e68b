/*
 * Shows the bookmarked items as cards and keeps their last known prices. Open fills the list at
 * once from what TradeContents holds and then asks for new summaries, whose reply refills
 * LstBookMarkInfo; SetBookmarkList has to run again after that to bring them in. A touched card is
 * passed on through onOpen.
 */
#include "client/features/trade/TradeBookmarkMenu.h"

#include <algorithm>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/features/trade/TradeContents.h"
#include "client/features/trade/UICardTradeMainItem.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(TradeBookmarkMenu);

void TradeBookmarkMenu::Init() {
    _list = Element<ReusableScrollRect>("favoriteScrollView");
    _list->LoadBaseItem<UICardTradeMainItem>([this](UICardTradeMainItem& card) {
        card.onOpen = [this](const TradeSummaryPtr& bookmark) { onOpen(bookmark); };
    });
}

void TradeBookmarkMenu::Open() {
    SetBookmarkList();
    TradeContents::Instance().ReqTradeBookMarkSummaryInfo();
}

void TradeBookmarkMenu::SetBookmarkList() {
    const TradeContents& trade = TradeContents::Instance();
    TradeSummaries bookmarks;
    for (const auto& [itemId, bookmark] : trade.GetBookMarkAllTradeItems()) bookmarks.push_back(bookmark);
    std::ranges::stable_sort(bookmarks, {}, [](const TradeSummaryPtr& bookmark) { return bookmark->sortOrder; });
    for (const TradeSummaryPtr& bookmark : bookmarks) {
        auto isSame = [&](const TradeSummaryPtr& offered) { return offered->itemId == bookmark->itemId; };
        auto* offered = FindIf(trade.LstBookMarkInfo(), isSame);
        if (!offered) continue;
        // The pointers are shared with TradeContents, so these values outlast this call. An item
        // that the last reply doesn't name skips them and keeps its earlier ones.
        bookmark->count = (*offered)->count;
        bookmark->minPrice = (*offered)->minPrice;
    }
    _list->SetData(bookmarks);
    _list->MoveToScroll(0);
    SetActive("obj_favoriteempty", bookmarks.empty());
    int most = DataManager::Get<LoaderConstantConfig>().Expect("TradeBookMarkMaxCount").Value1;
    SetText("lbl_bookmarkTextGuide", Localization::Format("UI_Trade_BookMarkRegistration", bookmarks.size(), most));
}

}
