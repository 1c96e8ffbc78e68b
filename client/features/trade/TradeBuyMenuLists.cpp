// What the buy menu lists at each of its steps.

#include <algorithm>
#include <iterator>
#include <set>
#include <tuple>

#include "client/core/item/InstanceItem.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemEnchantData.h"
#include "client/features/trade/TradeBuyMenu.h"
#include "client/features/trade/TradeContents.h"

namespace vanta {

void TradeBuyMenu::SetSortOrder(SortingOrder order) {
    _sortOrder = order;
    SetBuyList();
}

void TradeBuyMenu::SetBuyList() {
    ShowsOffers() ? ShowOffers() : ShowSummaries();
}

void TradeBuyMenu::ShowSummaries() {
    const TradeContents& trade = TradeContents::Instance();
    TradeSummaries entries;
    if (_step == MenuStep::ItemGroup) {
        // A reply for a category that the player has left doesn't match, and the list stays as it
        // is.
        if (!trade.HasSubGroupInfoOf(_group, _subGroup)) return;
        entries = trade.LstSubGroupInfo();
        SortByRank(entries);
        // Offered items come first, by rank. The rest of the category follows in the order of
        // LstAllItems, which OnReset has sorted by rank.
        std::ranges::copy(GetNotRegistItems(entries), std::back_inserter(entries));
    } else {
        if (!trade.HasEnchantInfoOf(*_summary)) return;
        entries = trade.LstEnchantInfo();
        std::ranges::stable_sort(entries, {}, [](const TradeSummaryPtr& level) { return level->enchantLevel; });
        std::ranges::copy(GetNotRegistEnchantedItems(entries), std::back_inserter(entries));
    }
    // Noted before the filter runs, so that Show can tell a filter that hides everything from a
    // list with nothing in it.
    bool hadAny = !entries.empty();
    // An entry of the item list stands for an item and not for one of its levels, so the enchant
    // test is left out there.
    _filter.Apply(entries, _step == MenuStep::ItemGroup ? TradeFilter::All & ~TradeFilter::Enchant : TradeFilter::All);
    Show(*_itemGroups, entries, hadAny);
}

bool TradeBuyMenu::IsOfCategory(const TradeSummaryPtr& item) const {
    // Items without trade data belong to no category.
    return item->tradeData && item->tradeData->IsOf(_group, _subGroup);
}

TradeSummaries TradeBuyMenu::GetNotRegistItems(const TradeSummaries& offered) const {
    std::set<int> ids;
    for (const TradeSummaryPtr& item : offered) ids.insert(item->itemId);
    auto isMissing = [&](const TradeSummaryPtr& item) { return IsOfCategory(item) && !ids.contains(item->itemId); };
    TradeSummaries missing;
    std::ranges::copy_if(TradeContents::Instance().LstAllItems(), std::back_inserter(missing), isMissing);
    return missing;
}

TradeSummaries TradeBuyMenu::GetNotRegistEnchantedItems(const TradeSummaries& offered) const {
    const auto& table = DataManager::Get<LoaderItemEnchantData>();
    int group = CellOf(_summary->itemData, &ItemData::EnchantGroup);
    // Without an enchant group there are no levels to add.
    if (group < 1) return {};
    int highest = table.GetItemEnchantMaxLevel(group);
    bool isBroken = InstanceItem(_summary->itemId, 1).IsBrokenItem();
    // Whatever is safe to reach cannot break.
    auto canBreak = [&](int level) {
        // A level can't break only if it and the next one are both marked. With a highest level of
        // 10 and marks up to 4, level 3 can't break, but 4 can, because 5 isn't marked. Level 0
        // and the highest never count as breakable.
        return level > 0 && level < highest &&
               !(CellOf(table.GetItemEnchantData(group, level), &ItemEnchantData::SafetyEnchant) &&
                 CellOf(table.GetItemEnchantData(group, level + 1), &ItemEnchantData::SafetyEnchant));
    };
    TradeSummaries missing;
    // Both ends are included: with a highest level of 3 and offers at 0 and 2, an unbroken item
    // gets 1 and 3. For a broken one the levels at which it can't break are skipped.
    for (int level = 0; level <= highest; ++level) {
        auto isLevel = [level](const TradeSummaryPtr& each) { return each->enchantLevel == level; };
        if (std::ranges::any_of(offered, isLevel) || (isBroken && !canBreak(level))) continue;
        missing.push_back(std::make_shared<InstanceTradeSummary>(_summary->itemId, level));
    }
    return missing;
}

void TradeBuyMenu::ShowOffers() {
    const TradeContents& trade = TradeContents::Instance();
    if (!trade.HasItemInfoOf(*_summary)) return;
    // A copy, so that filtering and sorting leave the list in TradeContents whole for the next
    // call with another filter.
    _offers = trade.LstItemInfo();
    bool hadAny = !_offers.empty();
    if (_step == MenuStep::Item) {
        _filter.Apply(_offers, TradeFilter::All);
        SortOffers(_offers, _sortOrder);
        Show(*_items, _offers, hadAny);
    } else {
        _filter.Apply(_offers, TradeFilter::Rank | TradeFilter::Name);
        // The unit price decides, then the smaller total: at 10 each, a lot priced 50 stands
        // before one priced 100.
        std::ranges::stable_sort(_offers, {}, [](const TradeItemPtr& offer) {
            return std::tuple(offer->eachPrice, offer->price, offer->count);
        });
        Show(*_consumables, _offers, hadAny);
    }
    // Has to come after _offers is final, since Selected reads it.
    ShowBasket();
}

// Defined here and not in the header, so its callers have to be in this file.
template <class Entries>
void TradeBuyMenu::Show(ReusableScrollRect& list, const Entries& entries, bool hadAny) {
    list.SetData(entries);
    list.MoveToScroll(0);
    SetActive("obj_empty", entries.empty());
    SetText("lbl_empty", Localization::Get(hadAny ? "UI_Trade_Filter_Notting" : "UI_Trade_NoneItem"));
}

}
