#pragma once

#include <optional>
#include <string>

#include "client/Namespace.h"
#include "client/protocol/enums/PacketId.h"
#include "demo/tools/NetworkTap.h"
#include "engine/base/Event.h"

namespace vanta {

// Cuts all connections, once. That can be after any packet from the server, and at two moments after each one to it:
// before it arrives, so that the server never sees it, and when the server has handled it, so that nothing comes of it
// for the client. Each of these moments counts twice: the second time the client is deaf for some seconds first, while
// the server still hears it, as when a phone loses its network.
class FragileNetwork : public NetworkTap {
public:
    static constexpr double DeafSeconds = 2;

    // Create it after the servers: it has to see each frame after them.
    explicit FragileNetwork(MemoryNetwork& servers);

    // Moments are counted from now on, beginning with 0.
    void CutAt(int moment);
    // When the next packet of that kind has come from the server, or has been handled there.
    void CutAfter(ePacketId packet) { _packet = packet; }
    int Moments() const { return _moments; }

    // The client is deaf, or the connection is cut.
    bool HasBegun() const { return !_cause.empty(); }
    bool HasCut() const { return _hasCut; }
    // What had just happened.
    const std::string& Cause() const { return _cause; }

private:
    struct Delayed {
        int64_t frame;
        std::string what;
    };

    bool IsMoment();
    bool IsAwaited(ePacketId id);
    void OnSent(ePacketId id);
    void OnFrame();
    void BeginAfter(std::string what);
    void Cut();

    MemoryNetwork& _servers;
    // Without one nothing is counted.
    std::optional<int> _moment;
    int _moments = 0;
    ePacketId _packet = ePacketId::Unknown;
    std::string _cause;
    double _deafUntil = 0;
    bool _hasCut = false;
    // The server handles in the next frame what has been sent in that one.
    std::optional<Delayed> _delayed;
    Subscription _frames;
};

}
