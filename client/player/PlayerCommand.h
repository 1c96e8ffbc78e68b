#pragma once

#include <cstdint>

#include "client/data/Row.h"
#include "client/data/records/Skill.h"
#include "client/protocol/enums/Movement.h"
#include "client/protocol/enums/Player.h"
#include "client/zone/ZCCRef.h"
#include "engine/base/Maths.h"

namespace vanta {

// What the player's character is told to do.
class PlayerCommand {
public:
    ePlayerCommandType type = ePlayerCommandType::None;
    eMoveMethod moveType = eMoveMethod::None;
    ZCCRef targetRef;
    // For a directional move it is an offset.
    Vector3 dest;
    // When it was set, in game time.
    double time = 0;
    // An interaction from wherever the character stands.
    bool isNoLimitRange = false;
    int32_t skillBaseId = 0;
    int32_t skillGroupId = 0;
    Row<SkillBaseData> skillData;
    // What the move leads to.
    int32_t interactionId = 0;

    bool IsSkillForEnemy() const;
    Ref<ZoneCharacter> GetTarget() const { return targetRef.GetZC(); }
    Ref<ZoneBattleCharacter> GetBattleTarget() const { return targetRef.GetBattleZC(); }
    void SetTarget(Ref<ZoneCharacter> target) { targetRef.Set(target); }

    bool HasCommand() const { return type != ePlayerCommandType::None; }
    bool CanOverwrite() const { return !HasCommand(); }

    // The skill stays known.
    void Clear();
    void SetCmdSkill(Row<SkillBaseData> skill, Ref<ZoneCharacter> target);
    void SetCmdMove(eMoveMethod method, Vector3 destination, int32_t targetId);
    void SetCmdDead() { Begin(ePlayerCommandType::Dead); }
    void SetCmdInteraction(Ref<ZoneCharacter> target, bool isNoLimit);
    // Takes over the next command, and clears that.
    void TransitTo(PlayerCommand& next);

private:
    void Begin(ePlayerCommandType newType);
};

}
