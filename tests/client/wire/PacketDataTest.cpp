/*
 * Checks the frames that PacketData builds, copies and encrypts. A frame is a header of nine bytes
 * and the body; its length comes first, low byte first, and counts the header too.
 */
#include "client/protocol/Contents.h"
#include "client/protocol/Login.h"
#include "client/wire/PacketData.h"
#include "engine/base/DataError.h"
#include "engine/base/Encoding.h"
#include "tests/client/wire/Bytes.h"

using namespace vanta;

TEST(PacketData, AFrameIsItsHeaderAndBodyWhateverWasThereBefore) {
    PacketData data;
    auto frameOf = [&](const auto& packet) {
        data.Serialize(packet);
        return vanta::ToHex(data.GetBuffers());
    };
    frameOf(CS_Select_ServerGroup{.clientVersion = std::string(5000, 'x')});
    // 5012 is 9 for the header, 1 for the tag, 2 for the length of the text and 5000 for the text.
    // The frames after it are short, so leftovers would show.
    EXPECT_EQ(data.GetHeader().length, 5012);
    EXPECT_EQ(frameOf(CS_BlockContentsInfo()), "09 00 00 00 D8 03 01 00 00");
    EXPECT_EQ(frameOf(CS_Select_ServerGroup{7}), "0B 00 00 00 71 00 00 00 00 08 07");
    // C2 04 00 is field 72 without content; its number alone tells the platform.
    EXPECT_EQ(frameOf(CS_OrrinLogin{.platform = eLoginPlatform::AOS}), "0C 00 00 00 48 00 00 00 00 C2 04 00");
}

TEST(PacketData, OnlyWholeFramesAreCopied) {
    PacketData data;
    // The length is 11, so the FF behind the frame is not copied.
    data.CopyPacket(FromHex("0B 00 00 00 E8 03 02 00 01 08 07 FF"));
    EXPECT_EQ(data.GetHeader(), (PacketHeader{11, static_cast<ePacketId>(1000), eThrowPacketType::GameToGateway,
                                              ePacketEncrypt::Encrypt}));
    EXPECT_EQ(vanta::ToHex(data.GetBuffers()), "0B 00 00 00 E8 03 02 00 01 08 07");
    // In turn: shorter than a header, a length beyond the data, and a length below that of the
    // header.
    for (const char* bytes : {"09 00", "0A 00 00 00 E8 03 02 00 01", "05 00 00 00 E8 03 02 00 01"}) {
        EXPECT_THROW(data.CopyPacket(FromHex(bytes)), DataError) << bytes;
    }
}

TEST(PacketData, AnEncryptedBodyIsOneBlockOfTheKey) {
    // With the exponent 1 the block stays as it was padded.
    std::string key = "<RSAKeyValue><Modulus>" + ToBase64(std::string(64, '\xFF')) +
                      "</Modulus><Exponent>AQ==</Exponent></RSAKeyValue>";
    PacketData data;
    data.Serialize(CS_Select_ServerGroup{7});
    data.Encrypt(key);
    std::string frame = vanta::ToHex(data.GetBuffers());
    // 0x49 is 73: the header and one block of 64 bytes, the size of the modulus. The ninth byte
    // now says encrypted, and 00 02 opens the padding.
    EXPECT_TRUE(frame.starts_with("49 00 00 00 71 00 00 00 01 00 02 ")) << frame;
    // The 00 ends the padding, and the body follows.
    EXPECT_TRUE(frame.ends_with(" 00 08 07")) << frame;

    EXPECT_THROW(data.Encrypt(key), DataError);
    EXPECT_THROW(data.Encrypt("<RSAKeyValue/>"), DataError);
}
