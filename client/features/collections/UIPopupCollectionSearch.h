#pragma once

#include "client/features/trade/popups/UIPopupTradeSearch.h"

namespace vanta {

// Finds collections by the names of the items that they need.
class UIPopupCollectionSearch : public UIPopupTradeSearch {
protected:
    void CheckText() override;
    // Unlike at the exchange, the button still has to be pushed.
    void OnSelectItemCard(const AutocomplateObject& name) override { Choose(name); }
    void OnBtnSearch() override;
};

}
