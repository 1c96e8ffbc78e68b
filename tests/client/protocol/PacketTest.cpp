/*
 * Checks that the packet id of a sign-in follows its platform field, with a plain id when none is
 * set, and that a packet's info also carries its mark.
 */
#include <gtest/gtest.h>

#include "client/protocol/Login.h"

namespace vanta {
namespace {

TEST(Packet, TheFrameOfASignInNamesThePlatform) {
    EXPECT_EQ(InfoOf(CS_OrrinLogin()).packetType, ePacketId::CS_OrrinLogin);
    EXPECT_EQ(InfoOf(CS_OrrinLogin{.platform = eLoginPlatform::IOS}).packetType, ePacketId::CS_OrrinLogin_IOS);
    EXPECT_EQ(InfoOf(CS_OrrinLogin{.platform = eLoginPlatform::AOS}).packetType, ePacketId::CS_OrrinLogin_AOS);
    EXPECT_EQ(InfoOf(CS_OrrinLogin{.platform = eLoginPlatform::Windows}).packetType, ePacketId::CS_OrrinLogin_Windows);
    EXPECT_EQ(InfoOf(CS_Select_ServerGroup()).mark, ePacketMark::Lock);
}

}
}
