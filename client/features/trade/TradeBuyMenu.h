#pragma once

#include <functional>
#include <optional>

#include "client/features/trade/TradeFilter.h"
#include "client/features/trade/TradeItems.h"
#include "client/features/trade/UICardTradeMenu.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/CachedCards.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "client/ui/widgets/ClassDropdown.h"

namespace vanta {

// What others offer. The player goes from a category to an item, for equipment on to one of its enchant levels, and
// from there to the single offers. Items that nobody offers are listed as well. Ticked offers lie in the basket.
class TradeBuyMenu : public UICard {
public:
    // At its first category.
    void Open();
    // On a bookmarked item.
    void OpenOn(const TradeSummaryPtr& bookmark);
    // On an item that the player has come from another window for.
    void SearchFor(int itemId);
    // Opens the second category, and an item in it.
    void SelectMainItem(const TradeSummaryPtr& item);
    // Of the equipment on offer. At first the cheapest comes first.
    void SetSortOrder(SortingOrder order);

    // What the last reply has brought, for the step that is open.
    void SetBuyList();

protected:
    void Init() override;
    void OnShow() override;

private:
    void BindButtons();
    void BindLists();

    // Categories.

    void ShowGroups();
    void ChooseGroup(eTradeGroup group);
    void ChooseSubGroup(eTradeSubGroup subGroup);
    // The first of them is chosen.
    void OpenGroup(eTradeGroup group);
    void MarkCategories();

    // Steps.

    bool ShowsOffers() const { return _step == MenuStep::Item || _step == MenuStep::ItemConsume; }
    void SetStep(MenuStep step, TradeSummaryPtr summary);
    void OnClickItemGroupCard(const TradeSummaryPtr& summary);
    void OnClickPreStep();
    void GoBack();
    // Requests what the step shows.
    void Request();

    // The class that the character has, unless it would hide this item.
    void ResetClass(Row<ItemData> shown = {});
    void OnClickSearchOption();
    void OnClickSearchName();
    void OnSearchNameResult(std::vector<AutocomplateObject> names, std::string text);

    // The lists of the steps (TradeBuyMenuLists.cpp).

    void ShowSummaries();
    bool IsOfCategory(const TradeSummaryPtr& item) const;
    // What nobody offers of the category, or of the item's enchant levels.
    TradeSummaries GetNotRegistItems(const TradeSummaries& offered) const;
    TradeSummaries GetNotRegistEnchantedItems(const TradeSummaries& offered) const;
    void ShowOffers();
    template <class Entries>
    void Show(ReusableScrollRect& list, const Entries& entries, bool hadAny);

    // Buying (TradeBuyMenuBasket.cpp).

    // What the player wants to buy, as of now.
    using Wanted = std::function<TradeItems()>;

    // Of the offers in sight, those in the basket.
    TradeItems Selected() const;
    // That one alone, while it is in sight.
    Wanted Single(const TradeItemPtr& offer) const;
    void ShowBasket();
    void OnClickAutoSelect();
    // What the first of them has cost lately is shown with the question whether to buy them.
    void CheckPrices(const Wanted& wanted, bool isBasket = false);
    void Offer(const TradeItems& items, bool isBasket, const SC_TradeItemPriceCheck& prices);

    eTradeGroup _group = eTradeGroup::All;
    eTradeSubGroup _subGroup = eTradeSubGroup::All;
    std::optional<CachedCards<UICardTradeMenu>> _groups;
    std::optional<CachedCards<UICardTradeMenuSub>> _subGroups;

    MenuStep _step = MenuStep::ItemGroup;
    // Whose enchant levels or offers are shown.
    TradeSummaryPtr _summary;
    TradeFilter _filter;

    Ref<ReusableScrollRect> _itemGroups;
    Ref<ReusableScrollRect> _items;
    Ref<ReusableScrollRect> _consumables;
    // The offers in sight, in their order.
    TradeItems _offers;
    SortingOrder _sortOrder = SortingOrder::IncPrice;
    std::optional<ClassDropdown> _classes;
};

}
