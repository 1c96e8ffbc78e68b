/*
 * Lists an event's missions with the player's progress on each. The missions come from the table
 * and the progress from the server's packets, looked up by mission id as each card is filled.
 */
#include "client/features/events/pages/UIQuestMission.h"

#include "client/data/DataManager.h"
#include "client/data/loaders/event/LoaderEventMissionData.h"
#include "client/features/events/EventMissions.h"
#include "client/features/events/EventPopupContents.h"

namespace vanta {

REGISTER_KIND(UIQuestMission, "UI/Event/QuestMission/UIQuestMission.prefab");

void UIQuestMission::Init() {
    _missionCards.emplace(Element("mission_parent"));
    _missionCards->OnReloaded = [this](int index, UICardQuestMissionList& card) {
        ShowMission(_missions[index], card);
    };
}

void UIQuestMission::Refresh() {
    // Replaced before Reload, because the card callback indexes this list.
    _missions = DataManager::Get<LoaderEventMissionData>().GetEventMissionList(Info().EventId);
    _missionCards->Reload(static_cast<int>(_missions.size()));
}

// Of a mission on which the player has not begun the server may not tell.
void UIQuestMission::ShowMission(Row<EventMission> mission, UICardQuestMissionList& card) {
    auto progress = EventPopupContents::Instance().GetUserEventPacket<InstanceQuestMissionEvent>(mission->Id);
    // A mission without a packet is shown at 0 and not rewarded.
    card.UiInit(mission, progress ? progress->ProgressCount() : 0, progress && progress->IsRewarded());
}

}
