/*
 * Turns the wide rows of sets and equip groups into lookups: from set and slot to an equip group,
 * from set and part count to a stat group, and from an equip group to its item ids. A set bonus is
 * found in two steps, first the stat group id and then its options in LoaderStatGroupData. The
 * checks work on the finished lookups and compare them with the stat groups and the items.
 */
#include "client/data/loaders/item/LoaderItemSetData.h"

#include <array>
#include <unordered_set>

#include "client/data/Columns.h"
#include "client/data/loaders/character/LoaderStatGroupData.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "engine/base/Lists.h"

namespace vanta {

Row<StatOptions> LoaderItemSetData::GetSetItemStatOption(int setId, int count) const {
    int statGroupId = GetStatGroupId(setId, count);
    // A count without an effect of its own gives null, not the effect of a lower count: with
    // effects for 2 and 4 parts, 3 gives null.
    return statGroupId != 0 ? Get<LoaderStatGroupData>().GetStatListByGroupId(statGroupId) : nullptr;
}

bool LoaderItemSetData::GetEquipItemId(int groupId, int itemId) const {
    return Contains(_itemIds[groupId], itemId);
}

eItemRank LoaderItemSetData::GetGroupRank(int groupId) const {
    return CellOf(_groups[groupId], &ItemSetEquipGroup::ItemSetEquipGroupRank);
}

eItemType LoaderItemSetData::GetGroupItemType(int groupId) const {
    const std::vector<int>& itemIds = _itemIds[groupId];
    if (itemIds.empty()) return eItemType::None;
    // The first item speaks for the whole group. CheckMember reports the members whose type
    // differs from it.
    return CellOf(Get<LoaderItemData>().GetItemData(itemIds.front()), &ItemData::ItemType);
}

void LoaderItemSetData::ReadStream() {
    ReadSets();
    ReadGroups();
}

void LoaderItemSetData::ReadSets() {
    auto slots = NumberedColumns<eEquipSlotType, ItemSetData>("ItemSetEquipGroupSlotType{0:D2}");
    auto groups = NumberedColumns<int32_t, ItemSetData>("ItemSetEquipGroupId{0:D2}");
    auto counts = NumberedColumns<int32_t, ItemSetData>("EquipGroupCount{0:D2}");
    auto stats = NumberedColumns<int32_t, ItemSetData>("ItemSetOptionStat{0:D2}");
    for (const ItemSetData& set : GetDataObjects<ItemSetData>()) {
        AddUnique(_sets, set.ItemSetId, set);
        auto& parts = _groupIds.GetOrAdd(set.ItemSetId);
        for (size_t i = 0; i < slots.size(); ++i) {
            // Unused parts must be sorted out before TryAdd, or two of them would clash on the
            // slot None. This also keeps them out of GetItemSetTotalCount: slots in columns 01, 02
            // and 04 make 3 parts.
            if (slots[i](set) > eEquipSlotType::None && !parts.TryAdd(slots[i](set), groups[i](set))) {
                Fail(set, "two parts have the slot {0}", slots[i](set));
            }
        }
        auto& effects = _statGroupIds.GetOrAdd(set.ItemSetId);
        for (size_t i = 0; i < counts.size(); ++i) {
            // A count of 0 marks an unused effect. Two effects for the same count would leave
            // GetStatGroupId without a clear answer, hence the failure.
            if (counts[i](set) > 0 && !effects.TryAdd(counts[i](set), stats[i](set))) {
                Fail(set, "two effects are for {0} parts", counts[i](set));
            }
        }
    }
}

void LoaderItemSetData::ReadGroups() {
    auto whole = NumberedColumns<int32_t, ItemSetEquipGroup>("RequierEquipItemId{0:D2}");
    auto broken = NumberedColumns<int32_t, ItemSetEquipGroup>("BrokenEquipItemId{0:D2}");
    for (const ItemSetEquipGroup& group : GetDataObjects<ItemSetEquipGroup>()) {
        AddUnique(_groups, group.ItemSetEquipGroupId, group);
        std::vector<int>& itemIds = _itemIds.GetOrAdd(group.ItemSetEquipGroupId);
        // The whole items decide how many slots are read, and a broken id of 0 means that there is
        // no such form. Whole ids 10, 11 with broken ids 20, 0 give 10, 20, 11, so a list that is
        // not empty starts with a whole item.
        for (size_t i = 0, count = UsedSlots(whole, group); i < count; ++i) {
            itemIds.push_back(whole[i](group));
            if (broken[i](group) != 0) itemIds.push_back(broken[i](group));
        }
    }
}

void LoaderItemSetData::Check() const {
    for (const auto& [setId, set] : _sets) CheckEffects(*set);
    // Shared by all groups, so an item is reported both when one group repeats it and when a
    // second group lists it, in each case against the group where it is met again.
    std::unordered_set<int> seen;
    for (const auto& [groupId, group] : _groups) {
        for (int itemId : _itemIds[groupId]) {
            if (!seen.insert(itemId).second) {
                Report(*group, "Duplicated Require SetEquipItem Id : ItemSetGroupId({0}), ItemId({1})", groupId,
                       itemId);
            }
            CheckMember(*group, itemId);
        }
    }
}

void LoaderItemSetData::CheckEffects(const ItemSetData& set) const {
    // A stat group with 3 stats passes, one with 4 is reported.
    constexpr size_t MostStats = 3;
    int setId = set.ItemSetId;
    for (auto [count, statGroupId] : _statGroupIds[setId]) {
        Row<StatOptions> stats = Get<LoaderStatGroupData>().GetStatListByGroupId(statGroupId);
        if (!stats) {
            Report(set, "Invalid StatGroupId : ItemSetId({0}), StatGroupId({1})", setId, statGroupId);
        } else if (stats->size() > MostStats) {
            Report(set, "세트아이템 스탯은 4개 이상이 될 수 없음!! : ItemSetId({0}), StatGroupId({1})", setId,
                   statGroupId);
        }
        // An effect for more parts than the set has could not be reached: with 4 parts, one for 5
        // is reported.
        if (GetItemSetTotalCount(setId) < count) {
            Report(set, "데이터 오류!!파츠 요구 수가 세트 부위 수보다 클 수 없음! : ItemSetId({0}))", setId);
        }
    }
}

void LoaderItemSetData::CheckMember(const ItemSetEquipGroup& group, int itemId) const {
    using enum eItemCategory;
    int groupId = group.ItemSetEquipGroupId;
    auto report = [&](std::string_view fault) {
        Report(group, "{0} : ItemSetGroupId({1}), ItemId({2})", fault, groupId, itemId);
    };
    Row<ItemData> item = Get<LoaderItemData>().GetItemData(itemId);
    // The tests below read the item and so need it to exist. They do not exclude each other, and
    // one item can get up to three reports.
    if (!item) return report("Invalid ItemId");
    if (item->ItemRank != group.ItemSetEquipGroupRank) report("Different ItemGroupRank");
    // The first item is compared with itself here, so if it is the odd one, the reports name the
    // others.
    if (item->ItemType != GetGroupItemType(groupId)) report("Different ItemType");
    if (!Contains(std::array{Weapon, Defense, Accessory}, item->ItemCategory)) report("Invalid ItemCategory");
}

}
