/*
 * Describes collections in two records: one for the collection itself, with its type, filters,
 * stats and period, and one for up to eight items with their enchant levels. CollectionData points
 * to its items through the integer CollectionItemDataId, which the reader has to look up. Both
 * list their fields through Members, so a generic visitor can handle them like the other records.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Collection.h"
#include "engine/base/DateTime.h"
#include "engine/base/Text.h"

namespace vanta {

// A collection, and the stats that it grants.
struct CollectionData {
    int32_t Id = 0;
    eCollectionType CollectionType{};
    eCategoryType CategoryType{};
    Text CollectionGroupName;
    int32_t CollectionItemDataId = 0;
    // May be empty and has no fixed length, so a reader should loop over it and not index it
    // blindly.
    std::vector<int32_t> CollectionFilterGroup;
    int32_t StatGroupId = 0;
    // The period is kept as a start and a duration, with no end date, so an end has to be worked
    // out from the two. The duration is a bare integer whose unit the type doesn't show.
    DateTime CollectionPeriodStart;
    int32_t CollectionDuration = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &CollectionData::Id);
        member(2, "CollectionType", &CollectionData::CollectionType);
        member(3, "CategoryType", &CollectionData::CategoryType);
        member(4, "CollectionGroupName", &CollectionData::CollectionGroupName);
        member(5, "CollectionItemDataId", &CollectionData::CollectionItemDataId);
        member(6, "CollectionFilterGroup", &CollectionData::CollectionFilterGroup);
        member(7, "StatGroupId", &CollectionData::StatGroupId);
        member(8, "CollectionPeriodStart", &CollectionData::CollectionPeriodStart);
        member(9, "CollectionDuration", &CollectionData::CollectionDuration);
    }
};

// The items of a collection, each with its enchant level.
struct CollectionItemData {
    int32_t Id = 0;
    // Item n belongs with CollectionItemEnchant n, by the digit in the name alone. The two sets
    // are separate fields, so moving an item to another slot means moving its enchant level too.
    // Slots that aren't filled stay 0 in both.
    int32_t CollectionItemId1 = 0;
    int32_t CollectionItemId2 = 0;
    int32_t CollectionItemId3 = 0;
    int32_t CollectionItemId4 = 0;
    int32_t CollectionItemId5 = 0;
    int32_t CollectionItemId6 = 0;
    int32_t CollectionItemId7 = 0;
    int32_t CollectionItemId8 = 0;
    int32_t CollectionItemEnchant1 = 0;
    int32_t CollectionItemEnchant2 = 0;
    int32_t CollectionItemEnchant3 = 0;
    int32_t CollectionItemEnchant4 = 0;
    int32_t CollectionItemEnchant5 = 0;
    int32_t CollectionItemEnchant6 = 0;
    int32_t CollectionItemEnchant7 = 0;
    int32_t CollectionItemEnchant8 = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &CollectionItemData::Id);
        member(2, "CollectionItemId1", &CollectionItemData::CollectionItemId1);
        member(3, "CollectionItemId2", &CollectionItemData::CollectionItemId2);
        member(4, "CollectionItemId3", &CollectionItemData::CollectionItemId3);
        member(5, "CollectionItemId4", &CollectionItemData::CollectionItemId4);
        member(6, "CollectionItemId5", &CollectionItemData::CollectionItemId5);
        member(7, "CollectionItemId6", &CollectionItemData::CollectionItemId6);
        member(8, "CollectionItemId7", &CollectionItemData::CollectionItemId7);
        member(9, "CollectionItemId8", &CollectionItemData::CollectionItemId8);
        // Items have the numbers 2 to 9 and enchant levels 10 to 17, so a pair is 8 apart: item 3
        // is number 4 and its enchant level number 12.
        member(10, "CollectionItemEnchant1", &CollectionItemData::CollectionItemEnchant1);
        member(11, "CollectionItemEnchant2", &CollectionItemData::CollectionItemEnchant2);
        member(12, "CollectionItemEnchant3", &CollectionItemData::CollectionItemEnchant3);
        member(13, "CollectionItemEnchant4", &CollectionItemData::CollectionItemEnchant4);
        member(14, "CollectionItemEnchant5", &CollectionItemData::CollectionItemEnchant5);
        member(15, "CollectionItemEnchant6", &CollectionItemData::CollectionItemEnchant6);
        member(16, "CollectionItemEnchant7", &CollectionItemData::CollectionItemEnchant7);
        member(17, "CollectionItemEnchant8", &CollectionItemData::CollectionItemEnchant8);
    }
};

}
