#pragma once

#include <string>
#include <vector>

#include "client/data/BaseLoader.h"
#include "client/data/MaterialItemInfo.h"
#include "client/data/records/ItemGrowth.h"

namespace vanta {

// A broken item is first identified, which gives it one of the material sets of its group, and then restored.
class LoaderItemRenewedData : public BaseLoader {
public:
    Row<ItemRenewedData> GetItemRenewedData(int brokenItemId) const { return _byBrokenItem[brokenItemId]; }

    const std::vector<int>& GetIdentifyMaterialList(int groupId) const { return _identifyItemIds[groupId]; }
    int GetIdentifyNeedGold(int groupId) const;
    const std::string& GetIdentifyName(int groupId) const;
    // Of all groups.
    std::vector<int> GetAppraisalLetterItemId() const;

    Row<std::vector<MaterialItemInfo>> GetMaterialList(int setId) const { return _materials.Find(setId); }
    // The same with each item once, which has the sum of its counts.
    std::vector<MaterialItemInfo> GetNeedsMaterialData(int setId) const;
    const RowList<RenewedMaterialGroupData>& GetMaterialGroupRate(int groupId) const { return _sets[groupId]; }
    // Item ids, each once. Here a set ends at its first empty slot.
    std::vector<int> GetMaterialDataByGroupId(int groupId) const;
    // Of all sets, each once.
    const std::vector<int>& MaterialItemIdAllList() const { return _materialItemIdAllList; }

    const RowList<RenewedRateData>& GetRenewedDataByGroupID(int groupId) const { return _rates[groupId]; }
    Row<RenewedRateData> GetRenewedRateData(int groupId, int enchantLevel) const;
    Row<RenewedRateData> GetRenewedData(int groupId, int enchantLevel) const {
        return GetRenewedRateData(groupId, enchantLevel);
    }

private:
    void ReadStream() override;
    void ReadIdentifyGroups();
    void ReadMaterialSets();

    void Check() const override;
    void CheckRanks(const ItemRenewedData& row, eItemRank rank) const;

    RowMap<int, ItemRenewedData> _byBrokenItem;
    RowMap<int, IdentifyMaterialGroupData> _identifyGroups;
    Lookup<int, std::vector<int>> _identifyItemIds;
    RowGroups<int, RenewedMaterialGroupData> _sets;
    OrderedMap<int, std::vector<MaterialItemInfo>> _materials;
    std::vector<int> _materialItemIdAllList;
    RowGroups<int, RenewedRateData> _rates;
};

}
