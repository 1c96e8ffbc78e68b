/*
 * Declares the exchange page, which holds the offers found by its last Refresh and the cards that
 * draw them by their place in that list.
 */
#pragma once

#include <optional>
#include <vector>

#include "client/features/events/UIEventPage.h"
#include "client/features/events/pages/UICardExchangeList.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// What the player can get for an event's item.
class UIExchange : public UIEventPage {
public:
    void Refresh() override;

protected:
    void Init() override;
    void OnHide() override;

private:
    std::vector<ExchangeOffer> _offers;
    std::optional<CachedCards<UICardExchangeList>> _cards;
};

}
