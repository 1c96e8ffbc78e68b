/*
 * Serves both levels of the category menu with one template, which remembers its category and
 * reports it when touched.
 */
#include "client/features/trade/UICardTradeMenu.h"

namespace vanta {

REGISTER_KIND(UICardTradeMenu, "UI/Trade/UICardTradeMenu.prefab");
REGISTER_KIND(UICardTradeMenuSub, "UI/Trade/UICardTradeMenuSub.prefab");

template <class Category>
void TradeCategoryCard<Category>::Init() {
    SetButtonClickHandler("btn_menu", [this] { onSelect(_category); });
}

template <class Category>
void TradeCategoryCard<Category>::SetData(Category category) {
    _category = category;
    ShowName(category);
}

// The template's methods are defined here and not in the header, so both variants must be
// instantiated here for other code to link.
template class TradeCategoryCard<eTradeGroup>;
template class TradeCategoryCard<eTradeSubGroup>;

void UICardTradeMenu::RefreshName(eTradeGroup open, eTradeSubGroup chosen) {
    // A card that is not open returns to its own name. The open one keeps its present text if no
    // sub-group is chosen.
    if (open != _category) return ShowName(_category);
    if (chosen != eTradeSubGroup::None) ShowName(chosen);
}

}
