#pragma once

#include <cstdint>
#include <string>

#include "client/combat/CoolTime.h"
#include "client/data/Row.h"
#include "client/data/records/Skill.h"
#include "client/protocol/enums/Buff.h"
#include "engine/object/Ref.h"

namespace vanta {

class CharacterStatus;
class ZoneCharacter;
struct ItemUseCount;

// A skill that the player's character has. The servers decide on every use; the checks here spare a request that would
// be refused, and tell the player why. Without a character they fail.
class SkillInfo {
public:
    // The item that grants it; 0 for none.
    int32_t ownedItemId = 0;

    explicit SkillInfo(Row<SkillBaseData> skill) : _skill(skill) {}

    const SkillBaseData& Skill() const { return *_skill; }
    Row<SkillBaseData> SkillRow() const { return _skill; }
    int32_t SkillBaseId() const { return _skill->SkillId; }
    std::string GetIconFileName() const;

    // In seconds: all of it, and what is left.
    float CoolTime() const { return _coolTime.CoolTimeSec(); }
    float RemainCoolTime() const { return _coolTime.GetCoolTime(); }
    bool IsCoolTime() const { return _coolTime.IsCoolTime(); }
    void InitCoolTime(float seconds) { _coolTime.InitCoolTime(seconds); }
    void SetCoolTime() { _coolTime.SetCoolTime(); }
    void ReComputeCoolTime(float seconds) { _coolTime.ReComputeCoolTime(seconds); }
    const vanta::CoolTime& WholeCoolTime() const { return _coolTime; }
    void SetCoolTime(const vanta::CoolTime& coolTime) { _coolTime = coolTime; }
    void SetCoolTimeZero() { _coolTime.SetCoolTimeZero(); }
    // From the next use on, it takes this share of the table's time.
    void ApplyCoolTimeBuff(float rate) { _coolTime.CoolTimeModified(_skill->ReuseCycleTime * rate); }

    // The one that fits the character's hands, which may hold a weapon.
    bool IsNormalAttackSkill() const;
    bool IsSelfSkill() const { return _skill->SkillApplyTargetType == eSkillApplyTargetType::Self; }
    bool IsInstanceTargetSkill() const { return _skill->SkillApplyTargetType == eSkillApplyTargetType::InstantTarget; }
    // Others are for the character itself, or an ally.
    bool IsForEnemy() const { return _skill->SkillApplyTargetType == eSkillApplyTargetType::target; }
    bool IsPassiveSkill() const { return _skill->SkillType == eSkillType::PassiveSkill; }
    bool IsActiveSkill() const;
    bool IsItemSkill() const;
    // It gives a buff to characters of every class.
    bool IsCommonSkill() const;
    bool IsLearned() const;
    // It is used by itself: the player has set its quick slot to automatic, or it is the normal attack.
    bool IsAuto() const;
    bool CanQuickslot() const;
    // The character has the actions for it.
    bool IsValid() const;

    // Whether the character's state allows it now.
    bool CanSkill() const;
    // Whether its buffs do.
    bool CheckSkillAbnormal() const;
    // Whether it has cooled down; whether the character can pay for it; both.
    bool CheckSkillCycle(bool showMsg) const;
    bool CheckSkillCost(const CharacterStatus& status, bool showMsg) const;
    bool CheckSkillAvailable(const CharacterStatus& status, bool isAuto, bool isShowMsg) const;
    // All of that, with messages.
    bool CheckSkillAvailableForMessage() const;
    // Whether the bag holds what it consumes.
    bool HasPassedSkillItemCheck(bool showMsg) const { return PassesItemCheck(showMsg, true); }
    // The same, and the message is not repeated at once.
    bool TempHasPassedSkillItemCheck(bool showMsg) const { return PassesItemCheck(showMsg, false); }
    bool CheckTargetFilter(const Ref<ZoneCharacter>& target) const;
    // False while the target has a buff that it gives.
    bool CheckSelfBuffStatusEffect(const Ref<ZoneCharacter>& target) const;

private:
    // Any of them forbids it.
    eBuffConfig Restriction() const;
    int32_t RequiredMP(const CharacterStatus& status) const;
    bool PassesItemCheck(bool showMsg, bool repeatsMsg) const;
    // The first that the bag lacks, or null.
    const ItemUseCount* MissingItem() const;

    Row<SkillBaseData> _skill;
    vanta::CoolTime _coolTime;
};

}
