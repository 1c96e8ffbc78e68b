#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "client/combat/SkillInfo.h"
#include "client/core/Singleton.h"
#include "client/protocol/Skill.h"
#include "client/zone/ZCCRef.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

// The skills of the player's character, and the way of one from the player's touch to the server's reply: it is
// reserved, ready once the character has begun to carry it out, sent, and started.
class SkillInfoManager : public PersistentSingleton<SkillInfoManager> {
public:
    // They receive the skill's id.
    Event<int32_t> EventOnSkillUse;
    Event<int32_t> EventOnSkillReserve;
    Event<int32_t> EventOnSkillReserveClear;
    Event<int32_t> EventOnSkillReady;
    Event<int32_t> EventOnSkillReadyClear;
    Event<int32_t> EventOnSkillStart;
    // Another one waits for its target, or with 0 none does any more.
    Event<int32_t> EventOnInstanceSkill;
    // The character has got skills, or lost some.
    Event<> OnSkillsChanged;

    // Whom the player has chosen for a skill that has waited for its target.
    ZCCRef instanceTarget;
    // 0 for none.
    int32_t reservedSkillID = 0;
    int32_t readySkillID = 0;
    int32_t sendSkillID = 0;
    // By game time: when the player has chosen the reserved skill.
    double reserveTime = 0;
    // The reserved skill waits for the walk or the errand that the player has touched, unless it is for himself.
    bool waitsForErrand = false;

    // All that it has from now on.
    void SetSkillInfo(const std::vector<SkillPacket>& skills);
    // The next two learn one, with a red dot. False if it is not for the character's class, or known already.
    bool AddSkill(int32_t skillId, int32_t level);
    bool AddItemSkill(int32_t skillId, int32_t itemId, bool reddot);
    bool DeleteSkill(int32_t skillId, bool isItemSkill);
    void RemoveSkillInfo(const std::vector<int32_t>& skillIds);
    void SetNormalAttackSkill(bool isBareHands);
    int32_t NormalAttackSkillId() const { return _normalAttackSkillId; }
    // Call it after a change of the quick slots.
    void UpdateSlotSkill();

    // A skill stays where it is until it is removed. Null for one that the character does not have.
    SkillInfo* GetPlayerSkill(int32_t skillId) { return _dicSkill_Info.Find(skillId); }
    // The one that begins with this action.
    SkillInfo* GetPlayerSkill_ForAction(int32_t actionCode);
    bool IsLearnedSkill(int32_t skillId) const { return _dicSkill_Info.Has(skillId); }
    // As the player has it, or else as its table row says, which must exist.
    SkillInfo GetSkillInfo(int32_t skillId);
    std::vector<SkillInfo*> GetLearnedSkill();
    std::vector<SkillInfo*> GetItemSkill();
    // The automatic ones, by their quick slots, and then the normal attack.
    const std::vector<SkillInfo*>& GetSlottedSkill() const { return _slotSkillList; }
    // Those of them that the character uses on itself.
    const std::vector<SkillInfo*>& GetBuffSlottedSkill() const { return _slotBuffSkillList; }

    // The server has the skill begin, so it cools down from now on, with all of its group.
    void UseSkill(int32_t skillId);
    // It has begun a moment ago: a touch on it now is the second half of a double tap.
    bool HasJustBegun(int32_t skillId) const;
    // The server says that it has not cooled down yet, but not for how long: it rests for a while.
    void OnCoolTimeRefused(int32_t skillId);
    // The share of their tables' times that skills need to cool down, by the character's stats.
    static float CoolTimeRate();
    // It has changed.
    void RefreshCoolTime(float rate);

    // The skill that waits until the player has chosen its target, or 0.
    int32_t InstanceSkill() const { return _instanceSkill; }
    void SetInstanceSkill(int32_t skillId);
    // At the first touch it waits for its target; a second one aims it at the player's own character.
    void TouchInstanceSkill(int32_t skillId);

    // They return false if it is not the skill's turn.
    bool SetReserveSkill(int32_t skillId, bool afterErrand = false);
    bool SetSkillReady(int32_t skillId);
    bool SetSkillStart(int32_t skillId);
    // What the player wants of whom goes on: `PlayerTarget` has that.
    void ClearReserveSkill(bool clearReady);
    void ClearReadySkill();
    // Whatever is on its way is forgotten.
    void ClearRequests();
    SkillInfo* ReservedSkill() { return GetPlayerSkill(reservedSkillID); }
    bool HasReservedSkill() const { return IsLearnedSkill(reservedSkillID); }

    // A toast. The same one is not repeated within some seconds, unless it is forced.
    void ShowSkillSystemMessage(const std::string& text, bool force);

private:
    // Ready for use, unless it still cools down.
    SkillInfo NewSkill(Row<SkillBaseData> row) const;

    OrderedMap<int32_t, SkillInfo> _dicSkill_Info;
    // Of all that the character has used, by reuse group, or by skill if it has none. The server goes on counting while
    // a weapon that grants one of them is not worn.
    OrderedMap<int32_t, CoolTime> _coolTimes;
    // Whose they are.
    int64_t _characterId = 0;
    std::vector<SkillInfo*> _slotSkillList;
    std::vector<SkillInfo*> _slotBuffSkillList;
    int32_t _normalAttackSkillId = 0;
    // The last one that has begun, and when, by real time.
    int32_t _begunSkill = 0;
    double _begunTime = 0;
    int32_t _instanceSkill = 0;
    // When each was shown last, by real time.
    std::map<std::string, double> _skillLaunchResultMsg;
};

}
