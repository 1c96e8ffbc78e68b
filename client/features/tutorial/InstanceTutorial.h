#pragma once

#include <memory>
#include <string>

#include "client/data/Row.h"
#include "client/data/records/Character.h"
#include "client/data/records/Quest.h"
#include "client/features/quests/QuestTexts.h"
#include "client/protocol/Tutorial.h"

namespace vanta {

// How far the player is with a mission, as far as the client can tell.
enum class TutorialStep {
    None,
    Start,
    // The player has done what the client itself confirms, and still reads the dialogue about it.
    ClientComplete,
    // The server has been told.
    WaitForResult,
    Complete,
};

// A mission of the tutorial: the server's record of it joined with its table row.
class InstanceTutorial : public TutorialPacketData {
public:
    using Ptr = std::shared_ptr<InstanceTutorial>;

    // Null without a row.
    static Ptr Create(const TutorialPacketData& packet);

    const TutorialData& Data() const { return *_data; }
    // Whom it sends the player to talk to or to kill.
    const RowList<CharacterBase>& TargetCharacters() const { return _targetCharacters; }
    bool HasTarget(int characterId) const;

    TutorialStep Step() const { return _step; }
    // None derives it from the state.
    void UpdateTutorialStep(TutorialStep step);
    void UpdateFromPacket(const TutorialPacketData& packet);
    // A count of 0 always is a change, and so is the state `Completed`.
    bool IsCountChanged(const TutorialPacketData& packet) const;
    bool IsStateChaged(const TutorialPacketData& packet) const;

    bool IsBattleQuest() const { return _data->TutorialMissionType == eTutorialMissionType::Kill; }
    bool IsInterractionTutorial() const { return _data->TutorialMissionType == eTutorialMissionType::Talk; }
    // The client itself says when it is done.
    bool IsCheckForClient() const;
    // Its task is done, whether or not its reward has been claimed.
    bool IsDone() const { return state >= eTutorialState::RewardAndComplete; }
    // It is over.
    bool IsCompleted() const { return state >= eTutorialState::Completed; }
    bool NeedAcceptTalk() const { return _data->StartDialogueId > 0 && _step == TutorialStep::Start; }
    bool NeedCompleteTalk() const {
        return !NeedAcceptTalk() && _data->EndDialogueId > 0 && state == eTutorialState::RewardAndComplete;
    }

    // With its numbers in the text.
    std::string GetDescription(bool useRichColor) const;
    // With its numbers beside the text. Empty without a text.
    QuestGoal GetGoal(bool useRichColor) const;
    // What follows its group. May be null.
    Row<TutorialData> GetTutorialNextStepData(eCharacterClass characterClass) const;

private:
    InstanceTutorial(const TutorialPacketData& packet, Row<TutorialData> data);

    Row<TutorialData> _data;
    RowList<CharacterBase> _targetCharacters;
    TutorialStep _step = TutorialStep::None;
};

}
