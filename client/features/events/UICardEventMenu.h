#pragma once

#include "client/data/records/Event.h"
#include "client/ui/cards/TabCard.h"

namespace vanta {

// An event in the menu of UIEventListPopup.
class UICardEventMenu : public TabCard {
public:
    UICardEventMenu() : TabCard("tgl_menu") {}

    void SetData(const EventHubPageInfo& event);
    // It also shows whether the event has something to collect.
    void Refresh() override;

protected:
    void Init() override;

private:
    int32_t _eventId = 0;
};

}
