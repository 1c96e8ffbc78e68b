#include "client/wire/PacketData.h"

#include "engine/base/ByteReader.h"
#include "engine/base/Encoding.h"

namespace vanta {

void PacketData::CopyPacket(std::string_view bytes) {
    ByteReader reader(bytes);
    PacketHeader header = PacketHeader::Read(reader.ReadBytes(PacketHeader::HEADER_SIZE));
    SetBody(reader.ReadBytes(static_cast<size_t>(PacketHeader::GetBodyLengthFromHeader(bytes))));
    MakeHeader(header.id, header.throwType, header.isEncrypt);
}

void PacketData::Encrypt(std::string_view rsaKey) {
    std::string_view body = GetBuffers().substr(PacketHeader::HEADER_SIZE);
    if (!body.empty()) SetBody(RsaEncrypt(body, rsaKey));
    MakeHeader(_header.id, _header.throwType, ePacketEncrypt::Encrypt);
}

void PacketData::SetBody(std::string_view body) {
    _stream.Clear();
    _stream.WriteBytes(body);
}

void PacketData::MakeHeader(ePacketId id, eThrowPacketType throwType, ePacketEncrypt isEncrypt) {
    _header = {static_cast<int32_t>(GetBuffers().size()), id, throwType, isEncrypt};
    auto bytes = _header.Bytes();
    _stream.SetHeader({bytes.data(), bytes.size()});
}

}
