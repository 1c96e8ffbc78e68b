#pragma once

#include <optional>

#include "client/features/events/UIEventPage.h"
#include "client/features/events/pages/UICardStayConnected.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// Rewards for time in the game. Its clock goes on without news from the server, and so do the rewards become due.
class UIStayConnected : public UIEventPage {
public:
    void Refresh() override;

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override;

private:
    // Than what has been asked for.
    bool CanTakeMore() const;
    void OnClickAllReceived();

    // In the order of their times.
    RowList<EventLoginKeep> _steps;
    UserEventPacket _loginKeep;
    std::optional<CachedCards<UICardStayConnected>> _cards;
};

}
