// Quests, as the player accepts, finishes and gives them up, and the rewards for whole groups of them.

#include "demo/server/Quests.h"

#include "demo/server/Requests.h"

namespace vanta::demo {
namespace {

// The requested type is handed on to List, which decides what belongs to it.
SC_QuestInfo TellQuests(Player& player, const CS_QuestInfo& request) {
    return {Result::Success, Quests(player).List(request.reqQuestType)};
}

void ActOnQuest(Player& player, const CS_QuestAction& request) {
    Quests quests(player);
    // The methods called here return nothing, so whatever the client is told on success comes from
    // them. Only an unknown action is refused here.
    switch (request.actionType) {
        case eQuestAction::ReqAccept:
            return quests.Accept(request.questId);
        case eQuestAction::ReqGiveUp:
            return quests.GiveUp(request.questId);
        case eQuestAction::ReqTalkComplete:
            return quests.FinishTalk(request.questId);
        case eQuestAction::ReqRewardAndComplete:
            return quests.Claim(request.questId);
        case eQuestAction::ReqRewardInfo:
            return quests.TellOf(request.questId);
        case eQuestAction::ReqClassChangeAndComplete:
            // The only action that uses the param of the request.
            return quests.ChangeClass(request.questId, request.param);
        default:
            throw Refusal(Result::InvaildQuestAction);
    }
}

void EndTalk(Player& player, const CS_QuestTalkAction& request) {
    // Other states of a talk are ignored without a reply or a refusal.
    if (request.talkState == eQuestTalkState::TalkEnd) Quests(player).EndTalk(request.questId);
}

void TellGroups(Player& player, const CS_QuestStatistics& request) {
    Quests quests(player);
    // Only this action claims a reward, and it leaves the reply to ClaimGroup. Any other value,
    // even an unknown one, is answered with the list of groups.
    if (request.actionType == eQuestStatisticsAction::ReqRewardAndComplete) {
        return quests.ClaimGroup(request.groupRewardId);
    }
    player.Send(SC_QuestStatistics{.result = Result::Success, .questStatisticsPacketList = quests.Groups()});
}

const Requests questRequests = {
    {Stage::Zone, TellQuests},
    {Stage::Zone, ActOnQuest, RefusedBy<SC_QuestAction>()},
    {Stage::Zone, EndTalk},
    {Stage::Zone, TellGroups, RefusedBy<SC_QuestStatistics>()},
};

}
}
