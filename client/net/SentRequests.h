#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "client/protocol/Packet.h"
#include "client/wire/PacketHeader.h"

namespace vanta {

// The requests of one connection that have no reply yet, in their order, so that a second touch does not buy, feed or
// enchant again. The server answers those of one kind of routing in their order; the gateway's own replies may overtake
// the game server's.
class SentRequests {
public:
    // In seconds of real time. A request is given up once it has waited for the first, and a later one of its routing
    // has been answered: a stall would have delayed both. Without such a proof it takes the second, longer than any
    // stall that a connection survives.
    static constexpr double LongestReply = 5;
    static constexpr double LongestStall = 60;

    struct Request {
        ePacketId id;
        eThrowPacketType throwType;
        std::string frame;
        double time;
        ePacketMark mark;
        bool isOvertaken = false;

        std::string_view Body() const { return std::string_view(frame).substr(PacketHeader::HEADER_SIZE); }
        double Waited() const;
    };

    // The last request of this frame's id, if it is the same to the byte and sending it again would repeat a deed.
    std::shared_ptr<const Request> Find(std::string_view frame) const;
    // Null if no reply is awaited.
    std::shared_ptr<const Request> Add(std::string_view frame, ePacketMark mark);
    // Ends the oldest request that it answers, and returns it. `packet` is null if it was not decoded.
    std::optional<Request> OnReply(ePacketId reply, const void* packet);
    // Both tell whether a request has ended without a reply.
    bool GiveUp();
    bool Clear();
    bool IsEmpty() const { return _requests.empty(); }
    // How many have locked the screen.
    int LockCount() const;

    // The game server may have skipped the last one, and nothing is under way whose reply would tell.
    bool NeedsProof() const;

private:
    std::vector<std::shared_ptr<Request>> _requests;
};

}
