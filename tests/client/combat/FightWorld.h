/*
 * Sets the stage for tests of blows and shots: further knights at chosen places, and the effects
 * found in the scene, which tell whether a hit or a shot was shown.
 */
#pragma once

#include <string>
#include <vector>

#include "client/core/util/Vectors.h"
#include "client/zone/visual/EffectManager.h"
#include "tests/client/combat/ScriptedWorld.h"

namespace vanta {

// Effects that the sample has.
constexpr const char* Glow = "Skill/Common/FX_Heal_EF01.prefab";
constexpr const char* Sparks = "Skill/Common/FX_Hit_EF01.prefab";

// The player's knight strikes others.
class FightWorld : public ScriptedWorld {
protected:
    // Changes nothing but the position of the sample, so attacker and target share one script.
    Ref<ZoneCharacterPC> StandAt(Vector3 position) {
        ActorSyncPacket actor = characters.Actor(Knight);
        actor.characterPacket.position = {position, 0};
        return Stand(actor);
    }

    // Those that are seen.
    static std::vector<Ref<EffectComponent>> Effects() {
        return EffectManager::Instance().Object().FindAll<EffectComponent>();
    }
};

}
