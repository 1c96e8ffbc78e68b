#pragma once

#include <string_view>

#include "client/protocol/Packet.h"
#include "client/wire/DataProtoModel.h"
#include "client/wire/PacketHeader.h"

namespace vanta {

// One frame that is to be sent. The body is written right after the space for the header, so nothing is copied; the
// memory is reused for the next frame.
class PacketData {
public:
    // Each replaces the previous frame.
    template <Packet T>
    void Serialize(const T& item) {
        _stream.Clear();
        DataProtoModel::Write(item, _stream);
        PacketInfo info = InfoOf(item);
        MakeHeader(info.packetType, info.throwType, ePacketEncrypt::None);
    }
    // From the beginning of the bytes. Throws DataError unless they hold a whole frame.
    void CopyPacket(std::string_view bytes);

    // With a public RSA key in its XML form, which has to be longer than the body. An empty body stays empty.
    void Encrypt(std::string_view rsaKey);

    std::string_view GetBuffers() const { return _stream.Bytes(); }
    const PacketHeader& GetHeader() const { return _header; }

private:
    void SetBody(std::string_view body);
    void MakeHeader(ePacketId id, eThrowPacketType throwType, ePacketEncrypt isEncrypt);

    WireWriter _stream{PacketHeader::HEADER_SIZE};
    PacketHeader _header;
};

}
