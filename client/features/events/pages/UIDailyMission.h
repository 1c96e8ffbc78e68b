#pragma once

#include <optional>

#include "client/features/events/EventMissions.h"
#include "client/features/events/UIEventPage.h"
#include "client/features/events/pages/UICardDailyRewardCard.h"
#include "client/features/events/pages/UICardEventMission.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// The days of an event, and the missions of the present one.
class UIDailyMission : public UIEventPage {
public:
    void Refresh() override;

protected:
    void Init() override;

private:
    void ShowMission(Row<EventDailyMissionInfo> mission, UICardDailyquestList& card) const;

    // Null until the server has told.
    std::optional<InstanceDailyMissionEvent> _progress;
    std::optional<CachedCards<UICardDailyRewardCard>> _dailyCards;
    std::optional<CachedCards<UICardDailyquestList>> _missionCards;
};

}
