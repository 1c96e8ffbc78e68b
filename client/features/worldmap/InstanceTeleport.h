#pragma once

#include <memory>

#include "client/protocol/Teleport.h"

namespace vanta {

// A place that the player has saved.
struct InstanceTeleport : TeleportPacket {
    // The player has not seen it in the list yet.
    bool IsNew = false;
};

using WayPoint = std::shared_ptr<InstanceTeleport>;

}
