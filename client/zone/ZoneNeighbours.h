#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "client/core/Neighbours.h"
#include "client/protocol/enums/Character.h"
#include "client/protocol/enums/Inventory.h"
#include "client/zone/DelayLoadCharacterData.h"

// The interfaces through which characters call the zone around them and the lobby, in the manner of core/Neighbours.h.
// Without providers a character is still placed, shown and animated.
namespace vanta {

class InstanceItem;
class ZoneCharacterPC;
struct BuffPacket;
struct FrameEventMaterialFX;

class GameZone : public Neighbour<GameZone> {
public:
    // The blob shadow below characters that cast no shadow.
    virtual Ref<SceneObject> DecalShadowOriginal() { return {}; }
    virtual void AddLoadedQueue(DelayLoadCharacterData entry) { entry.Load(); }
    // Returns the object of a character that has left to its pool.
    virtual void PushBaseInstance(eZoneCharacterType, Ref<SceneObject> object) { object->Destroy(); }
    virtual bool IsArenaPlaying() { return false; }
};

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
    virtual void PlayEffect(std::string_view /*address*/, Vector3 /*position*/, float /*seconds*/) {}
    virtual void PlayCommonEffect(int /*effectId*/, ZoneCharacter& /*on*/) {}
    virtual void StopEffect(int64_t /*ticket*/) {}

    // On the materials of a model.
    virtual void CreateFX(BattleCharacterModel&) {}
    virtual void StartFX(BattleCharacterModel&, const FrameEventMaterialFX&) {}
    virtual void ClearFX(BattleCharacterModel&) {}

    // An event of the playing chart is due. On false it is retried, for as long as it is due.
    virtual bool ExecuteFrameEvent(BattleCharacterControl&, const FrameEvent&) { return true; }
};

class GameBuffs : public Neighbour<GameBuffs> {
public:
    virtual void Init(ZoneBattleCharacter&) {}
    virtual void Clear(ZoneBattleCharacter&) {}
    virtual void AddSkillBuff(ZoneBattleCharacter&, const BuffPacket&) {}
};

// Controls the player's own character, and holds its skills and stats.
class GameController : public Neighbour<GameController> {
public:
    virtual bool IsTeleporting() { return false; }
    // With a skill, an interaction, or being dead.
    virtual bool IsBusy() { return false; }
    virtual bool IsFullShotView() { return false; }
    // Of ActionConstants' CI_ bits.
    virtual int64_t NowInputStateFlag() { return 0; }
    // The bit has cancelled an action, and is consumed.
    virtual void SendBattleCancel(int64_t /*inputBit*/) {}
    virtual void ResetAutoState() {}
    virtual void AnimateMove(float /*speed*/) {}

    // Events of the player's own character.
    virtual void OnStatusCreated(ZoneCharacter&) {}
    virtual void OnRespawn(ZoneCharacterPC&) {}
    virtual void OnDespawn() {}
    virtual void OnEscape() {}
    virtual void OnDamaged(ZoneCharacter& /*attacker*/) {}
    virtual void OnAttack(ZoneCharacter& /*enemy*/) {}
    virtual void OnLevelChanged(int /*preLevel*/, int /*level*/) {}
    // Either item may be null.
    virtual void OnEquipItem(int /*slot*/, const std::shared_ptr<InstanceItem>& /*newItem*/,
                             const std::shared_ptr<InstanceItem>& /*oldItem*/, eEquipActionType) {}
    virtual void OnMorphChanged() {}
    virtual void OnMorphShown() {}
    // Whether its stats may have changed.
    virtual bool ApplyChangedInfo(const UserActorPacket&) { return false; }
    virtual void SetSkillInfo(const std::vector<SkillPacket>&) {}
    virtual void SetNormalAttackSkill(bool /*isBareHands*/) {}

    // Any character.
    virtual void OnDead(ZoneBattleCharacter&) {}
};

class GameLobby : public Neighbour<GameLobby> {
public:
    virtual std::optional<int64_t> SelectedCharId() { return {}; }
    // The character's poses have loaded.
    virtual void SetLobbyCharacterAnimation(int64_t /*charId*/) {}
};

}
