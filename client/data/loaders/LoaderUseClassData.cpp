/*
 * Turns the bool columns of each use-class row into a list of the classes it admits, and searches
 * those lists for the group of a class.
 */
#include "client/data/loaders/LoaderUseClassData.h"

#include <algorithm>

#include "client/data/Columns.h"

namespace vanta {

eClassGroup LoaderUseClassData::GetClassGroup(eCharacterClass characterClass) const {
    for (const auto& [id, classes] : _classes) {
        if (std::ranges::count(classes, characterClass) > 0) return static_cast<eClassGroup>(id);
    }
    return eClassGroup::None;
}

void LoaderUseClassData::ReadStream() {
    for (const UseClassData& row : GetDataObjects<UseClassData>()) {
        std::vector<eCharacterClass>& classes = _classes.GetOrAdd(row.UseClassId);
        for (const auto& admits : ColumnsOf<bool, UseClassData>()) {
            // The column's name is converted to the class, so a bool column has to be named
            // exactly like an eCharacterClass value.
            if (admits(row)) classes.push_back(FindEnum<eCharacterClass>(admits.name).value());
        }
    }
}

}
