/*
 * Asks TradeContents for the current time at every call rather than keeping one, and words the
 * total seconds left.
 */
#include "client/features/trade/TradeCountdown.h"

#include "client/features/trade/TradeContents.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(TradeCountdown);

DateTime TradeCountdown::Now() const {
    return TradeContents::Instance().TradeServerTime();
}

std::string TradeCountdown::ToText(TimeSpan left) const {
    return UIUtil::GetTimeString2(left.TotalSeconds());
}

}
