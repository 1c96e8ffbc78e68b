// Quests that the player's character carries out by itself.

#include "client/features/quests/QuestManager.h"
#include "client/features/quests/UIQuestWindow.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/player/AutoTask.h"
#include "client/player/ZonePlayer.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"

namespace vanta {
namespace {

// Break and Fight share one task kind, and a play not named here becomes a visit, so each quest
// still maps to some task.
AutoTask::eKind KindOf(QuestGoalKind::ePlay play) {
    switch (play) {
        using enum QuestGoalKind::ePlay;
        case Talk:
            return AutoTask::eKind::Talk;
        case Break:
        case Fight:
            return AutoTask::eKind::Fight;
        default:
            return AutoTask::eKind::Visit;
    }
}

}

// Takes over as the quest that plays itself, or drops the present one when given null. The quest
// is stored before StartAutoQuest and OnAutoQuest run, and the field is emptied last. Listeners
// therefore hear of a quest that could not start too, with canAuto false.
void QuestManager::SetAutoQuest(const QuestPtr& quest) {
    _currentAutoQuest = quest;
    _autoQuestStep = eAutoQuestStep::Plays;
    ZonePlayer* player = ZonePlayer::Existing();
    // The new one may only wait for its zone.
    if (player && player->AutoPlay().IsQuestAutoPlay()) player->AutoPlay().ClearAutoQuest();
    bool canAuto = quest && StartAutoQuest(*quest);
    OnAutoQuest(quest, canAuto);
    if (!canAuto) _currentAutoQuest = nullptr;
}

// A quest parked by PauseQuest survives this; at other steps the auto quest is dropped and
// OnAutoQuest is raised with null.
void QuestManager::InterruptAutoQuest() {
    if (!IsAutoQuestAt(eAutoQuestStep::AwaitsZone)) SetAutoQuest(nullptr);
}

// Keeps the finished quest as the current one while its successor is on the way, so that
// OnQuestCame can carry on from it. After 5 seconds it waits another 5 if the talk result is still
// outstanding, and otherwise gives up.
void QuestManager::AwaitNextQuest(const QuestPtr& quest) {
    constexpr float LongestWait = 5;
    _currentAutoQuest = quest;
    _autoQuestStep = eAutoQuestStep::AwaitsNextQuest;
    // Drops the earlier timer, so that repeated calls leave a single one running.
    CancelCalls("NextQuest");
    CallLater("NextQuest", LongestWait, [this, quest] {
        // The step may have moved on in the meantime, for instance when SetAutoQuest put it back
        // to Plays. The late call must not end the quest that has taken over.
        if (!IsAutoQuestAt(eAutoQuestStep::AwaitsNextQuest)) return;
        // The reward itself may be late.
        quest->IsTalkPacketResultWaiting() ? AwaitNextQuest(quest) : SetAutoQuest(nullptr);
    });
}

// Only the step changes. The quest itself stays in _currentAutoQuest, which is what ResumeQuest
// starts again.
void QuestManager::PauseQuest() {
    _autoQuestStep = eAutoQuestStep::AwaitsZone;
}

void QuestManager::ResumeQuest() {
    bool isThere = IsAutoQuestAt(eAutoQuestStep::AwaitsZone) &&
                   _currentAutoQuest->Data().MoveZoneId == SceneLoader::Instance().CurrentZoneId();
    // The step moves on only after a successful start. In the wrong zone, or if the start fails,
    // the quest stays parked and a later call can try again.
    if (isThere && StartAutoQuest(*_currentAutoQuest)) _autoQuestStep = eAutoQuestStep::Plays;
}

// Sends the character to the quest's place without making it the auto quest: neither
// _currentAutoQuest nor the step is touched. In another zone the player is merely told which zone
// to go to.
void QuestManager::ActionAutoMove(const InstanceQuest& quest) {
    constexpr float ArriveDistance = 3;
    if (!quest.TeleportLink() || !quest.Teleport()) return;
    int zoneId = quest.TeleportLink()->ZoneId;
    if (zoneId != SceneLoader::Instance().CurrentZoneId()) return PlayerAutoPlay::TellOfZone(zoneId);
    PlayerAutoPlay& autoPlay = ZonePlayer::Instance().AutoPlay();
    // Arrival turns into auto battle, while a broken-off walk clears auto play.
    auto onEnd = [&autoPlay](bool hasArrived) {
        hasArrived ? autoPlay.StartAutoBattle() : autoPlay.ClearAutoPlay(false, true, true);
    };
    bool isOnTheWay = autoPlay.SendToArea(quest.Teleport()->center, ArriveDistance, true, onEnd);
    // The window stays open if the walk could not begin.
    if (isOnTheWay) UIManager::Instance().CloseUI<UIQuestWindow>();
}

bool QuestManager::StartAutoQuest(const InstanceQuest& quest) {
    ZonePlayer* player = ZonePlayer::Existing();
    int zoneId = quest.Data().MoveZoneId;
    // Some are done in a window, and lead nowhere.
    bool hasPlace = zoneId != 0 && (quest.Teleport() || zoneId != SceneLoader::Instance().CurrentZoneId());
    if (!player || !hasPlace) return false;
    return player->AutoPlay().StartAutoTask(TaskOf(quest));
}

void QuestManager::EndAutoQuestThatIsOver() {
    if (!_currentAutoQuest) return;
    QuestPtr held = FindMyQuest(_currentAutoQuest->questId);
    // A completed quest normally ends auto play, but not while the next quest is awaited, or the
    // chain would break there. One that is no longer held ends it at any step.
    bool isOver = !held || (held->state == eQuestState::Completed && !IsAutoQuestAt(eAutoQuestStep::AwaitsNextQuest));
    if (isOver) SetAutoQuest(nullptr);
}

AutoTask QuestManager::TaskOf(const InstanceQuest& quest) const {
    const QuestData& data = quest.Data();
    bool isVisit = quest.IsInteractionQuest() || quest.IsVisitTypeQuest();
    return {
        .id = quest.questId,
        .kind = KindOf(quest.GoalKind().play),
        .zoneId = data.MoveZoneId,
        .place = quest.Teleport() ? quest.Teleport()->center : Vector3(),
        .arriveDistance = isVisit ? AutoTask::NextTo : AutoTask::Near,
        .isPlayedInPlace = quest.IsDungeonCheckQuest(),
        .targets = quest.TargetCharacters(),
        .loots = true,
        .isTargetDone =
            [this, id = quest.questId](const CharacterBase& target) {
                // Both callbacks keep the id and look the quest up on each call, so they see its
                // present state. Once the quest is gone no target counts as done, yet the task as
                // a whole counts as completed and can end.
                QuestPtr held = FindMyQuest(id);
                return held && held->IsCompletedTaskTarget(target.Id);
            },
        .isCompleted =
            [this, id = quest.questId] {
                QuestPtr held = FindMyQuest(id);
                return !held || held->state == eQuestState::Completed;
            },
    };
}

// Not in a list of all. It plays by itself if the one before it did.
void QuestManager::OnQuestCame(const QuestPtr& quest) {
    if (quest->state != eQuestState::Completed && quest->Data().QuestAcceptSystemMessageId != 0) {
        UIManager::Instance().ShowSystemMessage(quest->Data().QuestAcceptSystemMessageId);
    }
    QuestPtr previous = FindMyQuest(quest->Data().PreQuestId);
    // Without a held predecessor there is nothing to carry on from, so neither the quest nor auto
    // battle is started.
    if (!previous) return;
    if (IsPlayed(*previous) && quest->state != eQuestState::Completed && quest->Data().QuestAutoAcceptType) {
        return SetAutoQuest(quest);
    }
    PlayAutoBattleByPreBattleQuest(*previous);
}

void QuestManager::PlayAutoBattleByPreBattleQuest(const InstanceQuest& quest) {
    // An auto quest other than the given one keeps its hold on the character, so battle is not
    // started over it.
    if ((_currentAutoQuest && !IsPlayed(quest)) || !TutorialContents::IsCompletedTutorial()) return;
    PlayerAutoPlay& autoPlay = ZonePlayer::Instance().AutoPlay();
    if (quest.IsBattleQuest() && !autoPlay.IsBattleAutoPlay()) autoPlay.StartAutoBattle();
}

}
