#pragma once

#include <functional>

#include "client/net/AwaitedReply.h"

namespace vanta {

// If the connection goes before that reply comes, `act` runs, though the window that has sent the request may be closed
// by then. It does not run for one that is merely late, whose handler still shows what it says.
void WhenLost(AwaitedReply reply, std::function<void()> act);

}
