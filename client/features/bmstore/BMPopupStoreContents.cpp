/*
 * Turns completed achievements into offers that last for a limited time. OnAchievementComplete
 * leads to Open, at once or when a window closes, and Open enters the offer's end in _endDates,
 * announces the change and may show the window. CloseOver, run by a timer and by each arrival of
 * sales counts, removes what has ended or sold out. The getters build their lists from _endDates,
 * so an offer is open exactly as long as it has an entry there.
 */
#include "client/features/bmstore/BMPopupStoreContents.h"

#include <algorithm>
#include <tuple>

#include "client/core/BlockContents.h"
#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/shop/LoaderBMStoreData.h"
#include "client/features/achievements/AchievementManager.h"
#include "client/features/bmstore/BMStoreContents.h"
#include "client/features/bmstore/UIPopupBMPopupStore.h"
#include "client/features/enchant/UIWindowEnchant.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"

namespace vanta {
namespace {

const ContentsManager::Registered<BMPopupStoreContents> bmPopupStoreContents;

const RowMap<int, PopUpStoreData>& Table() {
    return DataManager::Get<LoaderBMStoreData>().GetPopUpStoreDatas();
}

bool IsSoldOut(const PopUpStoreData& offer) {
    Row<BMStoreData> product = BMPopupStoreContents::ProductOf(offer);
    // An offer without a product in the table counts as sold out, so Open turns it away and
    // GetValidProducts meets no null row from it.
    return !product || BMStoreContents::Instance().IsSoldOut(*product);
}

}

void BMPopupStoreContents::OnCreate() {
    // Time alone raises no event, so the offers are checked each second.
    Scheduler().Add(1.0f, [this] { CloseOver(); }, EventTimeSchedule::Infinity);
    _salesCounts = BMStoreContents::Instance().OnSalesCounts.Subscribe([this] { CloseOver(); });
}

void BMPopupStoreContents::OnCleanup() {
    _endDates.Clear();
    // Offers that still wait are forgotten with their subscriptions, so a window that closes later
    // does not open them.
    _waiting.clear();
    ContentsBase::OnCleanup();
}

void BMPopupStoreContents::OnAchievementComplete(const AchievementPacket& achievement, bool show) {
    if (achievement.state != eAchievementState::Completed) return;
    // It would cover what the player is waiting for.
    UIManager& windows = UIManager::Instance();
    bool mustWait = windows.IsActiveUI<UIWindowEnchant>() || windows.IsUniqueUIAlreadyLoading<UIWindowEnchant>() ||
                    GamePets::Get().IsDrawShown();
    if (!mustWait) return Open(achievement, show);
    // The lambda keeps its own copy of the achievement, as the caller's packet may be gone when a
    // window closes.
    _waiting.push_back(windows.CloseUIEvent().Subscribe([this, achievement, show] { Open(achievement, show); }));
}

void BMPopupStoreContents::Open(const AchievementPacket& achievement, bool show) {
    Row<PopUpStoreData> offer;
    for (const auto& [id, row] : Table()) {
        if (!offer && row->AchievementID == achievement.achievementId) offer = row;
    }
    // A sales count that is not known reads as 0, so an offer may open here and be closed by
    // CloseOver once the real count arrives.
    if (!offer || IsSoldOut(*offer)) return;
    // Time runs from the completion, not from this call: completed at 12:00 with a Duration of
    // 3600 seconds, the offer ends at 13:00 even if it had to wait until 12:50.
    DateTime end = VantaCommon::AddTime(achievement.completeDate, TimeSpan::FromSeconds(offer->Duration));
    // The subscription in _waiting can call Open again for the same achievement; TryAdd turns that
    // away while the offer is open, so it is neither announced nor shown twice.
    if (end <= TroskUtil::ServerTime() || !_endDates.TryAdd(offer->ID, end)) return;
    OnOffersChanged();
    if (show) ShowPopupStore(offer->ID);
}

void BMPopupStoreContents::ShowPopupStore(int offerId) {
    UIManager& windows = UIManager::Instance();
    if (!BlockContents::Instance().IsOpen(eContentsType::BMStore)) return;
    if (!TutorialContents::Instance().HasPassedMinimumTutorial(MIN_TUTORIAL_ID_REQUIREMENT)) {
        return windows.ShowSystemMessageLocalized("SystemMessage_PopUpStore_Tutorial");
    }
    if (_endDates.Empty()) return windows.CloseUI<UIPopupBMPopupStore>();
    windows.ShowUI<UIPopupBMPopupStore>([offerId](UIPopupBMPopupStore& window) { window.SetItem(offerId); });
}

bool BMPopupStoreContents::ReqSalesCounts() const {
    return BMStoreContents::Instance().ReqSalesCountListForBMDatas(GetValidProducts());
}

void BMPopupStoreContents::SendConfirmInventoryLack() {
    if (AchievementManager::Instance().IsProceedingInventoryLack()) {
        NetworkManager::Instance().Send(CS_ConfirmInventoryLack());
    }
}

BMPopupStoreContents::Offers BMPopupStoreContents::GetValidData() const {
    Offers offers;
    for (const auto& [id, end] : _endDates) offers.push_back(Table()[id]);
    // The id decides between equal end dates, as this sort does not keep the order of equal
    // elements and the offers could otherwise change places between calls.
    std::ranges::sort(offers, {}, [this](Row<PopUpStoreData> offer) {
        return std::tuple(GetEndDateByPopUpStoreID(offer->ID), offer->ID);
    });
    return offers;
}

RowList<BMStoreData> BMPopupStoreContents::GetValidProducts() const {
    RowList<BMStoreData> products;
    for (Row<PopUpStoreData> offer : GetValidData()) products.push_back(ProductOf(*offer));
    return products;
}

Row<BMStoreData> BMPopupStoreContents::ProductOf(const PopUpStoreData& offer) {
    return DataManager::Get<LoaderBMStoreData>().GetBMStoreData(offer.BMStoreID);
}

DateTime BMPopupStoreContents::GetEndDateByPopUpStoreID(int offerId) const {
    const DateTime* end = _endDates.Find(offerId);
    return end ? *end : DateTime::Max();
}

void BMPopupStoreContents::CloseOver() {
    size_t before = _endDates.Size();
    for (const auto& [id, end] : _endDates) {
        if (end <= TroskUtil::ServerTime() || IsSoldOut(*Table()[id])) _endDates.Remove(id);
    }
    // Nothing is added above, so a different size means that something closed, and listeners hear
    // of it once however many offers went.
    if (_endDates.Size() != before) OnOffersChanged();
}

}
