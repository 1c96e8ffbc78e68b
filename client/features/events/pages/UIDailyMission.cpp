/*
 * Shows an event's days and the current day's missions from one progress object. Refresh rebuilds
 * that object from the server's packet and then reloads both lists, whose callbacks read it by
 * index. If there is no packet, the earlier progress and cards are left as they are.
 */
#include "client/features/events/pages/UIDailyMission.h"

#include "client/features/events/EventPopupContents.h"
#include "engine/ui/ScrollView.h"

namespace vanta {

REGISTER_KIND(UIDailyMission, "UI/Event/DailyMission/UIDailyMission.prefab");

void UIDailyMission::Init() {
    _dailyCards.emplace(Element("daily_content"));
    _dailyCards->OnReloaded = [this](int index, UICardDailyRewardCard& card) { card.SetData(*_progress, index); };
    _missionCards.emplace(Element("mission_parent"));
    _missionCards->OnReloaded = [this](int index, UICardDailyquestList& card) {
        ShowMission(_progress->EventDailyMissionInfoTableDataList().at(index), card);
    };
}

void UIDailyMission::Refresh() {
    const UserEventPacket* packet = FindProgress(UserEventType::DailyMission);
    if (!packet) return;
    // Read before emplace destroys the old progress. On the first refresh it is null, so the row
    // is also put at its start then.
    Row<EventDailyMission> shownDay = _progress ? _progress->EventDailyMissionTableData() : nullptr;
    _progress.emplace(*packet);
    // The row begins at its start with each new day.
    if (shownDay != _progress->EventDailyMissionTableData()) {
        Element<ScrollView>("daily_scroll")->SetPosition(Axis::Horizontal, 0);
    }
    _dailyCards->Reload(static_cast<int>(_progress->EventDailyMissionTableDataList.size()));
    _missionCards->Reload(static_cast<int>(_progress->EventDailyMissionInfoTableDataList().size()));
}

// Of a mission on which the player has not begun the server may not tell.
void UIDailyMission::ShowMission(Row<EventDailyMissionInfo> mission, UICardDailyquestList& card) const {
    const UserEventPacket* progress =
        EventPopupContents::Instance().GetUserEventPacket(UserEventType::DailySubMission, mission->Id);
    // The count comes from the mission's own packet, but whether it is rewarded comes from the
    // progress of the day.
    card.UiInit(mission, progress ? progress->currentCount : 0, _progress->IsRewardedMission(mission->Id));
}

}
