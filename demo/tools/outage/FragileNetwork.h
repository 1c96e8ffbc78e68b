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
// for the client.
class FragileNetwork : public NetworkTap {
public:
    // Moments are counted from 0. Create it after the servers: it has to see each frame after them.
    FragileNetwork(MemoryNetwork& servers, int moment);

    bool HasCut() const { return _cut.has_value(); }
    // What had just happened.
    const std::string& Cut() const { return *_cut; }

private:
    struct Delayed {
        int64_t frame;
        std::string what;
    };

    bool IsMoment() { return _moments++ == _moment; }
    void OnSent(ePacketId id);
    void CutAfter(std::string what);

    MemoryNetwork& _servers;
    const int _moment;
    int _moments = 0;
    std::optional<std::string> _cut;
    // The server handles in the next frame what has been sent in that one.
    std::optional<Delayed> _delayed;
    Subscription _frames;
};

}
