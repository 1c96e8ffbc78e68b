#pragma once

#include "client/ui/widgets/Countdown.h"

namespace vanta {

// How long a fight can still be answered, in hours and minutes.
class ReactionCountdown : public Countdown {
protected:
    std::string ToText(TimeSpan left) const override;
};

}
