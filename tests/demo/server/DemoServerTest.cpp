/*
 * Takes clients through the way into the demo server and checks the answer at each step. The steps
 * have an order: sign in, choose a server group, then choose a character, and a request that comes
 * too early gets an error of its own. Most tests run over a network in memory and set the
 * conditions of the server's world directly, such as a queue or maintenance. The last one starts
 * the server as a separate process and reaches it over TCP.
 */
#include <csignal>
#include <cstdio>

#include <sys/wait.h>

#include "client/protocol/ItemGrowth.h"
#include "tests/client/net/ServedWorld.h"

using namespace vanta;
using Result = ePacketCommonResult;
using DemoServerTest = ServedWorld<MemoryNetwork>;
using DemoServerProgramTest = ServedWorld<TcpNetwork>;

TEST_F(DemoServerTest, NobodyGetsInWithoutSigningIn) {
    Connect();
    EXPECT_EQ(Ask<SC_Select_ServerGroup>(CS_Select_ServerGroup{1}).result, Result::InvalidUserState);
    // This login has a player id but no token.
    EXPECT_EQ(Ask<SC_OrrinLogin>(CS_OrrinLogin{.platform = eLoginPlatform::AOS, .player_id = 5}).result,
              Result::FailedLogin);
    SC_Login login = SignIn();
    EXPECT_EQ(login.serverGroupInfoList.size(), 2);
    EXPECT_EQ(Ask<SC_UserInfo>(CS_UserInfo()).result, Result::NotFoundServerGroup);
    EXPECT_EQ(Ask<SC_Select_ServerGroup>(CS_Select_ServerGroup{9}).result, Result::InvalidSelectServerGroupId);

    CS_OrrinLogin again{.loginType = eLoginType::FastLobbyLogin, .player_id = 5, .playerToken = "token", .uId = 5};
    // A fast login has to show the key from the login before it, so a key that is one off must
    // fail.
    again.visitorKey = login.visitorKey + 1;
    EXPECT_EQ(Ask<SC_Login>(again).result, Result::FailedFastLogin);
    // The failed attempt also ends the earlier login. The same question was answered with a
    // missing server group before, and now the player counts as not signed in.
    EXPECT_EQ(Ask<SC_UserInfo>(CS_UserInfo()).result, Result::InvalidUserState);

    server.world.conditions.isUnderMaintenance = true;
    EXPECT_EQ(SignIn().result, Result::Maintenance);
}

TEST_F(DemoServerTest, TheQueueUnlocksTheScreenAndEndsWithTheAnswer) {
    Connect();
    SignIn();
    server.world.conditions.queueLength = 12;
    // The first reply to the choice is the place in the queue, not the result.
    EXPECT_EQ(Ask<SC_WaitingNumber>(CS_Select_ServerGroup{2}).waitingNumber, 12);
    run.Run(60);
    EXPECT_FALSE(windows.isLocked);
    // No second request is sent. The answer to the first one comes by itself once the queue is
    // empty.
    auto selected = Catch<SC_Select_ServerGroup>([&] { server.world.conditions.queueLength = 0; });
    EXPECT_EQ(selected.serverGroupId, 2);
}

TEST_F(DemoServerTest, CharactersAreCreatedAndDeletedByTheRules) {
    GoToLobby();
    auto create = [&](const char* name, eCharacterClass type = eCharacterClass::Cleric) {
        return Ask<SC_Create_Character>(CS_Create_Character{name, type}).result;
    };
    // Names are measured in characters, not bytes: the two letters of "Bo" are enough, while a
    // single Korean syllable, three bytes long in UTF-8, is too short.
    for (const char* name : {"Ann", "Bo", "철수"}) EXPECT_EQ(create(name), Result::Success);
    EXPECT_EQ(create("ANN"), Result::DuplicatedCharacterName);
    EXPECT_EQ(create("철"), Result::InvalidCharacterNameLength);
    EXPECT_EQ(create("Wolf", eCharacterClass::Monster), Result::FailedCharacterType);
    // The fourth character takes the last slot, so the next one is refused.
    EXPECT_EQ(create("Dee"), Result::Success);
    EXPECT_EQ(create("Eve"), Result::NotEnoughCharacterSlotCount);

    auto remove = [&](eCharacterDeleteType how = eCharacterDeleteType::Delete) {
        return Ask<SC_Delete_Character>(CS_Delete_Character{1, how}).charState;
    };
    EXPECT_EQ(remove(), eCharacterState::ReserveDelete);
    EXPECT_EQ(Ask<SC_Select_Character>(CS_Select_Character{1}).result, Result::DeletedCharacter);
    EXPECT_EQ(remove(eCharacterDeleteType::Recovery), eCharacterState::None);
    // Asking again does not hasten the deletion: the character stays reserved until the minute is
    // over, and the request after that deletes it.
    remove();
    EXPECT_EQ(remove(), eCharacterState::ReserveDelete);
    run.Run(61);
    EXPECT_EQ(remove(), eCharacterState::Deleted);
    EXPECT_EQ(SignIn().characterInfoListDic.At(1).size(), 3);

    SignIn(6);
    Ask<SC_Select_ServerGroup>(CS_Select_ServerGroup{1});
    // Character 2 belongs to the first player, so for this one it does not exist.
    EXPECT_EQ(Ask<SC_Select_Character>(CS_Select_Character{2}).result, Result::NotFoundCharacter);
}

TEST_F(DemoServerTest, LockingRequestsThatItCannotServeAreRefused) {
    GoToLobby();
    EXPECT_NE(Ask<SC_EnchantItem>(CS_EnchantItem()).result, Result::Success);
    EXPECT_FALSE(windows.isLocked);
}

TEST_F(DemoServerProgramTest, ServesOnLoopbackUntilItIsEnded) {
    // The shell prints its process id and is then replaced by the server, which keeps that id, so
    // the signal below reaches the server itself. Port 0 lets the system pick a free port, and the
    // server prints which one it got.
    FILE* program = popen("echo $$; exec '" DEMO_SERVER_PROGRAM "' --port 0 --web-port 0", "r");
    int process = 0;
    int port = 0;
    ASSERT_EQ(fscanf(program, "%d game 127.0.0.1:%d", &process, &port), 2);
    Connect(port);
    EXPECT_EQ(SignIn().result, Result::Success);
    Ask<SC_Select_ServerGroup>(CS_Select_ServerGroup{2});
    Ask<SC_Select_Character>(CS_Select_Character{1});
    network.Send(CS_ZoneEnter{.charName = "Veteran1"});
    EXPECT_EQ(Ask<SC_ZoneMySpawn>(CS_ZoneMySpawn()).result, Result::Success);
    kill(process, SIGTERM);
    // Zero means a normal exit, so the server has to handle the signal and not simply die of it.
    EXPECT_EQ(pclose(program), 0);
    EXPECT_TRUE(Await([&] { return !network.IsConnected(); }));
}
