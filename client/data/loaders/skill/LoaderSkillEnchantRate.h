/*
 * Gives the rate for a skill id and an item's enchant level, from rows keyed by id.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Skill.h"

namespace vanta {

class LoaderSkillEnchantRate : public BaseLoader {
public:
    // 0 outside of the levels 1 to 20.
    int GetSkillEnchantRate(int id, int level) const;

private:
    void ReadStream() override;

    RowMap<int, SkillEnchantRate> _byId;
};

}
