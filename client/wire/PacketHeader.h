#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <string_view>

#include "client/protocol/enums/Packet.h"
#include "client/protocol/enums/PacketId.h"
#include "engine/base/Framing.h"

namespace vanta {

// The header of every frame, little-endian, in both directions and with both servers.
struct PacketHeader {
    static constexpr size_t HEADER_SIZE = 9;
    // Header included. A frame that claims more closes its connection.
    static constexpr size_t MAX_FRAME_SIZE = 4 << 20;

    // Of the whole frame.
    int32_t length = 0;
    // It alone determines the type of the body.
    ePacketId id{};
    eThrowPacketType throwType{};
    ePacketEncrypt isEncrypt{};

    // From the beginning of a frame. Throws DataError if that is too short.
    static PacketHeader Read(std::string_view frame);
    // Negative for a length that no frame can have.
    static int64_t GetBodyLengthFromHeader(std::string_view header);
    std::array<char, HEADER_SIZE> Bytes() const;

    bool operator==(const PacketHeader&) const = default;
};

// For both ends of a connection.
inline constexpr engine::Framing PacketFraming{PacketHeader::HEADER_SIZE, PacketHeader::GetBodyLengthFromHeader,
                                               PacketHeader::MAX_FRAME_SIZE};

}
