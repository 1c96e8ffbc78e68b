#pragma once

#include <functional>
#include <string>
#include <vector>

#include "client/combat/CharacterStatus.h"
#include "client/core/CharacterInfo.h"
#include "client/core/util/BitFlag.h"
#include "client/data/records/Character.h"
#include "client/player/movement/ICharacterAi.h"
#include "client/protocol/enums/Character.h"
#include "client/protocol/enums/Model.h"
#include "client/protocol/enums/Movement.h"
#include "engine/object/SceneObject.h"

namespace vanta {

class BaseCharacterControl;
class ModelBase;
class UIChatplateBoxBase;
class UINameplateBase;
class ZoneCharacterBehavior;
struct ActorSyncPacket;

// Anything that the server spawns in a zone, and the characters of the lobby and of windows. Its object is reused for
// one character after the other:
//
//     SetPCState, CreateCharacterInfo, InitBattleInfo, Spawn; Respawn any number of times; Despawn or Escape.
class ZoneCharacter : public Component, public ICharacterAi {
public:
    // Receives the model's object, which may be null, and its id.
    using OnModelLoaded = std::function<void(Ref<SceneObject>, int32_t)>;

    // Its id from the server in this zone; 0 once it has left.
    int32_t zId = 0;
    bool IsMyPC = false;
    Row<CharacterBase> CharacterData;
    vanta::CharacterInfo CharacterInfo;
    vanta::CharacterStatus CharacterStatus;
    eNpcFuncType npcFuncType{};

    // Null while it has none, or it is loading.
    Ref<UINameplateBase> Nameplate;
    // The speech bubble of a player's character.
    Ref<UIChatplateBoxBase> Chatplate;

    Vector3 SpawnRotation;
    // As last received from the server.
    eMoveType animationMoveState = eMoveType::Stop;
    int32_t LastAttackerZid = 0;
    // The tickets of effects that end with it.
    std::vector<int64_t> DeadEffectList;

    // Their listeners are removed when the character leaves.
    Event<> OnDeadEvent;
    Event<> OnDisapperEvent;
    std::function<void(ZoneCharacter&)> onModelLoadComplited;

    void SetPCState(const ActorSyncPacket& actor);
    void CreateCharacterInfo(const ProfilePacket& profile, const GuildSummaryInfoPacket& guildInfo);
    virtual void CreateCharacterInfo(int32_t dataKey);
    // They throw without a row. `newSpawn`: it has just spawned, not merely come into view.
    void Spawn(const ActorSyncPacket& actor, bool newSpawn);
    virtual void Spawn(int32_t dataKey);
    virtual void Respawn(const CharacterPacket& character);
    // It loses its identity at once, and is removed after `delay` seconds.
    virtual void Despawn(float delay);
    // The same without notifying the listeners.
    virtual void Escape(float delay);
    // In each fixed step.
    virtual void UpdateDelta(float deltaTime);

    // All but the last return false without a row.
    eCharacterBaseType GetCharacterBaseType() const;
    bool IsPC() const { return GetCharacterBaseType() == eCharacterBaseType::PC; }
    bool IsMonster() const { return GetCharacterBaseType() == eCharacterBaseType::Monster; }
    bool IsCommonMonster() const;
    bool IsNPC() const;
    bool IsResotreNPC() const { return IsNPC() && npcFuncType == eNpcFuncType::RestoreNpc; }
    bool IsInGameShopNPC() const { return IsNPC() && npcFuncType == eNpcFuncType::InGameShop; }
    bool IsPortal() const { return !IsDropObject() && GetCharacterBaseType() == eCharacterBaseType::FieldObject; }
    bool CompareTableId(int32_t tableId) const;
    virtual bool IsDropObject() const { return false; }
    // The player's own character stands still for a skill, unless that is a dash.
    bool IsHeldBySkill() const;
    bool IsLobbyCharacter() const { return HasLoadLevel(eLoadLevelFlag::LoadLobbyAnimation); }
    // It belongs to no zone, and to no pool.
    virtual bool IsNonCharacter() const { return !CharacterData || IsLobbyCharacter(); }
    bool HasLoadLevel(eLoadLevelFlag flag) const { return BitFlag::Is(_loadLevelFlag, flag); }

    int64_t GetCharacterID() const { return CharacterInfo.CharId(); }
    // For labels.
    virtual std::string GetDisplayName() const;
    int32_t Level() const { return CharacterInfo.Level(); }
    // False if it is the same.
    virtual bool SetLevel(int32_t preLevel, int32_t level, int32_t hp, int32_t mp);
    virtual bool Dead() const;
    virtual void SetDead(bool dead);
    void OnDamaged(ZoneCharacter& attacker);
    void OnAttack(ZoneCharacter& enemy);
    void ClearDeadEffect();

    // Null before it is spawned.
    virtual BaseCharacterControl* CharacterControl() const { return nullptr; }
    float Radius() const;
    float Height() const;
    virtual float GetRunSpeed() const { return 0; }
    virtual void AnimateMove(float /*speed*/) {}
    virtual int32_t GetInteractionActionCode(bool /*bareHands*/) const { return 0; }

    // What the player can do with it; most have none.
    Ref<ZoneCharacterBehavior> Behavior() const { return _behavior; }
    void SetCharacterBehavior(Ref<ZoneCharacterBehavior> behavior);
    bool HasInteractionBehaviour() const;

    // On the plane of the ground. The object follows smoothly, unless it is forced.
    virtual Vector3 Position() const { return Loco.Position(); }
    Vector2 Position2D() const { return ToVector2(Position()); }
    Vector3 Rotation() const { return Loco.Forward(); }
    void SetPosition(Vector3 position);
    void SetPosition(Vector3 position, Vector3 forward);
    void SetRotation(Vector3 direction, bool force);
    void UpdateTransform(bool lerp);
    // After the ground has changed.
    void RecalculateGroundPosition();

    // Whether it walks there. One that has just spawned, and has not been shown yet, jumps instead. For Directional the
    // destination is an offset.
    bool MoveDest(Vector3 destination, ePathfindMethod pathType);
    // Finds a new path for the move that it makes, at the speed that it has now.
    void ResumeMoveDest();
    ePathfindMethod CurrentPathMethod() const { return _currentPathMethod; }
    // One step of its move.
    void UpdateLocomotion();
    // In each frame: brings the object nearer to where the steps have led. A fast screen shows several frames for each
    // step, and would show every step as a jerk.
    virtual void ShowLocomotion();
    // The rate at which it does, per second.
    void SetLerp(float velocity) { _lerpVelocity = velocity; }
    void ResetLerp() { _lerpVelocity = UsualLerpVelocity; }

    Ref<ModelBase> Model() const { return _model; }
    // Loads and attaches the model.
    void SetModel(int32_t modelId);
    void SetNameplate(bool show);
    // According to the player's options.
    void SetNameplate();
    bool ShowsNameplate() const { return _showsNameplate; }

protected:
    virtual eLoadLevelFlag GetLoadLevelFlag() const { return {}; }
    virtual void Clear();
    // It is alive, and has been given time to disappear.
    virtual void SetDespawnAnimation() {}
    virtual void RemoveCharacter();

    // The base only records the id. Pending loads for an earlier one are dropped.
    virtual void LoadModel(int32_t modelId, OnModelLoaded onLoaded);
    // The base releases the previous model.
    virtual void OnLoadModelAfter(Ref<SceneObject> modelObject, int32_t modelId);
    // For the model whose id was recorded last. The callbacks run in a later frame.
    void LoadBody(OnModelLoaded onLoaded);
    void LoadModelPart(const std::string& address, std::function<void(Ref<SceneObject>)> onLoaded);
    static void DropModel(Ref<ModelBase>& model);

    // Wraps a callback so that it is dropped if the character has left meanwhile; it may therefore capture `this`.
    template <class Answer>
    auto UnlessLeft(Answer answer) {
        return Guarded([this, stay = _stay, answer](auto... values) {
            if (_stay == stay) answer(values...);
        });
    }

    // It has come with a spawn, and has not been shown yet.
    bool _createdNew = false;
    int32_t _modelId = 0;
    int32_t _reservedModelId = 0;
    Ref<ModelBase> _model;
    // Of the ground below its object.
    Vector3 _groundNormal{0, 1, 0};

private:
    // The rate at which the object is interpolated towards its position, per second.
    static constexpr float UsualLerpVelocity = 15;

    void PutOnGround(Vector2 point);
    void Leave(float delay);

    Ref<ZoneCharacterBehavior> _behavior;
    ePathfindMethod _currentPathMethod = ePathfindMethod::None;
    Vector3 _pathDestination;
    eLoadLevelFlag _loadLevelFlag{};
    bool _showsNameplate = false;
    float _lerpVelocity = UsualLerpVelocity;
    RoutineHandle _coDelayRemove;
    // Count this object's reuses and its model requests, to detect stale callbacks.
    uint32_t _stay = 0;
    uint32_t _modelLoad = 0;
};

}
