#pragma once

#include <algorithm>
#include <filesystem>
#include <vector>

#include "client/protocol/Quest.h"
#include "demo/tools/NewHome.h"
#include "engine/base/Files.h"
#include "engine/base/Json.h"

namespace bench {

using namespace vanta;

// The sample's content, with many more daily missions.
struct LongJournal : NewHome {
    static constexpr int Missions = 500;

    LongJournal() {
        constexpr int DailyVale = 301;
        std::filesystem::copy("demo/content", path, std::filesystem::copy_options::recursive);
        std::string file = path + "/Assets/ResourceBundles/Data/GameData/QuestData.json";
        Json table = Json::Parse(*Files::ReadText(file));
        Json rows = table["QuestData"];
        Json mission =
            *std::ranges::find(rows.Items(), Json(DailyVale), [](const Json& row) { return row["QuestId"]; });
        // An event belongs to one quest.
        mission.Set("CallEvent1Id", 0);
        for (int i = 0; i < Missions; ++i) {
            mission.Set("QuestId", FirstMission + i);
            rows.Add(mission);
        }
        table.Set("QuestData", rows);
        Files::Write(file, table.ToText());
    }

    // The first ones, as the player holds them: the reward of each fifth waits.
    static std::vector<QuestPacket> Held(int count) {
        std::vector<QuestPacket> quests;
        for (int i = 0; i < count; ++i) {
            eQuestState state = i % 5 == 0 ? eQuestState::RewardAndComplete : eQuestState::Proceeding;
            quests.push_back({FirstMission + i, state, {0}, {0}, eQuestTalkState::TalkEnd});
        }
        return quests;
    }

private:
    static constexpr int FirstMission = 10000;
};

}
