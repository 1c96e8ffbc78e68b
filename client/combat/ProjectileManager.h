#pragma once

#include <cstdint>
#include <vector>

#include "client/combat/ShootElement.h"
#include "client/core/Singleton.h"

namespace vanta {

class BattleCharacterControl;
class ZoneBattleCharacter;

// What flies from one character to another: arrows, bolts, chains. The servers decide what it does there; one of whose
// hit they never tell ends by itself.
class ProjectileManager : public PersistentSingleton<ProjectileManager> {
public:
    // All rays of the event. The target may be null.
    void CreateProjectile(ZoneBattleCharacter& attacker, const FrameEventAttackRange& event, Vector3 start, Vector3 end,
                          Ref<ZoneBattleCharacter> target);
    void CreateChain(ZoneBattleCharacter& attacker, const FrameEventChainEffect& event, Vector3 start, Vector3 end,
                     Ref<ZoneBattleCharacter> target);
    // The server's result for the event's projectiles. The flags are of eBattleDamageActionFlag.
    void SetAttackElement(int32_t attackerZid, int32_t actionCode, int32_t frameEventIndex, int32_t damageFlag);
    // Whether a shot of that event is on its way, and still awaits the server's result.
    bool IsFlying(int32_t attackerZid, const FrameEvent& event) const;

    // For an attacker that no server knows: the hit counts as confirmed, and critical.
    void ProcessHitProjectileByTool(ShootElement& shoot, const ZoneBattleCharacter& attacker,
                                    ZoneBattleCharacter& target) const;

    // In each fixed step.
    void UpdateShootElement();
    // Ends all flights, and their effects.
    void Clear();
    // In the order of their launch.
    const std::vector<ShootElement*>& Flying() const { return _lstShootElement; }

private:
    ShootElement& Launch(ZoneBattleCharacter& attacker, Vector3 start, Vector3 end, Ref<ZoneBattleCharacter> target);
    void FlyBullet(ShootElement& shoot, BattleCharacterControl& control, float seconds);
    void FlyChain(ShootElement& shoot, BattleCharacterControl& control, float seconds);

    std::vector<ShootElement*> _lstShootElement;
};

}
