/*
 * Turns the player's command into action, one state at a time. OnBegin starts the act and sets
 * through EndCurState how long it may last; OnUpdate then watches it and asks for another state
 * when it is done or has failed. A command with a target goes from the chase to the skill or the
 * interaction with its data intact, while ToIdle clears it. The states share the player's
 * NowInputStateFlag, which tells a walk whether a skill is still going on. What the chase and the
 * skill keep between updates is reset in their OnBegin.
 */
#include "client/player/PlayerStates.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "client/combat/BattleCharacterControl.h"
#include "client/combat/SkillInfoManager.h"
#include "client/data/VantaCommon.h"
#include "client/features/quests/QuestManager.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/camera/CameraManager.h"
#include "client/player/movement/Standstill.h"
#include "client/player/navigation/PathfindManager.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterBehavior.h"
#include "client/zone/objects/ZoneCharacterNPC.h"
#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {
namespace {

using namespace ActionConstants;
using eState = ZonePlayer::eState;
using eAutoState = PlayerTarget::eAutoState;

// For states that no time limit ends, only a change to another state.
constexpr float Unlimited = std::numeric_limits<float>::max();

void PlayWaitAction(ZoneCharacterPC& pc, bool force) {
    if (pc.BattleControl()) pc.BattleControl()->SetActiveActionChart(CRC_CODE_ACTION_WAIT, force);
}

class IdleState : public StateBase {
public:
    void OnBegin(ZonePlayer& player, PlayerCommand&) override { player.EndCurState(Unlimited); }
    void OnUpdate(ZonePlayer& player, PlayerCommand&, float) override {
        // A waiting command goes first, then a finger on the ground; automatic play acts only if
        // there is neither.
        if (!player.DecideNextState() && !player.IsTouchMoving()) player.AutoPlay().ProcessIdle();
    }
};

// Walks until the character stands still, may no longer move, or another command takes over. The
// kind of move decides in Begin how the way is found.
class MoveState : public StateBase {
public:
    void OnBegin(ZonePlayer& player, PlayerCommand& cmd) override {
        if (!player.CanMove()) {
            // The walk begins as soon as it can. Who touches the ground during a stun is told why nothing happens yet.
            bool isTold = cmd.moveType == eMoveMethod::Normal && player.IsHeldDown();
            if (isTold) UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_Abnormal_Disable");
            ToIdle(player, cmd);
            return player.MoveStop(false);
        }
        // Done before the walk begins, so that the rest of a skill's action does not go on during
        // it.
        EndSkillAction(player);
        Begin(player, cmd);
        bool isFighting = player.Target().AutoState() == eAutoState::Attack;
        if (isFighting && !VantaOptions::control.AutoAttack) player.Target().SetAutoState(eAutoState::None);
        player.EndCurState(Unlimited);
    }

    void OnUpdate(ZonePlayer& player, PlayerCommand& cmd, float) override {
        // The command is no longer a move, so it belongs to somebody else and is not cleared here.
        if (cmd.type != ePlayerCommandType::Move) return player.NextState(eState::Idle);
        // The place for automatic battle follows a walk by hand, but not one that automatic play
        // or a long way has led to.
        if (IsManual(cmd)) player.AutoPlay().RepositionAutoBattleGround();
        if (player.DecideNextState()) return;
        if (player.PC()->Loco.IsStop() || player.AutoPlay().ProcessCommandAutoPlay()) return ToIdle(player, cmd);
        if (player.CanMove()) return;
        ToIdle(player, cmd);
        player.MoveStop(false);
    }

private:
    static bool IsManual(const PlayerCommand& cmd) {
        return cmd.moveType == eMoveMethod::Directional || cmd.moveType == eMoveMethod::Normal;
    }

    // A skill that is as good as over gives way.
    static void EndSkillAction(ZonePlayer& player) {
        // Goes on only if the action still plays while SkillState has already ended. With both
        // flags set the skill is still running and must not be cut off; with neither there is
        // nothing to end.
        if ((player.NowInputStateFlag & (CI_SKILLACT | CI_SKILL)) != CI_SKILLACT) return;
        player.NowInputStateFlag &= ~CI_SKILLACT;
        PlayWaitAction(*player.PC(), true);
    }

    static void Begin(ZonePlayer& player, const PlayerCommand& cmd) {
        switch (cmd.moveType) {
            case eMoveMethod::Stop:
                player.MoveStop(true);
                break;
            case eMoveMethod::Directional:
                player.MoveDest(cmd.dest, ePathfindMethod::Directional);
                break;
            case eMoveMethod::AutoLong:
                player.MoveStop(false);
                player.MoveDest(cmd.dest, ePathfindMethod::PathFindByLinePath);
                break;
            case eMoveMethod::Normal:
            case eMoveMethod::Long:
                player.MoveDest(cmd.dest, ePathfindMethod::PathFind);
                break;
            default:
                break;
        }
    }
};

// On the way to the target of a skill or an interaction.
class ChaseState : public StateBase {
public:
    void OnBegin(ZonePlayer& player, PlayerCommand& cmd) override {
        // A target that is the character itself needs no way, so the camera stays as it is.
        bool isAway = cmd.GetTarget() && cmd.GetTarget() != player.PC();
        CameraManager* camera = CameraManager::Existing();
        if (isAway && camera) camera->LeaveFullShot();
        player.EndCurState(Unlimited);
        _standstill.Begin(player.PC()->Loco.Position2D());
        // Lets the first update set off at once.
        _untilNextTry = 0;
    }

    void OnUpdate(ZonePlayer& player, PlayerCommand& cmd, float dt) override {
        if (player.DecideNextState()) return;
        Ref<ZoneCharacter> target = cmd.GetTarget();
        if (!target) return GiveUp(player, cmd);
        // Asked before the range, so that a target that has become invalid is dropped even if it
        // stands close by.
        if (!CanChase(player, cmd)) return GiveUpTarget(player, cmd);
        if (IsInRange(player, cmd)) return Arrive(player, cmd);

        if (player.AutoPlay().ProcessCommandAutoPlay()) return ToIdle(player, cmd);
        // It may have given this target up.
        if (!cmd.HasCommand()) return;
        if (!player.CanMove()) {
            ToIdle(player, cmd);
            return player.MoveStop(false);
        }
        const ActionChart* playing = player.PC()->BattleControl()->GetCurrentChart();
        if (playing && playing->IsSkillAction) {
            // An action that cannot be broken off holds the chase up. Returning here also keeps
            // that time from counting as a standstill.
            if (!playing->IsBreakableAction) return;
            PlayWaitAction(*player.PC(), true);
        }
        constexpr float Patience = 3;
        // Catches a character that has a way but does not get on: more than 3 seconds on the spot
        // end the chase.
        if (_standstill.Update(player.PC()->Loco.Position2D(), dt) > Patience) return GiveUpTarget(player, cmd);
        if (IsToTry(player.PC()->Loco, dt) && !player.MoveDest(target->Position(), ePathfindMethod::PathFind)) {
            GiveUpTarget(player, cmd);
        }
    }

private:
    // The target may have moved since the last frame. But where others have just stopped the character, they would do
    // so again at once.
    bool IsToTry(const Locomotion& loco, float dt) {
        constexpr float Interval = 0.3f;
        // Runs down during the walk too, so the first try after a longer walk comes at once. After
        // that a standing character tries every 0.3 seconds, while a walking one is sent after the
        // target in each update.
        _untilNextTry -= dt;
        if (loco.IsMoving()) return true;
        if (_untilNextTry > 0) return false;
        _untilNextTry = Interval;
        return true;
    }

    static void GiveUpTarget(ZonePlayer& player, PlayerCommand& cmd) {
        Ref<ZoneCharacter> target = cmd.GetTarget();
        // If the character itself is no longer valid, the failure is not the target's, and the
        // target is not noted as unreachable. Forget reads the command's type, so it has to come
        // before GiveUp clears the command.
        if (target && ZonePlayer::IsValidTarget(player.PC())) Forget(player, cmd, target);
        GiveUp(player, cmd);
    }

    // It would be tried again at once, without an end.
    static void Forget(ZonePlayer& player, const PlayerCommand& cmd, const Ref<ZoneCharacter>& target) {
        bool isForAlly = cmd.type == ePlayerCommandType::Skill && !cmd.IsSkillForEnemy();
        if (isForAlly) {
            // The fight goes on.
            SkillInfoManager::Instance().ClearReserveSkill(true);
        } else {
            player.AddUnReachableTargets(target->zId);
            if (target->IsDropObject()) player.AutoPlay().LeaveAlone(*target);
            player.ReleaseTarget(target);
        }
        // Automatic play finds somebody else, and whoever has died is no riddle.
        if (isForAlly || (ZonePlayer::IsValidZC(target) && !player.AutoPlay().HasAutoPlay())) {
            UIManager::Instance().ShowPacketResultMessage(ePacketCommonResult::InVaildTarget);
        }
    }

    static void GiveUp(ZonePlayer& player, PlayerCommand& cmd) {
        player.MoveStop(true);
        ToIdle(player, cmd);
    }

    // The command is kept on the way to the next state, which reads its target and skill. Only a
    // command of another kind is dropped.
    static void Arrive(ZonePlayer& player, PlayerCommand& cmd) {
        if (cmd.type == ePlayerCommandType::Interaction) return player.NextState(eState::Interaction);
        if (cmd.type == ePlayerCommandType::Skill) return player.NextState(eState::Skill);
        GiveUp(player, cmd);
    }

    static bool CanChase(const ZonePlayer& player, const PlayerCommand& cmd) {
        Ref<ZoneCharacter> target = cmd.GetTarget();
        // A missing target passes here, and so does the character itself, which needs no way.
        if (!target || target == player.PC()) return true;
        if (!ZonePlayer::IsValidTarget(player.PC())) return false;
        Ref<ZoneBattleCharacter> battleTarget = cmd.GetBattleTarget();
        // Only skills are held to these rules; an interaction needs no more than a valid character
        // and a way.
        if (cmd.type == ePlayerCommandType::Skill && battleTarget &&
            (!ZonePlayer::IsValidTarget(target) || !ZonePlayer::IsTargetable(target) ||
             player.CheckMannerMode(*battleTarget))) {
            return false;
        }
        return HasWay(player.PC()->Loco, ToVector2(target->Position()));
    }

    // To a target behind a closed gate as far as it brings the character nearer.
    static bool HasWay(const Locomotion& loco, Vector2 target) {
        NNInfo start = loco.NNPosition();
        NNInfo end = loco.MakeNNInfo(target);
        // A point without a node cannot be the start or the end of a way.
        if (!start.HasNode() || !end.HasNode()) return false;
        PathfindManager& paths = PathfindManager::Instance();
        if (!paths.IsBlockedArea(start, end, loco.AuthBit())) return true;
        std::vector<NNInfo> path;
        // The direct area is blocked, so the way is computed to see how far it leads.
        if (paths.CalculateChasePath(start, end, loco.AuthBit(), path) != ePathfindResult::Success) return false;
        Vector2 last = ToVector2(path.back().clampedPosition);
        // Say the target is at 20 and the way ends at a gate at 12. From 5 the character still
        // gets nearer, so the chase goes on. Once it stands at 12, the end of the way is its own
        // position and not the target's, so there is no way left. Less than a hundredth of a unit
        // counts as the same place.
        return !Equal(last, loco.Position2D(), 0.01f) || Equal(last, target);
    }

    static bool IsInRange(const ZonePlayer& player, const PlayerCommand& cmd) {
        ZoneCharacterPC& pc = *player.PC();
        Ref<ZoneCharacter> target = cmd.GetTarget();
        if (!target) return false;
        // Such a command arrives at once, without a step.
        if (cmd.isNoLimitRange || target == player.PC()) return true;
        float range = RangeOf(pc, cmd, *target);
        // For an NPC the plain distance on the ground counts; for others the character's own range
        // test decides.
        if (cmd.type == ePlayerCommandType::Interaction && target->IsNPC()) {
            return DistanceXZ(pc.Position(), target->Position()) <= range;
        }
        return pc.IsTargetInRange(*target, range);
    }

    static float RangeOf(const ZoneCharacterPC& pc, const PlayerCommand& cmd, const ZoneCharacter& target) {
        constexpr float Usual = 3;
        constexpr float SkillRangeUnit = 0.01f;
        if (cmd.type == ePlayerCommandType::Skill && cmd.skillData) {
            bool isMorphsBlow = pc.IsMorph() && cmd.skillData->SkillAttackType == eSkillAttackType::NormalAttack;
            // The table's range is in hundredths: 450 becomes 4.5. A morphed character's normal
            // attack takes its range from the morph instead.
            return isMorphsBlow ? pc.GetMorphNormalAttackRange() : cmd.skillData->SkillAttackRange * SkillRangeUnit;
        }
        // Half the character's own radius, so that it stands practically on top of what it picks
        // up.
        if (target.IsDropObject()) return pc.Radius() * 0.5f;
        bool isNPC = dynamic_cast<const ZoneCharacterNPC*>(&target);
        // The NPC's own radius can only widen the range: 5 gives 5, but 2 still gives 3.
        return isNPC ? std::max(Usual, target.CharacterData->InteractionRadius) : Usual;
    }

    Standstill _standstill;
    float _untilNextTry = 0;
};

// Uses one skill. The step is None from the request until OnSkillStart, then Start, and from the
// next update on Attack. Until the start has come, OnUpdate does not look at the animation.
class SkillState : public StateBase {
public:
    void OnBegin(ZonePlayer& player, PlayerCommand& cmd) override {
        _step = SkillStep::None;
        player.MoveStop(true);
        // Stays set until OnEnd, so that a walk does not take the skill's action for a leftover.
        player.NowInputStateFlag |= CI_SKILL;
        bool isForEnemy = cmd.IsSkillForEnemy();
        // Somebody else may have killed it by now.
        if (isForEnemy && player.IsValidAttackTarget(cmd.GetTarget()) != TargetTestResult::Ok) {
            return ToIdle(player, cmd);
        }
        if (!player.CanSkill(cmd.skillBaseId)) return ToIdle(player, cmd);
        // A first limit, which also bounds the wait for the start. GoOn sets it anew when the
        // skill has really begun.
        player.EndCurState(SecondsOf(*player.PC(), cmd));
        if (!player.RequestSkill(cmd)) ToIdle(player, cmd);
    }

    void OnSkillStart(ZonePlayer& player) override {
        // A further start during the attack does not set the step back, so the time is not counted
        // anew.
        if (_step == SkillStep::None) _step = SkillStep::Start;
        BattleCharacterControl* control = player.PC()->BattleControl();
        if (!control) return;
        player.NowInputStateFlag |= CI_SKILLACT;
        control->ForcedChangeAction(0);
        // The action may outlast this state, so its flag is cleared when the action ends and not
        // in OnEnd. By then the player may be gone, hence the check.
        control->OnActionFinal = [player = Ref<ZonePlayer>(&player)] {
            if (player) player->NowInputStateFlag &= ~CI_SKILLACT;
        };
    }

    void OnUpdate(ZonePlayer& player, PlayerCommand& cmd, float) override {
        if (cmd.type != ePlayerCommandType::Skill) return player.NextState(eState::Idle);
        if (_step != SkillStep::None) GoOn(player, cmd);
        // GoOn may just have cleared the command. Its skill stays known even then, so only
        // HasCommand tells that it is over.
        if (cmd.HasCommand() && VantaCommon::IsNormalAttack(*cmd.skillData)) FollowWithSkill(player);
    }

    void OnEnd(ZonePlayer& player, PlayerCommand& cmd) override {
        ToIdle(player, cmd);
        _step = SkillStep::None;
        player.NowInputStateFlag &= ~CI_SKILL;
    }

private:
    void GoOn(ZonePlayer& player, PlayerCommand& cmd) {
        // Its time counts from the server's start on.
        if (std::exchange(_step, SkillStep::Attack) == SkillStep::Start) {
            player.EndCurState(SecondsOf(*player.PC(), cmd));
        }
        Ref<ZoneCharacter> target = cmd.GetTarget();
        BattleCharacterControl* control = player.PC()->BattleControl();
        const ActionChart* playing = control ? control->GetCurrentChart() : nullptr;
        if (playing && playing->ActionEnd) {
            if (!control->AniInfo().IsEnd()) control->ForcedChangeAction(CRC_CODE_ACTION_WAIT);
            // With an EndFrame of 30 the skill is over as soon as the animation has reached frame
            // 30, even if the time set for the state has not run out.
            if (playing->EndFrame <= control->AniInfo().CurrentFrame()) ToIdle(player, cmd);
        }
        // There is nobody left to hit, so the rest of the time is dropped.
        if (target && target->Dead()) player.EndCurState(0);
    }

    // A skill that is used by itself does not wait for the end of a blow.
    static void FollowWithSkill(ZonePlayer& player) {
        const ZoneCharacterPC& pc = *player.PC();
        // The blow must be one that may be cancelled, and the player must be in the attack state
        // without steering by touch. Otherwise the blow runs to its end.
        if (!pc.IsControllable() || !pc.IsCanSkillAttack() || !pc.IsCancelable ||
            player.Target().AutoState() != eAutoState::Attack || player.IsTouchMoving()) {
            return;
        }
        // The blow is cut short only if a skill has really been used; otherwise it goes on as
        // before.
        if (player.UseSlottedSkill(player.Target().GetFighter(), false)) player.EndCurState(0);
    }

    // How long all parts of the skill take, one after the other.
    static float SecondsOf(const ZoneCharacterPC& pc, const PlayerCommand& cmd) {
        const BattleCharacterControl* control = pc.BattleControl();
        // Without action data no length can be told, and the limit is 0.
        if (!control || !control->GetActionData()) return 0;
        float seconds = 0;
        for (const ActionChart* chart :
             control->GetActionData()->GetSkillSequenceData(cmd.skillBaseId, cmd.skillGroupId)) {
            bool isHastened = VantaCommon::IsAttackSpeedType(chart->AddSpeedRateType);
            eStatType speed = VantaCommon::ToStatType(chart->AddSpeedRateType);
            // A part that does not depend on attack speed is reckoned with no increase.
            float increase = isHastened ? pc.CharacterStatus.GetStatValue(speed) : 0;
            // A part of 1.2 seconds at an action rate of 1.5 and an animation speed of 1 takes 0.8
            // seconds. A delay of 0.2 seconds is added as it is, since speed does not shorten it,
            // which makes 1.0.
            seconds += chart->actionEndTime / (chart->GetActionRate(increase) * chart->AnimationSpeed);
            seconds += chart->GetDelayFrameTime();
        }
        return seconds;
    }

    SkillStep _step = SkillStep::None;
};

class DeadState : public StateBase {
public:
    void OnBegin(ZonePlayer& player, PlayerCommand&) override {
        // Attack, automatic walks, touch, routines and remembered skills are all stopped, so that
        // none of them goes on by itself after a revival.
        player.Target().SetAutoState(eAutoState::None);
        player.AutoPlay().StopMoveToArea();
        player.StopTouchMove(false);
        player.StopRoutines();
        player.ForgetSkills();
        player.EndCurState(Unlimited);
    }
    void OnUpdate(ZonePlayer& player, PlayerCommand& cmd, float) override {
        // The way out is a revival, as no time limit is set. The command is cleared with it.
        if (!player.PC()->Dead()) ToIdle(player, cmd);
    }
};

// Talks to an NPC, or picks up what lies on the ground.
class InteractionState : public StateBase {
public:
    void OnBegin(ZonePlayer& player, PlayerCommand& cmd) override {
        player.MoveStop(true);
        player.PC()->UnRideModel();
        Ref<ZoneCharacter> target = cmd.GetTarget();
        // The wish to interact is fulfilled by now. If it stayed, the character could be sent to
        // the same target again.
        if (player.Target().IsToInteractWith(target)) player.Target().SetAutoState(eAutoState::None);
        if (!target) return ToIdle(player, cmd);
        // The limit for a target that cannot be selected or is of another kind. The branches below
        // replace it with a fitting one.
        player.EndCurState(LongestSeconds);
        if (!target->Behavior() || !target->Behavior()->TrySelect()) return;
        if (ZoneCharacterNPC* npc = dynamic_cast<ZoneCharacterNPC*>(target.Get())) {
            npc->ActiveInteraction();
            player.EndCurState(TalkSeconds);
        } else if (target->IsDropObject()) {
            // The reply may take longer than the grasp.
            player.AutoPlay().LeaveAlone(*target);
            const ActionChart* chart = LootingChart(*player.PC(), *target);
            // Lasts as long as the picking up itself, or 1 second if there is no action for it.
            player.EndCurState(chart ? chart->actionEndTime : 1);
        }
    }

    void OnUpdate(ZonePlayer& player, PlayerCommand& cmd, float) override {
        Ref<ZoneCharacter> target = cmd.GetTarget();
        BattleCharacterControl* control = player.PC()->BattleControl();
        // True for a talk, and also for an item that has meanwhile vanished. The state then lasts
        // only while one of the reasons below holds: automatic play on a standing character, a
        // picking up that still plays, or an open dialogue.
        if (!ZonePlayer::IsValidZC(target) || !target->IsDropObject()) {
            const PlayerAutoPlay& autoPlay = player.AutoPlay();
            bool isPlayed = autoPlay.IsQuestAutoPlay() || autoPlay.IsTutorialAutoPlay();
            bool lasts = (isPlayed && player.PC()->Loco.IsStop()) ||
                         (control && IsLootingAction(control->ActionCode())) ||
                         QuestManager::Instance().Talk().IsSettingPortrait() ||
                         TutorialContents::Instance().Screens().IsDiaglogShow();
            // Even a state that lasts makes room for a waiting command.
            return lasts ? GiveWay(player) : ToIdle(player, cmd);
        }
        int32_t code = target->GetInteractionActionCode(player.PC()->IsBareHands());
        // Set only if another action is playing, as this runs in each update and should not begin
        // the same action again and again.
        if (control && control->ActionCode() != code) control->SetActiveActionChart(code, false);
        GiveWay(player);
    }

    void OnEnd(ZonePlayer& player, PlayerCommand& cmd) override {
        // Not forced, unlike the cut in the walk and the chase.
        PlayWaitAction(*player.PC(), false);
        ToIdle(player, cmd);
    }

private:
    static constexpr float LongestSeconds = 5;
    static constexpr float TalkSeconds = 3;

    // To the next command, which waits until the character is idle.
    static void GiveWay(ZonePlayer& player) {
        // Without a waiting command nothing happens, and the state goes on until its time is over.
        if (player.cmdNext().HasCommand()) player.NextState(eState::Idle);
    }

    static const ActionChart* LootingChart(const ZoneCharacterPC& pc, const ZoneCharacter& target) {
        const BattleCharacterControl* control = pc.BattleControl();
        // Looks up the same code that OnUpdate plays, so the time set in OnBegin fits the action
        // that is seen.
        return control ? control->FindActionChart(target.GetInteractionActionCode(pc.IsBareHands())) : nullptr;
    }
};

}

// Each call makes new objects, which the caller owns. They must not be shared between players,
// since the chase and the skill keep their progress in them.
std::array<std::unique_ptr<StateBase>, 6> StateBase::CreateAll() {
    return {std::make_unique<IdleState>(),  std::make_unique<MoveState>(), std::make_unique<ChaseState>(),
            std::make_unique<SkillState>(), std::make_unique<DeadState>(), std::make_unique<InteractionState>()};
}

// The command is cleared first, so that the idle state does not find the finished one and take it
// up again.
void StateBase::ToIdle(ZonePlayer& player, PlayerCommand& cmd) {
    cmd.Clear();
    player.NextState(eState::Idle);
}

}
