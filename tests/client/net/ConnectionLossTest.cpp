/*
 * Breaks the client's connection to a demo server in many ways (a cut link, damaged frames, a
 * flood, silence, a dead address) and checks what the player sees and what the next connection
 * gets. A typical test goes to the lobby, locks the screen with a request that the server ignores,
 * causes the loss, and then presses the popup to sign in again. Time passes through run.Run and
 * run.Step, so each expectation depends on the seconds spent before it.
 */
#include "tests/client/net/ServedWorld.h"

using namespace vanta;
using namespace std::string_literals;
using Result = ePacketCommonResult;

namespace {

const std::string AskedToReconnect = "Data_Connect_Off|Data_ReAccess_Confirm|Data_Popup_Button_Ok";

// All of these run within the process, and over real sockets with the network's thread.
template <class Link>
class ConnectionLossTest : public ServedWorld<Link> {
protected:
    // The player is told, can touch the popup, and is back in the lobby after it.
    void ExpectToComeBack() {
        // A cut is told about five seconds after it happens: nothing is shown at 4.9 and the popup
        // is there at 5.1. Six seconds leave a margin.
        EXPECT_TRUE(this->run.RunUntil([&] { return !this->windows.popups.empty(); }, 6));
        EXPECT_EQ(this->windows.Shown(), AskedToReconnect);
        EXPECT_TRUE(this->Await([&] { return !this->windows.isLocked; }));
        // The press is what starts the sign-in, so it happens inside Catch, which hands back the
        // answer it leads to.
        SC_Login login = this->template Catch<SC_Login>([&] { this->windows.Press(); });
        EXPECT_EQ(login.result, Result::Success);
        EXPECT_EQ(login.loginType, eLoginType::FastLobbyLogin);
    }

    // The ignored request gets no answer, so its lock stays until the connection is lost. The step
    // is needed because the lock shows with the next frame, not within Send.
    void LockScreen() {
        this->Ignore({ePacketId::CS_LeaveLobby});
        this->network.Send(CS_LeaveLobby());
        this->run.Step();
        EXPECT_TRUE(this->windows.isLocked);
    }
};

// More than a client takes before it has caught up.
std::string Flood() {
    // Each frame is whole and has a known id, so it is the amount and not damage that ends the
    // connection.
    std::string frames;
    for (int i = 0; i < 20'000; ++i) frames += FrameOf(static_cast<int>(ePacketId::SC_WaitingNumber));
    return frames;
}

using SocketLossTest = ConnectionLossTest<TcpNetwork>;

using Links = testing::Types<MemoryNetwork, TcpNetwork>;
TYPED_TEST_SUITE(ConnectionLossTest, Links);

}

TYPED_TEST(ConnectionLossTest, ThePlayerComesBackToTheLobbyAndGoesOn) {
    this->GoToLobby();
    this->template Ask<SC_Create_Character>(CS_Create_Character{"Hero", eCharacterClass::Knight});
    this->LoseConnection();
    this->run.Run(4.9);
    EXPECT_EQ(this->windows.Shown(), "");
    // The popup waits for the player: after another minute it can still be pressed.
    this->run.Run(60);
    this->ExpectToComeBack();

    // The new connection must serve ordinary requests again, and the character made before the
    // loss must be in the list it returns.
    EXPECT_EQ(this->template Ask<SC_Select_ServerGroup>(CS_Select_ServerGroup{1}).result, Result::Success);
    Client::Account().SetUserInfo(this->template Ask<SC_UserInfo>(CS_UserInfo()));
    EXPECT_EQ(Client::Account().CharInfos().At(1).charProfile.name, "Hero");
}

TYPED_TEST(ConnectionLossTest, ThePlayerComesBackToTheZone) {
    this->GoToZone();
    this->LoseConnection();
    this->run.Run(5.1);
    EXPECT_EQ(this->windows.Shown(), AskedToReconnect);
    auto ready = this->template Catch<SC_ZonePlayReadyForFastLogin>([&] { this->windows.Press(); });
    EXPECT_EQ(ready.result, Result::Success);
}

TYPED_TEST(ConnectionLossTest, BadFramesEndTheConnectionAndReleaseTheLock) {
    struct Case {
        std::string bytes;
        const char* logged;
    };
    // The third argument of FrameOf is the length that the frame claims, and the log shows it less
    // nine: 5 gives -4, and 4194305 gives 4194296. INT32_MIN less nine does not fit into 32 bits,
    // so the difference has to be taken in a wider type. The last case has no false length, but a
    // body that cannot be decoded.
    const Case cases[] = {
        {FrameOf(104, "", 5), "-4 bytes"},
        {FrameOf(104, "", INT32_MIN), "-2147483657 bytes"},
        {FrameOf(104, "", (4 << 20) + 1), "4194296 bytes"},
        {FrameOf(104, "\x12\x7F"s), "SC_Userkick does not decode"},
    };
    this->GoToLobby();
    // Each pass starts in the lobby to which the pass before has returned.
    for (const Case& c : cases) {
        SCOPED_TRACE(c.logged);
        this->LockScreen();
        // What stands behind the damage is not read.
        this->server.SendBytes(c.bytes + FrameOf(104));
        EXPECT_TRUE(this->Await([&] { return !this->network.IsConnected() && !this->windows.isLocked; }));
        this->ExpectToComeBack();
        // The exchange empties the log, so that a message of one case cannot satisfy the next.
        EXPECT_THAT(std::exchange(this->logged, {}), testing::Contains(testing::HasSubstr(c.logged)));
    }
}

TYPED_TEST(ConnectionLossTest, AServerThatSendsMoreThanCanBeHandledIsCutOff) {
    this->GoToLobby();
    this->LockScreen();
    // The first one is handled for as long as others arrive.
    int handled = 0;
    // The handler holds up the client's frame, so the link has to be cut while the client takes
    // nothing further. The limit of five seconds keeps a failure from hanging the test.
    Catcher<SC_WaitingNumber> notices;
    notices.then = [&](const SC_WaitingNumber&) {
        if (++handled > 1) return;
        auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(5);
        while (this->network.IsConnected() && std::chrono::steady_clock::now() < limit) std::this_thread::yield();
        EXPECT_FALSE(this->network.IsConnected());
    };
    this->network.BindHandler(notices);
    this->server.SendBytes(Flood());
    EXPECT_TRUE(this->Await([&] { return !this->windows.isLocked; }));
    // What was queued behind the first notice is dropped with the connection. Zero is allowed too,
    // as the cut may come before the first is handled.
    EXPECT_LE(handled, 1);
    this->ExpectToComeBack();
    EXPECT_THAT(std::exchange(this->logged, {}), testing::Contains(testing::HasSubstr("more arrives than")));
}

TEST_F(SocketLossTest, WhatStillWaitsOfAServerThatWasCutOffDoesNotEndTheNextConnection) {
    GoToLobby();
    scenes.scene = eCurrentSceneType::Login;
    scenes.onConnected = [](bool success) { Note(success ? "yes" : "no"); };
    SC_CharacterDeleteCheck first = Catch<SC_CharacterDeleteCheck>([&] {
        // The client has no frame until it is connected again, and the server has spoken.
        server.SendBytes(Flood());
        while (!server.world.sessions.empty()) server.Step();
        // The server has no session left at this point, so the old link is already cut, but no
        // client frame has dealt with that yet.
        network.DisconnectServer(true, false);
        network.ConnectServer(demo::DemoServer::Address, server.Port());
        while (server.world.sessions.empty()) server.Step();
        server.Notify(SC_CharacterDeleteCheck{.charId = 7});
        // Gives the network's thread time to take in the notice, so that it waits together with
        // what is left of the old connection.
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
    });
    EXPECT_EQ(first.charId, 7);
    // A single "yes" means that the leftovers neither failed the new connection nor made the
    // client connect again.
    EXPECT_EQ(Happened(), "yes");
}

TYPED_TEST(ConnectionLossTest, HalfAFrameDoesNotReachTheNextConnection) {
    this->GoToLobby();
    // Going by the nine that the log subtracts from a length, 4 ends within the header and 11 ends
    // two bytes into the body of four. If either rest were kept, the first bytes of the next
    // connection would be read as its tail and the sign-in would fail.
    for (size_t size : {4, 11}) {
        this->LockScreen();
        this->server.SendBytes(FrameOf(104, "\x08\x01\x18\x01").substr(0, size));
        this->LoseConnection();
        this->ExpectToComeBack();
    }
}

TYPED_TEST(ConnectionLossTest, UnknownAndLocalIdsArePassedOver) {
    this->GoToLobby();
    this->LockScreen();
    auto notice = this->template Catch<SC_BlockContentsNotify>([&] {
        // Each id comes once with a body and once without. Neither may end the connection or
        // release the lock.
        for (int id : {0, 1, 2, 3, 4, 60000}) this->server.SendBytes(FrameOf(id, "\xFF\xFF") + FrameOf(id));
        // Sent byte by byte, this frame has to be put together from pieces. As it comes last, its
        // arrival also shows that all frames before it were passed over.
        for (char byte : FrameOf(986, "\x0A\x02\x08\x0B")) this->server.SendBytes({byte});
    });
    EXPECT_EQ(notice.blockContentsList.at(0).contentsType, eContentsType::Trade);
    EXPECT_TRUE(this->network.IsConnected());
    EXPECT_TRUE(this->windows.isLocked);
}

TYPED_TEST(ConnectionLossTest, AServerThatNeverAnswersCountsAsLost) {
    this->GoToLobby();
    this->LockScreen();
    // Silence counts as a loss after about thirty seconds: at 29 the lock still stands, at 30.2
    // the popup is shown. The five seconds that follow a cut are not added.
    this->run.Run(29);
    EXPECT_TRUE(this->windows.isLocked);
    EXPECT_EQ(this->windows.Shown(), "");
    this->run.Run(1.2);
    EXPECT_EQ(this->windows.Shown(), AskedToReconnect);
    this->ExpectToComeBack();
}

TYPED_TEST(ConnectionLossTest, FailedConnectsAreTriedOnceASecondUntilOneSucceeds) {
    this->scenes.onConnected = [](bool success) { Note(success ? "yes" : "no"); };
    this->network.ConnectServer("no.address", this->server.Port());
    // Attempts fall at 0 and 1 seconds, hence two failures after 1.5.
    this->run.Run(1.5);
    EXPECT_EQ(Happened(), "no no");

    // Only the address is taken: the pause goes on. Nobody listens there.
    this->network.ConnectServer(demo::DemoServer::Address, 1);
    this->network.Send(CS_LeaveLobby());
    // From 1.5 to 2.5 seconds one attempt is due, at 2. Had ConnectServer tried at once, there
    // would be a second "no".
    this->run.Run(1);
    EXPECT_EQ(Happened(), "no");
    // IsConnected holds while attempts go on, although none has succeeded. The request sent
    // meanwhile must not lock the screen, since no answer can come.
    EXPECT_TRUE(this->network.IsConnected());
    EXPECT_FALSE(this->windows.isLocked);

    this->network.ConnectServer(demo::DemoServer::Address, this->server.Port());
    this->run.Run(8);
    EXPECT_EQ(Happened(), "yes");
    EXPECT_EQ(this->windows.Shown(), "");
    EXPECT_EQ(this->SignIn().result, Result::Success);
}

TYPED_TEST(ConnectionLossTest, DisconnectingCallsTheAttemptsOff) {
    this->scenes.onConnected = [](bool success) { Note(success ? "yes" : "no"); };
    // With 0.0 the attempt is called off before a frame has run, with 0.5 during the pause after
    // the first failure.
    for (double seconds : {0.0, 0.5}) {
        this->network.ConnectServer("no.address", 1);
        if (seconds > 0) this->run.Run(seconds);
        // Drops what the first attempt has noted, so that only news from after the disconnect
        // counts.
        Happened();
        this->network.DisconnectServer(true, false);
        EXPECT_FALSE(this->network.IsConnected());
        this->run.Run(3);
        EXPECT_EQ(Happened(), "");
    }

    // The result of the first is not taken for that of the second.
    this->network.ConnectServer("no.address", 1);
    this->network.DisconnectServer(false, false);
    this->network.ConnectServer(demo::DemoServer::Address, this->server.Port());
    this->run.Run(3);
    // A late failure of the first attempt would add a "no" here.
    EXPECT_EQ(Happened(), "yes");
}

TYPED_TEST(ConnectionLossTest, BurstsArriveWholeAndInOrderWhileOthersBind) {
    this->GoToLobby();
    Catcher<SC_CharacterDeleteCheck> answers;
    int64_t count = 0;
    // The count goes up before it is compared, so the ids must be 1, 2, 3 and so on. A lost,
    // doubled or swapped answer breaks the row.
    answers.then = [&](const SC_CharacterDeleteCheck& answer) { EXPECT_EQ(answer.charId, ++count); };
    this->network.BindHandler(answers);
    for (int64_t id = 1; id <= 2000; ++id) {
        this->network.Send(CS_CharacterDeleteCheck{id});
        // Binding and unbinding between the sends changes the set of handlers while answers to
        // earlier requests may be arriving.
        Catcher<SC_UserInfo> other;
        this->network.BindHandler(other);
        this->network.UnBindHandler(other);
    }
    EXPECT_TRUE(this->Await([&] { return count == 2000; }));
    // The program ends with frames under way.
    for (int i = 0; i < 2000; ++i) this->network.Send(CS_UserInfo());
}
