/*
 * Shows one suggested name as a card, hides the card when it has no data, and passes a copy of the
 * name to onSelect on a click.
 */
#include "client/features/trade/popups/UICardTradeSearch.h"

namespace vanta {

REGISTER_KIND(UICardTradeSearch, "UI/Trade/UICardTradeSearch.prefab");

void UICardTradeSearch::Init() {
    SetButtonClickHandler("btn_select", [this] { onSelect(AutocomplateObject(*_name.Get<AutocomplateObject>())); });
}

void UICardTradeSearch::UpdateItemData(const ListData& data) {
    _name = data;
    Object().SetActive(static_cast<bool>(data));
    if (data) SetText("lbl_name", data.Get<AutocomplateObject>()->name);
}

}
