#pragma once

#include <memory>
#include <vector>

#include "client/core/Neighbours.h"
#include "client/protocol/enums/Inventory.h"

// What characters need of classes that do not exist yet, in the manner of core/Neighbours.h. Without providers a
// character is still placed, shown and animated.
namespace vanta {

class BattleCharacterControl;
class InstanceItem;
class ZoneBattleCharacter;
class ZoneCharacter;
struct BuffPacket;
struct FrameEvent;
struct SkillPacket;

// The plates above a character's head.
class GamePlates : public Neighbour<GamePlates> {
public:
    virtual void SetNameplate(ZoneCharacter&, bool /*show*/) {}
    virtual void SetChatplate(ZoneCharacter&, bool /*show*/) {}
    virtual void OnRespawn(ZoneCharacter&) {}
    virtual void OnDead(ZoneCharacter&) {}
};

class GameEffects : public Neighbour<GameEffects> {
public:
    // An event of the playing chart is due. On false it is retried, for as long as it is due.
    virtual bool ExecuteFrameEvent(BattleCharacterControl&, const FrameEvent&) { return true; }
};

class GameBuffs : public Neighbour<GameBuffs> {
public:
    virtual void Init(ZoneBattleCharacter&) {}
    virtual void Clear(ZoneBattleCharacter&) {}
    virtual void AddSkillBuff(ZoneBattleCharacter&, const BuffPacket&) {}
};

// The skills, stats and fights of the player's own character.
class GameController : public Neighbour<GameController> {
public:
    // An input has cancelled its action.
    virtual void SendBattleCancel() {}
    virtual void ResetAutoState() {}
    virtual void OnDamaged(ZoneCharacter& /*attacker*/) {}
    virtual void OnAttack(ZoneCharacter& /*enemy*/) {}
    virtual void OnLevelChanged(int /*preLevel*/, int /*level*/) {}
    // Either item may be null.
    virtual void OnEquipItem(const std::shared_ptr<InstanceItem>& /*newItem*/,
                             const std::shared_ptr<InstanceItem>& /*oldItem*/, eEquipActionType) {}
    virtual void SetSkillInfo(const std::vector<SkillPacket>&) {}
    virtual void SetNormalAttackSkill(bool /*isBareHands*/) {}
};

}
