#pragma once

#include "client/zone/objects/ZoneBattleCharacter.h"

namespace vanta {

// A monster, a villager, or scenery that can be struck.
class ZoneCharacterNPC : public ZoneBattleCharacter {
public:
    using ZoneBattleCharacter::Spawn;

    void Spawn(int32_t dataKey) override;
    void Respawn(const CharacterPacket& character) override;
    void UpdateDelta(float deltaTime) override;

    // The player talks to it. It talks too, and faces the player's character until that one walks away.
    void ActiveInteraction();

protected:
    eLoadLevelFlag GetLoadLevelFlag() const override;
    void LoadModel(int32_t modelId, OnModelLoaded onLoaded) override;
    void OnLoadModelAfter(Ref<SceneObject> modelObject, int32_t modelId) override;

private:
    void InitNPCType();
    Routine LookAtPlayer();

    RoutineHandle _coLookAtPlayer;
};

}
