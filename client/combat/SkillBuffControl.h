#pragma once

#include <cstdint>
#include <vector>

#include "client/data/Lookup.h"
#include "client/data/Row.h"
#include "client/protocol/Buff.h"
#include "client/protocol/enums/Buff.h"
#include "client/protocol/enums/Player.h"
#include "client/protocol/enums/Stat.h"
#include "engine/base/Event.h"
#include "engine/base/Routine.h"

namespace vanta {

class ZoneBattleCharacter;
struct SkillBuff;

// A buff or debuff that a character has.
struct SkillBuffInstance {
    int32_t id = 0;
    Row<SkillBuff> seData;
    int32_t stack = 1;
    int32_t casterZid = 0;
    int32_t buffsetId = 0;
    // What it turns its bearer into.
    int32_t morphGroupId = 0;
    int32_t petId = 0;
    // By real time. Only the servers end a buff: nothing happens when it has passed.
    double endRealTime = 0;
    // What it keeps its bearer from.
    eBuffConfig seBuffConfigFlag{};
    // Of its effect; 0 for none.
    int64_t fxTicket = 0;

    float RemainTime() const;
    bool IsBuff() const;
    bool IsDebuff() const;
    bool IsPassive() const;
};

// The buffs of one character, as the servers tell them. Those of the player's own also change its stats.
class SkillBuffControl {
public:
    explicit SkillBuffControl(ZoneBattleCharacter& owner) : _owner(owner) {}

    // Clear removes its listeners, once they have been told of every removal.
    Event<const SkillBuffInstance&, eOnSkillBuffType> OnSkillBuff;

    // All that it has from now on. The listeners are removed.
    void SetList(const std::vector<BuffPacket>& buffs);
    void Clear();
    void AddSkillBuff(const BuffPacket& info);
    void RemoveSkillBuff(const BuffPacket& info);
    // Adds and removes by their states, in one operation: one buff may replace another.
    void Change(const std::vector<BuffPacket>& buffs);
    // Those that do not outlast their bearer's death.
    void RemoveDeadStateType();
    // Their effects sit on the bones of the one before, or on none.
    void OnNewBody();
    // From now on buffs end when their time has passed, for a character of whom no server tells it.
    void UpdateRoutine();

    const std::vector<SkillBuffInstance>& BuffList() const { return _buffList; }
    // Whether one of them has any of these bits.
    bool IsRestriction(eBuffConfig bits) const;
    // The first one, or null.
    const SkillBuffInstance* GetSkillBuff(int32_t buffId) const;
    const SkillBuffInstance* GetSkillBuffByGroupId(int32_t groupId) const;
    // What their rows say of a stat, whatever their stacks.
    int64_t GetTotalBuffStat(eStatType type) const;

private:
    void Add(const BuffPacket& info);
    // False if a stronger buff of its group keeps it out.
    bool AddAbnormal(const SkillBuff& row, const BuffPacket& info);
    void Remove(const BuffPacket& info);
    void Remove(const SkillBuff& row);
    void RemoveWhere(bool (*isChosen)(const SkillBuffInstance&));
    void RemoveAll();
    Routine coUpdate();
    void OnRemoved(const SkillBuffInstance& buff);
    void EndEffects(const SkillBuff& row);
    void SetStats(const SkillBuff& row, int32_t stack);
    // At the end of each operation, so that health does not follow a maximum that falls only for a moment.
    void NotifyStats();

    ZoneBattleCharacter& _owner;
    std::vector<SkillBuffInstance> _buffList;
    RoutineHandle _updateRoutine;
    // By buff: how many times its stats are in the totals of the player's own character. Some buffs are not listed, but
    // have stats.
    Lookup<int32_t, int32_t> _statStacks;
    bool _haveStatsChanged = false;
    eStatRefreshFlag _changedStats{};
};

}
