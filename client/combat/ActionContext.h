#pragma once

#include "client/combat/ActiveActionChart.h"
#include "client/combat/AnimationTimeInfo.h"
#include "engine/object/Ref.h"

namespace vanta {

class ZoneBattleCharacter;

// What a character plays, and how far it has played.
struct ActionContext {
    ActiveActionChart ActiveChart;
    AnimationTimeInfo AnimationInfo;
    // Counts down from the start of a run, in seconds.
    float SwitchingTime = 0;
    // It stands still in the middle of what it plays, as if made of stone.
    bool IsHeld = false;
    // The target with which the playing skill began.
    Ref<ZoneBattleCharacter> attackTarget;

    void Update(float delta);
    // Whether this action may replace the playing one without being forced.
    bool CanSet(int32_t actionCode) const;
    void Set(SharedChart chart, Ref<ZoneBattleCharacter> target);
    // Whether the playing action is not interrupted by such a hit.
    bool IsSuperArmorSituation(int32_t superArmorBreak) const;
};

}
