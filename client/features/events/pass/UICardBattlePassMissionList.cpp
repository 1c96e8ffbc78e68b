/*
 * Shows one pass mission with its progress, clear count and points; a card that gets no mission
 * hides itself.
 */
#include "client/features/events/pass/UICardBattlePassMissionList.h"

#include "client/core/text/Localization.h"
#include "client/features/events/EventUtil.h"
#include "client/features/events/pass/BattlePassUIData.h"
#include "engine/base/Format.h"
#include "engine/ui/Image.h"

namespace vanta {

REGISTER_KIND(UICardBattlePassMissionList, "UI/Event/BattlePass/UICardBattlePassMissionList.prefab");

void UICardBattlePassMissionList::UpdateItemData(const ListData& data) {
    const auto* mission = data.Get<BattlePassMissionUIData>();
    Object().SetActive(mission != nullptr);
    if (!mission) return;
    const EventBattlePassMissionInfo& info = *mission->Info;

    int unit = EventUtil::GetCountUnit(info.SubType, info.MissionComplete);
    // Goal and progress are divided by the same unit, and remainders are dropped: with a unit of
    // 60, a goal of 1800 and a count of 150 show as 2/30.
    int most = info.MissionComplete / unit;
    // Once the last clear is done the bar stays full, whatever the current count says.
    int count = mission->IsComplited() ? most : mission->Data.currentCount / unit;

    SetText("lbl_missionName", Localization::Get(info.MissionDesc));
    SetText("lbl_curCount", Format("{0:N0}/{1:N0}", count, most));
    // A goal smaller than its unit gives 0 here; the bar is then full instead of dividing by zero.
    Element<Image>("img_rate")->SetFill(most > 0 ? static_cast<float>(count) / static_cast<float>(most) : 1);
    SetText("lbl_maxCount", Format("{0}/{1}", mission->curClearCount(), info.MissionMaxCount));
    SetText("lbl_point", Format("{0:N0}", info.MissionPoint));
    SetActive("obj_disable", mission->IsComplited());
}

}
