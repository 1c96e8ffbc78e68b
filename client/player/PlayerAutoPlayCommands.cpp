// What the character does next by itself.

#include "client/core/text/Localization.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/party/PartyManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/PlayerAutoPlay.h"
#include "client/player/ZonePlayer.h"
#include "client/player/navigation/PathfindManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"

namespace vanta {
namespace {

using eAutoState = PlayerTarget::eAutoState;

constexpr float WanderDistance = 5;

}

bool PlayerAutoPlay::ProcessCommandAutoPlay() {
    // The test for a pause also makes sure of a living character. The methods called from here,
    // such as Wander and GoToTask, use PC() without asking again.
    if (!HasAutoPlay() || IsPauseAutoPlay() || !_player.IsExcuteAction()) return false;
    // What the player has chosen for an ally comes first.
    const PlayerCommand& current = _player.cmdCur();
    if (current.type == ePlayerCommandType::Skill && !current.IsSkillForEnemy()) return false;
    switch (_type) {
        case eAutoPlayType::BattleAround:
            return !_player.IsTouchMoving() && FightAround();
        case eAutoPlayType::Interaction:
            return PickUp();
        case eAutoPlayType::QuestMove:
        case eAutoPlayType::TutorialMove:
            // A task gives its own commands and stops its own walk when it has found a target, so
            // the caller is never asked to end the present move.
            CarryOutTask();
            return false;
        default:
            return false;
    }
}

void PlayerAutoPlay::ProcessIdle() {
    // With a mode on, the present target is not taken up here, even if the mode has found nothing
    // to do.
    if (ProcessCommandAutoPlay() || HasAutoPlay()) return;
    // A villager, or a thing on the ground.
    Ref<ZoneCharacter> target = _player.curEnemy();
    eAutoState state = _player.Target().AutoState();
    if (state == eAutoState::Interaction && ZonePlayer::IsValidZC(target))
        _player.CommandInteraction(target, false, false);
    else if (state == eAutoState::Attack && _player.IsValidAttackTarget(target) == TargetTestResult::Ok)
        AutoBattleCommand(_player.Target().GetFighter(), eAutoPlayType::None);
}

void PlayerAutoPlay::AutoBattleCommand(Ref<ZoneBattleCharacter> target, eAutoPlayType type) {
    // The test of the bag comes last because it has an effect: if the bag is too heavy, it ends
    // the mode. A missing target must not lead to that.
    if (!_player.PC() || !target || CheckAutoCancelByInventoryWeight(type)) return;
    // Only the listeners hear of a fight all around. _type stays that of the task, so the task
    // goes on after the blow.
    if (IsAutoBattleQuest()) OnModeChanged(eAutoPlayType::BattleAround);
    _player.UseSlottedSkill(target, true);
}

void PlayerAutoPlay::SetBattleSearchTarget(Ref<ZoneCharacter> zc) {
    if (!_player.PC()) return;
    // The target is tested before the modes end, so a bad choice costs the player only a message.
    TargetTestResult result = _player.IsValidAttackTarget(zc);
    if (result != TargetTestResult::Ok) {
        _player.ShowSkillFailMessage(result);
        return;
    }
    // While the character is provoked the modes stay, because SetPartyTarget is going to refuse
    // the target anyway.
    if (!_player.IsProvoked() && (IsBattleAutoPlay() || HasTask())) ClearAutoPlay(false, true, true);
    SetPartyTarget(dynamic_cast<ZoneBattleCharacter*>(zc.Get()));
}

void PlayerAutoPlay::SetPartyTarget(Ref<ZoneBattleCharacter> target) {
    if (_player.RefusesAsProvoked() || !InventoryManager::CheckWeight()) return;
    // A target that is already being struck gets no second command, which would begin the attack
    // anew.
    if (!_player.IsStriking(target)) AutoBattleCommand(target, eAutoPlayType::None);
    _player.AttackOnceFree(target);
}

bool PlayerAutoPlay::FightAround() {
    Ref<ZoneCharacter> enemy = _player.curEnemy();
    // IsAttackable has to come first, as GivesUp reads the target. If GivesUp is true it has also
    // released that target, and the search below starts without it.
    if (IsAttackable(enemy) && !GivesUp(enemy)) {
        // If a skill is already commanded, control goes on to Wander, which does nothing unless
        // the character is waiting.
        if (_player.cmdCur().type != ePlayerCommandType::Skill) {
            AutoBattleCommand(dynamic_cast<ZoneBattleCharacter*>(enemy.Get()), _type);
            return true;
        }
    } else if (PickUpDrop()) {
        // Loot goes before a new enemy, but not before one that can still be fought. The result is
        // false even though a command may have been given: the present move is not ended for it.
        return false;
    } else if (Ref<ZoneBattleCharacter> target = FindAutoBattleTarget()) {
        AutoBattleCommand(target, _type);
        return true;
    }
    Wander();
    return false;
}

bool PlayerAutoPlay::PickUp() {
    // A bag that is too heavy ends the mode here. While one thing is being picked up, no other is
    // searched for.
    return !CheckAutoCancelByInventoryWeight(_type) && _player.cmdCur().type != ePlayerCommandType::Interaction &&
           PickUpDrop();
}

// True while there is something to pick up.
bool PlayerAutoPlay::PickUpDrop(eItemRank lowest) {
    if (_player.HasAbnormalFlag(eBuffConfig::ItemLoot)) return false;
    Ref<ZoneCharacter> drop;
    // Only with Ok is the drop sure to be one that may be taken. After giving one up nothing is
    // commanded this time, and a later call may find another.
    if (FindAutoDropObjectTarget(drop, true, lowest) != DropItemFindingResult::Ok || GivesUp(drop)) return false;
    CommandInteraction(drop);
    return true;
}

// Unless it is about to do that.
void PlayerAutoPlay::CommandInteraction(Ref<ZoneCharacter> target) {
    const PlayerCommand& current = _player.cmdCur();
    bool isAtIt = current.type == ePlayerCommandType::Interaction && current.GetTarget() == target;
    if (!isAtIt) _player.CommandInteraction(target, false, false);
}

void PlayerAutoPlay::Wander() {
    constexpr float WaitingTime = 1;
    if (!_player.IsWaitState()) return;
    // Only frames in which the character waits are counted, and short waits add up. At 30 frames
    // per second it sets out after about 31 of them.
    _randomMoveWaitingTime += Clock::FrameTime();
    if (_randomMoveWaitingTime <= WaitingTime) return;
    _randomMoveWaitingTime = 0;

    const Locomotion& loco = _player.PC()->Loco;
    Vector3 way = RotateY(loco.Forward(), static_cast<float>(Random::Shared().Below(360)));
    Vector3 place = loco.Position() + way * WanderDistance;
    // It keeps to its ground, from whose middle all of it can be searched.
    bool hasGround = IsBattleAutoPlay() && !VantaOptions::control.IsUnLimitSearchDistance;
    // With a search distance of 30 the ground reaches 15 from its middle: a place 16 away is
    // replaced by the middle itself.
    float groundRadius = VantaOptions::control.FindTargetSearchDistance * 0.5f;
    if (hasGround && DistanceXZ(place, _pos) > groundRadius) {
        NNInfo middle = loco.MakeNNInfo(ToVector2(_pos));
        // A negative length means that no way leads back. The ground then moves to where the
        // character stands, and since _pos is read only afterwards, the place below is the new
        // middle.
        if (PathfindManager::Instance().CalculatePathLength(loco.NNPosition(), middle, loco.AuthBit()) < 0) {
            RepositionAutoBattleGround();
        }
        place = _pos;
    }
    NNInfo dest = loco.MakeNNInfo(ToVector2(place));
    // Without a node nothing is commanded. The waiting time has already been reset, so the next
    // try, in another direction, comes after a new wait.
    if (dest.HasNode()) _player.CommandMove(eMoveMethod::Long, dest.clampedPosition);
}

void PlayerAutoPlay::CarryOutTask() {
    if (!_player.IsPlayerQuestReady() || (_task.isCompleted && _task.isCompleted())) return;
    if (CheckAutoCancelByInventoryWeight(_type)) return;
    if (_task.isPlayedInPlace) {
        // The place follows the character, so the distance in GoToTask is 0 and no walk begins.
        _pos = _player.PC()->Position();
        _hasArrived = true;
    }
    Ref<ZoneCharacter> enemy = _player.curEnemy();
    // The present enemy is tried before loot and before any search, so that a fight is finished
    // before the next begins.
    if (enemy && !enemy->IsPC() && TryTask(enemy, false)) return;
    bool lootsFirst = LootsBeforeFights();
    // In a party without a recent fight of its own, only things of the rank Quality or better are
    // worth a detour at this point. Plain ones wait until no target is left.
    if (_task.loots && PickUpDrop(lootsFirst ? eItemRank::None : eItemRank::Quality)) return;
    if (Ref<ZoneCharacter> target = FindTaskTarget()) {
        TryTask(target, true);
        // Having found a target counts as arrival, even away from the place: FindTaskEnemy then
        // searches within its wider radius.
        _hasArrived = true;
        return;
    }
    if (_task.loots && !lootsFirst && IsAtFight() && PickUpDrop()) return;
    GoToTask();
}

bool PlayerAutoPlay::LootsBeforeFights() const {
    return !PartyManager::Instance().HaveParty() || _player.Battles().IsPvEState();
}

bool PlayerAutoPlay::IsAtFight() const {
    constexpr float TaskGround = 30;
    return IsAutoBattleQuest() && DistanceTo(_pos) <= TaskGround;
}

bool PlayerAutoPlay::TryTask(Ref<ZoneCharacter> target, bool force) {
    // Whom the player has ordered it to attack, it fights to the end first.
    bool isOrdered = !force && _player.Target().AutoState() == eAutoState::Attack && IsAttackable(target);
    if (_task.kind == AutoTask::eKind::Talk && !isOrdered) {
        // A drop has no row.
        int32_t id = CellOf(target->CharacterData, &CharacterBase::Id);
        if (!FindRow(_task.targets, &CharacterBase::Id, id) || !ZonePlayer::IsValidZC(target)) return false;
        StopMoveToArea();
        CommandInteraction(target);
        return true;
    }
    // An ordered target has already passed IsAttackable, and is fought even if the task is only to
    // talk or to visit.
    if (!isOrdered && (_task.kind != AutoTask::eKind::Fight || !IsAttackable(target))) return false;
    if (GivesUp(target)) return false;
    // The walk stops only once the target is accepted. A refused one must not interrupt the way to
    // the task.
    StopMoveToArea();
    // A target that has just been found replaces a running skill command. The present enemy leaves
    // it to run on.
    if (force || _player.cmdCur().type != ePlayerCommandType::Skill) {
        AutoBattleCommand(dynamic_cast<ZoneBattleCharacter*>(target.Get()), _type);
    }
    return true;
}

void PlayerAutoPlay::GoToTask() {
    if (DistanceTo(_pos) <= _task.arriveDistance) {
        _hasArrived = true;
    } else {
        if (_player.IsTouchMoving()) _player.StopTouchMove(true);
        // A walk begins only from a standstill. This also brings back a fighter that has wandered
        // beyond arriveDistance, as soon as it stops.
        if (_player.PC()->Loco.IsStop()) return WalkToTask();
        if (!_hasArrived) return;
    }
    if (_task.kind == AutoTask::eKind::Fight) Wander();
}

void PlayerAutoPlay::WalkToTask() {
    // It tries again by itself, and less often.
    if (_areaWalk.IsWalking()) return;
    // The old target is dropped and arrival is taken back, so on the way only enemies within the
    // task's own searchDistance are found.
    _player.ResetCurEnemy();
    _player.Target().SetAutoState(eAutoState::None);
    _hasArrived = false;
    WalkToArea(_pos, _task.arriveDistance, nullptr, _interactionId);
}

bool PlayerAutoPlay::SendToArea(Vector3 place, float arriveDistance, bool moveStop, std::function<void(bool)> onEnd) {
    if (_player.RefusesAsProvoked()) return false;
    // This has to come before WalkToArea, because EndMode stops whatever walk is going on. It also
    // sets the mode to None, which CheckWalk needs to let the new walk continue.
    ClearAutoPlay(false, true, moveStop);
    _player.SetOut();
    WalkToArea(place, arriveDistance, std::move(onEnd));
    return true;
}

void PlayerAutoPlay::WalkToArea(Vector3 place, float arriveDistance, std::function<void(bool)> onEnd, int targetId) {
    AutoMoveToArea({
        .dest = [place] { return place; },
        .msg = Localization::Get("UI_MoveAreaPoint"),
        .onChecker = [this, place, arriveDistance] { return CheckWalk(place, arriveDistance); },
        .targetId = targetId,
        .endCallback = std::move(onEnd),
        .showRemainDistance = true,
    });
}

int PlayerAutoPlay::CheckWalk(Vector3 dest, float arriveDistance) const {
    // The results are 2 for arrived, 0 for still on the way and 1 for led away from it. Arrival is
    // tested first, so a character that has already stopped at the place is not taken for one that
    // was led elsewhere.
    if (DistanceTo(dest) <= arriveDistance) return 2;
    // The player may lead the character elsewhere, or let it fight.
    bool isOnTheWay = _player.PC()->Loco.GetMoveMethod() == eMoveMethod::AutoLong;
    return isOnTheWay && !IsBattleAutoPlay() && _type != eAutoPlayType::Interaction ? 0 : 1;
}

}
