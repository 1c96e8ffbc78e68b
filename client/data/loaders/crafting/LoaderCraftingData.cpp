/*
 * Finds recipes by id, product and category, and works out how much one request may craft and how
 * many bag slots it needs. ReadStream builds the maps from one sheet, and queries about the
 * product go through ProductOf, which gives null for an unknown recipe. Class tests use
 * LoaderUseClassData, but FindCategoryFirstItem passes the recipe's own use-class id, while
 * FindCraftingItem passes that of the product.
 */
#include "client/data/loaders/crafting/LoaderCraftingData.h"

#include <limits>

#include "client/data/loaders/character/LoaderUseClassData.h"
#include "client/data/loaders/crafting/LoaderCraftingCategory.h"
#include "client/data/loaders/crafting/LoaderCraftingMaterial.h"
#include "client/data/loaders/item/LoaderItemData.h"

namespace vanta {

int LoaderCraftingData::GetCraftingCategoryIdToItemType(eItemType itemType) const {
    return CellOf(_rows.First(&CraftingData::itemType, itemType), &CraftingData::CraftingCategoryId);
}

Row<CraftingData> LoaderCraftingData::FindCategoryFirstItem(int categoryId, eCharacterClass charClass) const {
    const RowList<CraftingData>& recipes = _byCategory[categoryId];
    for (Row<CraftingData> recipe : recipes) {
        if (Get<LoaderUseClassData>().IsEnableUse(recipe->UseClassId, charClass)) return recipe;
    }
    return RowAt(recipes, 0);
}

const CraftingData& LoaderCraftingData::FindCraftingItem(int categoryId, eItemRank itemRank, bool isBestItem,
                                                         eCharacterClass charClass) const {
    static const CraftingData none;
    // Starts at the empty recipe, so there is something to refer to when nothing qualifies.
    Row<CraftingData> best = &none;
    eItemRank bestRank = eItemRank::Normal;
    for (Row<CraftingData> recipe : _byCategory[categoryId]) {
        Row<ItemData> product = ProductOf(recipe);
        if (!product || !Get<LoaderUseClassData>().IsEnableUse(product->ClassType, charClass)) continue;
        // Table order decides, not closeness: if a product two ranks above itemRank comes before
        // one that is a single rank above, the former is returned.
        if (!isBestItem && product->ItemRank > itemRank) return *recipe;
        if (product->ItemRank > bestRank) {
            best = recipe;
            bestRank = product->ItemRank;
        }
    }
    return *best;
}

int LoaderCraftingData::GetCraftMaxCount(Row<CraftingData> craftData, Row<ItemData> itemData) {
    if (!craftData || !itemData) return 0;
    if (itemData->Stack < 2) return std::numeric_limits<int>::max();
    // Division rounds down: a stack of 100 with 30 for each craft allows 3. A count of 0 gives 0
    // rather than a division by zero.
    return craftData->CraftingItemCount != 0 ? itemData->Stack / craftData->CraftingItemCount : 0;
}

bool LoaderCraftingData::CheckCraftingMaxCount(int craftId, int count) const {
    Row<CraftingData> recipe = _byId[craftId];
    Row<ItemData> product = ProductOf(recipe);
    // The product is tested first, so an unknown recipe is refused before any limit is worked out.
    return product && count <= GetCraftMaxCount(recipe, product);
}

int LoaderCraftingData::GetItemCraftingNeedInventCount(int craftId, int count) const {
    Row<CraftingData> recipe = _byId[craftId];
    Row<ItemData> product = ProductOf(recipe);
    if (!product) return -1;
    // Products that do not stack cannot share a slot, and a single craft has a single outcome.
    if (product->Stack == 1 || count == 1) return count;
    // A stack for each outcome that can come about.
    int outcomes = 1 + (recipe->FailCraftingItemID > 0) + (recipe->CraftingGreatProp > 0);
    // Two crafts can have at most two different outcomes. If failure and great success are both
    // possible, outcomes is 3, so a count of 2 needs 2 slots and a count of 3 or more needs 3.
    return count == 2 ? std::min(outcomes, 2) : outcomes;
}

Row<ItemData> LoaderCraftingData::ProductOf(Row<CraftingData> recipe) const {
    return recipe ? Get<LoaderItemData>().GetItemData(recipe->CraftingItemID) : nullptr;
}

void LoaderCraftingData::ReadStream() {
    _rows = GetDataObjects<CraftingData>();
    _byId = KeyRows(_rows, &CraftingData::Id);
    // Several recipes may make the same item, but GetIsCraftingItem only asks whether there is
    // one, so one row for each product is enough.
    _byProduct = FirstRows(_rows, &CraftingData::CraftingItemID);
    _byCategory = GroupRows(_rows, &CraftingData::CraftingCategoryId);
}

void LoaderCraftingData::Check() const {
    for (const CraftingData& recipe : _rows) {
        if (!Get<LoaderCraftingCategory>().GetCraftingCategory(recipe.CraftingCategoryId)) {
            Report(recipe, "CraftingCategory({0})의 데이터가 존재하지 않음.", recipe.CraftingCategoryId);
        }
        if (Get<LoaderCraftingMaterial>().GetMaterialItemList(recipe.MaterialGroupId).empty()) {
            Report(recipe, "CraftingData의 MaterialGroupId({0})가 CraftingMaterial 테이블에 존재하지 않음.",
                   recipe.MaterialGroupId);
        }
        CheckProducts(recipe);
    }
}

void LoaderCraftingData::CheckProducts(const CraftingData& recipe) const {
    auto checkItem = [&](std::string_view column, int itemId) {
        if (Get<LoaderItemData>().GetItemData(itemId)) return;
        Report(recipe, "CraftingData 의 {0} 의 아이템 정보가 ItemData에 없습니다. id:{1}, {0}:{2}", column, recipe.Id,
               itemId);
    };
    checkItem("CraftingItemID", recipe.CraftingItemID);
    // An id of 0 means that the recipe has no such outcome. The main product is required, so it is
    // looked up without this test.
    if (recipe.GreatCraftingItemID != 0) checkItem("GreatCraftingItemID", recipe.GreatCraftingItemID);
    if (recipe.FailCraftingItemID != 0) checkItem("FailCraftingItemID", recipe.FailCraftingItemID);
}

}
