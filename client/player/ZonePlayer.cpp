/*
 * Runs the player's character through two command slots and a state machine. The Command methods
 * check whether an order may be taken and put it in _cmdNext; DecideNextState moves it to _cmdCur
 * and picks the state that carries it out. UpdateFSM, called by OnFrame, makes the change of state
 * and updates the current one. OnFrame does nothing until the player is marked ready, and SetPC
 * and ReleasePC tie the controller to a character and part it again.
 */
#include "client/player/ZonePlayer.h"

#include "client/combat/BattleCharacterControl.h"
#include "client/combat/SkillInfoManager.h"
#include "client/core/GameSteps.h"
#include "client/core/Neighbours.h"
#include "client/core/sound/SoundManager.h"
#include "client/features/collections/CollectionContents.h"
#include "client/features/hud/HUDSet.h"
#include "client/features/hud/UIWidgetDeadScreenMask.h"
#include "client/features/hud/nameplates/UINameplatePC.h"
#include "client/features/quests/QuestManager.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/player/PathDisplay.h"
#include "client/player/PlayerStates.h"
#include "client/player/camera/CameraManager.h"
#include "client/player/input/HotkeyManager.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Clock.h"
#include "engine/input/Input.h"

namespace vanta {
namespace {

const ClearZone::Step clearPlayer(ClearZone::Player, [](eZoneChangeType) {
    ZonePlayer* player = ZonePlayer::Existing();
    if (!player) return;
    player->AutoPlay().StopMoveToArea();
    // Works without a character too: the state goes back to idle, and MoveStop returns early.
    player->StopPCAction();
    player->ForgetSkills();
    player->ClearMark();
    if (player->PC()) player->PC()->ClearAim();
    if (CollectionContents* collections = CollectionContents::Existing()) collections->ClearCollectionData();
});

const HaltZone::Step haltPlayer(HaltZone::Player, [] {
    ZonePlayer* player = ZonePlayer::Existing();
    if (!player) return;
    player->ReleaseTarget(nullptr);
    player->StopTouchMove(true);
    player->AutoPlay().ClearAutoPlay(false, true, true);
    player->AutoPlay().ForgetVainPursuits();
    player->ForgetSkills();
});

}

ZonePlayer::ZonePlayer() = default;
ZonePlayer::~ZonePlayer() = default;

Ref<ZoneCharacterPC> ZonePlayer::FindPC() {
    return Existing() ? Existing()->PC() : nullptr;
}

// The character must not be null. A respawn keeps the bonuses, the HUD and the sound listener,
// which are set up for a newly entered character only.
void ZonePlayer::SetPC(Ref<ZoneCharacterPC> player, bool respawn) {
    _pc = player;
    _pc->Loco.notify = Guarded([this](Locomotion& locomotion, bool force) { _moveReporter.Report(locomotion, force); });
    if (auto* plate = dynamic_cast<UINameplatePC*>(_pc->Nameplate.Get())) plate->SetHPMP();
    UIWidgetDeadScreenMask::ShowForPC();
    if (!respawn) {
        PlayerInfo::Instance().ClearBonusStat();
        PlayerInfo::Instance().ClearElixirStat();
        CreateHUDSet();
        SoundManager::Source().SetAudioListener(&_pc->Object());
    }
    // Steps from before may reach the server after it has placed the character.
    if (respawn) ReportPlace();
    _battles.MurdererName.clear();
    _alarms.InitAlramValue();
}

void ZonePlayer::Respawn() {
    _equipment.ResetEquipAllItms();
    _pc->ResetStatusInstance();
}

void ZonePlayer::ReleasePC() {
    SoundManager::Source().SetAudioListener(nullptr);
    _autoPlay.StopMoveToArea();
    StopTouchMove(false);
    StopRoutines();
    HidePath();
    _equipment.ClearEquip();
    // The object may soon be someone else, whose steps are not the player's.
    if (_pc) _pc->Loco.notify = nullptr;
    _pc = nullptr;
}

void ZonePlayer::PlayReady() {
    TutorialContents::Instance().ResumeTutorial();
    QuestManager::Instance().ResumeQuest();
    _autoPlay.RepositionAutoBattleGround();
    _isPlayerReady = true;
    _alarms.Begin();
    Input::Instance().ReleaseKeys();
}

// Losing readiness takes the quest readiness with it, but regaining it does not bring that back.
void ZonePlayer::SetPlayerReady(bool ready) {
    _isPlayerReady = ready;
    if (!ready) _isPlayerQuestReady = false;
}

bool ZonePlayer::IsReadyComplited() const {
    CameraManager* camera = CameraManager::Existing();
    // Without a camera, or without its STF, there is nothing to wait for.
    return _isPlayerReady && (!camera || !camera->STF || camera->STF->IsAnimated());
}

// False if the waiting command may not be replaced; then nothing changes.
bool ZonePlayer::CommandMove(eMoveMethod moveType, Vector3 dest, int32_t targetId) {
    if (!_cmdNext.CanOverwrite()) return false;
    _cmdNext.SetCmdMove(moveType, dest, targetId);
    return true;
}

// Refused while any command waits, or in a state that comes after Skill in eState. True means that
// the skill is waiting in _cmdNext, not that it has begun.
bool ZonePlayer::CommandSkill(Row<SkillBaseData> skill, Ref<ZoneCharacter> target) {
    if (!skill || _cmdNext.HasCommand() || currentState() > eState::Skill) return false;
    // Whoever flees and heals himself on the way goes on to flee.
    if (target != _pc) EndWalks();
    // Both ways of breaking off empty _cmdNext as well, through ResetCommand, so the new skill may
    // be put there only afterwards.
    if (_cmdCur.type == ePlayerCommandType::Move) {
        if (_pc->Loco.IsMoving()) StopPCAction();
    } else if (_cmdCur.type == ePlayerCommandType::Skill && _pc->IsCancelable) {
        CancelSkill();
    }
    SkillInfoManager::Instance().SetSkillReady(skill->SkillId);
    _cmdNext.SetCmdSkill(skill, target);
    if (_cmdNext.IsSkillForEnemy()) _target.Want(target, PlayerTarget::eAutoState::Attack);
    return true;
}

// With force it displaces whatever waits except death; without, any waiting command is enough to
// refuse it.
void ZonePlayer::CommandInteraction(Ref<ZoneCharacter> target, bool force, bool isNoLimitRange) {
    if (target && target->IsDropObject() && HasAbnormalFlag(eBuffConfig::ItemLoot)) return;
    bool isRefused = force ? _cmdNext.type == ePlayerCommandType::Dead : _cmdNext.HasCommand();
    if (isRefused || currentState() == eState::Dead) return;
    if (!IsValidZC(target) || !target->HasInteractionBehaviour()) return;
    if (force ? RefusesAsProvoked() : IsProvoked()) return;
    if (currentState() == eState::Skill) {
        // The skill is not broken off: the interaction is ordered to follow it. Without force the
        // wish is dropped.
        if (force) SetForceNextInteraction(target);
        return;
    }
    bool isAtIt = IsInteractingWith(target);
    if (force && _autoPlay.HasAutoPlay()) _autoPlay.ClearAutoPlay(false, true, !isAtIt);
    // Ordering it again would begin the same interaction anew after each touch.
    if (!isAtIt) OrderInteraction(target, force, isNoLimitRange);
}

void ZonePlayer::SetForceNextInteraction(Ref<ZoneCharacter> target) {
    _autoPlay.ClearAutoPlay(false, false, false);
    OrderInteraction(target, true, false);
}

// Expects a target that is not null; CommandInteraction has checked it before either way in.
void ZonePlayer::OrderInteraction(Ref<ZoneCharacter> target, bool force, bool isNoLimitRange) {
    EndWalks();
    if (force) Overtake();
    if (!target->IsDropObject()) {
        QuestManager::Instance().Talk().CheckAndClosePortait();
        // Nobody runs from a talk to fight.
        SkillInfoManager& skills = SkillInfoManager::Instance();
        const SkillInfo* skill = skills.ReservedSkill();
        if (force && skill && skill->IsForEnemy()) skills.ClearReserveSkill(true);
    }
    // After a skill for the character itself it begins all the same, since the player still wants it then.
    if (_cmdNext.CanOverwrite()) _cmdNext.SetCmdInteraction(target, isNoLimitRange);
    // Needed beside the command: DecideNextState throws away a waiting interaction whose target is
    // not the one wanted here.
    _target.Want(target, PlayerTarget::eAutoState::Interaction);
}

bool ZonePlayer::IsInteractingWith(const Ref<ZoneCharacter>& target) const {
    return currentState() == eState::Interaction && _cmdCur.GetTarget() == target;
}

bool ZonePlayer::IsSkillForSelf(const PlayerCommand& cmd) const {
    return cmd.type == ePlayerCommandType::Skill && cmd.GetTarget() == _pc;
}

// Makes room for a new errand. Death and a skill on the character itself stay in _cmdNext.
void ZonePlayer::Overtake() {
    if (_cmdNext.type != ePlayerCommandType::Dead && !IsSkillForSelf(_cmdNext)) _cmdNext.Clear();
    SkillInfoManager::Instance().waitsForErrand = true;
    _steeringStart = Clock::GameTime();
}

// Goes further than Overtake: a reserved skill is dropped too, unless it is for the character
// itself.
void ZonePlayer::SetOut() {
    Overtake();
    SkillInfoManager& skills = SkillInfoManager::Instance();
    const SkillInfo* skill = skills.ReservedSkill();
    if (skill && !IsForSelf(*skill)) skills.ClearReserveSkill(true);
}

// Under automatic play the walk to an area goes on, while a walk by touch ends in either case.
void ZonePlayer::EndWalks() {
    if (!_autoPlay.HasAutoPlay()) _autoPlay.StopMoveToArea();
    if (_isTouchMoving) StopTouchMove(false);
}

void ZonePlayer::ResetCommand() {
    _cmdCur.Clear();
    _cmdNext.Clear();
}

void ZonePlayer::CancelSkill() {
    ResetCommand();
    SendBattleCancel();
}

void ZonePlayer::StopPCAction() {
    ResetCommand();
    // A character that is really dead stays in the Dead state. If that state is left over while
    // the character lives again, or is gone, it gives way to idle.
    if (currentState() != eState::Dead || !_pc || !_pc->Dead()) NextState(eState::Idle);
    MoveStop(true);
}

void ZonePlayer::MoveStop(bool bSendPacket) {
    if (!_pc) return;
    AnimateMove(0);
    HidePath();
    _pc->Loco.Stop(bSendPacket);
}

// Only asks for the change. UpdateFSM carries it out once IsTrans holds, so code after this call
// still runs in the old state.
void ZonePlayer::NextState(eState next, float endTime) {
    _fsm.SetNext(next, true);
    EndCurState(endTime);
}

// False if nothing is waiting, or if what waited was an interaction no longer wanted; _cmdCur is
// then left as it was.
bool ZonePlayer::DecideNextState() {
    // The player may want something else by now.
    bool isInteraction = _cmdNext.type == ePlayerCommandType::Interaction;
    if (isInteraction && !_target.IsToInteractWith(_cmdNext.GetTarget())) _cmdNext.Clear();
    AimAtEnemy(_cmdNext);
    if (!_cmdNext.HasCommand()) return false;
    // Has to come before NextState, since the branches read _cmdCur and UpdateFSM hands it to
    // OnBegin. A skill or an interaction starts with Chase rather than its own state.
    _cmdCur.TransitTo(_cmdNext);
    if (_cmdCur.type == ePlayerCommandType::Move)
        NextState(eState::Move);
    else if (_cmdCur.type == ePlayerCommandType::Dead)
        NextState(eState::Dead);
    else
        NextState(eState::Chase);
    return true;
}

bool ZonePlayer::IsExcuteAction() const {
    const BattleCharacterControl* control = _pc ? _pc->BattleControl() : nullptr;
    if (!control) return false;
    const ActionChart* chart = control->GetCurrentChart();
    // Either is enough: the code of the action, or the flag of its chart, which may be missing.
    return ActionConstants::IsBreakableAction(control->ActionCode()) || (chart && chart->IsBreakableAction);
}

bool ZonePlayer::IsMovingAction() const {
    return _pc && _pc->BattleControl() && _pc->BattleControl()->IsActiveMoving();
}

void ZonePlayer::OnCreated() {
    _fsm.Clear();
    _states = StateBase::CreateAll();
    _pathDisplay = Object().GetOrAdd<PathDisplay>();
    _target.OnChanged.Add([this] { OnTargetChanged(); });
}

void ZonePlayer::OnFrame() {
    if (!_isPlayerReady || GameScenes::Get().CurrentSceneType() != eCurrentSceneType::Zone) return;
    // Before the states, so that a command from a key can be taken up in the same frame.
    HotkeyManager::Instance().UpdateManager();
    UpdateFSM(Clock::FrameTime());
    // The server cannot know of every stop that was not reported. As long as a blow or a debuff holds the character, it
    // does.
    if (_pc && !_pc->Dead() && _pc->Loco.IsStop() && CanMove()) _moveReporter.Report(_pc->Loco, false);
    _battles.UpdateRecentBattle(Clock::FrameTime());
    UpdatePCAreaType(false);
    _alarms.UpdateAlram();
}

void ZonePlayer::UpdateFSM(float dt) {
    _fsm.UpdateTime(dt);
    // Input and the reserved skill come before the check for a change, so a state they ask for can
    // begin in this frame.
    ProcessCommandMoveInput();
    UpdateReservedSkill();
    // Time goes on without a character, but no state is run, as the states count on having one.
    if (!_pc) return;
    if (IsTrans()) {
        // OnEnd comes before TransNext because it may still choose another state to follow. If
        // DecideNextState asked for the change, _cmdCur already holds the new command when the old
        // state ends.
        State().OnEnd(*this, _cmdCur);
        _fsm.TransNext();
        State().OnBegin(*this, _cmdCur);
    }
    // A state that has just begun gets its first update in the same frame.
    State().OnUpdate(*this, _cmdCur, dt);
}

}
