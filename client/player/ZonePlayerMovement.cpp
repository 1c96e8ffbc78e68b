// How the player walks: by keys and joystick, or to a place that was touched.

#include <utility>

#include "client/combat/BattleCharacterControl.h"
#include "client/combat/SkillInfoManager.h"
#include "client/core/Neighbours.h"
#include "client/core/util/BitFlag.h"
#include "client/core/util/Ground.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/PathDisplay.h"
#include "client/player/ZonePlayer.h"
#include "client/player/camera/CameraManager.h"
#include "client/player/movement/WalkProgress.h"
#include "client/player/navigation/PathfindManager.h"
#include "client/ui/UINeighbours.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/visual/EffectManager.h"
#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/ui/InputField.h"

namespace vanta {
namespace {

using namespace ActionConstants;

// In seconds.
constexpr float TouchMoveTimeLimit = 30;
constexpr double RecentCommandTime = 10;

// The running action may end at once.
void EndRun(const ZoneCharacterPC& pc) {
    if (pc.BattleControl()) pc.BattleControl()->Context().SwitchingTime = 0;
}

}

bool ZonePlayer::CanMove() const {
    return _pc->IsMovable() && !HasAbnormalFlag(eBuffConfig::Move);
}

bool ZonePlayer::IsHeldDown() const {
    eRestrictionFlag restriction = _pc->restrict;
    // That is a dash of its own.
    BitFlag::Reset(restriction, eRestrictionFlag::Confuse);
    return restriction != eRestrictionFlag::None || HasAbnormalFlag(eBuffConfig::Move);
}

bool ZonePlayer::MoveDest(Vector3 dest, ePathfindMethod pathType) {
    if (GameScenes::Get().IsInLoadingSequence() || !_pc->MoveDest(dest, pathType)) return false;
    pathType == ePathfindMethod::PathFindByLinePath ? ShowPath(dest) : HidePath();
    return true;
}

void ZonePlayer::ShowPath(Vector3 dest) {
    _pathDisplay->Show(_pc, dest);
}

void ZonePlayer::HidePath() {
    _pathDisplay->Hide();
}

void ZonePlayer::TouchGround(Vector2 screenPoint) {
    // A skill that waits for its target is given up, and nothing else happens.
    SkillInfoManager& skills = SkillInfoManager::Instance();
    if (skills.InstanceSkill() != 0) return skills.SetInstanceSkill(0);
    if (VantaOptions::control.TouchMove) TouchMove(screenPoint);
}

void ZonePlayer::TouchMove(Vector2 screenPoint) {
    CameraManager* camera = CameraManager::Existing();
    if (RefusesAsProvoked()) return;
    if (!_isPlayerReady || !EnableMoveInput || !_pc || _pc->Dead() || !camera) return;
    if (GameScenes::Get().IsInLoadingSequence()) return;
    // Keys and joystick go first.
    if (_moveDir != Vector3()) return;
    if (_autoPlay.IsQuestAutoPlay() || _autoPlay.IsTutorialAutoPlay()) _autoPlay.ClearAutoPlay(false, true, true);
    Ray ray = camera->cam->ScreenToRay(screenPoint);
    std::optional<RayHit> hit = Physics::Instance().FirstHit(ray, TroskUtil::MovableGround());
    if (!hit) return;
    constexpr float Tolerance = 0.1f;
    NNInfo nearest = _pc->Loco.MakeNNInfo(ToVector2(hit->point));
    if (!nearest.HasNode() || DistanceXZ(hit->point, nearest.clampedPosition) >= Tolerance) return;
    if (!_autoPlay.HasAutoPlay()) _autoPlay.StopMoveToArea();
    // From the way to another place the character turns to this one without a stop.
    StopTouchMove(false);
    Overtake();
    StartRoutine(_coTouchMove, coTouchMove(nearest.clampedPosition));
}

void ZonePlayer::StopTouchMove(bool force) {
    NowInputStateFlag &= ~CI_MOVECANCEL;
    if (EffectManager* effects = EffectManager::Existing()) effects->StopEffect(std::exchange(_touchMoveEffectID, 0));
    if (!curEnemy()) _prevAttack = false;
    if (force && _isTouchMoving) StopPCAction();
    // It would begin once nobody wants it any more.
    if (_isTouchMoving && _cmdNext.moveType == eMoveMethod::Normal) _cmdNext.Clear();
    _isTouchMoving = false;
    _coTouchMove.Stop();
}

void ZonePlayer::AnimateMove(float speed) {
    if (!_pc) return;
    if (speed > 0 && CanMove()) {
        NowInputStateFlag |= CI_MOVE;
        LastMoveTime = Clock::RealTime();
        if (CameraManager* camera = CameraManager::Existing()) camera->LeaveFullShot();
    } else if (speed <= 0 && (!_pc->BattleControl() || _pc->BattleControl()->Context().SwitchingTime <= 0)) {
        NowInputStateFlag &= ~CI_MOVE;
    }
}

void ZonePlayer::SetRecentCommandTime() {
    _recentCommandTime = Clock::RealTime() + RecentCommandTime;
}

bool ZonePlayer::IsRecoveryCameraTime() const {
    return Clock::RealTime() >= _recentCommandTime;
}

void ZonePlayer::OnMoveCorrected() {
    ReportPlace();
    StopTouchMove(true);
    HidePath();
}

void ZonePlayer::ProcessCommandMoveInput() {
    if (!_pc || _pc->Dead()) return;
    if (!EnableMoveInput || _pc->IsRestriction() || HasAbnormalFlag(eBuffConfig::Move)) {
        if (_pc->Loco.IsMoving()) MoveStop(false);
        return;
    }
    _moveDir = DirectionalInput();
    if (_moveDir != Vector3()) {
        NowInputStateFlag |= CI_MOVECANCEL;
        if (_moveDirPrev == Vector3()) _steeringStart = Clock::GameTime();
        // Whoever is led away for so long has given up what was touched, but not a fight.
        constexpr double LongestDetour = 2;
        bool isLedAway = Clock::GameTime() - _steeringStart > LongestDetour;
        if (isLedAway && _target.AutoState() == PlayerTarget::eAutoState::Interaction) {
            _target.SetAutoState(PlayerTarget::eAutoState::None);
        }
        if (_pc->IsMovable()) {
            if (currentState() == eState::Skill && _pc->IsCancelable) CancelSkill();
            CommandMove(eMoveMethod::Directional, _moveDir);
            SetRecentCommandTime();
        }
    } else if (_moveDirPrev != Vector3() || RunsOnUnsteered()) {
        // If it still waits for the end of a skill, the character would run on without an end.
        if (_cmdNext.moveType == eMoveMethod::Directional) _cmdNext.Clear();
        CommandMove(eMoveMethod::Stop, _pc->Loco.Position());
        EndRun(*_pc);
        NowInputStateFlag &= ~CI_MOVECANCEL;
    }
    _moveDirPrev = _moveDir;
}

bool ZonePlayer::RunsOnUnsteered() const {
    bool isSteered = _pc->Loco.IsMoving() && _pc->Loco.GetMoveMethod() == eMoveMethod::Directional;
    return isSteered && !_cmdCur.HasCommand() && !_cmdNext.HasCommand();
}

Vector3 ZonePlayer::DirectionalInput() const {
    // Of the battery-saving screen only the dial takes input; the character goes on by itself.
    if (GameView::Get().CurrentUILevel() == CameraUILevel::Lowest) return {};
    Ref<Camera> camera = Camera::Main();
    if (!camera) return _moveDir;
    Vector2 input = joystickDir;
    if (!InputField::IsTyping()) input += Input::Instance().Direction();
    // Up leads away from the camera.
    Vector3 forward = RotateY({0, 0, 1}, camera->Object().Rotation().EulerAngles().y);
    return forward * input.y + Right2D(forward) * input.x;
}

Routine ZonePlayer::coTouchMove(Vector3 destPos) {
    if (!_prevAttack) _prevAttack = currentState() == eState::Skill;
    destPos = TroskUtil::GetGroundPosition(destPos);
    _touchMoveEffectID =
        EffectManager::Instance().PlayEffect("Skill/Command/FX_BottomClick_EF01.prefab", destPos, false, 10);
    CommandMove(eMoveMethod::Normal, destPos);
    WalkProgress progress(_pc->Loco.Position2D(), ToVector2(destPos));
    for (float seconds = 0; seconds <= TouchMoveTimeLimit && GoOnWithTouchMove(destPos);
         seconds += Clock::FrameTime()) {
        _isTouchMoving = true;
        bool goesOnFighting = _prevAttack && _target.AutoState() == PlayerTarget::eAutoState::Attack;
        if (!goesOnFighting) _target.SetAutoState(PlayerTarget::eAutoState::None);
        co_await NextFrame();

        // A blow that has come to an end for the player may still hold the character.
        bool isHeld = !CanMove() || currentState() == eState::Skill || _pc->IsHeldBySkill();
        if (isHeld) progress.OnHeld(_pc->Loco.Position2D());
        if (!progress.Update(_pc->Loco, Clock::FrameTime())) co_return StopTouchMove(true);
    }
    StopTouchMove(false);
}

bool ZonePlayer::GoOnWithTouchMove(Vector3 destPos) {
    constexpr float Arrived = 0.3f;
    constexpr float StraightOn = 0.75f;
    Vector2 way = ToVector2(destPos) - _pc->Loco.Position2D();
    if (Dot(way, way) <= Arrived || GameScenes::Get().IsInLoadingSequence() || _pc->Dead() || _moveDir != Vector3()) {
        return false;
    }
    if (!CanMove()) {
        if (_pc->Loco.IsMoving()) _pc->Loco.Stop(true);
        return true;
    }
    if (IsSkillForSelf(_cmdCur) || IsSkillForSelf(_cmdNext)) return true;
    if (currentState() == eState::Skill) {
        if (_pc->IsCancelable) CancelSkill();
    } else if (_pc->Loco.IsStop() || IsWaitState()) {
        // While it still runs elsewhere, the command may have been dropped with a target that is gone.
        CommandMove(eMoveMethod::Normal, destPos);
    } else if (currentState() == eState::Move && !_pc->Loco.IsOnDetour() &&
               Dot(_pc->Loco.Forward2D(), way.Normalized()) < StraightOn) {
        _pc->ResumeMoveDest();
    }
    return true;
}

}
