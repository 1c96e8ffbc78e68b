/*
 * Fills, hands over and empties the command that the character carries out. The SetCmd methods go
 * through Begin, which wipes the former command before they write their own values, so no target
 * or destination of the old one is left over.
 */
#include "client/player/PlayerCommand.h"

#include <utility>

#include "client/combat/SkillInfo.h"
#include "engine/base/Clock.h"

namespace vanta {

bool PlayerCommand::IsSkillForEnemy() const {
    return type == ePlayerCommandType::Skill && SkillInfo(skillData).IsForEnemy();
}

// Whatever is not named here falls back to its default, so the type becomes None and the target
// empty.
void PlayerCommand::Clear() {
    *this = {.skillBaseId = skillBaseId, .skillGroupId = skillGroupId, .skillData = skillData};
}

void PlayerCommand::SetCmdSkill(Row<SkillBaseData> skill, Ref<ZoneCharacter> target) {
    Begin(ePlayerCommandType::Skill);
    skillBaseId = skillGroupId = skill->SkillId;
    skillData = skill;
    SetTarget(target);
}

void PlayerCommand::SetCmdMove(eMoveMethod method, Vector3 destination, int32_t targetId) {
    Begin(ePlayerCommandType::Move);
    moveType = method;
    dest = destination;
    interactionId = targetId;
}

void PlayerCommand::SetCmdInteraction(Ref<ZoneCharacter> target, bool isNoLimit) {
    Begin(ePlayerCommandType::Interaction);
    SetTarget(target);
    isNoLimitRange = isNoLimit;
}

void PlayerCommand::TransitTo(PlayerCommand& next) {
    *this = next;
    interactionId = 0;
    // Counts from the takeover, not from when the command was queued.
    time = Clock::GameTime();
    next.Clear();
}

void PlayerCommand::Begin(ePlayerCommandType newType) {
    Clear();
    type = newType;
    time = Clock::GameTime();
}

}
