/*
 * Keeps the tutorials that the server reports and leads the player through them. Lists from
 * packets and from the character's own data meet in SetTutorialList, which adds or refreshes each
 * entry; changes of state then lead to dialogs, rewards, auto play and target marks. _currentQuest
 * is the tutorial added last, and the completion checks take its absence as completed. Entering a
 * zone clears the stored tutorials and either asks for the full list or reports that the last
 * tutorial's destination has been reached.
 */
#include "client/features/tutorial/TutorialContents.h"

#include <algorithm>
#include <array>
#include <functional>
#include <utility>

#include "client/core/CommonContents.h"
#include "client/core/GameSteps.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/quest/LoaderTutorialData.h"
#include "client/features/events/EventPopupContents.h"
#include "client/features/quests/QuestManager.h"
#include "client/net/NetworkManager.h"
#include "client/platform/sdk/Analytics.h"
#include "client/player/ZonePlayer.h"
#include "client/protocol/MyActor.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;
using Action = eTutorialActionType;

const ContentsManager::Registered<TutorialContents> tutorialContents;

// Answers for code that knows only GameTutorial. While there are no TutorialContents, nothing is
// in process and the minimum counts as passed, so a caller is not held up.
class TutorialOfContents : public GameTutorial {
public:
    bool IsProcessing() override {
        TutorialContents* tutorials = TutorialContents::Existing();
        return tutorials && tutorials->Screens().IsProcessing();
    }
    bool HasPassedMinimumTutorial(int groupId) override {
        TutorialContents* tutorials = TutorialContents::Existing();
        return !tutorials || tutorials->HasPassedMinimumTutorial(groupId);
    }
};

const GameTutorial::Provided<TutorialOfContents> tutorialOfContents;

void ForgetTutorial() {
    if (TutorialContents* tutorials = TutorialContents::Existing()) tutorials->Forget();
}

// The list that comes with the character is handled like an answer to InfoAll: it replaces what
// was known instead of adding to it.
const TakeOver::Step takeTutorials(TakeOver::Tutorial, [](const MyActorDetailInfoPacket& info, Arrival) {
    TutorialContents::Instance().SetTutorialList(Action::InfoAll, info.tutorialPacketList);
});
const LeaveGame::Step forgetTutorial(LeaveGame::Tutorial, ForgetTutorial);
const HaltZone::Step haltTutorial(HaltZone::Tutorial, ForgetTutorial);

void SendTutorialAction(Action action, int tutorialId) {
    NetworkManager::Instance().Send(CS_TutorialAction{action, tutorialId});
}

// They are marked in the world as long as a mission needs them.
void TellOfTargets(const InstanceTutorial& tutorial) {
    for (Row<CharacterBase> target : tutorial.TargetCharacters()) {
        QuestManager::Instance().Targets().OnChanged(target->Id);
    }
}

void LogProgress(const InstanceTutorial& tutorial) {
    if (tutorial.state == eTutorialState::RewardAndComplete) {
        SendFunnelLog(FunnelStep::TutorialStarted, tutorial.tutorialId);
    } else if (tutorial.state == eTutorialState::Completed) {
        SendFunnelLog(FunnelStep::TutorialCompleted, tutorial.tutorialId);
    }
}

}

const PacketHandlers<TutorialContents> TutorialContents::Handlers = {
    &TutorialContents::Process_SC_TutorialAction,
    &TutorialContents::Process_SC_TutorialNotify,
};

bool TutorialContents::IsTutorialZone() {
    SceneLoader* scenes = SceneLoader::Existing();
    return scenes && Contains(std::array{24, 29, 32}, scenes->CurrentZoneId());
}

bool TutorialContents::IsCompletedTutorial() {
    TutorialContents* tutorials = Existing();
    if (!tutorials || !tutorials->_currentQuest) return true;
    const InstanceTutorial& current = *tutorials->_currentQuest;
    // Completing a tutorial in the middle is not enough; it has to be one whose data marks the
    // end.
    return current.Data().TutorialEnd && current.IsCompleted();
}

bool TutorialContents::CheckCompleted() {
    bool isCompleted = IsCompletedTutorial();
    if (!isCompleted) UIManager::Instance().ShowSystemMessageLocalized("UI_tutorial_Minimap_btn_Message");
    return isCompleted;
}

bool TutorialContents::HasPassedMinimumTutorial(int groupId) const {
    if (!_currentQuest) return true;
    int group = _currentQuest->Data().GroupId;
    // Relies on group numbers that rise along the way. Asked about group 2, a current tutorial of
    // group 3 passes, one of group 2 passes only when completed, and one of group 1 does not.
    return group > groupId || (group == groupId && _currentQuest->IsCompleted());
}

TutorialContents::Tutorials TutorialContents::GetTutorialList() const {
    Tutorials all;
    for (const auto& [id, tutorial] : _tutorials) all.push_back(tutorial);
    return all;
}

TutorialContents::TutorialPtr TutorialContents::FindTutorial(int tutorialId) const {
    const TutorialPtr* tutorial = _tutorials.Find(tutorialId);
    return tutorial ? *tutorial : nullptr;
}

bool TutorialContents::hasTutorialTarget(int characterId) const {
    // Once the task is done its targets no longer count, even before the reward has been given.
    return _currentQuest && !_currentQuest->IsDone() && _currentQuest->HasTarget(characterId);
}

void TutorialContents::Process_SC_TutorialAction(const SC_TutorialAction& packet) {
    if (packet.result == Result::Success) SetTutorialList(packet.actionType, packet.resultTutorialList);
}

void TutorialContents::Process_SC_TutorialNotify(const SC_TutorialNotify& packet) {
    // Handled as a change of count, so the entries are merged into those known and nothing is
    // cleared.
    if (packet.result == Result::Success) SetTutorialList(Action::AddMissionCount, packet.resultTutorialList);
}

void TutorialContents::SetTutorialList(Action actionType, std::vector<TutorialPacketData> list) {
    // What is over comes before what follows it.
    std::ranges::stable_sort(list, std::ranges::greater(), &TutorialPacketData::state);
    if (actionType == Action::InfoAll) {
        _tutorials.Clear();
        // The current tutorial is taken away before its targets are told of, so that
        // hasTutorialTarget already denies them when they are looked at again.
        if (TutorialPtr before = std::exchange(_currentQuest, nullptr)) TellOfTargets(*before);
    }
    // Lists that come with other actions change no tutorial.
    if (Contains(std::array{Action::InfoAll, Action::AddMissionCount, Action::ReqRewardAndComplete}, actionType)) {
        for (const TutorialPacketData& packet : list) AddOrRefreshTutorial(packet);
    }
    if (actionType == Action::InfoAll) GameHUD::Get().OnChangedContentsOnOff();
    // This also holds when the list has left no current tutorial, so a player with none still gets
    // the event list.
    if (!IsCompletedTutorial()) return;
    OnTutorialsCleared();
    EventPopupContents::Instance().ReqEventList();
}

void TutorialContents::AddOrRefreshTutorial(const TutorialPacketData& packet) {
    if (TutorialPtr known = FindTutorial(packet.tutorialId)) return RefreshTutorial(known, packet);
    // Create may give nothing for a packet, which is then dropped.
    if (TutorialPtr tutorial = InstanceTutorial::Create(packet)) AddTutorial(tutorial);
}

void TutorialContents::AddTutorial(const TutorialPtr& tutorial) {
    LogProgress(*tutorial);
    // Completed ones are logged but not kept, so a full list cannot make one of them current.
    if (tutorial->state == eTutorialState::Completed) return;
    // The character is already where the last tutorial leads. It is not stored or announced; what
    // remains is to ask for the reward or report the arrival.
    if (HasArrived(*tutorial)) {
        return tutorial->IsDone() ? SendReqRewardAndComplete(tutorial->tutorialId) : ReportArrival(*tutorial);
    }
    _tutorials.Set(tutorial->tutorialId, tutorial);
    // The switch comes before both calls: the old targets have to lose their marks and the new
    // ones gain theirs by the new current tutorial.
    TutorialPtr before = std::exchange(_currentQuest, tutorial);
    if (before) TellOfTargets(*before);
    TellOfTargets(*tutorial);
    OnTutorialAddEvents(tutorial);
    // It was already done when it was listed, so no later change of state would start the ending.
    if (tutorial->state == eTutorialState::RewardAndComplete) OnTaskDone(tutorial);
    if (tutorial->NeedAcceptTalk() && IsTutorialZone()) _screens.ShowOrEnqueueTalkDialog(tutorial);
}

void TutorialContents::RefreshTutorial(const TutorialPtr& tutorial, const TutorialPacketData& packet) {
    // Both comparisons need the old values, which the update overwrites.
    bool countChanged = tutorial->IsCountChanged(packet);
    bool stateChanged = tutorial->IsStateChaged(packet);
    tutorial->UpdateFromPacket(packet);
    if (stateChanged) LogProgress(*tutorial);
    // Shown as the text with its count, such as "Wolves (2/5)", and only for fights whose count
    // has moved.
    if (QuestGoal goal = tutorial->GetGoal(false); countChanged && tutorial->IsBattleQuest() && !goal.text.empty()) {
        UIManager::Instance().ShowSystemMessage(Format("{0} ({1}/{2})", goal.text, goal.count, goal.total));
    }
    if (stateChanged && tutorial->state == eTutorialState::Completed) OnCompleted(tutorial);
    if (stateChanged && tutorial->state == eTutorialState::RewardAndComplete) OnTaskDone(tutorial);
    if (countChanged) OnTutorialModifiedEvents(tutorial);
    if (!stateChanged) return;
    // Marks depend on whether the task is done, not on the count, so a mere change of count stops
    // above.
    TellOfTargets(*tutorial);
    OnTutorialStateChage(tutorial);
}

void TutorialContents::OnCompleted(const TutorialPtr& tutorial) {
    ZonePlayer::Instance().ReleasePickedNPC();
    // Without a confirm id there is no reward window.
    if (tutorial->Data().RewardConfirmId > 0) _screens.ShowOrEnqueueReward(tutorial);
}

void TutorialContents::OnTaskDone(const TutorialPtr& tutorial) {
    PlayerAutoPlay& autoPlay = ZonePlayer::Instance().AutoPlay();
    // The fight goes on around where it has led the character.
    if (tutorial->IsBattleQuest() && (autoPlay.IsBattleAutoPlay() || autoPlay.IsAutoBattleQuest())) {
        autoPlay.StartAutoBattle();
    } else if (autoPlay.IsTutorialAutoPlay()) {
        SetAutoTutorial(nullptr);
    }
    // For this type of mission, finishing the task also resumes the scene; for the others in this
    // class that is left to ResumeTutorial.
    if (tutorial->Data().TutorialMissionType == eTutorialMissionType::PetSummon) _screens.ResumeScene();
    bool hasTalk = tutorial->NeedCompleteTalk() && !tutorial->IsInterractionTutorial();
    // The reward is requested here only if there is no closing talk. With one, the dialog comes
    // first and this method sends nothing.
    hasTalk ? _screens.ShowOrEnqueueTalkDialog(tutorial) : SendReqRewardAndComplete(tutorial->tutorialId);
}

bool TutorialContents::HasArrived(const InstanceTutorial& tutorial) {
    return tutorial.Data().TutorialEnd && tutorial.Data().MoveZoneId == SceneLoader::Instance().CurrentZoneId();
}

// The server may still list it when it has been reported.
void TutorialContents::ReportArrival(const InstanceTutorial& tutorial) {
    int id = tutorial.tutorialId;
    // The id is stored as it is compared, so a second listing of the same tutorial sends nothing.
    // InitData sets it back to 0, after which an arrival can be reported again.
    if (std::exchange(_reportedArrival, id) != id) ReqTutorialUIEnd(id);
}

void TutorialContents::ReqTutorialInfo() {
    InitData();
    // InitData has kept _currentQuest, which this test needs. On arrival the report takes the
    // place of the request for the list.
    if (!_currentQuest || !HasArrived(*_currentQuest)) return SendTutorialAction(Action::InfoAll, 0);
    ReportArrival(*_currentQuest);
    _currentQuest = nullptr;
    pauseTutorial = nullptr;
}

void TutorialContents::OnPlayerDead() {
    // The current tutorial stays, so the completion checks still give the right answer while the
    // list is empty. RestartTutorial can then fetch the list again.
    InitData();
}

void TutorialContents::RestartTutorial() {
    if (!IsCompletedTutorial()) ReqTutorialInfo();
}

void TutorialContents::SendReqRewardAndComplete(int tutorialId) {
    SendTutorialAction(Action::ReqRewardAndComplete, tutorialId);
}

void TutorialContents::ReqTutorialUIEnd(int tutorialId) {
    // An arrival is reported as a mission count. For an unknown tutorial or one that is not the
    // last, that is all; the last one also stops auto play and shows what its group unlocks.
    SendTutorialAction(Action::AddMissionCount, tutorialId);
    Row<TutorialData> row = DataManager::Get<LoaderTutorialData>().GetTutorialData(tutorialId);
    if (!row || !row->TutorialEnd) return;
    ZonePlayer::Instance().AutoPlay().ClearAutoPlay(false, true, true);
    CommonContents::Instance().ShowContentsUnLockPopup(eUILockType::Tutorial, row->GroupId);
}

void TutorialContents::Forget() {
    // More than InitData alone: with the current tutorial gone as well, the completion checks
    // answer true.
    InitData();
    _currentQuest = nullptr;
    pauseTutorial = nullptr;
}

void TutorialContents::OnCreate() {
    Scheduler().Add(ContentsScheduleTrigger::OnEnterZone, [this] { ReqTutorialInfo(); });
}

// Leaves _currentQuest and pauseTutorial alone. Callers that want them gone clear them themselves.
void TutorialContents::InitData() {
    _tutorials.Clear();
    _reportedArrival = 0;
    _screens.Clear();
    OnTutorialsCleared();
}

void TutorialContents::SetAutoTutorial(const TutorialPtr& tutorial) {
    if (tutorial) pauseTutorial = nullptr;
    ZonePlayer* player = ZonePlayer::Existing();
    // A running auto tutorial is ended before another starts; with a null tutorial this is all
    // that happens to the player.
    if (player && player->AutoPlay().IsTutorialAutoPlay()) player->AutoPlay().ClearAutoQuest();
    bool canAuto = tutorial && player && player->AutoPlay().StartAutoTutorial(*tutorial);
    // Raised even when nothing was started. The flag is false for a null tutorial, a missing
    // player or a refused start.
    OnAutoTutorial(tutorial, canAuto);
}

void TutorialContents::ResumeTutorial() {
    _screens.ResumeScene();
    bool isThere = pauseTutorial && pauseTutorial->Data().MoveZoneId == SceneLoader::Instance().CurrentZoneId();
    if (!isThere) return;
    // A copy is needed: SetAutoTutorial takes a reference and clears pauseTutorial, so passing the
    // member itself would turn its argument null midway.
    TutorialPtr paused = pauseTutorial;
    SetAutoTutorial(paused);
}

}
