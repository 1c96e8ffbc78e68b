/*
 * Turns the bool columns of the rows into two lookups, from use-class id to admitted classes and
 * from class to the ids that admit it. The group queries rest on the order in those lists: the
 * front id of a class gives its group, and the back class of a group's id gives the advanced
 * class.
 */
#include "client/data/loaders/character/LoaderUseClassData.h"

#include "client/data/Columns.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "engine/base/Lists.h"

namespace vanta {

bool LoaderUseClassData::IsEnableUse(int useClassId, eCharacterClass characterClass) const {
    return Contains(_classes[useClassId], characterClass);
}

eClassGroup LoaderUseClassData::GetClassGroup(eCharacterClass characterClass) const {
    const std::vector<int>& ids = _ids[characterClass];
    return ids.empty() ? eClassGroup::None : eClassGroup{ids.front()};
}

eCharacterClass LoaderUseClassData::GetAdvancedClass(eClassGroup group) const {
    const std::vector<eCharacterClass>& classes = _classes[static_cast<int>(group)];
    return group == eClassGroup::None || classes.empty() ? eCharacterClass::None : classes.back();
}

eClassGroup LoaderUseClassData::GetClassBase(int useClassId) const {
    const std::vector<eCharacterClass>& classes = _classes[useClassId];
    return classes.empty() ? eClassGroup::None : GetClassGroup(classes.front());
}

void LoaderUseClassData::ReadStream() {
    for (const UseClassData& row : GetDataObjects<UseClassData>()) {
        std::vector<eCharacterClass>& classes = _classes.GetOrAdd(row.UseClassId);
        for (const auto& admits : ColumnsOf<bool, UseClassData>()) {
            // The column's name is looked up as an enumerator, so a bool column of the record must
            // be named after a class.
            if (admits(row)) classes.push_back(FindEnum<eCharacterClass>(admits.name).value());
        }
    }
    // Runs after the rows are read, since a later row can add classes to an earlier id.
    for (const auto& [id, classes] : _classes) {
        for (eCharacterClass characterClass : classes) AddOnce(_ids.GetOrAdd(characterClass), id);
    }
}

void LoaderUseClassData::Check() const {
    std::vector<int> missing;
    for (const ItemData& item : Get<LoaderItemData>().GetItemDatas()) {
        // AddOnce limits this to one report for each missing id, made for the first item that has
        // it.
        if (!_classes.Has(item.ClassType) && AddOnce(missing, item.ClassType)) {
            Report(item, "ItemData의 characterClass({0}) 데이터가 UseClassData 테이블에 존재하지 않음.",
                   eCharacterClass{item.ClassType});
        }
    }
}

}
