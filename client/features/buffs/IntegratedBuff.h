#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/data/Row.h"
#include "client/data/StatOption.h"
#include "client/data/records/Buff.h"

namespace vanta {

struct SkillBuffInstance;

// What the player sees as one buff: a plain one, a whole set, the pet's two, that of an event, or the bonuses of all
// collections or guild skills.
struct IntegratedBuff {
    // Null for collections and the guild.
    Row<SkillBuff> seData;
    int32_t buffId = 0;
    // 0 for those that belong to no set.
    int32_t buffsetId = 0;
    // Of the row that names a set, or collections or the guild; 0 for none.
    int32_t buffmanagerId = 0;
    // Text keys.
    std::string name;
    std::string desc;
    int32_t icon = 0;
    int32_t stack = 0;
    int32_t UseApplyTimeMin = 0;
    int32_t UseApplyTimeMax = 0;
    // Each stat once, in the order of the tables.
    StatOptions stat;
    // Text keys, of what it keeps its bearer from.
    std::vector<std::string> ailmentDesc;
    // Where its icon is shown; those of collections and the guild are not.
    eViewType viewType{};
    // By real time.
    double endRealTime = 0;

    // `manager` names the set that the buff stands for, and is null for a plain buff.
    void SetData(const SkillBuffInstance& buff, Row<BuffManagerData> manager = {});
    void SetDataContentsBuff(const BuffManagerData& manager);
    // Only its time and stack.
    void UpdateData(const SkillBuffInstance& buff);
    // What all these buffs do together.
    void SetStat(const RowList<SkillBuff>& buffs);

    // In seconds, at least 0.
    float RemainTime() const;
    // It ends by itself.
    bool IsTimed() const { return seData && UseApplyTimeMin > 0; }
    bool IsHarmful() const { return seData && seData->ViewType == eViewType::DeBuff; }
    // Those of a set, of collections and of the guild are known by the row that names them.
    int64_t ListKey() const { return buffmanagerId > 0 ? -int64_t{buffmanagerId} : buffId; }
    // Collections or the guild.
    bool IsContentsBuff() const { return !seData; }
};

}
