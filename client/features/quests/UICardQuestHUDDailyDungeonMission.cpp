/*
 * Fills the HUD card of a daily dungeon with the title, text and count of its mission, as in
 * (3/10), and marks it complete once the count reaches the total.
 */
#include "client/features/quests/UICardQuestHUDDailyDungeonMission.h"

#include "client/core/text/Localization.h"
#include "client/features/dungeon/DailyDungeonInfo.h"

namespace vanta {

REGISTER_KIND(UICardQuestHUDDailyDungeonMission, "UI/Quest/UICardQuestHUDDailyDungeonMission.prefab");

void UICardQuestHUDDailyDungeonMission::UiSetData(const DailyDungeonInfo& dungeon) {
    const DailyDungeon& row = *dungeon.DailyDungeonTableData;
    const DailyMissionInfo& mission = dungeon.MissionInfo;
    SetText("txt_title", Localization::Get(row.MenuDesc));
    SetText("txt_progress", Localization::Get(row.DailyMissionDesc));
    SetText("txt_count", Format("({0}/{1})", mission.CurrentCount, mission.TotalCount));
    // A count above the total is complete too, and so is a total of 0.
    SetActive("img_complete", mission.CurrentCount >= mission.TotalCount);
}

}
