/*
 * Joins a tutorial packet with its table row and the characters it concerns, and derives from them
 * the step, the goal text and the checks for changes. Row and targets are looked up once, at
 * creation; later packets replace only the server's part and the step. The change checks compare a
 * new packet with the stored one, so they must run before UpdateFromPacket.
 */
#include "client/features/tutorial/InstanceTutorial.h"

#include <algorithm>
#include <vector>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/quest/LoaderMissionTargetGroup.h"
#include "client/data/loaders/quest/LoaderTutorialData.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

// ClientComplete and WaitForResult never come from here, as no server state stands for them; they
// are set through UpdateTutorialStep.
TutorialStep StepOf(eTutorialState state) {
    switch (state) {
        case eTutorialState::Proceeding:
            return TutorialStep::Start;
        case eTutorialState::RewardAndComplete:
        case eTutorialState::Completed:
        case eTutorialState::End:
            return TutorialStep::Complete;
        default:
            return TutorialStep::None;
    }
}

RowList<CharacterBase> TargetsOf(const TutorialData& data) {
    bool concernsCharacters = data.TutorialMissionType == eTutorialMissionType::Talk ||
                              data.TutorialMissionType == eTutorialMissionType::Kill;
    if (!concernsCharacters) return {};
    std::vector<int> ids = {data.TypeCheckTableId};
    // An id below 1 means that the mission names a group instead of a single character.
    if (data.TypeCheckTableId < 1) {
        ids = DataManager::Get<LoaderMissionTargetGroup>().GetMissionTargetList(data.MissionTargetGroupID);
    }
    RowList<CharacterBase> targets;
    for (int id : ids) {
        Row<CharacterBase> target = DataManager::Get<LoaderCharacterBase>().GetCharacterBaseData(id);
        // Ids without a table row are left out, so the list can be shorter than the group, or
        // empty.
        if (target) targets.push_back(target);
    }
    return targets;
}

}

InstanceTutorial::Ptr InstanceTutorial::Create(const TutorialPacketData& packet) {
    Row<TutorialData> data = DataManager::Get<LoaderTutorialData>().GetTutorialData(packet.tutorialId);
    // The constructor is private, which rules out make_shared. It also dereferences the row, so a
    // missing one has to be caught here.
    return data ? Ptr(new InstanceTutorial(packet, data)) : nullptr;
}

InstanceTutorial::InstanceTutorial(const TutorialPacketData& packet, Row<TutorialData> data)
    : TutorialPacketData(packet), _data(data), _targetCharacters(TargetsOf(*data)), _step(StepOf(state)) {}

bool InstanceTutorial::HasTarget(int characterId) const {
    return std::ranges::any_of(_targetCharacters, [&](Row<CharacterBase> target) { return target->Id == characterId; });
}

void InstanceTutorial::UpdateTutorialStep(TutorialStep step) {
    _step = step == TutorialStep::None ? StepOf(state) : step;
}

void InstanceTutorial::UpdateFromPacket(const TutorialPacketData& packet) {
    // Only the base part is assigned. The packet must be for the same tutorial, or row and targets
    // would no longer match it. A step that the client had set is lost.
    static_cast<TutorialPacketData&>(*this) = packet;
    _step = StepOf(state);
}

bool InstanceTutorial::IsCountChanged(const TutorialPacketData& packet) const {
    return packet.proceedingCount != proceedingCount || packet.proceedingCount == 0;
}

bool InstanceTutorial::IsStateChaged(const TutorialPacketData& packet) const {
    return packet.state != state || packet.state == eTutorialState::Completed;
}

bool InstanceTutorial::IsCheckForClient() const {
    return !LoaderTutorialData::IsNeedServerConfirm(_data->TutorialMissionType);
}

std::string InstanceTutorial::GetDescription(bool useRichColor) const {
    std::string text = GetGoal(useRichColor).text;
    // The names are already filled in by GetGoal; here the two numbers follow. With 2 of 5 done,
    // {proceed} becomes 2 and {taskvalue} becomes 5.
    QuestTexts::Fill(text, "{taskvalue}", std::to_string(_data->MissionClearCount));
    QuestTexts::Fill(text, "{proceed}", std::to_string(proceedingCount));
    return text;
}

QuestGoal InstanceTutorial::GetGoal(bool useRichColor) const {
    QuestGoal goal{Localization::Get(_data->TutorialDesc.Value()), proceedingCount, _data->MissionClearCount};
    if (goal.text.empty()) return {};
    std::vector<int> named;
    for (Row<CharacterBase> target : _targetCharacters) {
        // A group may list a character twice; its name is filled in once.
        if (AddOnce(named, target->Id)) QuestTexts::FillName(goal.text, *target, useRichColor);
    }
    return goal;
}

Row<TutorialData> InstanceTutorial::GetTutorialNextStepData(eCharacterClass characterClass) const {
    return DataManager::Get<LoaderTutorialData>().GetTutorialNextStepData(_data->GroupId, characterClass);
}

}
