/*
 * Loads the tables for restoring broken items: the broken items, the identify groups, the material
 * sets and the rates. The row of a broken item names a material group and a rate group, which
 * callers then use as keys for the other queries. Material sets are kept both as rows by group and
 * as lists of items with counts by set id. Check compares the result with LoaderItemData.
 */
#include "client/data/loaders/item/LoaderItemRenewedData.h"

#include "client/data/Columns.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

// Built once, on first use, because reading and the later queries by group both need these
// columns.
const auto& MaterialSlots() {
    static const auto slots = NumberedColumns<int32_t, RenewedMaterialGroupData>("RenewedMaterialItemIdSlot{0:D2}");
    return slots;
}

}

int LoaderItemRenewedData::GetIdentifyNeedGold(int groupId) const {
    return CellOf(_identifyGroups[groupId], &IdentifyMaterialGroupData::IdentifyNeedGold);
}

const std::string& LoaderItemRenewedData::GetIdentifyName(int groupId) const {
    return CellOf(_identifyGroups[groupId], &IdentifyMaterialGroupData::IdentifyItemName);
}

std::vector<int> LoaderItemRenewedData::GetAppraisalLetterItemId() const {
    std::vector<int> all;
    for (const auto& [groupId, itemIds] : _identifyItemIds) {
        size_t earlier = all.size();
        for (int itemId : itemIds) {
            // Only the ids of earlier groups are searched, so an id that stands twice within one
            // group is added twice: groups {5, 5} and {5, 7} give 5, 5, 7. The span is made anew
            // for each id, since push_back may move the elements.
            if (!Contains(std::span(all).first(earlier), itemId)) all.push_back(itemId);
        }
    }
    return all;
}

std::vector<MaterialItemInfo> LoaderItemRenewedData::GetNeedsMaterialData(int setId) const {
    std::vector<MaterialItemInfo> needs;
    Row<std::vector<MaterialItemInfo>> slots = GetMaterialList(setId);
    for (const MaterialItemInfo& slot : slots ? *slots : std::vector<MaterialItemInfo>()) {
        // Slots {7, 2}, {9, 1}, {7, 3} become {7, 5}, {9, 1}: an item stays where it first
        // appeared.
        auto* known = FindBy(needs, slot.itemId, &MaterialItemInfo::itemId);
        if (!known) {
            needs.push_back(slot);
        } else {
            known->itemCount += slot.itemCount;
        }
    }
    return needs;
}

std::vector<int> LoaderItemRenewedData::GetMaterialDataByGroupId(int groupId) const {
    std::vector<int> itemIds;
    for (Row<RenewedMaterialGroupData> set : _sets[groupId]) {
        for (int itemId : UsedValues(MaterialSlots(), *set)) AddOnce(itemIds, itemId);
    }
    return itemIds;
}

Row<RenewedRateData> LoaderItemRenewedData::GetRenewedRateData(int groupId, int enchantLevel) const {
    return FindRow(_rates[groupId], &RenewedRateData::CurrentEnchantCount, enchantLevel);
}

void LoaderItemRenewedData::ReadStream() {
    _byBrokenItem = KeyRows(GetDataObjects<ItemRenewedData>(), &ItemRenewedData::BrokenItemId);
    ReadIdentifyGroups();
    ReadMaterialSets();
    Sheet<RenewedRateData> rates = GetDataObjects<RenewedRateData>();
    // The ids serve this test only; no index by them is kept, as rates are asked for by group and
    // level.
    RequireUnique(rates, &RenewedRateData::Id);
    _rates = GroupRows(rates, &RenewedRateData::RenewedRateGroupId);
}

void LoaderItemRenewedData::ReadIdentifyGroups() {
    auto items = NumberedColumns<int32_t, IdentifyMaterialGroupData>("IdentifyMaterialItemId{0:D2}");
    for (const IdentifyMaterialGroupData& row : GetDataObjects<IdentifyMaterialGroupData>()) {
        AddUnique(_identifyGroups, row.IdentifyMaterialGroupId, row);
        _identifyItemIds.Add(row.IdentifyMaterialGroupId, UsedValues(items, row));
    }
}

void LoaderItemRenewedData::ReadMaterialSets() {
    auto counts = NumberedColumns<int32_t, RenewedMaterialGroupData>("RenewedMaterialItemCount{0:D2}");
    Sheet<RenewedMaterialGroupData> sets = GetDataObjects<RenewedMaterialGroupData>();
    _sets = GroupRows(sets, &RenewedMaterialGroupData::RenewedMaterialItemGroupId);
    for (const RenewedMaterialGroupData& set : sets) {
        std::vector<MaterialItemInfo> materials;
        // Ids and counts are matched by position, so the table must have an id column for each
        // count column.
        for (size_t i = 0; i < counts.size(); ++i) {
            int itemId = MaterialSlots()[i](set);
            // An empty slot is passed over and does not end the set. Ids 4, 0, 6 with counts 2, 0,
            // 3 give {4, 2}, {6, 3}, while GetMaterialDataByGroupId stops after 4.
            if (itemId == 0) continue;
            materials.push_back({itemId, counts[i](set)});
            AddOnce(_materialItemIdAllList, itemId);
        }
        AddUnique(_materials, set.Id, set, std::move(materials));
    }
}

void LoaderItemRenewedData::Check() const {
    const auto& items = Get<LoaderItemData>();
    for (const auto& [brokenId, row] : _byBrokenItem) {
        if (!items.GetItemData(row->RenewedItemId)) {
            Report(*row, "LoaderItemRenewedData!! ItemData에 존재하지 않는 RenewedItemId({0})", row->RenewedItemId);
        }
        Row<ItemData> broken = items.GetItemData(brokenId);
        if (!broken) Report(*row, "LoaderItemRenewedData!! ItemData에 존재하지 않는 BrokenItemId({0})", brokenId);
        if (!_rates.Has(row->RenewedRateGroupId)) {
            Report(*row, "LoaderItemRenewedData!! 존재하지 않는 RenewedRateGroupId({0})", row->RenewedRateGroupId);
        }
        // The materials are measured against the rank of the broken item. Where that item is
        // unknown there is no rank, so the materials of the row are not looked at.
        if (broken) CheckRanks(*row, broken->ItemRank);
    }
}

void LoaderItemRenewedData::CheckRanks(const ItemRenewedData& row, eItemRank rank) const {
    // Identification may yield any set of the group, so the materials of all its sets are checked.
    for (int itemId : GetMaterialDataByGroupId(row.RenewedMaterialItemGroupId)) {
        Row<ItemData> material = Get<LoaderItemData>().GetItemData(itemId);
        if (!material) {
            Report(row, "LoaderItemRenewedData!! ItemData에 존재하지 않는 MaterialItemID({0})", itemId);
        } else if (material->ItemRank != rank) {
            Report(row, "LoaderItemRenewedData!! ItemRank가 동일하지 않음!! BronkenItemId({0}), MaterialItemID({1})",
                   row.BrokenItemId, itemId);
        }
    }
}

}
