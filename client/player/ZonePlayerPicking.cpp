// What the player touches in the world, or on its plates and lists.

#include "client/combat/SkillInfoManager.h"
#include "client/core/Waiters.h"
#include "client/data/DataManager.h"
#include "client/data/VantaConst.h"
#include "client/data/loaders/zone/LoaderPicking.h"
#include "client/features/dungeon/DungeonContents.h"
#include "client/features/hud/nameplates/UINameplateBase.h"
#include "client/features/interaction/UIPickingInterection.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/ZonePlayer.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Clock.h"

namespace vanta {
namespace {

// In seconds.
constexpr float RepeatTimeCheckDistance = 0.1f;
// Runs on Clock::RealTime, and the end of the window no longer counts. After a touch on the ground
// at 20.0 the limit is 20.5, so a touch at 20.4 is a second one and a touch at 20.5 is a first one
// again.
constexpr double TouchGroundOverlapTime = 0.5f;
constexpr float DoubleTouchCheckTime = 0.4f;

// Scenery, and who cannot be seen.
bool IsLikeGround(const Ref<ZoneCharacter>& zc) {
    // Null counts as ground and is tested first, so a caller that gets false may use zc without a
    // test of its own, as CanPicking does.
    return !zc || zc->IsPortal() || zc->GetCharacterBaseType() == eCharacterBaseType::Enviornment ||
           !ZonePlayer::IsTargetable(zc);
}

bool StaysPicked(const Ref<ZoneCharacter>& zc) {
    // The column's name says the opposite of what it does.
    return CellOf(ZonePlayer::GetPickingDataByZC(zc), &Picking::DisableOnPicking);
}

bool HasMarkedPlate(const Ref<ZoneCharacter>& zc) {
    return CellOf(ZonePlayer::GetPickingDataByZC(zc), &Picking::NamePlateMark);
}

bool HasMenu(const Ref<ZoneCharacter>& zc) {
    return CellOf(ZonePlayer::GetPickingDataByZC(zc), &Picking::InteractionUi);
}

}

// True for a repeated touch and for a new pick whose data lets it stay. On false something may
// still have changed: a pick that does not stay can already have become the target, and a touch on
// the ground can have given the target up.
bool ZonePlayer::Picking(Ref<ZoneCharacter> zc) {
    // A touch takes back the mark that OnTargetRefused sets, even if the pick is then refused.
    if (zc) RemoveUnReachableTarget(zc->zId);
    // Without the test for null, a touch on the ground while nothing is picked would pass for a
    // second touch on the same character.
    if (zc && zc == currentPickingZC()) {
        SetOverlapPicking();
        return true;
    }
    if (CanPicking(zc)) return SetPicking(zc);
    // A touch on somebody dead, or by a dead player, is not a touch on the ground, so it leaves
    // the target and the double touch window alone.
    bool isAnyoneDead = !_pc || _pc->Dead() || (zc && zc->Dead());
    if (!isAnyoneDead && IsLikeGround(zc)) TouchGroundForOverlap();
    return false;
}

bool ZonePlayer::CanPicking(const Ref<ZoneCharacter>& zc) const {
    if (!_pc || _pc->Dead() || IsLikeGround(zc) || zc->Dead()) return false;
    const DailyMissionInfo* mission = DungeonContents::CurrentMission();
    if (mission && mission->IsGuardTarget(CellOf(zc->CharacterData, &CharacterBase::Id))) return false;
    // Height does not count, and exactly the configured distance is still near enough.
    return DistanceXZ(_pc->Position(), zc->Position()) <= VantaConst::GetConstaintConfig("PickingPossibleDistance", 0);
}

void ZonePlayer::ReleasePick() {
    // No skill was chosen for a thing that has been picked up.
    bool wasThing = currentPickingZC() && currentPickingZC()->IsDropObject();
    // Empties the pick, so what kind of thing it was has to be read before.
    ForgetPick();
    if (!wasThing) SkillInfoManager::Instance().ClearReserveSkill(true);
}

void ZonePlayer::OnPickingMenuHidden(const Ref<ZoneCharacter>& zc) {
    // A menu that closes after another character has been picked must not undo the new pick.
    if (zc != currentPickingZC() || !IsBystander(zc)) return;
    // A search by kinds would pass over the target, if it were not picked.
    bool isToBeFound = VantaOptions::control.IsManualAttackSearch && zc == curEnemy();
    // ReleasePick would also drop the reserved skill, which has to outlive a menu that merely
    // closes.
    if (!isToBeFound) ForgetPick();
}

// Touches the pick and its display, while the target and the reserved skill stay. Whoever wants
// the reserved skill gone as well calls ReleasePick.
void ZonePlayer::ForgetPick() {
    _currentPickingZC.Reset();
    UIPickingInterection::ActivePickingMenu(nullptr, false);
    UINameplateBase::SetPickingZC({});
}

void ZonePlayer::ReleasePickedNPC() {
    Ref<ZoneCharacter> picked = currentPickingZC();
    if (!picked || picked->GetCharacterBaseType() != eCharacterBaseType::NPC) return;
    ReleaseTarget(nullptr);
    ReleasePick();
}

// Sets marks but takes none away. The comparison is by address, since only a plain reference comes
// in, while the plates are handed the Ref that is already held. One character can get both marks.
void ZonePlayer::MarkPlateOf(const ZoneCharacter& zc) const {
    Ref<ZoneCharacter> picked = currentPickingZC();
    if (picked.Get() == &zc && HasMarkedPlate(picked)) UINameplateBase::SetPickingZC(picked);
    if (Ref<ZoneCharacter> enemy = curEnemy(); enemy.Get() == &zc) UINameplateBase::SetTargetingZC(enemy);
}

void ZonePlayer::SetDeadPickingObj(const ZoneCharacter& zc) {
    // The player's own death ends whatever pick there is, the death of another one only the pick
    // of that one.
    if (zc.IsMyPC || currentPickingZC().Get() == &zc) ReleasePick();
}

Row<vanta::Picking> ZonePlayer::GetPickingDataByZC(const Ref<ZoneCharacter>& zc) {
    constexpr int32_t OfDropObjects = 5;
    if (!zc) return {};
    bool fights = dynamic_cast<const ZoneBattleCharacter*>(zc.Get());
    // Whoever can fight brings an id in its CharacterData, which must be there. Of the rest, a
    // dropped object gets 5 and anything else 0.
    int32_t id = fights ? zc->CharacterData->PickingId : zc->IsDropObject() ? OfDropObjects : 0;
    return DataManager::Get<LoaderPicking>().GetPickingData(id);
}

eAttackButtonType ZonePlayer::GetAttackButtonType(const Ref<ZoneCharacter>& zc) {
    return static_cast<eAttackButtonType>(CellOf(GetPickingDataByZC(zc), &Picking::AttackButtonType));
}

// Needs a character that has passed CanPicking. The pick is stored first, because
// ChangeTargetByPicking reads it from there instead of taking an argument.
bool ZonePlayer::SetPicking(Ref<ZoneCharacter> zc) {
    _currentPickingZC.Set(zc);
    using enum PlayerTarget::eAutoState;
    // One errand takes the place of another.
    bool isFree = !curEnemy() || _target.AutoState() == None ||
                  (_target.AutoState() == Interaction && zc->HasInteractionBehaviour());
    bool isSafe = _autoPlay.HasAutoPlay() && IsBystander(zc);
    // If isFree is false there is a current enemy, so it can be used without a test. Amid an
    // attack on a monster the first touch on another character only picks it; if the enemy is a
    // player, the touch changes the target, unless the automatic battle is on.
    if (!isSafe && (isFree || (curEnemy()->IsPC() && !_autoPlay.IsBattleAutoPlay()))) ChangeTargetByPicking();
    // What is under way goes on, but the next skill would be for him.
    SkillInfoManager& skills = SkillInfoManager::Instance();
    const SkillInfo* skill = skills.ReservedSkill();
    if (IsBystander(zc) && skill && skill->IsForEnemy()) skills.ClearReserveSkill(false);
    if (!StaysPicked(zc)) return false;
    UIPickingInterection::ActivePickingMenu(zc, HasMenu(zc));
    // Null is passed on purpose for a pick without a marked plate, so that the mark does not stay
    // with the one picked before.
    UINameplateBase::SetPickingZC(HasMarkedPlate(zc) ? zc : nullptr);
    StartRoutine(_coCheckPickingTarget, CheckPickingTarget());
    // Starts the count at one again, so quick touches on two different characters do not make a
    // double touch.
    StartRoutine(_coCheckDoubleTouch, CheckDoubleTouch());
    return true;
}

// Skips the conditions of SetPicking, so a second touch can make a target of somebody whom the
// first one only picked during a fight.
void ZonePlayer::SetOverlapPicking() {
    ChangeTargetByPicking();
    if (!StaysPicked(currentPickingZC())) return;
    if (HasMenu(currentPickingZC())) UIPickingInterection::ActivePickingMenu(currentPickingZC(), true);
    // While the window is open the count rises to two, which CheckDoubleTouch sees when it next
    // resumes. After that, this touch is the first of a new pair.
    if (_coCheckDoubleTouch.Running())
        ++_touchCount;
    else
        StartRoutine(_coCheckDoubleTouch, CheckDoubleTouch());
}

void ZonePlayer::ChangeTargetByPicking() {
    Ref<ZoneCharacter> picked = currentPickingZC();
    // One touch on an enemy starts no fight, so it ends no errand either. With a mode on, that one decides.
    bool isOnAnErrand = !_autoPlay.HasAutoPlay() && _target.AutoState() == PlayerTarget::eAutoState::Interaction;
    if (picked && (!isOnAnErrand || picked->HasInteractionBehaviour())) SetCurEnemy(picked, true);
}

// The first touch on the ground, or a second one soon after it, gives the target up, as the player has chosen.
void ZonePlayer::TouchGroundForOverlap() {
    const Setting_ControlOptions& options = VantaOptions::control;
    bool isSecond = Clock::RealTime() < _secondTouchLimit;
    if (isSecond ? options.ClearTargetByDoubleTouch : !options.KeepTargetByTouchMove) {
        ReleasePick();
        ResetCurEnemy();
    }
    // A second touch does not extend the window. With touches at 10.0, 10.3 and 10.45 the last two
    // both count as second, and one at 10.6 opens a new window.
    if (!isSecond) _secondTouchLimit = Clock::RealTime() + TouchGroundOverlapTime;
}

// Whoever is left behind is forgotten.
Routine ZonePlayer::CheckPickingTarget() {
    float pickDistance = VantaConst::GetConstaintConfig("PickingRemovalDistance", 0);
    float targetDistance = VantaConst::GetConstaintConfig("PickingRemovalDistance", 1);
    // Ends by itself once there is neither a pick nor a target; SetPicking starts it again.
    while (_pc && (currentPickingZC() || curEnemy())) {
        auto distanceTo = [&](const ZoneCharacter& zc) { return DistanceXZ(_pc->Position(), zc.Position()); };
        // The pick goes at exactly its distance, the target only beyond its own. For the target a
        // distance of zero or less means no limit, an exception that the pick does not have.
        if (currentPickingZC() && distanceTo(*currentPickingZC()) >= pickDistance) ReleasePick();
        Ref<ZoneCharacter> enemy = curEnemy();
        if (enemy && targetDistance > 0 && (enemy->IsMonster() || enemy->IsPC()) &&
            distanceTo(*enemy) > targetDistance) {
            if (enemy == currentPickingZC()) ReleasePick();
            ReleaseTarget(enemy);
        }
        co_await Waiters::Seconds(RepeatTimeCheckDistance);
    }
}

Routine ZonePlayer::CheckDoubleTouch() {
    _touchCount = 1;
    // The time of the current frame is counted before the first wait. With frames of 0.15 seconds
    // the sum goes 0.15, 0.30, 0.45, so there are two waits before the window closes.
    for (float seconds = Clock::FrameTime(); _touchCount == 1 && seconds < DoubleTouchCheckTime;
         seconds += Clock::FrameTime()) {
        co_await NextFrame();
    }
    if (_touchCount == 1) co_return;
    // The walk to a touched place ends first, as it would otherwise go on beside the fight that is
    // asked for next.
    if (_isTouchMoving) StopTouchMove(true);
    _autoPlay.SetBattleSearchTarget(currentPickingZC());
}

}
