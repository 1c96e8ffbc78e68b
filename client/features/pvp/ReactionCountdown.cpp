/*
 * Turns a countdown's time left into text through UIUtil::GetTimeString.
 */
#include "client/features/pvp/ReactionCountdown.h"

#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(ReactionCountdown);

std::string ReactionCountdown::ToText(TimeSpan left) const {
    return UIUtil::GetTimeString(left);
}

}
