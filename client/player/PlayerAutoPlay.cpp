/*
 * Switches the modes of automatic play on and off, and prepares the task that a quest or a mission
 * of the tutorial hands over. A change of mode ends in Set, which stores the mode, its place and
 * its id before it raises OnModeChanged, so listeners already see the new state. ClearAutoPlay
 * takes the running quest or mission away from its manager before EndMode resets the mode, the
 * walk and the target's state. The pause is a switch that all instances share and is kept apart
 * from the mode: a paused mode stays chosen.
 */
#include "client/player/PlayerAutoPlay.h"

#include <utility>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/zone/LoaderTeleportData.h"
#include "client/data/loaders/zone/LoaderTeleportLinkData.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/quests/QuestManager.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/player/ZonePlayer.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {
namespace {

// A row of the table of system messages.
constexpr int TaskIsElsewhere = 2060;

// A type that is not named here becomes a Visit: the character walks to the place, and
// FindTaskTarget looks for nobody there.
AutoTask::eKind KindOf(eTutorialMissionType type) {
    if (type == eTutorialMissionType::Talk) return AutoTask::eKind::Talk;
    bool isFight = type == eTutorialMissionType::Kill || type == eTutorialMissionType::UseSkillBook;
    return isFight ? AutoTask::eKind::Fight : AutoTask::eKind::Visit;
}

}

void PlayerAutoPlay::TellOfZone(int32_t zoneId) {
    Row<ZoneSettingData> zone = DataManager::Get<LoaderZoneSettingData>().GetZoneData(zoneId);
    std::string name =
        zone ? Localization::Get(zone->ZoneNameKey) : Localization::Format("존 데이터 없음 - {0}", zoneId);
    UIManager::Instance().ShowSystemMessage(TaskIsElsewhere, {std::move(name)});
}

void PlayerAutoPlay::ResetAutoState() {
    if (HasAutoPlay()) return;
    _player.Target().SetAutoState(PlayerTarget::eAutoState::None);
    // Between two blows the next one already waits.
    bool isBusy = _player.PC() && (_player.PC()->Loco.IsMoving() || _player.currentState() == ZonePlayer::eState::Idle);
    // In any other state, such as a blow that is under way, the command is left to run out.
    if (_player.curEnemy() && isBusy) _player.ResetCommand();
}

bool PlayerAutoPlay::IsPauseAutoPlay() const {
    return !_isAllowed || !_player.PC() || _player.PC()->Dead();
}

void PlayerAutoPlay::StartAutoBattle() {
    // The present position becomes the middle of the ground that is searched and wandered over.
    if (_player.PC() && !_player.PC()->Dead()) StartAutoPlay(eAutoPlayType::BattleAround, _player.PC()->Position(), 0);
}

void PlayerAutoPlay::StartAutoPlay(eAutoPlayType type, Vector3 pos, int interactionId) {
    // The attack that goes on ends with the last mode.
    bool keepsTarget = type == eAutoPlayType::BattleAround && !_player.IsBystander(_player.curEnemy());
    // The table of aggro is kept, so those who struck the character before are still found first
    // in the new mode.
    ClearAutoPlay(false, false, true);
    if (!keepsTarget) _player.ResetCurEnemy();
    Set(type, pos, interactionId);
}

void PlayerAutoPlay::ChangeAutoPlay(eAutoPlayType type, Vector3 pos, int interactionId) {
    if (!HasAutoPlay()) return StartAutoPlay(type, pos, interactionId);
    _player.ResetCommand();
    if (_player.PC()) _player.CommandMove(eMoveMethod::Stop, _player.PC()->Loco.Position());
    Set(type, pos, interactionId);
}

bool PlayerAutoPlay::StartAutoTask(AutoTask task) {
    SceneLoader& scenes = SceneLoader::Instance();
    bool isQuest = task.type == eAutoPlayType::QuestMove;
    if (task.zoneId != scenes.CurrentZoneId()) {
        TellOfZone(task.zoneId);
        eZoneType here = CellOf(scenes.loadZoneSettingData(), &ZoneSettingData::ZoneType);
        // The quest is not even paused here, and the caller learns that it was refused.
        if (isQuest && here == eZoneType::PunitiveDungeon) return false;
        if (isQuest) {
            QuestManager::Instance().PauseQuest();
        } else {
            TutorialContents& tutorials = TutorialContents::Instance();
            tutorials.pauseTutorial = tutorials.FindTutorial(task.id);
        }
        // The task counts as accepted, though neither _task nor the mode has changed: the paused
        // quest or mission has to start it again.
        return true;
    }
    if (!_player.PC()) return false;
    NNInfo place = _player.PC()->Loco.MakeNNInfo(ToVector2(task.place));
    // All that can fail is tested before anything is cleared, so a refused task leaves the present
    // mode as it was.
    if (!place.HasNode()) return false;
    // The tutorial does not end the quest that it interrupts.
    if (isQuest ? !IsQuestAutoPlay() : !HasTask()) ClearAutoPlay(false, true, true);
    StopMoveToArea();
    _player.StopPCAction();
    _player.ResetCurEnemy();
    _player.Target().SetAutoState(PlayerTarget::eAutoState::None);
    // The task is stored before Set raises the event, since IsAutoBattleQuest reads its kind. From
    // here on only _task may be read, as the parameter has been moved from.
    _task = std::move(task);
    Set(_task.type, place.clampedPosition, _task.id);
    return true;
}

bool PlayerAutoPlay::StartAutoTutorial(const InstanceTutorial& tutorial) {
    const TutorialData& data = tutorial.Data();
    Row<TeleportLinkData> link = DataManager::Get<LoaderTeleportLinkData>().GetTeleportLinkData(data.TeleportLinkData);
    Row<TeleportData> teleport =
        link ? DataManager::Get<LoaderTeleportData>().GetTeleportData(link->ZoneId, link->TeleportKey) : nullptr;
    bool isHere = data.MoveZoneId == SceneLoader::Instance().CurrentZoneId();
    // Only a mission in this zone needs the place. For another zone StartAutoTask returns before
    // it reads the empty Vector3.
    if (isHere && !teleport) return false;
    return StartAutoTask({
        .type = eAutoPlayType::TutorialMove,
        .id = tutorial.tutorialId,
        .kind = KindOf(data.TutorialMissionType),
        .zoneId = data.MoveZoneId,
        .place = teleport ? teleport->center : Vector3(),
        .arriveDistance = tutorial.IsInterractionTutorial() ? AutoTask::NextTo : AutoTask::Near,
        .targets = tutorial.TargetCharacters(),
        .searchDistance = 5,
        .isCompleted =
            [id = tutorial.tutorialId] {
                // The mission is looked up by its id each time, because the task outlives this
                // call. One that is no longer held counts as completed.
                TutorialContents::TutorialPtr held = TutorialContents::Instance().FindTutorial(id);
                // Before the server's reply, it would only be talked about again.
                return !held || held->IsDone() || held->Step() == TutorialStep::WaitForResult;
            },
    });
}

// The mode, its place and the task stay set, so that play can go on from them later.
Switch::Hold PlayerAutoPlay::PauseAutoPlay() {
    _player.StopPCAction();
    _player.Battles().ClearAggroTable();
    _player.ResetCurEnemy();
    _player.Target().SetAutoState(PlayerTarget::eAutoState::None);
    return _isAllowed.HoldOff();
}

void PlayerAutoPlay::ClearAutoPlay(bool isClearAutoPlayPause, bool clearAggroTable, bool moveStop) {
    if (isClearAutoPlayPause) _isAllowed.Release();
    // Both tests read the mode, so they have to come before EndMode sets it to None.
    if (IsQuestAutoPlay()) QuestManager::Instance().SetAutoQuest(nullptr);
    if (IsTutorialAutoPlay()) TutorialContents::Instance().SetAutoTutorial(nullptr);
    if (clearAggroTable) _player.Battles().ClearAggroTable();
    if (moveStop) _player.StopPCAction();
    EndMode();
}

// Unlike ClearAutoPlay, this does not call SetAutoQuest or SetAutoTutorial, so the manager that
// ended the quest is not called back.
void PlayerAutoPlay::ClearAutoQuest() {
    _player.StopPCAction();
    _player.Battles().ClearAggroTable();
    EndMode();
}

void PlayerAutoPlay::RepositionAutoBattleGround() {
    if (IsBattleAutoPlay() && _player.PC()) _pos = _player.PC()->Loco.Position();
}

bool PlayerAutoPlay::CheckAutoCancelByInventoryWeight(eAutoPlayType type) {
    bool isTold = type == eAutoPlayType::QuestMove || type == eAutoPlayType::TutorialMove;
    // The two calls answer in opposite ways: CheckWeight is true while the character may go on,
    // IsOverWeight when it may not.
    if (isTold ? InventoryManager::CheckWeight() : !InventoryManager::Instance().IsOverWeight(false)) return false;
    ClearAutoPlay(false, true, true);
    return true;
}

// The old mode is not compared: listeners are called even if it stays the same, and StartAutoPlay
// calls them twice, first with None and then with the new mode.
void PlayerAutoPlay::Set(eAutoPlayType type, Vector3 pos, int interactionId) {
    _type = type;
    _pos = pos;
    _interactionId = interactionId;
    _hasArrived = false;
    OnModeChanged(type);
}

void PlayerAutoPlay::EndMode() {
    Set(eAutoPlayType::None, _pos, 0);
    StopMoveToArea();
    _player.Target().SetAutoState(PlayerTarget::eAutoState::None);
}

}
