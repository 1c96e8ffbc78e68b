#pragma once

#include <functional>

#include "client/features/trade/TradeItems.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

// The bookmarks, in the order in which they were added, with what each item cost when it was last offered.
class TradeBookmarkMenu : public UICard {
public:
    // The player wants to see the offers of one.
    std::function<void(const TradeSummaryPtr&)> onOpen;

    void Open();
    void SetBookmarkList();

protected:
    void Init() override;

private:
    Ref<ReusableScrollRect> _list;
};

}
