#pragma once

#include "client/features/events/pages/ExchangeOffer.h"
#include "client/ui/UIBase.h"

namespace vanta {

// An offer of an exchange event. A touch asks how often the player wants it.
class UICardExchangeList : public UICard {
public:
    void SetData(const ExchangeOffer& offer);

protected:
    void Init() override;

private:
    void OnClickExchange() const;

    ExchangeOffer _offer;
};

}
