#pragma once

#include <cstdint>
#include <deque>

#include "client/data/Row.h"
#include "client/data/records/Character.h"
#include "client/features/tutorial/InstanceTutorial.h"
#include "engine/object/Ref.h"

namespace vanta {

class TutorialContents;
class TutorialUIBase;

// What the tutorial has on the screen, one thing at a time: somebody who speaks of a mission, a guide that shows what
// to press, or the notice of a reward. What comes meanwhile waits, and rewards are shown before dialogues.
class TutorialScreens {
public:
    using TutorialPtr = InstanceTutorial::Ptr;

    explicit TutorialScreens(TutorialContents& contents) : _contents(contents) {}

    bool IsProcessing() const { return IsDiaglogShow() || IsTutorialUIShow() || IsRewardPopupShow(); }
    bool IsDiaglogShow() const { return _spokenOf != nullptr; }
    bool IsTutorialUIShow() const { return static_cast<bool>(_guide); }
    bool IsRewardPopupShow() const { return _currRewardTutorialID != 0; }

    // Dialogues.

    // The player talks to that NPC. False if the current mission has nothing to do with it.
    bool OnTalk(int characterId);
    // Null if the dialogue has opened by itself.
    Row<CharacterBase> TalkTargetCharacterBaseData() const { return _talkTarget; }
    // Nothing happens unless there is something to be said of the mission now.
    void ShowOrEnqueueTalkDialog(const TutorialPtr& tutorial);
    // The player has read it, or skipped it: what it was about goes on.
    void EndDialog(const TutorialPtr& tutorial);
    // For the dialogue, when it is deleted.
    void ClearDialogID();

    // Guides.

    // The guide of the mission, if it is due at that point. For a mission without one, auto-play ends unless it fights.
    void ShowTutorialUI(const TutorialPtr& tutorial, eTutorialPrefabCallType callType);
    // Null if there is none.
    Ref<TutorialUIBase> Guide() const { return _guide; }
    // What its present scene has been waiting for has happened.
    void ResumeScene();
    // For the guide, when it is deleted.
    void EndTutorialUI(int tutorialId);

    // Rewards.

    void ShowOrEnqueueReward(const TutorialPtr& tutorial);
    // For the notice, when it is deleted.
    void ClearRewardTutorialID();

    // Closes all, and forgets what waits.
    void Clear();

private:
    using Queue = std::deque<TutorialPtr>;

    // Tells the player if the bag is too full.
    bool CanTalk(const CharacterBase& character, const InstanceTutorial& tutorial) const;
    // A mission that is no further than the first that waits is left out.
    static void Enqueue(Queue& queue, const TutorialPtr& tutorial);
    void ShowWaiting();
    void ShowReward();
    // False if there is nothing to be read.
    bool OpenDialog(const TutorialPtr& tutorial, int dialogueId);
    void OpenGuide(const InstanceTutorial& tutorial);

    TutorialContents& _contents;
    Queue _dialogQueue;
    Queue _rewardQueue;
    // Whose dialogue is shown, or null.
    TutorialPtr _spokenOf;
    // A row of DialogueData. The same offer is not made twice in a row.
    int32_t _lastStartDialogID = 0;
    int32_t _currRewardTutorialID = 0;
    Row<CharacterBase> _talkTarget;
    Ref<TutorialUIBase> _guide;
};

}
