#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Class.h"
#include "client/protocol/enums/Character.h"

namespace vanta {

class LoaderClassPvpBalanceConfig : public BaseLoader {
public:
    // The first row of the two classes, if both levels are within its ranges.
    Row<ClassPvpBalanceConfig> GetPvpBalanceData(eCharacterClass attackerClass, int attackerLevel,
                                                 eCharacterClass defenderClass, int defenderLevel) const;

private:
    void ReadStream() override;

    Lookup<int, RowMap<int, ClassPvpBalanceConfig>> _rules;
};

}
