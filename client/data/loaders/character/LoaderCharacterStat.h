#pragma once

#include <optional>

#include "client/data/BaseLoader.h"
#include "client/data/records/Character.h"
#include "client/protocol/enums/Stat.h"

namespace vanta {

class LoaderCharacterStat : public BaseLoader {
public:
    // In the order of the columns.
    using StatDic = Lookup<eStatType, int32_t>;

    // Null if the group lacks that level. Each has a level 0, whose stats are all 0.
    std::optional<StatDic> GetStatDic(int groupId, int level) const;

private:
    void ReadStream() override;

    Lookup<int, RowMap<int, CharacterLevelStat>> _levels;
};

}
