#pragma once

#include "client/ui/widgets/Countdown.h"

namespace vanta {

// How long something is still offered, by the exchange's clock.
class TradeCountdown : public Countdown {
protected:
    DateTime Now() const override;
    std::string ToText(TimeSpan left) const override;
};

}
