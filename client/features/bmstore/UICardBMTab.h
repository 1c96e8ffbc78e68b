/*
 * Gives main and sub categories one tab that differs only in its enum, element keys and text keys.
 * Init connects the toggle once, and SetData may later change the category and the handler, which
 * the toggle reads only when it is switched.
 */
#pragma once

#include <functional>
#include <string_view>
#include <utility>

#include "client/core/text/Localization.h"
#include "client/protocol/enums/CashStore.h"
#include "client/ui/UIBase.h"

namespace vanta {

// The tab of a category of products.
template <class Category>
class UICardBMTab : public UICard {
public:
    Category MyCategory() const { return _myCategory; }
    void SetData(Category category, std::function<void(Category)> onSelect) {
        _myCategory = category;
        _onSelect = std::move(onSelect);
        // The enum's number completes the text key: a main category with the value 3 is named by
        // UI_BMStore_Category_Name3.
        SetText(_nameKey, Localization::Get(Format(_names, static_cast<int>(category))));
    }
    Ref<Toggle> GetToggle() { return Element<Toggle>(_toggleKey); }

protected:
    // The keys of its elements, and the text keys of the categories' names.
    UICardBMTab(std::string_view toggleKey, std::string_view nameKey, std::string_view names)
        : _toggleKey(toggleKey), _nameKey(nameKey), _names(names) {}

    void Init() override {
        SetToggleChangeHandler(_toggleKey, [this](bool isOn) {
            // Switching off is ignored, so a change of tabs reports only the new one. The handler
            // is empty until SetData has run.
            if (isOn && _onSelect) _onSelect(_myCategory);
        });
    }

private:
    // These views do not own their text, so a derived class must pass strings that outlive the
    // tab, such as literals.
    std::string_view _toggleKey;
    std::string_view _nameKey;
    std::string_view _names;
    Category _myCategory{};
    std::function<void(Category)> _onSelect;
};

class UICardBMCategory : public UICardBMTab<eStoreCategory> {
public:
    UICardBMCategory() : UICardBMTab("tab_category", "txt_Itemname", "UI_BMStore_Category_Name{0}") {}
};

class UICardBMSubCategory : public UICardBMTab<eStoreSubCategory> {
public:
    UICardBMSubCategory() : UICardBMTab("tab_subcategory", "txt_itemname", "UI_BMStore_SubCategory_Name{0}") {}
};

}
