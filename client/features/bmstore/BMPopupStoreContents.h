#pragma once

#include <vector>

#include "client/core/ContentsBase.h"
#include "client/data/Row.h"
#include "client/data/records/CashStore.h"
#include "client/protocol/Achievement.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

// The offers of the pop-up store: products that the player can buy for a while after certain achievements. The HUD's
// instance menu has a button for them.
class BMPopupStoreContents : public ContentsBase<BMPopupStoreContents> {
public:
    using Offers = RowList<PopUpStoreData>;

    static constexpr ContentsType Type = ContentsType::BMPopupStore;
    // The group of missions until which the window does not open.
    static constexpr int MIN_TUTORIAL_ID_REQUIREMENT = 1032;

    // One has come or gone.
    Event<> OnOffersChanged;

    // An achievement of the pop-up store has changed. With `show` the window opens for what it brings.
    void OnAchievementComplete(const AchievementPacket& achievement, bool show);
    // Opens the window, with that offer selected or, with 0, the first.
    void ShowPopupStore(int offerId);
    // True if it is known which of the open ones have been sold out. Else the server is asked, and those close.
    bool ReqSalesCounts() const;
    // The bag is full.
    static void SendConfirmInventoryLack();

    // Those that are open, the first to end before the others.
    Offers GetValidData() const;
    // Their products, in the same order.
    RowList<BMStoreData> GetValidProducts() const;
    static Row<BMStoreData> ProductOf(const PopUpStoreData& offer);
    // The largest date for one that is not open.
    DateTime GetEndDateByPopUpStoreID(int offerId) const;

protected:
    void OnCreate() override;
    void OnCleanup() override;

private:
    void Open(const AchievementPacket& achievement, bool show);
    // Those whose time is up, or whose product has been sold out.
    void CloseOver();

    // By the ids of the offers.
    OrderedMap<int, DateTime> _endDates;
    Subscription _salesCounts;
    // Offers that wait until another window closes.
    std::vector<Subscription> _waiting;
};

}
