#pragma once

#include "client/data/Row.h"
#include "client/protocol/enums/Crafting.h"
#include "client/ui/cards/UICardCategory.h"

namespace vanta {

struct CraftingCategory;

// A menu of a tab.
class UICardCraftCategory : public UICardCategory {
public:
    eMainCategoryMenu Tag() const { return _tag; }
    void SetData(eMainCategoryMenu tag);

private:
    eMainCategoryMenu _tag{};
};

// A category of a menu that has several.
class UICardCraftCategorySub : public UICardCategory {
public:
    int CategoryId() const { return _categoryId; }
    void SetData(const CraftingCategory& category);

private:
    int _categoryId = 0;
};

}
