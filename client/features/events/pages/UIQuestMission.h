/*
 * Declares an event page that keeps its mission rows beside the cards showing them; a static
 * helper fills one card from one row without access to the page.
 */
#pragma once

#include <optional>

#include "client/features/events/UIEventPage.h"
#include "client/features/events/pages/UICardEventMission.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// The missions of an event.
class UIQuestMission : public UIEventPage {
public:
    void Refresh() override;

protected:
    void Init() override;

private:
    static void ShowMission(Row<EventMission> mission, UICardQuestMissionList& card);

    RowList<EventMission> _missions;
    std::optional<CachedCards<UICardQuestMissionList>> _missionCards;
};

}
