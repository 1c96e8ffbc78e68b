#include "client/features/quests/UICardQuestHUDDailyDungeonMission.h"

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/dungeon/LoaderDungeonData.h"

namespace vanta {

REGISTER_KIND(UICardQuestHUDDailyDungeonMission, "UI/Quest/UICardQuestHUDDailyDungeonMission.prefab");

void UICardQuestHUDDailyDungeonMission::UiSetData(int dailyDungeonTableID) {
    Row<DailyDungeon> row = DataManager::Get<LoaderDungeonData>().GetDailyDungeonData(dailyDungeonTableID);
    if (!row) return;
    SetText("txt_title", Localization::Get(row->MenuDesc.Value()));
    SetText("txt_progress", Localization::Get(row->DailyMissionDesc.Value()));
    // TODO(DungeonContents): it knows how much of the mission is done.
    int currentCount = 0;
    SetText("txt_count", Format("({0}/{1})", currentCount, row->MissionClearCount));
    SetActive("img_complete", currentCount >= row->MissionClearCount);
}

}
