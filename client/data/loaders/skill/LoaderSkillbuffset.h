#pragma once

#include <utility>

#include "client/data/BaseLoader.h"
#include "client/data/records/Buff.h"

namespace vanta {

// One buff of a set. In the table's lists `buffType` is none: the set as a whole has one.
struct BuffSet {
    int32_t buffId = 0;
    int32_t buffValue = 0;
    eSkillBuffapplyType buffType{};
    Row<SkillBuff> data;
};

class LoaderSkillbuffset : public BaseLoader {
public:
    using Buffs = std::vector<BuffSet>;

    Row<Skillbuffset> GetSkillBuffSet(int buffsetId) const { return _byId[buffsetId]; }
    // Up to the first slot that names no buff, so it may be empty.
    Row<Buffs> GetBuffSetList(int buffsetId) const { return _buffs.Find(buffsetId); }
    std::pair<eSkillBuffapplyType, Row<Buffs>> GetBuffSetPair(int buffsetId) const;
    bool IsPartyView(int buffsetId) const;

private:
    void ReadStream() override;
    void Connect() override;

    RowMap<int, Skillbuffset> _byId;
    OrderedMap<int, Buffs> _buffs;
};

}
