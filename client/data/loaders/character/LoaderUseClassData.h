#pragma once

#include <vector>

#include "client/data/BaseLoader.h"
#include "client/data/records/Class.h"
#include "client/protocol/enums/Character.h"

namespace vanta {

// Items, recipes and achievements name the classes that they are meant for by a use-class id.
class LoaderUseClassData : public BaseLoader {
public:
    // Rows of one id add up, so a class may occur in it twice.
    Row<std::vector<eCharacterClass>> GetUseClassData(int useClassId) const { return _classes.Find(useClassId); }
    bool IsEnableUse(int useClassId, eCharacterClass characterClass) const;
    const std::vector<int>& GetUseClassIdList(eCharacterClass characterClass) const { return _ids[characterClass]; }

    // The first id that admits the class. The table begins with those that are numbered like the groups.
    eClassGroup GetClassGroup(eCharacterClass characterClass) const;
    // That to which the group's characters advance.
    eCharacterClass GetAdvancedClass(eClassGroup group) const;
    // The group of the first class that the id admits.
    eClassGroup GetClassBase(int useClassId) const;

private:
    void ReadStream() override;
    void Check() const override;

    Lookup<int, std::vector<eCharacterClass>> _classes;
    Lookup<eCharacterClass, std::vector<int>> _ids;
};

}
