#pragma once

#include <functional>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/shop/LoaderTradeData.h"
#include "client/ui/UIBase.h"

namespace vanta {

// A category of the buy menu. A touch on the one that is open asks for its offers anew.
template <class Category>
class TradeCategoryCard : public UICard {
public:
    std::function<void(Category)> onSelect;

    void SetData(Category category);
    void SetSelect(Category selected) { SetOpenMark(selected == _category); }
    void SetOpenMark(bool isOpen) { SetActive("obj_select", isOpen); }

protected:
    void Init() override;
    void ShowName(auto category) {
        SetText("lbl_menu", Localization::Get(DataManager::Get<LoaderTradeData>().GetTradeCategoryString(category)));
    }

    Category _category{};
};

class UICardTradeMenu : public TradeCategoryCard<eTradeGroup> {
public:
    // The open one can have the name of the sub-group that is chosen in it.
    void RefreshName(eTradeGroup open, eTradeSubGroup chosen);
};

class UICardTradeMenuSub : public TradeCategoryCard<eTradeSubGroup> {};

}
