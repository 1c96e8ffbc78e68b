/*
 * Answers the menu queries of the crafting screen by scanning the category rows, with a map for
 * lookups by id. A row names its top category and, below that, its main menu, and many rows may
 * share either. Which top categories are open is worked out at each call from the recipes in
 * LoaderCraftingData.
 */
#include "client/data/loaders/crafting/LoaderCraftingCategory.h"

#include <algorithm>

#include "client/data/loaders/crafting/LoaderCraftingData.h"
#include "engine/base/Lists.h"

namespace vanta {

std::vector<eCraftingCategory> LoaderCraftingCategory::GetCraftingTopCategory(DateTime serverTime) const {
    auto isOpen = [&](Row<CraftingData> recipe) { return !LoaderCraftingData::IsOver(*recipe, serverTime); };
    std::vector<eCraftingCategory> open;
    for (const CraftingCategory& category : _rows) {
        // A category without recipes opens nothing, since any_of is false for an empty list.
        // AddOnce keeps a top category single when several of its rows qualify.
        if (std::ranges::any_of(Get<LoaderCraftingData>().GetCategoryCraftingItemList(category.Id), isOpen)) {
            AddOnce(open, category.CraftingTopCategory);
        }
    }
    return open;
}

int LoaderCraftingCategory::FindCraftingCategoryId(eEquipSlotType equipSlotType) const {
    return CellOf(_rows.First(&CraftingCategory::EquipSlotType, equipSlotType), &CraftingCategory::Id);
}

RowList<CraftingCategory> LoaderCraftingCategory::GetMainCategoryInfo(eCraftingCategory topCategory) const {
    return _rows.Where(&CraftingCategory::CraftingTopCategory, topCategory);
}

std::vector<eMainCategoryMenu> LoaderCraftingCategory::GetMainCategoryTags(eCraftingCategory topCategory) const {
    // Rows of the same menu repeat its value, so the repeats are removed.
    return Distinct(GetMainCategoryInfo(topCategory), &CraftingCategory::MainCategoryMenu);
}

bool LoaderCraftingCategory::GetIsAddCategory(eMainCategoryMenu mainCategory) const {
    // The first row with this menu decides; a different AddCategory in a later row has no effect.
    return CellOf(_rows.First(&CraftingCategory::MainCategoryMenu, mainCategory), &CraftingCategory::AddCategory);
}

RowList<CraftingCategory> LoaderCraftingCategory::GetCraftingCategoryList(eCraftingCategory topCategory,
                                                                          eMainCategoryMenu mainCategory) const {
    return _rows.Where([&](const CraftingCategory& row) {
        return row.CraftingTopCategory == topCategory && row.MainCategoryMenu == mainCategory;
    });
}

void LoaderCraftingCategory::ReadStream() {
    _rows = GetDataObjects<CraftingCategory>();
    _byId = KeyRows(_rows, &CraftingCategory::Id);
}

}
