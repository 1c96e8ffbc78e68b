#pragma once

#include <cstdint>

#include "client/data/Row.h"
#include "client/data/loaders/event/LoaderEventMissionData.h"
#include "client/ui/UIBase.h"

namespace vanta {

// An offer of an exchange event, as it stands for the player now.
struct ExchangeOffer {
    Row<EventExchangeData> event;
    Row<ExchangeElement> row;

    // How often the player can still take it; without a limit, the largest number.
    int TimesLeft() const;
    // The same, but not more often than the player can pay for.
    int TimesPossible() const;
    // Puts all about it into the elements of a view, with the price of so many times.
    void Show(UIBase& view, int times = 1) const;
};

}
