#pragma once

#include <deque>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "client/combat/ActionContext.h"
#include "client/combat/action/ActionData.h"
#include "client/combat/action/DataFactoryAction.h"
#include "client/core/MemoryPoolManager.h"
#include "client/protocol/enums/Battle.h"
#include "client/zone/objects/BaseCharacterControl.h"

namespace engine {
class ClipState;
}

namespace vanta {

struct FrameEventAttackEffect;
struct FrameEventAttackMove;
struct FrameEventAttackNormal;
struct FrameEventAttackRange;
struct FrameEventCameraShake;
struct FrameEventChainEffect;
struct FrameEventEffect;
struct FrameEventMaterialFX;
struct FrameEventSound;
struct ShootElement;

// Plays the action script of a character that can fight: starts its charts, animates its model with their clips, fires
// their events, and moves on to the next chart. It keeps working when the script, the model or clips are missing.
class BattleCharacterControl : public BaseCharacterControl {
public:
    static constexpr eMemoryPool Pool = eMemoryPool::CharacterControl;

    // For the player's own character: a skill has ended, or gives way to a queued one;
    std::function<void()> OnActionEnd;
    // and it stands idle, or is about to.
    std::function<void()> OnActionFinal;

    void SetDataId(int32_t dataKey, int32_t morphGroupId) override;
    int32_t GetActionDataId() const override { return _actionDataChracterId; }
    // Resets it, with nothing playing. `baseWeapon` chooses between the two scripts of a row.
    void Initialize(OnInitialized onSuccess, bool baseWeapon) override;
    // Switches to the script of another row, while what is playing continues.
    void InitData(int32_t dataKey, bool baseWeapon, OnInitialized onSuccess);
    // The latest request wins, and the current script stays if the new one fails to load. The callback may run
    // synchronously, and never runs after Clear.
    void LoadActionData(const std::string& scriptName, OnInitialized onSuccess);
    void ResetAnimation(Ref<ClipPlayer> animation) override;
    // Resets it for reuse by another character.
    void Clear();

    const ActionScript& GetActionData() const { return _actionData; }
    // The script that is loaded or loading.
    const std::string& WantedActionData() const { return _wantedScript; }
    bool IsLoadingActionData() const { return _isLoadingScript; }
    // Null if the script has no such chart.
    const ActionChart* FindActionChart(int32_t code) const;
    bool HasActionChart(int32_t code) const { return FindActionChart(code) != nullptr; }

    int32_t SetActiveActionChart(int32_t hashCode, bool force) override;
    // The idle or run variant that suits the character now; any other action is returned unchanged.
    int32_t CheckAniTriger(int32_t hashCode) const;
    // What follows when the playing chart has ended.
    void ForcedChangeAction(int32_t hashCode) { _actionContext.ActiveChart._forcedChangeActionCode = hashCode; }
    void ActiveTalk() override;
    // Blends the clip of another action over the playing one, until the next chart begins; a flinch until its own end.
    // It begins with this weight, and fades in from there.
    void SetBlendAnimation(int32_t actionCode, bool mixingUpper, float weight);
    // After a change of model or script: resumes at the position that the previous model, which may be null, had
    // reached.
    void ResumeAnimation(Ref<ClipPlayer> former);
    // In each fixed step.
    void Update(float deltaTime) override;

    // Actions that follow instead of standing idle, and the ids of skills that wait.
    void PushNextSkillHash(int32_t code) { _actionContext.ActiveChart.nextSkillHash.push_back(code); }
    std::optional<int32_t> PopNextSkillHash();
    void PushNextSkill(int32_t skillId) { _nextSkill.push_back(skillId); }
    std::optional<int32_t> PopNextSkill();
    void ClearNextSkill();

    // What an event does for the client alone (BattleCharacterControlEvents.cpp). One that returns false is retried,
    // for as long as its frame lasts.
    bool ExecuteFrameEvent(const FrameEvent& event);
    // Whether the player wants to see this character's effects.
    bool ShowsEffects() const;
    // The effects of what this character has launched: they begin with a projectile or chain, which then leads them,
    void Act_MissileEffect(Vector3 start, ShootElement& element) const;
    void Act_ChainEffect(Vector3 start, ShootElement& element) const;
    // and where it hits.
    void Act_MissileEndEffect(Vector3 position, const ShootElement& element) const;

    // What the servers have decided is shown (BattleCharacterControlHits.cpp). The flags are of
    // eBattleDamageActionFlag.

    // The attacker's hit lands on the target, which may be pushed to that position.
    bool Act_AttackEffect(BattleCharacterControl& target, const FrameEventAttackNormal* attack, int32_t damageFlag,
                          Vector3 targetPosition);
    // The character that was hit is pushed or pulled there. Nothing happens for the origin, which means nowhere.
    void MoveReactDirection(const FrameEventAttackNormal& attack, Vector3 position);
    // Where the attacker's hit moves its target; the origin if it does not. The direction leads to the target.
    Vector3 GetReactTargetPosition(const FrameEventAttackNormal& attack, const ZoneCharacter& target,
                                   Vector3 direction) const;
    // The attacker dashes there. The target may be null.
    bool Act_AttackMove(Ref<ZoneBattleCharacter> target, const FrameEventAttackMove& move, Vector3 destination);
    // The seconds until its playing skill has come to that event, and to so many frames after it. 0 if it does not come
    // to it.
    float GetCalcDamageWaitTime(const FrameEvent& event, int minimumFrame) const;

    // For characters that no server knows, which are flagged Offline (BattleCharacterControlOffline.cpp): what the
    // server would do to the target.
    void FEExecute_Tool(const FrameEventAttackNormal& attack);
    void FEExecute_Tool(const FrameEventAttackMove& move);
    static void ApplyBuff_Tool(const FrameEventAttackNormal& attack, ZoneBattleCharacter& attacker,
                               ZoneBattleCharacter& target);
    // Over what it does.
    void Flinch(eDamageType type);

    ActionContext& Context() { return _actionContext; }
    ActiveActionChart& ActiveChart() { return _actionContext.ActiveChart; }
    const AnimationTimeInfo& AniInfo() const { return _actionContext.AnimationInfo; }
    const ActionChart* GetCurrentChart() const override { return _actionContext.ActiveChart.Chart().get(); }
    int32_t ActionCode() const { return _actionContext.ActiveChart.ActionCode(); }
    bool IsActiveAttack() const { return _actionData && _actionData->IsAttackAction(ActionCode()); }
    bool IsActiveMoving() const { return ActionConstants::IsMovingAction(ActionCode()); }
    // The factor that the character's stats apply to a kind of action; AASR_NONE stands for the playing one's.
    float GetAddAnimationSpeedRate(ActionAddSpeedRateType type) const;
    Vector3 Center() const override { return Position() + Vector3{0, GetModelScale(), 0}; }

private:
    // The target of a combo, seen dead during one of its sections.
    struct DeadTarget {
        Ref<ZoneBattleCharacter> character;
        int32_t section;
    };

    // Null for an empty name, and without a model.
    Ref<SceneObject> FindBone(std::string_view name) const;
    // From where something flies that this character sends, and where on it something arrives.
    Vector3 LaunchPoint(std::string_view fireBone, Vector3 offset) const;
    Vector3 ArrivalPoint(std::string_view endBone) const;
    // How far from its centre hits are seen to land.
    float EffectRadius() const;
    bool FEExecute(const FrameEventAttackNormal& event);
    bool FEExecute(const FrameEventAttackRange& event);
    bool FEExecute(const FrameEventEffect& event);
    bool FEExecute(const FrameEventChainEffect& event);
    bool FEExecute(const FrameEventCameraShake& event);
    bool FEExecute(const FrameEventMaterialFX& event);
    bool FEExecute(const FrameEventSound& event);
    void EndRange(Vector3 position, const ShootElement& element) const;
    void EndChain(Vector3 position, const ShootElement& element) const;
    void PlayHitEffect(const BattleCharacterControl& target, const FrameEventAttackEffect& effect) const;
    // A state that lasts as long as the move keeps the character from walking off.
    void Glide(Vector3 destination, float velocity, UpdatableAbnType state, float seconds);

    std::shared_ptr<ClipState> ClipOf(const ActionChart* chart) const;
    void StartAnimation(float fadeSeconds);
    // With the clip of the playing chart, which may be null.
    void CatchUpAnimation(ClipState* clip);
    void ApplyToOwner(ZoneBattleCharacter& owner, const ActionChart& chart);
    float ClipSpeed() const;
    void RemoveOverlays(float fadeSeconds);

    void UpdateAnimationTime(float delta);
    void UpdateActionChart();
    void UpdateActionEnd();
    int32_t TakeFollowUp(const ActionChart& chart);
    bool DeadTargetEndsCombo(const ActionChart& chart, int32_t next);
    int32_t AfterLobbyDeleteEnd(int32_t next) const;
    bool IsMyPC() const;

    int32_t _actionDataChracterId = 0;
    ActionScript _actionData;
    std::string _wantedScript;
    bool _isLoadingScript = false;
    // Counts its reuses, to detect stale callbacks.
    uint32_t _use = 0;

    ActionContext _actionContext;
    Ref<ClipPlayer> _animation;
    std::vector<std::string> _overlays;
    std::deque<int32_t> _nextSkill;
    std::optional<DeadTarget> _deadTarget;
};

}
