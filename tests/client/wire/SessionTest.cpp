#include "client/protocol/Login.h"
#include "engine/base/DataError.h"
#include "tests/client/wire/Bytes.h"

namespace vanta {
namespace {

TEST(SessionBytes, SignIn) {
    ExpectBytes(CS_OrrinLogin{.platform = eLoginPlatform::AOS}, "C2 04 00");
    ExpectBytes(CS_OrrinLogin{.platform = eLoginPlatform::AOS, .player_id = 5}, "C2 04 00 10 05");
    ExpectBytes(CS_OrrinLogin{.loginType = eLoginType::FastZoneLogin}, "08 01");
    ExpectBytes(SC_Login{.result = ePacketCommonResult::Success}, "08 01 2A 04 08 01 10 0F");

    SC_Login login;
    login.characterInfoListDic.Add(3, {{"A", 10, eCharacterClass::Knight, DateTime(1970, 1, 1)}});
    login.characterInfoListDic.Add(0, {});
    ExpectBytes(login, "2A 04 08 01 10 0F 42 0D 08 03 12 09 0A 01 41 10 0A 18 01 22 00 42 02 08 00");
}

TEST(SessionBytes, ThePlatformMayComeLaterButIsOne) {
    auto login = DataProtoModel::Read<CS_OrrinLogin>(FromHex("10 05 C2 04 00"));
    EXPECT_EQ(login.platform, eLoginPlatform::AOS);
    EXPECT_EQ(login.player_id, 5);
    EXPECT_THROW(DataProtoModel::Read<CS_OrrinLogin>(FromHex("C2 04 00 CA 04 00")), DataError);
}

}
}
