#pragma once

#include <algorithm>
#include <utility>
#include <vector>

#include "client/data/DataManager.h"
#include "client/data/loaders/quest/LoaderQuestData.h"
#include "client/features/quests/QuestManager.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {

// For tests of quests. The server plays its part, or only listens, and the test tells what it would.
class QuestWorld : public PlayWorld {
protected:
    using PlayWorld::PlayWorld;

    void IgnoreRequests() {
        Conditions().ignored = {ePacketId::CS_QuestAction, ePacketId::CS_QuestStatistics, ePacketId::CS_QuestTalkAction,
                                ePacketId::CS_QuestInfo};
    }

    static QuestManager& Quests() { return QuestManager::Instance(); }

    // Nobody speaks of it.
    static QuestPacket Quest(int32_t id, eQuestState state, std::vector<int32_t> counts = {0}) {
        Row<QuestData> row = DataManager::Get<LoaderQuestData>().GetQuestData(id);
        std::vector<int32_t> events = {CellOf(row, &QuestData::CallEvent1Id), CellOf(row, &QuestData::CallEvent2Id)};
        events.resize(counts.size());
        return {id, state, std::move(counts), std::move(events), eQuestTalkState::TalkEnd};
    }
    // They are all that the player holds, and nothing has been asked for.
    void Hold(const std::vector<QuestPacket>& quests) {
        int32_t lastMainQuest = 0;
        for (const QuestPacket& quest : quests) {
            InstanceQuest::Ptr held = InstanceQuest::CreateInstanceQuest(quest);
            if (held && held->IsMainQuest()) lastMainQuest = std::max(lastMainQuest, quest.questId);
        }
        Quests().SetReceiveQuest(quests, lastMainQuest);
        Me().Wait(0.2);
        TakeSent<CS_QuestAction>();
    }
    void Change(const QuestPacket& quest, ePacketCommonResult result = ePacketCommonResult::Success) {
        Tell(SC_QuestAction{result, quest});
    }

    // What the client has asked for since the last call.
    std::vector<eQuestAction> Asked() {
        std::vector<eQuestAction> asked;
        for (const CS_QuestAction& request : TakeSent<CS_QuestAction>()) asked.push_back(request.actionType);
        return asked;
    }
};

}
