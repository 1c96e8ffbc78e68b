#pragma once

#include <string>

#include "client/data/Row.h"
#include "client/data/records/Event.h"
#include "client/protocol/UserEvent.h"
#include "client/ui/UIBase.h"

namespace vanta {

// A page of UIEventListPopup. It shows the event's picture, name and period; those derived from it add what the player
// can do, in Refresh, which runs when the page is shown and whenever something about the events has changed.
class UIEventPage : public UICard {
public:
    void SetData(const EventHubPageInfo& event);

protected:
    void OnShow() override;
    // Does nothing before SetData.
    void RefreshIfSet();
    // Of the event whose page this is.
    const EventHubPageInfo& Info() const { return *_info; }
    // How far the player is in the event. If the server has not told, this is null, and in place of its contents the
    // page says that the player does not take part, unless the list of events is still to come.
    const UserEventPacket* FindProgress(UserEventType type);
    virtual std::string GetPeriod(DateTime start, DateTime end) const;

private:
    // Null until SetData.
    Row<EventHubPageInfo> _info;
};

}
