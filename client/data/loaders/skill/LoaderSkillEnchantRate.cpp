/*
 * Reads a skill's enchant rate from the numbered column of its level.
 */
#include "client/data/loaders/skill/LoaderSkillEnchantRate.h"

#include "client/data/Columns.h"

namespace vanta {

int LoaderSkillEnchantRate::GetSkillEnchantRate(int id, int level) const {
    // The column list is built on the first call and then shared.
    static const auto rates = NumberedColumns<int32_t, SkillEnchantRate>("ItemEnchant{0:D2}");
    Row<SkillEnchantRate> row = _byId[id];
    // Level 1 is column index 0; an unknown id gives 0.
    return row && level >= 1 && level <= std::ssize(rates) ? rates[level - 1](*row) : 0;
}

void LoaderSkillEnchantRate::ReadStream() {
    _byId = KeyRows(GetDataObjects<SkillEnchantRate>(), &SkillEnchantRate::Id);
}

}
