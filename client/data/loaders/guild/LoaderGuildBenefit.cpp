/*
 * Indexes guild benefits by type and then by a key whose column depends on the type, and checks
 * that each names an existing skill buff.
 */
#include "client/data/loaders/guild/LoaderGuildBenefit.h"

#include "client/data/loaders/skill/LoaderSkillBuff.h"

namespace vanta {

void LoaderGuildBenefit::ReadStream() {
    _rows = GetDataObjects<GuildBenefit>();
    for (const GuildBenefit& row : _rows) {
        auto add = [&](std::string_view column, int key) {
            // The first row with a key stays and a later one is only reported: of two Level rows
            // with LevelValue 3, the second is never found.
            if (_byType.GetOrAdd(row.BenefitType).TryAdd(key, &row)) return;
            Report(row, " 중복된 {0}값이 존재 guildBenefit id:{1}, {0}:{2}", column, row.id, key);
        };
        if (row.BenefitType == eBenefitTpye::CrestGroup) add("CrestGroup", row.CrestGroup);
        // Rows of other types enter no index, but Check still covers them.
        if (row.BenefitType == eBenefitTpye::Level) add("LevelValue", row.LevelValue);
    }
}

void LoaderGuildBenefit::Check() const {
    for (const GuildBenefit& row : _rows) {
        if (Get<LoaderSkillBuff>().GetSkillBuff(row.SkillBuffID)) continue;
        Report(row, "길드버프 데이터 오류!!! SkillBuff 데이터가 유효하지 않음 guildBenefit id:{0}, buffId:{1}", row.id,
               row.SkillBuffID);
    }
}

}
