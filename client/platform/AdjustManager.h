#pragma once

#include "client/core/Singleton.h"
#include "client/net/PacketHandlers.h"
#include "client/protocol/EventTracking.h"

namespace vanta {

// Reports the player's milestones to the publisher's attribution services. The server has its own, which are passed on.
class AdjustManager : public PersistentSingleton<AdjustManager> {
public:
    static const PacketHandlers<AdjustManager> Handlers;

    // From now on the server's milestones are received.
    static void Init() { Instance(); }

    // True once on each device: callers ask before they send.
    static bool TakeFirstTime(eAdjustType adjustType);
    static void SendEvent(eAdjustType adjustType);
    // It is sent if the server approves.
    static void ReqAdjustEventTrackingInfoPacket(eAdjustType adjustType);

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnPacketProgress_AdjustEventTrackingInfo(const SC_AdjustEventTrackingInfo& packet);
};

}
