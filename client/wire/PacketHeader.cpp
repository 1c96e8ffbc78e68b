#include "client/wire/PacketHeader.h"

#include <cstring>

#include "engine/base/ByteReader.h"

namespace vanta {

PacketHeader PacketHeader::Read(std::string_view frame) {
    engine::ByteReader reader(frame);
    return {reader.Read<int32_t>(), static_cast<ePacketId>(reader.Read<uint16_t>()), reader.Read<eThrowPacketType>(),
            reader.Read<ePacketEncrypt>()};
}

int64_t PacketHeader::GetBodyLengthFromHeader(std::string_view header) {
    return int64_t{Read(header).length} - int64_t{HEADER_SIZE};
}

std::array<char, PacketHeader::HEADER_SIZE> PacketHeader::Bytes() const {
    std::array<char, HEADER_SIZE> bytes;
    char* at = bytes.data();
    auto put = [&at](auto value) {
        std::memcpy(at, &value, sizeof(value));
        at += sizeof(value);
    };
    put(length);
    put(static_cast<uint16_t>(id));
    put(throwType);
    put(isEncrypt);
    return bytes;
}

}
