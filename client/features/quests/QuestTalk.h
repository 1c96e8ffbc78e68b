#pragma once

#include <cstdint>
#include <deque>
#include <vector>

#include "client/data/Row.h"
#include "client/data/records/Character.h"
#include "client/features/quests/InstanceQuest.h"
#include "engine/base/Routine.h"

namespace vanta {

class QuestManager;
class UIScreenQuestTalkPortrait;
class ZoneCharacter;

// When somebody speaks of a quest: as it arrives, when its goals are reached, and when the player talks to an NPC.
class QuestTalk {
public:
    explicit QuestTalk(QuestManager& quests) : _quests(quests) {}

    // The player talks to that NPC. False if no dialogue opens for it.
    bool OnTalk(int characterId);
    // The first quest under way that counts talks with such a character, or kills of it. May be null.
    InstanceQuest::Ptr TryGetCurrentQuest(const CharacterBase& character) const;
    // The first one that sends the player there once it has been accepted. May be null.
    InstanceQuest::Ptr FindOfferedQuest(const CharacterBase& character) const;
    // The main quest sends the player to it.
    bool IsQuestTalkNPC(const ZoneCharacter& zc) const;
    // `npcTalk`: by an NPC to whom the player has gone, and not by itself. What comes by itself waits while the player
    // uses a window (UIManager::WindowsInUse), and for a dialogue that belongs to what the player does now; it
    // takes the place of any other.
    void ShowOrEnqueueTalkPortrait(const InstanceQuest::Ptr& quest, bool npcTalk);
    // Closes a dialogue that does not belong to what the player does now. False if none was closed.
    bool CheckAndClosePortait();
    // For the screen, when it is deleted.
    void OnQuestPortraitClose();
    // Nothing is being said, nor will be before ShowNextPortrait: a zone is being entered.
    void HoldBack();
    void ShowNextPortrait() { _isHeldBack = false; }

    // A dialogue is being opened, or is shown.
    bool IsSettingPortrait() const;
    // A row of DialogueData, or 0.
    int GetCurrentTalkPortrait() const { return _currPortraitID; }
    // Null if the dialogue has opened by itself.
    Row<CharacterBase> TalkTargetCharacterBaseData() const { return _talkTarget; }

private:
    static bool IsOpening();
    // Tells the player if the bag is too full.
    static bool CanTalk(const CharacterBase& character, const InstanceQuest& quest);
    InstanceQuest::Ptr FindQuest(const CharacterBase& character, const std::vector<eQuestState>& states) const;
    void Show(UIScreenQuestTalkPortrait& screen, const InstanceQuest& quest, bool npcTalk);
    Routine ShowQueue();
    bool MustWait() const;

    QuestManager& _quests;
    bool _isHeldBack = false;
    std::deque<InstanceQuest::Ptr> _portraitQueue;
    RoutineHandle _queueRoutine;
    int32_t _currPortraitID = 0;
    Row<CharacterBase> _talkTarget;
};

}
