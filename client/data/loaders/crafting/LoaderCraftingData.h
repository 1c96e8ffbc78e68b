#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Crafting.h"
#include "client/protocol/enums/Character.h"

namespace vanta {

struct ItemData;

// The recipes.
class LoaderCraftingData : public BaseLoader {
public:
    Row<CraftingData> GetCraftingData(int id) const { return _byId[id]; }
    Sheet<CraftingData> GetAllValues() const { return _rows; }
    const RowList<CraftingData>& GetCategoryCraftingItemList(int categoryId) const { return _byCategory[categoryId]; }
    // Those that consume the group.
    RowList<CraftingData> GetCraftMaterialList(int materialGroupId) const {
        return _rows.Where(&CraftingData::MaterialGroupId, materialGroupId);
    }
    bool GetIsCraftingItem(int itemId) const { return _byProduct.Has(itemId); }
    int GetCraftingCategoryIdToItemType(eItemType itemType) const;

    // The first that is meant for the class, or else the first of all.
    Row<CraftingData> FindCategoryFirstItem(int categoryId, eCharacterClass charClass) const;
    // Among those whose product the class can use: the first of the highest rank above Normal; or, unless the best is
    // asked for, the first above `itemRank` if there is one. An empty recipe, with Id 0, means that none was found.
    const CraftingData& FindCraftingItem(int categoryId, eItemRank itemRank, bool isBestItem,
                                         eCharacterClass charClass) const;

    // The server counts how often it is used.
    static bool IsCounted(const CraftingData& recipe) {
        return recipe.LimitedType != eLimitedType::None && recipe.LimitedType != eLimitedType::Period;
    }
    // A limited recipe can be used until a day after its end.
    static bool IsOver(const CraftingData& recipe, DateTime serverTime) {
        return recipe.LimitedType != eLimitedType::None && serverTime - recipe.CraftEndDate > TimeSpan::FromDays(1);
    }

    // How often one request may craft: what it makes must fit one stack, if the product stacks.
    static int GetCraftMaxCount(Row<CraftingData> craftData, Row<ItemData> itemData);
    bool CheckCraftingMaxCount(int craftId, int count) const;
    // Free slots of the bag; -1 for a recipe that is unknown or has no product.
    int GetItemCraftingNeedInventCount(int craftId, int count) const;

private:
    Row<ItemData> ProductOf(Row<CraftingData> recipe) const;

    void ReadStream() override;
    void Check() const override;
    void CheckProducts(const CraftingData& recipe) const;

    Sheet<CraftingData> _rows;
    RowMap<int, CraftingData> _byId;
    RowMap<int, CraftingData> _byProduct;
    RowGroups<int, CraftingData> _byCategory;
};

}
