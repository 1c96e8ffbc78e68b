/*
 * Describes crafting and alchemy as plain records: menu entries, recipes, their materials, and the
 * rewards for alchemy points. A recipe names its menu entry by CraftingCategoryId and its
 * materials by MaterialGroupId, so a reader goes from menu to recipe to materials by matching
 * integers. The alchemy records stand apart from that chain and hold their reward items as lists.
 * Members gives visitors the fields of each record in declaration order.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Crafting.h"
#include "client/protocol/enums/Item.h"
#include "engine/base/DateTime.h"
#include "engine/base/Text.h"

namespace vanta {

// An entry of the crafting menu.
struct CraftingCategory {
    int32_t Id = 0;
    eCraftingCategory CraftingTopCategory{};
    eMainCategoryMenu MainCategoryMenu{};
    eEquipSlotType EquipSlotType{};
    // The flag and AddCategoryName are independent fields, so nothing here prevents a set flag
    // with an empty name or a name without the flag.
    bool AddCategory = false;
    Text AddCategoryName;
    int32_t UseClassId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &CraftingCategory::Id);
        member(2, "CraftingTopCategory", &CraftingCategory::CraftingTopCategory);
        member(3, "MainCategoryMenu", &CraftingCategory::MainCategoryMenu);
        member(4, "EquipSlotType", &CraftingCategory::EquipSlotType);
        member(5, "AddCategory", &CraftingCategory::AddCategory);
        member(6, "AddCategoryName", &CraftingCategory::AddCategoryName);
        member(7, "UseClassId", &CraftingCategory::UseClassId);
    }
};

// A recipe.
struct CraftingData {
    int32_t Id = 0;
    int32_t CraftingCategoryId = 0;
    int32_t UseClassId = 0;
    eItemType itemType{};
    // Three outcomes follow, plain, great and failed, each with its own item id and count. Both
    // start at 0, so an outcome that isn't filled has item 0 and count 0.
    int32_t CraftingItemID = 0;
    int32_t CraftingItemCount = 0;
    int32_t GreatCraftingItemID = 0;
    int32_t GreatCraftingItemCount = 0;
    int32_t FailCraftingItemID = 0;
    int32_t FailCraftingItemCount = 0;
    int32_t CraftingProp = 0;
    int32_t CraftingGreatProp = 0;
    // Names a group and not a single row: CraftingMaterial has a field of the same name, and
    // several of its rows may carry the same value. The materials of a recipe are therefore found
    // by this field and not by the Id of CraftingMaterial.
    int32_t MaterialGroupId = 0;
    int32_t CraftingNeedGold = 0;
    eLimitedType LimitedType{};
    int32_t CraftingCount = 0;
    // Unlike the numbers above, the two dates have no initial value written here and start as the
    // default constructor of DateTime leaves them. Nothing checks that the start comes before the
    // end.
    DateTime CraftStartDate;
    DateTime CraftEndDate;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &CraftingData::Id);
        member(2, "CraftingCategoryId", &CraftingData::CraftingCategoryId);
        member(3, "UseClassId", &CraftingData::UseClassId);
        // The only name in this record that begins with a small letter. A visitor that compares
        // names exactly must ask for itemType.
        member(4, "itemType", &CraftingData::itemType);
        member(5, "CraftingItemID", &CraftingData::CraftingItemID);
        member(6, "CraftingItemCount", &CraftingData::CraftingItemCount);
        member(7, "GreatCraftingItemID", &CraftingData::GreatCraftingItemID);
        member(8, "GreatCraftingItemCount", &CraftingData::GreatCraftingItemCount);
        member(9, "FailCraftingItemID", &CraftingData::FailCraftingItemID);
        member(10, "FailCraftingItemCount", &CraftingData::FailCraftingItemCount);
        member(11, "CraftingProp", &CraftingData::CraftingProp);
        member(12, "CraftingGreatProp", &CraftingData::CraftingGreatProp);
        member(13, "MaterialGroupId", &CraftingData::MaterialGroupId);
        member(14, "CraftingNeedGold", &CraftingData::CraftingNeedGold);
        member(15, "LimitedType", &CraftingData::LimitedType);
        member(16, "CraftingCount", &CraftingData::CraftingCount);
        member(17, "CraftStartDate", &CraftingData::CraftStartDate);
        member(18, "CraftEndDate", &CraftingData::CraftEndDate);
    }
};

// One material of a recipe, and what may stand in for it.
struct CraftingMaterial {
    int32_t Id = 0;
    int32_t MaterialGroupId = 0;
    // Ids come in pairs, the main pair first and then three pairs that may replace it. In the
    // ChangeMaterialId names the first digit is the replacement and the last two the place in the
    // pair, so 201 and 202 are the two ids of the second replacement.
    int32_t MaterialId01 = 0;
    int32_t MaterialId02 = 0;
    int32_t ChangeMaterialId101 = 0;
    int32_t ChangeMaterialId102 = 0;
    int32_t ChangeMaterialId201 = 0;
    int32_t ChangeMaterialId202 = 0;
    int32_t ChangeMaterialId301 = 0;
    int32_t ChangeMaterialId302 = 0;
    // One count and one enchant value serve the whole row. The replacements have none of their
    // own, so a different amount for a replacement can't be expressed here.
    int32_t MaterialIdCount = 0;
    int32_t EnchantValue = 0;
    // There is one link for each pair and not for each id: this one goes with the main pair, and
    // the next three carry the number of the first id of their pair, 101, 201 and 301.
    int32_t LinkCrafting = 0;
    int32_t LinkChangeCrafting101 = 0;
    int32_t LinkChangeCrafting201 = 0;
    int32_t LinkChangeCrafting301 = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &CraftingMaterial::Id);
        member(2, "MaterialGroupId", &CraftingMaterial::MaterialGroupId);
        member(3, "MaterialId01", &CraftingMaterial::MaterialId01);
        member(4, "MaterialId02", &CraftingMaterial::MaterialId02);
        member(5, "ChangeMaterialId101", &CraftingMaterial::ChangeMaterialId101);
        member(6, "ChangeMaterialId102", &CraftingMaterial::ChangeMaterialId102);
        member(7, "ChangeMaterialId201", &CraftingMaterial::ChangeMaterialId201);
        member(8, "ChangeMaterialId202", &CraftingMaterial::ChangeMaterialId202);
        member(9, "ChangeMaterialId301", &CraftingMaterial::ChangeMaterialId301);
        member(10, "ChangeMaterialId302", &CraftingMaterial::ChangeMaterialId302);
        member(11, "MaterialIdCount", &CraftingMaterial::MaterialIdCount);
        member(12, "EnchantValue", &CraftingMaterial::EnchantValue);
        // Links take 13 to 16. Replacement n has its ids at 2n + 3 and 2n + 4 and its link at 13 +
        // n, so the second has 7, 8 and 15.
        member(13, "LinkCrafting", &CraftingMaterial::LinkCrafting);
        member(14, "LinkChangeCrafting101", &CraftingMaterial::LinkChangeCrafting101);
        member(15, "LinkChangeCrafting201", &CraftingMaterial::LinkChangeCrafting201);
        member(16, "LinkChangeCrafting301", &CraftingMaterial::LinkChangeCrafting301);
    }
};

// The rank that a range of alchemy points leads to.
struct AlchemyData {
    int32_t Id = 0;
    eItemRank ResultRank{};
    // Empty by default, and the type doesn't promise two elements, so the size must be checked
    // before the bounds are read.
    std::vector<int32_t> AlchemyPointRange;
    int32_t RewardConfirmId = 0;
    std::vector<int32_t> RewardItemId;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &AlchemyData::Id);
        member(2, "ResultRank", &AlchemyData::ResultRank);
        member(3, "AlchemyPointRange", &AlchemyData::AlchemyPointRange);
        member(4, "RewardConfirmId", &AlchemyData::RewardConfirmId);
        member(5, "RewardItemId", &AlchemyData::RewardItemId);
    }
};

// What is paid for alchemy points over time.
struct AlchemyAccumulateData {
    int32_t Id = 0;
    int32_t RewardStep = 0;
    // A single number, where AlchemyData has a range, so a row gives one point value and no upper
    // bound of its own.
    int32_t AlchemyAcummulatePoint = 0;
    std::vector<int32_t> RewardItemId;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &AlchemyAccumulateData::Id);
        member(2, "RewardStep", &AlchemyAccumulateData::RewardStep);
        member(3, "AlchemyAcummulatePoint", &AlchemyAccumulateData::AlchemyAcummulatePoint);
        member(4, "RewardItemId", &AlchemyAccumulateData::RewardItemId);
    }
};

}
