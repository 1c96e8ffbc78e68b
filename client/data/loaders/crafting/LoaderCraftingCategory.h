#pragma once

#include <vector>

#include "client/data/BaseLoader.h"
#include "client/data/records/Crafting.h"

namespace vanta {

// The menus of the crafting screen.
class LoaderCraftingCategory : public BaseLoader {
public:
    Row<CraftingCategory> GetCraftingCategory(int id) const { return _byId[id]; }
    // Those that have a recipe which is not over, whenever it starts.
    std::vector<eCraftingCategory> GetCraftingTopCategory(DateTime serverTime) const;
    int FindCraftingCategoryId(eEquipSlotType equipSlotType) const;

    RowList<CraftingCategory> GetMainCategoryInfo(eCraftingCategory topCategory) const;
    std::vector<eMainCategoryMenu> GetMainCategoryTags(eCraftingCategory topCategory) const;
    // Whether the menu opens a list of categories.
    bool GetIsAddCategory(eMainCategoryMenu mainCategory) const;
    RowList<CraftingCategory> GetCraftingCategoryList(eCraftingCategory topCategory,
                                                      eMainCategoryMenu mainCategory) const;

private:
    void ReadStream() override;

    Sheet<CraftingCategory> _rows;
    RowMap<int, CraftingCategory> _byId;
};

}
