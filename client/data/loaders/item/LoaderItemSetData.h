#pragma once

#include <vector>

#include "client/data/BaseLoader.h"
#include "client/data/StatOption.h"
#include "client/data/records/Item.h"

namespace vanta {

// A set has up to six parts, each for one slot. An equip group lists the items that count as one part.
class LoaderItemSetData : public BaseLoader {
public:
    Row<ItemSetData> GetItemSetData(int setId) const { return _sets[setId]; }
    int GetItemSetEquipGroupId(int setId, eEquipSlotType type) const { return _groupIds[setId][type]; }
    int GetItemSetTotalCount(int setId) const { return static_cast<int>(_groupIds[setId].Size()); }

    // Stat groups, by the number of parts that must be worn: exactly that many.
    Row<Lookup<int, int>> GetOptionStatDic(int setId) const { return _statGroupIds.Find(setId); }
    int GetStatGroupId(int setId, int count) const { return _statGroupIds[setId][count]; }
    Row<StatOptions> GetSetItemStatOption(int setId, int count) const;

    Row<ItemSetEquipGroup> GetItemSetEquipGroupData(int groupId) const { return _groups[groupId]; }
    // Each item is followed by its broken form.
    const std::vector<int>& GetEquipItemIdList(int groupId) const { return _itemIds[groupId]; }
    // Whether the group lists the item.
    bool GetEquipItemId(int groupId, int itemId) const;
    eItemRank GetGroupRank(int groupId) const;
    // Of its first item.
    eItemType GetGroupItemType(int groupId) const;

private:
    void ReadStream() override;
    void ReadSets();
    void ReadGroups();

    void Check() const override;
    void CheckEffects(const ItemSetData& set) const;
    void CheckMember(const ItemSetEquipGroup& group, int itemId) const;

    RowMap<int, ItemSetData> _sets;
    Lookup<int, Lookup<eEquipSlotType, int>> _groupIds;
    Lookup<int, Lookup<int, int>> _statGroupIds;
    RowMap<int, ItemSetEquipGroup> _groups;
    Lookup<int, std::vector<int>> _itemIds;
};

}
