#pragma once

#include <vector>

#include "client/data/BaseLoader.h"
#include "client/data/records/Item.h"
#include "client/protocol/enums/Character.h"

namespace vanta {

class LoaderItemData : public BaseLoader {
public:
    Row<ItemData> GetItemData(int id) const { return _byId[id]; }
    const RowMap<int, ItemData>& GetItemDataDic() const { return _byId; }
    Sheet<ItemData> GetItemDatas() const { return _rows; }

    int GetCurrencyItemId(eItemType type) const { return _currencyItemIds[type]; }
    eItemType GetCurrencyTypeById(int itemId) const;

    // The item's use-class id.
    int GetItemClassType(int itemId) const { return CellOf(_byId[itemId], &ItemData::ClassType); }
    bool IsEnableUse(int itemId, eCharacterClass characterClass) const;

    // Each once.
    std::vector<eItemType> GetItemTypeList() const;
    // Use-class ids, which need not be numbers of classes.
    std::vector<eCharacterClass> GetCharacterClassList() const;

    RowList<ItemData> GetCheatMorphCardItems() const;
    RowList<ItemData> GetCheatPetCardItems() const;
    RowList<ItemData> GetCheatSkillbook(eCharacterClass classType) const;
    RowList<ItemData> GetCheatEquips(eCharacterClass classType, eItemRank itemRank) const;
    // For each model that the class can wear, the last item that has it.
    RowList<ItemData> GetDiffModelItems(eCharacterClass classType) const;

private:
    struct BoxReward;

    void ReadStream() override;
    bool IsEquipmentOf(const ItemData& item, eCharacterClass classType) const;

    void Check() const override;
    // These return whether the check is to continue: with the row, and with the rows of its kind.
    bool CheckBox(const ItemData& box) const;
    bool CheckStatElixirData(const ItemData& item) const;
    bool CheckFixElixirData(const ItemData& item) const;
    bool CheckTimePeriodItemData(const ItemData& item) const;
    bool CheckItemSetData(const ItemData& item) const;
    void CheckBoxReward(const ItemData& box, int confirmId) const;
    void CheckBoxGroup(const BoxReward& reward) const;
    void CheckBoxDraw(const BoxReward& reward) const;
    void CheckBoxHeadList(const BoxReward& reward) const;
    void CheckBrokenItem(const ItemData& item) const;
    // Reports, and returns false.
    template <class... Values>
    bool Refuse(const ItemData& item, std::string_view pattern, const Values&... values) const {
        Report(item, pattern, values...);
        return false;
    }

    Sheet<ItemData> _rows;
    RowMap<int, ItemData> _byId;
    Lookup<eItemType, int> _currencyItemIds;
};

}
