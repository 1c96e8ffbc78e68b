#include "client/player/PlayerStates.h"

#include <algorithm>
#include <limits>

#include "client/combat/BattleCharacterControl.h"
#include "client/data/VantaCommon.h"
#include "client/player/camera/CameraManager.h"
#include "client/player/navigation/PathfindManager.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterBehavior.h"
#include "client/zone/objects/ZoneCharacterNPC.h"
#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {
namespace {

using namespace ActionConstants;
using eState = ZonePlayer::eState;

constexpr float Unlimited = std::numeric_limits<float>::max();

void PlayWaitAction(ZoneCharacterPC& pc, bool force) {
    if (pc.BattleControl()) pc.BattleControl()->SetActiveActionChart(CRC_CODE_ACTION_WAIT, force);
}

class IdleState : public StateBase {
public:
    void OnBegin(ZonePlayer& player, PlayerCommand&) override { player.EndCurState(Unlimited); }
    void OnUpdate(ZonePlayer& player, PlayerCommand&, float) override {
        if (player.DecideNextState() || player.IsTouchMoving()) return;
        // TODO(AutoPlayBehavior): it commands what comes next, or goes on with the current enemy.
    }
};

class MoveState : public StateBase {
public:
    void OnBegin(ZonePlayer& player, PlayerCommand& cmd) override {
        if (!player.CanMove()) {
            UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_Abnormal_Disable");
            ToIdle(player, cmd);
            return player.MoveStop(false);
        }
        EndSkillAction(player);
        Begin(player, cmd);
        // TODO(AutoPlayBehavior): its ground moves along, and without the option AutoAttack it attacks nobody.
        player.EndCurState(Unlimited);
    }

    void OnUpdate(ZonePlayer& player, PlayerCommand& cmd, float) override {
        if (cmd.type != ePlayerCommandType::Move) return player.NextState(eState::Idle);
        if (player.DecideNextState()) return;
        // TODO(AutoPlayBehavior): what it commands also ends the move.
        if (player.PC()->Loco.IsStop()) return ToIdle(player, cmd);
        if (player.CanMove()) return;
        ToIdle(player, cmd);
        player.MoveStop(false);
    }

private:
    // A skill that is as good as over gives way.
    static void EndSkillAction(ZonePlayer& player) {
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
        if (cmd.type == ePlayerCommandType::Interaction) player.StopTouchMove(false);
        bool isAway = cmd.GetTarget() && cmd.GetTarget() != player.PC();
        // TODO(AutoPlayBehavior): from now on it goes on with that target.
        CameraManager* camera = CameraManager::Existing();
        if (isAway && camera) camera->LeaveFullShot();
        player.EndCurState(Unlimited);
    }

    void OnUpdate(ZonePlayer& player, PlayerCommand& cmd, float) override {
        if (player.DecideNextState()) return;
        if (!cmd.HasCommand()) return GiveUp(player, cmd);
        Ref<ZoneCharacter> target = cmd.GetTarget();
        if (!CanChase(player, cmd)) {
            if (target && ZonePlayer::IsValidTarget(player.PC())) {
                player.AddUnReachableTargets(target->zId);
                player.ResetCurEnemy();
            }
            return GiveUp(player, cmd);
        }
        if (IsInRange(player, cmd)) return Arrive(player, cmd);

        // TODO(AutoPlayBehavior): what it commands ends the chase.
        if (!player.CanMove()) {
            ToIdle(player, cmd);
            return player.MoveStop(false);
        }
        if (!target) return;
        const ActionChart* playing = player.PC()->BattleControl()->GetCurrentChart();
        if (playing && playing->IsSkillAction) {
            if (!playing->IsBreakableAction) return;
            PlayWaitAction(*player.PC(), true);
        }
        if (!player.MoveDest(target->Position(), ePathfindMethod::PathFind)) GiveUp(player, cmd);
    }

private:
    static void GiveUp(ZonePlayer& player, PlayerCommand& cmd) {
        player.MoveStop(true);
        ToIdle(player, cmd);
    }

    static void Arrive(ZonePlayer& player, PlayerCommand& cmd) {
        if (cmd.type == ePlayerCommandType::Interaction) return player.NextState(eState::Interaction);
        if (cmd.type == ePlayerCommandType::Skill) return player.NextState(eState::Skill);
        GiveUp(player, cmd);
    }

    static bool CanChase(const ZonePlayer& player, const PlayerCommand& cmd) {
        Ref<ZoneCharacter> target = cmd.GetTarget();
        if (!target || target == player.PC()) return true;
        if (!ZonePlayer::IsValidTarget(player.PC())) return false;
        Ref<ZoneBattleCharacter> battleTarget = cmd.GetBattleTarget();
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
        if (!start.HasNode() || !end.HasNode()) return false;
        PathfindManager& paths = PathfindManager::Instance();
        if (!paths.IsBlockedArea(start, end, loco.AuthBit())) return true;
        std::vector<NNInfo> path;
        if (paths.CalculateChasePath(start, end, loco.AuthBit(), path) != ePathfindResult::Success) return false;
        Vector2 last = ToVector2(path.back().clampedPosition);
        return !Equal(last, loco.Position2D(), 0.01f) || Equal(last, target);
    }

    static bool IsInRange(const ZonePlayer& player, const PlayerCommand& cmd) {
        ZoneCharacterPC& pc = *player.PC();
        Ref<ZoneCharacter> target = cmd.GetTarget();
        if (!target) return false;
        if (cmd.isNoLimitRange || target == player.PC()) return true;
        float range = RangeOf(pc, cmd, *target);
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
            return isMorphsBlow ? pc.GetMorphNormalAttackRange() : cmd.skillData->SkillAttackRange * SkillRangeUnit;
        }
        if (target.IsDropObject()) return pc.Radius() * 0.5f;
        bool isNPC = dynamic_cast<const ZoneCharacterNPC*>(&target);
        return isNPC ? std::max(Usual, target.CharacterData->InteractionRadius) : Usual;
    }
};

class SkillState : public StateBase {
public:
    void OnBegin(ZonePlayer& player, PlayerCommand& cmd) override {
        player.MoveStop(true);
        player.NowInputStateFlag |= CI_SKILL;
        if (BattleCharacterControl* control = player.PC()->BattleControl()) {
            control->OnActionFinal = [player = Ref<ZonePlayer>(&player)] {
                if (player) player->NowInputStateFlag &= ~CI_SKILLACT;
            };
        }
        // TODO(AutoPlayBehavior): it attacks from now on.
        bool needsTarget = CellOf(cmd.skillData, &SkillBaseData::SkillApplyTargetType) == eSkillApplyTargetType::target;
        if (needsTarget && player.IsValidAttackTarget(cmd.GetTarget()) != TargetTestResult::Ok) {
            return ToIdle(player, cmd);
        }
        player.EndCurState(SecondsOf(*player.PC(), cmd));
        // TODO(SkillInfoManager): the request is sent, or the state ends at once if the skill cannot be used now.
        _step = SkillStep::None;
    }

    void OnUpdate(ZonePlayer& player, PlayerCommand& cmd, float) override {
        if (cmd.type != ePlayerCommandType::Skill) return player.NextState(eState::Idle);
        // TODO(SkillInfoManager): the skill goes on as the server has it begin, and another one may follow a blow.
    }

    void OnEnd(ZonePlayer& player, PlayerCommand& cmd) override {
        ToIdle(player, cmd);
        _step = SkillStep::None;
        player.NowInputStateFlag &= ~CI_SKILL;
    }

private:
    // How long all parts of the skill take, one after the other.
    static float SecondsOf(const ZoneCharacterPC& pc, const PlayerCommand& cmd) {
        const BattleCharacterControl* control = pc.BattleControl();
        if (!control || !control->GetActionData()) return 0;
        float seconds = 0;
        for (const ActionChart* chart :
             control->GetActionData()->GetSkillSequenceData(cmd.skillBaseId, cmd.skillGroupId)) {
            // TODO(CharacterStat): the character's speed of that kind.
            seconds += chart->actionEndTime / (chart->GetActionRate(0) * chart->AnimationSpeed);
            seconds += chart->GetDelayFrameTime();
        }
        return seconds;
    }

    // TODO(SkillInfoManager): it rises as the server has the skill begin.
    SkillStep _step = SkillStep::None;
};

class DeadState : public StateBase {
public:
    void OnBegin(ZonePlayer& player, PlayerCommand&) override {
        player.StopRoutines();
        // TODO(AutoPlayBehavior): it does nothing from now on, as during a talk.
        player.EndCurState(Unlimited);
    }
    void OnUpdate(ZonePlayer& player, PlayerCommand& cmd, float) override {
        if (!player.PC()->Dead()) ToIdle(player, cmd);
    }
};

// Talks to an NPC, or picks up what lies on the ground.
class InteractionState : public StateBase {
public:
    void OnBegin(ZonePlayer& player, PlayerCommand& cmd) override {
        player.MoveStop(true);
        // TODO(ZoneCharacterRide): the character gets off its ride.
        Ref<ZoneCharacter> target = cmd.GetTarget();
        if (!target) return ToIdle(player, cmd);
        player.EndCurState(LongestSeconds);
        if (!target->Behavior() || !target->Behavior()->TrySelect()) return;
        if (ZoneCharacterNPC* npc = dynamic_cast<ZoneCharacterNPC*>(target.Get())) {
            npc->ActiveInteraction();
            player.EndCurState(TalkSeconds);
        } else if (target->IsDropObject()) {
            const ActionChart* chart = LootingChart(*player.PC(), *target);
            player.EndCurState(chart ? chart->actionEndTime : 1);
        }
    }

    void OnUpdate(ZonePlayer& player, PlayerCommand& cmd, float) override {
        Ref<ZoneCharacter> target = cmd.GetTarget();
        BattleCharacterControl* control = player.PC()->BattleControl();
        if (!ZonePlayer::IsValidZC(target) || !target->IsDropObject()) {
            // TODO(QuestManager): while a talk is about to be shown or plays by itself, as while looting, the state
            // lasts.
            if (control && IsLootingAction(control->ActionCode())) {
                player.DecideNextState();
            } else {
                ToIdle(player, cmd);
            }
            return;
        }
        int32_t code = target->GetInteractionActionCode(player.PC()->IsBareHands());
        if (control && control->ActionCode() != code) control->SetActiveActionChart(code, false);
        player.DecideNextState();
    }

    void OnEnd(ZonePlayer& player, PlayerCommand& cmd) override {
        PlayWaitAction(*player.PC(), false);
        ToIdle(player, cmd);
    }

private:
    static constexpr float LongestSeconds = 5;
    static constexpr float TalkSeconds = 3;

    static const ActionChart* LootingChart(const ZoneCharacterPC& pc, const ZoneCharacter& target) {
        const BattleCharacterControl* control = pc.BattleControl();
        return control ? control->FindActionChart(target.GetInteractionActionCode(pc.IsBareHands())) : nullptr;
    }
};

}

std::array<std::unique_ptr<StateBase>, 6> StateBase::CreateAll() {
    return {std::make_unique<IdleState>(),  std::make_unique<MoveState>(), std::make_unique<ChaseState>(),
            std::make_unique<SkillState>(), std::make_unique<DeadState>(), std::make_unique<InteractionState>()};
}

void StateBase::ToIdle(ZonePlayer& player, PlayerCommand& cmd) {
    cmd.Clear();
    player.NextState(eState::Idle);
}

}
