#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Class.h"
#include "client/protocol/enums/Character.h"

namespace vanta {

class LoaderUseClassData : public BaseLoader {
public:
    // The first id that admits the class. The table begins with those that are numbered like the groups.
    eClassGroup GetClassGroup(eCharacterClass characterClass) const;

private:
    void ReadStream() override;

    Lookup<int, std::vector<eCharacterClass>> _classes;
};

}
