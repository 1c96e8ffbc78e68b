#pragma once

#include <cstdint>
#include <string_view>

#include "client/core/Singleton.h"
#include "client/net/AwaitedReply.h"
#include "client/net/PacketHandlers.h"
#include "client/protocol/Observation.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

// The watch list of the player's character, as the server tells it: the player is warned when one of them comes online.
// Windows hold none of it.
class ObservationManager : public PersistentSingleton<ObservationManager> {
public:
    using Result = ePacketCommonResult;
    using InstanceObservation = ObservationInfoPacket;
    // By character id.
    using Observations = OrderedMap<int64_t, InstanceObservation>;

    static const PacketHandlers<ObservationManager> Handlers;

    // The server has answered. The character has been added or removed; it is null after a failure.
    Event<Result, eObservationActionType, const InstanceObservation*> OnObservationActionResult;
    Event<> OnObservationInfoSyncAll;
    // The memo of one has changed, or it has come online.
    Event<const InstanceObservation&> OnObservationInfoSync;

    void ReqObservationInfo() { SendObservationAction(eObservationActionType::InfoAll); }
    // The name is empty for InfoAll.
    AwaitedReply SendObservationAction(eObservationActionType type, std::string_view targetName = {});
    void RequestObservation(std::string_view targetName) {
        SendObservationAction(eObservationActionType::Picking, targetName);
    }
    void SendObservationMemo(std::string_view targetName, std::string_view memo);

    bool IsObservation(int64_t charId) const { return _allObservationData.Has(charId); }
    bool CanObservation(std::string_view charName) const;
    const Observations& GetObservations() const { return _allObservationData; }

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnPacketProgress_ObservationAction(const SC_ObservationAction& packet);
    void OnPacketProgress_ObservationInfoNotify(const SC_ObservationInfoNotify& packet);
    void OnPacketProgress_ObservationMemo(const SC_ObservationMemo& packet);
    void OnPacketProgress_SC_ObservationConnectNotify(const SC_ObservationConnectNotify& packet);

    Observations _allObservationData;
};

}
