#pragma once

#include <cstdint>

#include "client/protocol/enums/Action.h"

namespace vanta {

class BattleCharacterControl;

// An action that a character was to play while its model was not ready. It is resumed where it would be by now.
class ActionQueuingInfo {
public:
    void Clear() { *this = {}; }
    void SetSkillInfo(const BattleCharacterControl& control, int32_t baseId, int32_t groupId);
    // The one that is playing.
    void SetActiveActionInfo(const BattleCharacterControl& control);
    // False if there is none, or it is over.
    bool SetSimulationAction(BattleCharacterControl& control);

private:
    // 0 for none.
    int32_t ActionToResume(const BattleCharacterControl& control) const;
    int32_t SkillActionToResume(const BattleCharacterControl& control) const;

    ActionQueuingType _type = ActionQueuingType::None;
    int32_t _skillId = 0;
    int32_t _skillGroupId = 0;
    int32_t _actionCode = 0;
    // By the real clock.
    double _startTime = 0;
    double _endTime = 0;
};

}
