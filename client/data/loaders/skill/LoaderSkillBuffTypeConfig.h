#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Buff.h"

namespace vanta {

class LoaderSkillBuffTypeConfig : public BaseLoader {
public:
    // The first row of that type.
    Row<SkillBuffTypeConfig> GetSkillBuffTypeConfig(eSkillBuffType type) const { return _byType[type]; }
    // A bit for each thing that it forbids, and for each effect that it has.
    eBuffConfig GetSkillBuffTypeConfigFlag(eSkillBuffType type) const { return _flags[type]; }

private:
    void ReadStream() override;

    RowMap<eSkillBuffType, SkillBuffTypeConfig> _byType;
    Lookup<eSkillBuffType, eBuffConfig> _flags;
};

}
