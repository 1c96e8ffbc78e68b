/*
 * Describes how items are changed after they are gained: enchanting items and runes, attaching
 * options, identifying and renewing broken items, and taking items apart. Most of the rules are
 * spread over several rows that share a group id, so one step leads from a first row to the rows
 * of a group and from there to costs, chances or results. The structs hold the numbers and do no
 * rolling, charging or lookup themselves. As in the item records, each has a static Members that
 * shows its fields to a visitor as number, name and member pointer.
 */
#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "client/protocol/enums/Item.h"
#include "engine/base/Text.h"

namespace vanta {

// A level of a group of enchants.
struct ItemEnchantData {
    int32_t Id = 0;
    // A group has a row for each level, so EnchantGroupId alone does not pick one out; a lookup
    // needs the Level too. Id numbers the row itself.
    int32_t EnchantGroupId = 0;
    int32_t Level = 0;
    int32_t EnchantNeedGold = 0;
    int32_t StatGroupId = 0;
    bool SafetyEnchant = false;
    // A float, while the Bless rates below are int32_t. Do not assume that they share a scale, and
    // do not pass them through one helper without checking, since a conversion to int32_t would
    // drop the fraction.
    float SuccessRate = 0;
    int32_t BlessKeepRate = 0;
    int32_t BlessEnchant = 0;
    int32_t BlessEnchant1Rate = 0;
    int32_t BlessEnchant2Rate = 0;
    int32_t BlessEnchant3Rate = 0;
    // Leads to a FailItemGroup row by its Id. The default 0 has to be handled as well, as it may
    // find no row.
    int32_t FailedItemGroupId = 0;
    bool SystemMessage = false;

    // SuccessRate arrives here as a pointer to float between pointers to bool and int32_t. A
    // visitor that parses by type therefore picks the right conversion for each field, with no
    // list of exceptions.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &ItemEnchantData::Id);
        member(2, "EnchantGroupId", &ItemEnchantData::EnchantGroupId);
        member(3, "Level", &ItemEnchantData::Level);
        member(4, "EnchantNeedGold", &ItemEnchantData::EnchantNeedGold);
        member(5, "StatGroupId", &ItemEnchantData::StatGroupId);
        member(6, "SafetyEnchant", &ItemEnchantData::SafetyEnchant);
        member(7, "SuccessRate", &ItemEnchantData::SuccessRate);
        member(8, "BlessKeepRate", &ItemEnchantData::BlessKeepRate);
        member(9, "BlessEnchant", &ItemEnchantData::BlessEnchant);
        member(10, "BlessEnchant1Rate", &ItemEnchantData::BlessEnchant1Rate);
        member(11, "BlessEnchant2Rate", &ItemEnchantData::BlessEnchant2Rate);
        member(12, "BlessEnchant3Rate", &ItemEnchantData::BlessEnchant3Rate);
        member(13, "FailedItemGroupId", &ItemEnchantData::FailedItemGroupId);
        member(14, "SystemMessage", &ItemEnchantData::SystemMessage);
    }
};

// What is left when an enchant fails.
struct FailItemGroup {
    int32_t Id = 0;
    // Four pairs of item and amount, joined by their digits. Unused pairs stay at 0 for both, so a
    // loop that hands items out should skip them and not create an item with the id 0.
    int32_t ItemId01 = 0;
    int32_t ItemId01Stack = 0;
    int32_t ItemId02 = 0;
    int32_t ItemId02Stack = 0;
    int32_t ItemId03 = 0;
    int32_t ItemId03Stack = 0;
    int32_t ItemId04 = 0;
    int32_t ItemId04Stack = 0;

    // Item and amount alternate, so pair n has the numbers 2n and 2n + 1: pair 3 is 6 and 7. This
    // differs from ItemSetEquipGroup, where the items come first as a block and their partners
    // after.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &FailItemGroup::Id);
        member(2, "ItemId01", &FailItemGroup::ItemId01);
        member(3, "ItemId01Stack", &FailItemGroup::ItemId01Stack);
        member(4, "ItemId02", &FailItemGroup::ItemId02);
        member(5, "ItemId02Stack", &FailItemGroup::ItemId02Stack);
        member(6, "ItemId03", &FailItemGroup::ItemId03);
        member(7, "ItemId03Stack", &FailItemGroup::ItemId03Stack);
        member(8, "ItemId04", &FailItemGroup::ItemId04);
        member(9, "ItemId04Stack", &FailItemGroup::ItemId04Stack);
    }
};

// A level of a group of runes.
struct RuneEnchantData {
    // This row has no Id of its own. EnchantGroupId is its first field but repeats for each level
    // of the group, so a table keyed by the first field alone would keep one level and lose the
    // others. Use the group and the level together.
    int32_t EnchantGroupId = 0;
    int32_t Level = 0;
    // The material is named by type and not by item id, so a lookup by ItemData::ItemId does not
    // apply here; the count below refers to items of that type.
    eItemType MaterialItemType{};
    int32_t MaterialItemCount = 0;
    int32_t EnchantNeedGold = 0;
    int32_t UnEquipGoldValue = 0;
    int32_t UnEquipDiaValue = 0;
    int32_t LevelExp = 0;
    int32_t ModuleGroupId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "EnchantGroupId", &RuneEnchantData::EnchantGroupId);
        member(2, "Level", &RuneEnchantData::Level);
        member(3, "MaterialItemType", &RuneEnchantData::MaterialItemType);
        member(4, "MaterialItemCount", &RuneEnchantData::MaterialItemCount);
        member(5, "EnchantNeedGold", &RuneEnchantData::EnchantNeedGold);
        member(6, "UnEquipGoldValue", &RuneEnchantData::UnEquipGoldValue);
        member(7, "UnEquipDiaValue", &RuneEnchantData::UnEquipDiaValue);
        member(8, "LevelExp", &RuneEnchantData::LevelExp);
        member(9, "ModuleGroupId", &RuneEnchantData::ModuleGroupId);
    }
};

// What it costs to attach an option to one type of item.
struct ItemAttachOption {
    int32_t Id = 0;
    // Two fields of the same enum: the first is the type of the item that receives the option, the
    // second the type of the material that is spent. The compiler cannot catch a swap of the two.
    eItemType AttachOptionItemType{};
    eItemType AttachOptionMaterialType{};
    int32_t AttachOptionMaterialCount = 0;
    int32_t AttachOptionNeedGold = 0;
    int32_t AttachOptionRate = 0;
    // Written with a capital ID, while ItemAttachOptionGroup has AttachOptionGroupId. The names
    // given to visitors differ in the same way, so a search by name that respects case has to use
    // each spelling in its place.
    int32_t AttachOptionGroupID = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &ItemAttachOption::Id);
        member(2, "AttachOptionItemType", &ItemAttachOption::AttachOptionItemType);
        member(3, "AttachOptionMaterialType", &ItemAttachOption::AttachOptionMaterialType);
        member(4, "AttachOptionMaterialCount", &ItemAttachOption::AttachOptionMaterialCount);
        member(5, "AttachOptionNeedGold", &ItemAttachOption::AttachOptionNeedGold);
        member(6, "AttachOptionRate", &ItemAttachOption::AttachOptionRate);
        member(7, "AttachOptionGroupID", &ItemAttachOption::AttachOptionGroupID);
    }
};

// A group of options, weighted out of 10000.
struct ItemAttachOptionGroup {
    int32_t Id = 0;
    // The options are chosen in two stages. The rows with this group id are weighed by Rate, and
    // the chosen row's AttachOptionStatGroupId leads to the ItemAttachOptionStat rows, which are
    // weighed in turn.
    int32_t AttachOptionGroupId = 0;
    int32_t AttachOptionSlotStep = 0;
    // Out of 10000, a Rate of 2500 is one chance in four and 10000 is certain. For a draw that
    // always ends in a row, the weights it chooses among have to add up to 10000; Members does not
    // check that.
    int32_t Rate = 0;
    int32_t AttachOptionStatGroupId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &ItemAttachOptionGroup::Id);
        member(2, "AttachOptionGroupId", &ItemAttachOptionGroup::AttachOptionGroupId);
        member(3, "AttachOptionSlotStep", &ItemAttachOptionGroup::AttachOptionSlotStep);
        member(4, "Rate", &ItemAttachOptionGroup::Rate);
        member(5, "AttachOptionStatGroupId", &ItemAttachOptionGroup::AttachOptionStatGroupId);
    }
};

// An option, weighted out of 10000 for each of the two materials.
struct ItemAttachOptionStat {
    int32_t Id = 0;
    int32_t AttachOptionStatGroupId = 0;
    // The chance of reaching an option is the product of both stages. With a group Rate of 2500
    // and 2000 here, it is 2500 / 10000 * 2000 / 10000, or 5 in 100. Multiply in a wide enough
    // type: 10000 * 10000 still fits an int32_t, but a third such factor does not.
    int32_t AttachOption01GetRate = 0;
    // The second material has a weight of its own, so an option can be likely with one and ruled
    // out with the other. Sum each column separately; adding the two together means nothing.
    int32_t AttachOption02GetRate = 0;
    int32_t StatGroupDataId = 0;
    eStatColorType StatColorType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &ItemAttachOptionStat::Id);
        member(2, "AttachOptionStatGroupId", &ItemAttachOptionStat::AttachOptionStatGroupId);
        member(3, "AttachOption01GetRate", &ItemAttachOptionStat::AttachOption01GetRate);
        member(4, "AttachOption02GetRate", &ItemAttachOptionStat::AttachOption02GetRate);
        member(5, "StatGroupDataId", &ItemAttachOptionStat::StatGroupDataId);
        member(6, "StatColorType", &ItemAttachOptionStat::StatColorType);
    }
};

// How a broken item is identified and renewed.
struct ItemRenewedData {
    int32_t Id = 0;
    // The row starts from the broken item and ends at RenewedItemId. In between, three group ids
    // lead to the rows for identifying, for materials and for the rate, so one broken item needs
    // lookups in three other tables.
    int32_t BrokenItemId = 0;
    int32_t IdentifyMaterialGroupId = 0;
    int32_t RenewedMaterialItemGroupId = 0;
    int32_t RenewedRateGroupId = 0;
    int32_t RenewedItemId = 0;

    // The keys of IdentifyMaterialGroupData, RenewedMaterialGroupData and RenewedRateData are the
    // fields named like numbers 3, 4 and 5 here, not their Id. Following a link through Id would
    // find an unrelated row.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &ItemRenewedData::Id);
        member(2, "BrokenItemId", &ItemRenewedData::BrokenItemId);
        member(3, "IdentifyMaterialGroupId", &ItemRenewedData::IdentifyMaterialGroupId);
        member(4, "RenewedMaterialItemGroupId", &ItemRenewedData::RenewedMaterialItemGroupId);
        member(5, "RenewedRateGroupId", &ItemRenewedData::RenewedRateGroupId);
        member(6, "RenewedItemId", &ItemRenewedData::RenewedItemId);
    }
};

// What identifying costs.
struct IdentifyMaterialGroupData {
    // The key is the group id itself, as this row has no separate Id.
    int32_t IdentifyMaterialGroupId = 0;
    Text IdentifyItemName;
    int32_t IdentifyNeedGold = 0;
    // Five item ids with no amounts beside them, unlike the materials for renewing below. An
    // unused column stays at 0 and is no item.
    int32_t IdentifyMaterialItemId01 = 0;
    int32_t IdentifyMaterialItemId02 = 0;
    int32_t IdentifyMaterialItemId03 = 0;
    int32_t IdentifyMaterialItemId04 = 0;
    int32_t IdentifyMaterialItemId05 = 0;

    // Material nn has the number 3 + nn, so the five run from 4 to 8 without gaps.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "IdentifyMaterialGroupId", &IdentifyMaterialGroupData::IdentifyMaterialGroupId);
        member(2, "IdentifyItemName", &IdentifyMaterialGroupData::IdentifyItemName);
        member(3, "IdentifyNeedGold", &IdentifyMaterialGroupData::IdentifyNeedGold);
        member(4, "IdentifyMaterialItemId01", &IdentifyMaterialGroupData::IdentifyMaterialItemId01);
        member(5, "IdentifyMaterialItemId02", &IdentifyMaterialGroupData::IdentifyMaterialItemId02);
        member(6, "IdentifyMaterialItemId03", &IdentifyMaterialGroupData::IdentifyMaterialItemId03);
        member(7, "IdentifyMaterialItemId04", &IdentifyMaterialGroupData::IdentifyMaterialItemId04);
        member(8, "IdentifyMaterialItemId05", &IdentifyMaterialGroupData::IdentifyMaterialItemId05);
    }
};

// Materials for renewing.
struct RenewedMaterialGroupData {
    int32_t Id = 0;
    int32_t RenewedMaterialItemGroupId = 0;
    // Six pairs of material and count, matched by digit. A pair with the id 0 is unused, and its
    // count should be ignored with it.
    int32_t RenewedMaterialItemIdSlot01 = 0;
    int32_t RenewedMaterialItemCount01 = 0;
    int32_t RenewedMaterialItemIdSlot02 = 0;
    int32_t RenewedMaterialItemCount02 = 0;
    int32_t RenewedMaterialItemIdSlot03 = 0;
    int32_t RenewedMaterialItemCount03 = 0;
    int32_t RenewedMaterialItemIdSlot04 = 0;
    int32_t RenewedMaterialItemCount04 = 0;
    int32_t RenewedMaterialItemIdSlot05 = 0;
    int32_t RenewedMaterialItemCount05 = 0;
    int32_t RenewedMaterialItemIdSlot06 = 0;
    int32_t RenewedMaterialItemCount06 = 0;
    // One rate for the row as a whole, not one for each of the six materials.
    int32_t RenewedMaterialItemRate = 0;

    // Pair n has the numbers 2n + 1 and 2n + 2: the second pair is 5 and 6, the sixth is 13 and
    // 14, and the rate follows as 15. A new pair has to go in before the rate to keep this
    // pattern, which changes the rate's number.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &RenewedMaterialGroupData::Id);
        member(2, "RenewedMaterialItemGroupId", &RenewedMaterialGroupData::RenewedMaterialItemGroupId);
        member(3, "RenewedMaterialItemIdSlot01", &RenewedMaterialGroupData::RenewedMaterialItemIdSlot01);
        member(4, "RenewedMaterialItemCount01", &RenewedMaterialGroupData::RenewedMaterialItemCount01);
        member(5, "RenewedMaterialItemIdSlot02", &RenewedMaterialGroupData::RenewedMaterialItemIdSlot02);
        member(6, "RenewedMaterialItemCount02", &RenewedMaterialGroupData::RenewedMaterialItemCount02);
        member(7, "RenewedMaterialItemIdSlot03", &RenewedMaterialGroupData::RenewedMaterialItemIdSlot03);
        member(8, "RenewedMaterialItemCount03", &RenewedMaterialGroupData::RenewedMaterialItemCount03);
        member(9, "RenewedMaterialItemIdSlot04", &RenewedMaterialGroupData::RenewedMaterialItemIdSlot04);
        member(10, "RenewedMaterialItemCount04", &RenewedMaterialGroupData::RenewedMaterialItemCount04);
        member(11, "RenewedMaterialItemIdSlot05", &RenewedMaterialGroupData::RenewedMaterialItemIdSlot05);
        member(12, "RenewedMaterialItemCount05", &RenewedMaterialGroupData::RenewedMaterialItemCount05);
        member(13, "RenewedMaterialItemIdSlot06", &RenewedMaterialGroupData::RenewedMaterialItemIdSlot06);
        member(14, "RenewedMaterialItemCount06", &RenewedMaterialGroupData::RenewedMaterialItemCount06);
        member(15, "RenewedMaterialItemRate", &RenewedMaterialGroupData::RenewedMaterialItemRate);
    }
};

// The cost and chance of renewing at an enchant level.
struct RenewedRateData {
    int32_t Id = 0;
    int32_t RenewedRateGroupId = 0;
    // Picks the row within its RenewedRateGroupId, so a lookup takes both values. A level without
    // a row has to be treated as its own case and not as a rate of 0.
    int32_t CurrentEnchantCount = 0;
    int32_t RenewedNeedGold = 0;
    // Held beside RenewedNeedGold as a separate amount, so a row can set either price, both or
    // neither.
    int32_t RenewedNeedDia = 0;
    int32_t RenewedRate = 0;
    bool RenewedSystemMessage = false;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &RenewedRateData::Id);
        member(2, "RenewedRateGroupId", &RenewedRateData::RenewedRateGroupId);
        member(3, "CurrentEnchantCount", &RenewedRateData::CurrentEnchantCount);
        member(4, "RenewedNeedGold", &RenewedRateData::RenewedNeedGold);
        member(5, "RenewedNeedDia", &RenewedRateData::RenewedNeedDia);
        member(6, "RenewedRate", &RenewedRateData::RenewedRate);
        member(7, "RenewedSystemMessage", &RenewedRateData::RenewedSystemMessage);
    }
};

// How an item is taken apart.
struct ItemDisassemble {
    int32_t Id = 0;
    // Count and material are looked up through separate groups, so the same spread of counts can
    // be shared by items that break into different materials. The two results are joined by the
    // code that takes the item apart.
    int32_t DisassembleCountGroupId = 0;
    int32_t DisassembleMaterialGroupId = 0;
    int32_t DisassembleEnchantBonus = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &ItemDisassemble::Id);
        member(2, "DisassembleCountGroupId", &ItemDisassemble::DisassembleCountGroupId);
        member(3, "DisassembleMaterialGroupId", &ItemDisassemble::DisassembleMaterialGroupId);
        member(4, "DisassembleEnchantBonus", &ItemDisassemble::DisassembleEnchantBonus);
    }
};

// A weighted count of what is left then.
struct DisassembleCountGroupData {
    int32_t Id = 0;
    int32_t DisassembleCountGroupId = 0;
    int32_t Count = 0;
    // Weighs this Count against the other rows with the same DisassembleCountGroupId. Unlike the
    // attach options, no total is stated for it here, so do not assume 10000.
    int32_t Rate = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &DisassembleCountGroupData::Id);
        member(2, "DisassembleCountGroupId", &DisassembleCountGroupData::DisassembleCountGroupId);
        member(3, "Count", &DisassembleCountGroupData::Count);
        member(4, "Rate", &DisassembleCountGroupData::Rate);
    }
};

// A weighted material that is left then.
struct DisassembleMaterialGroupData {
    int32_t Id = 0;
    // Repeats over the rows of a group, one for each possible material, so a lookup by it has to
    // return all of them and not stop at the first.
    int32_t DisassembleMaterialGroupId = 0;
    int32_t DisassembleMaterialItemId = 0;
    int32_t Rate = 0;

    // Has the same shape as the count row above, with an item id as number 3 where that one has a
    // count. Both are int32_t, so a visitor can tell them apart by name but not by type.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &DisassembleMaterialGroupData::Id);
        member(2, "DisassembleMaterialGroupId", &DisassembleMaterialGroupData::DisassembleMaterialGroupId);
        member(3, "DisassembleMaterialItemId", &DisassembleMaterialGroupData::DisassembleMaterialItemId);
        member(4, "Rate", &DisassembleMaterialGroupData::Rate);
    }
};

}
