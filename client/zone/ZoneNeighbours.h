#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "client/core/Neighbours.h"
#include "client/protocol/enums/Character.h"
#include "client/protocol/enums/Inventory.h"
#include "client/zone/DelayLoadCharacterData.h"

// What characters ask of the zone around them and of the lobby, in the manner of core/Neighbours.h. While nobody
// answers, a character stands, looks and plays all the same.
namespace vanta {

class InstanceItem;
class ZoneCharacterPC;
struct BuffPacket;
struct FrameEventMaterialFX;

class GameZone : public Neighbour<GameZone> {
public:
    // The blob below characters that cast no shadow.
    virtual Ref<SceneObject> DecalShadowOriginal() { return {}; }
    virtual void AddLoadedQueue(DelayLoadCharacterData entry) { entry.Load(); }
    // Takes back the object of a character that has left.
    virtual void PushBaseInstance(eZoneCharacterType, Ref<SceneObject> object) { object->Destroy(); }
    virtual bool IsArenaPlaying() { return false; }
};

// What stands above a character's head.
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

    // An event of the playing chart is due. False has it tried again, for as long as it is.
    virtual bool ExecuteFrameEvent(BattleCharacterControl&, const FrameEvent&) { return true; }
};

class GameBuffs : public Neighbour<GameBuffs> {
public:
    virtual void Init(ZoneBattleCharacter&) {}
    virtual void Clear(ZoneBattleCharacter&) {}
    virtual void AddSkillBuff(ZoneBattleCharacter&, const BuffPacket&) {}
};

// Whoever steers the player's own character, and keeps its skills and stats.
class GameController : public Neighbour<GameController> {
public:
    virtual bool IsTeleporting() { return false; }
    // With a skill, an interaction, or being dead.
    virtual bool IsBusy() { return false; }
    virtual bool IsFullShotView() { return false; }
    // Of ActionConstants' CI_ bits.
    virtual int64_t NowInputStateFlag() { return 0; }
    // The bit has cut an action short, and is used up.
    virtual void SendBattleCancel(int64_t /*inputBit*/) {}
    virtual void ResetAutoState() {}
    virtual void AnimateMove(float /*speed*/) {}

    // What has happened to the own character.
    virtual void OnStatusCreated(ZoneCharacter&) {}
    virtual void OnRespawn(ZoneCharacterPC&) {}
    virtual void OnDespawn() {}
    virtual void OnEscape() {}
    virtual void OnDamaged(ZoneCharacter& /*attacker*/) {}
    virtual void OnAttack(ZoneCharacter& /*enemy*/) {}
    virtual void OnLevelChanged(int /*preLevel*/, int /*level*/) {}
    // Either item may be none.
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
    // The character's poses have come.
    virtual void SetLobbyCharacterAnimation(int64_t /*charId*/) {}
};

}
