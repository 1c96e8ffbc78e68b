#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/combat/ActionQueuingInfo.h"
#include "client/combat/BattleCharacterControl.h"
#include "client/combat/SkillBuffControl.h"
#include "client/protocol/Skill.h"
#include "client/protocol/enums/Battle.h"
#include "client/zone/objects/AbnormalStates.h"
#include "client/zone/objects/ZoneCharacter.h"

namespace vanta {

class BattleCharacterModel;
struct FrameEventAttackNormal;

// A character that can fight: a player's, an NPC or a monster.
class ZoneBattleCharacter : public ZoneCharacter {
public:
    using eAniFlag = ActionConstants::eAniFlag;
    using ZoneCharacter::Spawn;

    // What a hand holds; nothing if the name is empty.
    struct HeldItem {
        std::string name;
        float scale = 1;
    };

    // Whom it attacks.
    ZCCRef TargetRef;
    ActionQueuingInfo actionQueuingInfo;
    SkillBuffControl seControl{*this};
    // The player may cancel its current action.
    bool IsCancelable = false;
    // Bits: the states that keep it from acting.
    eRestrictionFlag restrict {};

    // Before Spawn. With `addQueue` its model waits for its turn.
    virtual void InitBattleInfo(const ActorSyncPacket& actor, bool addQueue);
    void Spawn(int32_t dataKey) override;
    // After Spawn.
    void CalculateStatus(const ActorSyncPacket& actor);
    void CalculateOtherStatus(const ActorSyncPacket& actor);
    void InitHPMP(const CharacterPacket& character);
    void Respawn(const CharacterPacket& character) override;
    void Despawn(float delay) override;
    void Escape(float delay) override;
    void UpdateDelta(float deltaTime) override;
    void ShowLocomotion() override;

    // The servers' results (ZoneBattleCharacterHits.cpp). The event is that of the attacker, and may be null; the flags
    // are of eBattleDamageActionFlag. The hit is shown when the attacker's action has come to it.
    void ProcessDamageAction(int32_t attackerZid, float rigidTime, const FrameEventAttackNormal* frameEvent,
                             int32_t damageFlag, Vector3 targetPosition);
    // The same while ZoneManager::new_hit_sync is on: the hit waits until the attacker plays the event.
    void RegisterDamageAction(int32_t attackerZid, float rigidTime, const FrameEventAttackNormal* frameEvent,
                              int32_t damageFlag, Vector3 targetPosition);
    // As the attacker, which has come to the event.
    void PlayQueuedHits(const FrameEventAttackNormal& frameEvent);
    // At once, whatever it does.
    void Die();
    // Ends its move. Another's character may be on its way to where the servers have stopped it: it is there at once.
    void Halt();
    // What a buff of such a type does to it, beyond its stats.
    void SetSpecialAbnormal(eSkillBuffType type, bool enable, float remainTime) {
        _abnormalStates.SetSpecialAbnormal(type, enable, remainTime);
    }
    // In seconds. 0 or less ends the state in the next frame.
    void SetUpdatableAbnTime(UpdatableAbnType type, float remainTime) {
        _abnormalStates.SetUpdatableAbnTime(type, remainTime);
    }

    void SetDead(bool dead) override;
    void SetBattleState(eBattleState battleState);
    // Whether the listeners of its status have to be notified.
    virtual bool ApplyChangedInfo(const UserActorPacket& actor);
    const OrderedMap<int32_t, SkillPacket>& SkillSlotDic() const { return _skillSlotDic; }

    void SetAniTrigger(eAniFlag flag, bool set);
    bool IsRide() const { return BitFlag::Is(_aniTrigerFlag, eAniFlag::IsRide); }
    bool IsBattleState() const { return BitFlag::Is(_aniTrigerFlag, eAniFlag::IsBattle); }
    bool IsBareHands() const { return BitFlag::Is(_aniTrigerFlag, eAniFlag::IsBareHands); }
    bool IsEquipSmall() const { return BitFlag::Is(_aniTrigerFlag, eAniFlag::IsEquipSmall); }
    bool IsRestriction() const { return restrict != eRestrictionFlag::None; }
    virtual bool IsMovable() const { return _isMovable; }
    void SetMovable(bool isMovable) { _isMovable = isMovable; }
    virtual bool IsControllable() const { return _isControllable; }
    virtual void SetControllable(bool isControllable) { _isControllable = isControllable; }

    // Null before it is spawned, and when it has left.
    BattleCharacterControl* BattleControl() const { return _battleControl; }
    BaseCharacterControl* CharacterControl() const override { return _battleControl; }
    // Its row's speed, modified by its stats.
    float MoveSpeed() const;
    float GetRunSpeed() const override;
    void AnimateMove(float speed) override;
    // One of the two scripts of its row.
    void ReLoadAction(bool loadEx);

    // Measured from body to body; a way around walls counts as the distance.
    bool IsTargetInRange(const ZoneCharacter& target, float range) const;
    bool CanShot(Vector3 destination, float range, float targetRadius) const;
    // The length of the way there; as the crow flies if there is none.
    float CalcPathDist(const ZoneCharacter& target) const;

    Ref<BattleCharacterModel> BattleModel() const;
    void DelayedReservedModelLoad(OnModelLoaded onLoaded);
    virtual HeldItem GetWeaponModelPrafabInfo(eCacheBoneType boneType, int32_t baseModelId) const;
    // The model has the clips that it needs for idling.
    void WaitAniamtionInit();
    void SetModelAlpha(float alpha);
    void ApplyShadow(bool forceOff);
    // -1 means the default layer.
    virtual void SetLayer(int layer);
    void ShowSpawnEffect(bool isAppear);
    // Where it stands is on the screen.
    bool IsInView() const;

protected:
    void OnDestroyed() override { ReleaseBattleControl(); }
    void Clear() override;
    void SetDespawnAnimation() override;
    void RemoveCharacter() override;
    // One that is being put together is still to be shown.
    virtual bool IsModelComplete() const { return true; }

    // An existing one is reused.
    BattleCharacterControl& CreateBattleCharacterInstance();
    void InitSkillSlot(const std::vector<SkillPacket>& skillSlots);
    void LoadAction(const std::string& scriptName);
    // True if the model has to wait for its turn, and has been put in the queue.
    bool ReserveModelLoad(int32_t modelId, const OnModelLoaded& onLoaded);

    OrderedMap<int32_t, SkillPacket> _skillSlotDic;
    Ref<SceneObject> _decalShadow;

    // Another's corpse is out of sight until it respawns, whichever body it gets meanwhile.
    bool _isHiddenByDead = false;

private:
    // The calls for those that are on their way to it.
    static constexpr std::string_view Hits = "hits";

    // A hit that has not landed yet. It keeps the attacker's script, which that may give up meanwhile.
    struct HitInfo {
        ZCCRef attacker;
        ZCCRef target;
        std::shared_ptr<const FrameEventAttackNormal> frameEvent;
        Vector3 targetPos;
        int32_t damageFlag = 0;
        float rigidTime = 0;
    };

    // Null if the hit cannot be shown. One that kills does so then.
    Ref<ZoneBattleCharacter> AttackerOf(int32_t attackerZid, const FrameEventAttackNormal* frameEvent,
                                        int32_t damageFlag);
    // As the attacker.
    HitInfo MakeHit(ZoneBattleCharacter& target, float rigidTime, const FrameEventAttackNormal& frameEvent,
                    int32_t damageFlag, Vector3 targetPosition);
    void ProcessDamageActionImm(const HitInfo& hit);

    void PlayStanceChange();
    void CreateDecalShadow();
    void OnLeft();
    void ReleaseBattleControl();

    void SetSpawnAnimation();
    Routine PlaySpawnDissolve();
    void HideObjectByDead();
    void HideDeadBody();

    BattleCharacterControl* _battleControl = nullptr;
    AbnormalStates _abnormalStates{*this};
    eAniFlag _aniTrigerFlag{};
    bool _isMovable = true;
    bool _isControllable = true;
    bool _needLoadedQueue = false;
    RoutineHandle _coHideDeadObject;
    // As the attacker: the hits that wait for their events, and the event that was played last.
    std::vector<HitInfo> _hitEventList;
    const FrameEventAttackNormal* _execFrameEvent = nullptr;
    // Of the ground on which the blob lies, as seen by the character.
    Vector3 _decalShadowNormal;
};

}
