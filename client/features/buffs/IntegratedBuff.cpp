/*
 * Fills an entry from a buff instance and its table row, from the row of a set, or from a
 * collection or guild row.
 */
#include "client/features/buffs/IntegratedBuff.h"

#include <algorithm>

#include "client/combat/SkillBuffControl.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderStatGroupData.h"
#include "engine/base/Clock.h"

namespace vanta {

void IntegratedBuff::SetData(const SkillBuffInstance& buff, Row<BuffManagerData> manager) {
    const SkillBuff& row = *buff.seData;
    seData = &row;
    buffId = row.Id;
    buffsetId = row.ViewBuffSet;
    UseApplyTimeMin = row.UseApplyTimeMin;
    UseApplyTimeMax = row.UseApplyTimeMax;
    // Stays 0 without a manager, and ListKey then uses the buff's own id.
    buffmanagerId = CellOf(manager, &BuffManagerData::id);
    name = manager ? manager->Name : row.skillBuffName;
    desc = manager ? manager->Desc : row.Desc;
    icon = manager ? manager->IconData : row.BuffIconId;
    viewType = manager ? manager->ViewType : row.ViewType;
    UpdateData(buff);
}

// seData stays null, which is how IsContentsBuff tells these entries from the others and why
// IsTimed is false for them.
void IntegratedBuff::SetDataContentsBuff(const BuffManagerData& manager) {
    buffmanagerId = manager.id;
    name = manager.Name;
    desc = manager.Desc;
    icon = manager.IconData;
}

void IntegratedBuff::UpdateData(const SkillBuffInstance& buff) {
    endRealTime = buff.endRealTime;
    stack = buff.stack;
}

void IntegratedBuff::SetStat(const RowList<SkillBuff>& buffs) {
    stat.clear();
    ailmentDesc.clear();
    const auto& stats = DataManager::Get<LoaderStatGroupData>();
    for (Row<SkillBuff> buff : buffs) {
        if (buff->BuffKind == eBuffKind::Ailment) ailmentDesc.push_back(buff->Desc);
        // Buffs of other kinds than these two add neither a stat nor a text.
        if (buff->BuffKind == eBuffKind::StatCalc) stats.AddStats(stat, buff->StatGroupId);
    }
}

float IntegratedBuff::RemainTime() const {
    // With an end at 100, this gives 2.5 at 97.5 and 0 at 103.
    return static_cast<float>(std::max(0.0, endRealTime - Clock::RealTime()));
}

}
