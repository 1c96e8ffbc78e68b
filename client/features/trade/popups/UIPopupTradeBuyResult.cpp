/*
 * Checks whether the player can buy, sends the request and reveals the results one by one. Buy
 * opens the popup and hands the awaited reply to Await, which shows a waiting sign. The results
 * come through the OnBuyResult listener or directly through SetData, which sorts them and starts
 * Reveal. If the awaited reply is lost, the popup closes instead.
 */
#include "client/features/trade/popups/UIPopupTradeBuyResult.h"

#include <algorithm>
#include <utility>

#include "client/core/Waiters.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/trade/TradeContents.h"
#include "client/features/trade/UICardTradeBuyResult.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/WaitingSign.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(UIPopupTradeBuyResult, "UI/Trade/UIPopupTradeBuyResult.prefab");

namespace {

constexpr int BagIsFull = 310;

bool IsBought(const TradeBuyResult& result) {
    return result.result == ePacketCommonResult::Success;
}

std::string SuccessText(int64_t count) {
    return Localization::Format("UI_Trade_BuySuccessCount", count);
}

std::string FailText(int64_t count) {
    return Localization::Format("UI_Trade_BuyFailCount", count);
}

int64_t PriceOf(const TradeItems& items) {
    return Sum(items, [](const TradeItemPtr& item) { return item->price; });
}

}

bool UIPopupTradeBuyResult::Buy(const TradeItems& items, std::function<void()> onShown) {
    if (!CanBuy(items)) return false;
    UIManager::Instance().ShowUI<UIPopupTradeBuyResult>(
        [items, onShown = std::move(onShown)](UIPopupTradeBuyResult& popup) {
            popup.Await(TradeContents::Instance().ReqTradeBuyItem(items));
            // Runs after the request has been made and while this popup is being shown, so the
            // caller can close its own popup from here.
            onShown();
        });
    return true;
}

// Checks in turn that the exchange is open, that there is something to buy, that the bag has room
// and that the diamonds suffice. The first check that fails ends it, so the player is told of one
// obstacle at a time.
bool UIPopupTradeBuyResult::CanBuy(const TradeItems& items) {
    UIManager& windows = UIManager::Instance();
    if (!windows.CheckOpen(eContentsType::Trade) || items.empty()) return false;
    // Several of them need a slot more than they are.
    int64_t needed = items.size() == 1 ? 1 : std::ssize(items) + 1;
    // One item needs 1 free slot, while three need 4.
    if (InventoryManager::Instance().GetEmptySlotCount() < needed) {
        windows.ShowSystemMessage(BagIsFull);
        return false;
    }
    if (UIUtil::CheckBalance(ePriceType::Diamond, PriceOf(items))) return true;
    windows.ShowCashReqPopup(PriceOf(items));
    return false;
}

void UIPopupTradeBuyResult::Init() {
    _list = Element<ReusableScrollRect>("scrollview");
    _list->LoadBaseItem<UICardTradeBuyResult>();
    // There is nothing to count until results arrive; SetData brings both lines back.
    SetActive("lbl_success", false);
    SetActive("lbl_fail", false);
    SetCloseButton("btnClose");
}

void UIPopupTradeBuyResult::OnShow() {
    ListenWhileShown(TradeContents::Instance().OnBuyResult,
                     [this](const std::vector<TradeBuyResult>& results, const HiddenOutcome& outcome) {
                         SetData(results, outcome);
                     });
    // What has been bought is in the bag.
    ListenWhileShown(NetworkManager::Instance().OnReplyLost, [this] {
        // The lost reply may belong to another request, so the popup closes only if its own has
        // ended.
        if (_reply.HasEnded()) Close();
    });
}

void UIPopupTradeBuyResult::Await(AwaitedReply reply) {
    _reply = std::move(reply);
    Element<WaitingSign>("waiting")->ShowWhile([this] { return _reply.IsAwaited(); });
}

void UIPopupTradeBuyResult::SetData(std::vector<TradeBuyResult> results, HiddenOutcome outcome) {
    // Without results there is nothing to reveal, and the popup would stay open with an empty
    // list.
    if (results.empty()) return Close();
    // Nothing is awaited any more, so the waiting sign has no reason to stay.
    _reply = {};
    SortBuyResultItems(results);
    SetActive("lbl_success", true);
    SetActive("lbl_fail", true);
    StartRoutine(_revealing, Reveal(std::move(results), std::move(outcome)));
}

void UIPopupTradeBuyResult::SortBuyResultItems(std::vector<TradeBuyResult>& results) {
    // Sorts from high to low, with failures at -1 behind ranks of 0 and up. Ranks 2 and 4 with a
    // failure between them come out as 4, 2, failure. Being stable, the sort keeps equal ranks in
    // the order of the reply.
    std::ranges::stable_sort(results, std::greater(), [](const TradeBuyResult& result) {
        Row<ItemData> item = DataManager::Get<LoaderItemData>().GetItemData(result.itemInfo.itemId);
        return IsBought(result) ? static_cast<int>(CellOf(item, &ItemData::ItemRank)) : -1;
    });
}

// Says nothing if all have worked, and so also nothing for an empty list. With 3 of 5 bought, the
// message counts 3 successes and 2 failures.
void UIPopupTradeBuyResult::TellOfFailures(const std::vector<TradeBuyResult>& results) {
    auto bought = std::ranges::count_if(results, IsBought);
    if (bought == std::ssize(results)) return;
    UIManager::Instance().ShowSystemMessage(SuccessText(bought) + ", " + FailText(std::ssize(results) - bought));
}

// Takes its arguments by value, because the routine goes on after its caller has returned and
// references would be left dangling.
Routine UIPopupTradeBuyResult::Reveal(std::vector<TradeBuyResult> results, HiddenOutcome outcome) {
    _list->SetData(TradeItems());
    int bought = 0;
    int failed = 0;
    for (const TradeBuyResult& result : results) {
        _list->AddData(ListData(result));
        ++(IsBought(result) ? bought : failed);
        SetText("lbl_success", SuccessText(bought));
        SetText("lbl_fail", FailText(failed));
        // Reports the outcome as seen once the last result is in the list, before the final wait.
        // If the routine is stopped earlier, this line is not reached.
        if (bought + failed == std::ssize(results)) outcome.OnSeen();
        co_await Waiters::Seconds(1);
    }
}

}
