#pragma once

#include <cstdint>
#include <vector>

#include "client/data/records/Quest.h"
#include "client/protocol/Quest.h"
#include "client/protocol/enums/PacketResult.h"
#include "demo/server/Player.h"

namespace vanta::demo {

struct Actor;

// The only code that changes a character's quests, which include its missions and those of its guild. The player is
// told of each change at once.
class Quests {
public:
    // Of a character whose player is away, and is not told.
    Quests(World& world, CharacterRecord& character) : _world(world), _character(character) {}
    // Of the one that the player plays.
    explicit Quests(Player& player) : Quests(player.world, player.Hero()) { _player = &player; }

    // What begins by itself: the main story, a change of class, and the missions of each day, week and month.
    // Call it when the character enters the game, and with each level. During the tutorial nothing begins.
    void Update();
    // What comes with time and place: new missions for those of a day, week or month that is over, the visits that
    // count, and the rewards for which there was no room. Call it in each step of the player's zone.
    void Step();
    // False if the character has it already, or no table has it. It arrives as the table wants it.
    bool Give(int32_t questId);
    // All that the quest asks for is done, and its reward waits.
    void Fulfil(int32_t questId);
    // It is over without a reward, and counts for its group.
    void Close(int32_t questId);
    // The player has read the dialogue that offers it.
    void EndTalk(int32_t questId);

    // What the player asks for. They throw a Refusal.
    void Accept(int32_t questId);
    void GiveUp(int32_t questId);
    void FinishTalk(int32_t questId);
    void TellOf(int32_t questId) const { Tell(Find(questId)); }
    // Gives the reward, and then what follows.
    void Claim(int32_t questId);
    void ChangeClass(int32_t questId, int32_t characterId);
    void ClaimGroup(int32_t groupRewardId);
    // The place of a quest to which its player can be taken, as a row of TeleportLinkData.
    int32_t FindPlace(int32_t questId) const;

    // What the player does may count for quests. The cost does not depend on how many there are.
    void CountKill(const Actor& victim);
    // Any other deed: for goals of this kind whose `TaskValue2` names `which`, such as the item that was used, or has
    // 0.
    void CountDeed(eSubType kind, int32_t which, int32_t count);

    std::vector<QuestPacket> List(eRequestQuestType which = eRequestQuestType::All) const;
    std::vector<QuestStatisticsPacket> Groups() const;
    // 0 before the main story.
    int32_t MainQuestId() const;

private:
    // Throws a Refusal if the character does not have it, or has it in another state.
    QuestPacket& Find(int32_t questId) const;
    QuestPacket& Find(int32_t questId, eQuestState state, ePacketCommonResult refusal) const;
    QuestPacket* Add(int32_t questId);
    void Renew();
    void Renew(eQuestScheduleType cycle, std::vector<QuestPacket>& begun);
    // The quest, if it still lacked that.
    QuestPacket* Count(const EventTask& task, int32_t count);
    void CountAndTell(const EventTask& task, int32_t count);
    void LookAround();
    void RewardByItself(QuestPacket& quest);
    void RewardThoseWaiting();
    ePacketCommonResult Reward(QuestPacket& quest);
    void CountForGroup(const QuestData& done);
    void Tell(const QuestPacket& quest) const;

    World& _world;
    CharacterRecord& _character;
    Player* _player = nullptr;
};

}
