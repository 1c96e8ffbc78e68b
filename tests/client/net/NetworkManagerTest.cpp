/*
 * Checks how the client's connection, screen lock, packet handlers and popups act together, from
 * the first connect to the return to the login. Handlers and replaced hooks append words to one
 * shared note, which Happened() returns and clears, so a string such as "halt LoadLogin" states
 * the order of events as well. The tests cut or refuse the link through modules, send unasked
 * packets with server.Notify and let time pass with run. What is expected at a given second
 * follows from the delays: five seconds from a cut to its popup, thirty until silence counts as a
 * loss.
 */
#include "client/core/CoroutineManager.h"
#include "client/core/GameSteps.h"
#include "client/protocol/Account.h"
#include "engine/base/Encoding.h"
#include "engine/base/Random.h"
#include "tests/client/net/ServedWorld.h"

using namespace vanta;
using Result = ePacketCommonResult;
using SceneType = eCurrentSceneType;

namespace {

// Reports the first chat server as connected, and notes the two calls that the chat test waits
// for.
struct TestChat : GameChat {
    bool IsFirstChatServerConnected() override { return true; }
    Ticket GetTicket() override { return {.filter = 3, .token = Client::Account().VisitorKey(), .serverId = 1}; }
    void RetryConnect() override { Note("RetryConnect"); }
    void OnLost() override { Note("OnLost"); }
    void AddSystemMessage(std::string_view) override {}
    void AddNotifyMessage(std::string_view) override {}
};

// Takes the answer to a second sign-in.
struct SceneThatSignsIn : Catcher<SC_Login> {
    // Binds itself at once and turns each SC_Login into a call of OnAnswered, so it has to be
    // alive when the answer to a reconnect arrives.
    SceneThatSignsIn() {
        then = [](const SC_Login&) { NetworkManager::Instance().OnAnswered(); };
        NetworkManager::Instance().BindHandler(*this);
    }
};

class NetworkManagerTest : public ServedWorld<MemoryNetwork> {
protected:
    template <Packet T>
    void Notify(const T& notice) {
        // The tenth of a second lets the packet arrive and its handler run before the caller looks
        // at the result.
        server.Notify(notice);
        run.Run(0.1);
    }

    // Puts the id of each overheard frame into the same note as the client's own events, so that
    // the order between the two can be checked. The body is copied because the frame is just a
    // view, and the next frame overwrites it.
    void Overhear() {
        server.world.conditions.overhear = [this](std::string_view frame) {
            Note(Format("{0}", PacketHeader::Read(frame).id));
            lastBody = frame.substr(PacketHeader::HEADER_SIZE);
        };
    }

    std::string lastBody;
};

}

TEST_F(NetworkManagerTest, TheScreenIsLockedFromARequestToItsAnswer) {
    // Nothing is connected yet, so the request takes no lock: no answer could ever release it.
    network.Send(CS_LeaveLobby());
    EXPECT_EQ(network.LockPacketCount(), 0);

    GoToLobby();
    Catcher<SC_Select_Character> catcher;
    network.BindHandler(catcher);
    network.Send(CS_Select_Character{1});
    // The first step shows the lock, and the second brings the answer that releases it.
    run.Step();
    EXPECT_TRUE(windows.isLocked);
    run.Step();
    EXPECT_FALSE(windows.isLocked);

    // Whoever asked is gone by the time of the answer.
    network.Send(CS_Select_Character{1});
    network.UnBindHandler(catcher);
    // The lock goes with the arrival of the answer and not with its handler. Otherwise a window
    // that closes early would leave the screen locked.
    run.Run(0.1);
    EXPECT_FALSE(windows.isLocked);
}

TEST_F(NetworkManagerTest, AnUnaskedUnlockDoesNotCancelTheNextLock) {
    GoToLobby();
    Ignore({ePacketId::CS_LeaveLobby});
    Catcher<SC_WaitingNumber> catcher;
    // The request is sent while a packet that nobody asked for is being handled. An unlock done
    // for that packet after its handler, or saved up for later, would take the new lock away. As
    // the server ignores the request, nothing else can release it either.
    catcher.then = [&](auto&) { network.Send(CS_LeaveLobby()); };
    network.BindHandler(catcher);
    Notify(SC_WaitingNumber{3});
    EXPECT_TRUE(windows.isLocked);
}

TEST_F(NetworkManagerTest, ATimeOutRunsOnceAndOnlyWithoutAnAnswer) {
    GoToLobby();
    Catcher<SC_Select_Character> catcher;
    network.BindHandler(catcher);
    // Each is another request.
    auto ask = [id = int64_t{1}]() mutable {
        // An equal request that still waits for its reply would be held back, hence the growing
        // id. After five seconds without an answer "late" is noted.
        return CoroutineManager::WaitForLockPacket(CS_Select_Character{id++}, 5, Noting("late"));
    };
    ask();
    // Runs past the five seconds, to show that the answer has cancelled the time-out.
    run.Run(6);
    EXPECT_EQ(Happened(), "");

    Ignore({ePacketId::CS_Select_Character});
    ask();
    run.Run(4.9);
    EXPECT_TRUE(windows.isLocked);
    run.Run(60);
    EXPECT_EQ(Happened(), "late");
    EXPECT_FALSE(windows.isLocked);
    // More than a minute of silence has not ended the connection, because the time-out settled the
    // request long before the thirty seconds.
    EXPECT_TRUE(network.IsConnected());

    ask();
    ask();
    run.Run(5.2);
    EXPECT_EQ(Happened(), "late late");
    EXPECT_FALSE(windows.isLocked) << "each has released its own lock";

    // Its window has gone.
    ask()->Dispose();
    // Disposing of the wait takes the callback away but not the end of the lock, or the screen
    // would stay locked after the window has closed.
    run.Run(6);
    EXPECT_EQ(Happened(), "");
    EXPECT_FALSE(windows.isLocked);

    // The lock goes with the connection; the window still has to hear that nothing will come.
    ask();
    LoseConnection();
    run.Run(0.1);
    EXPECT_FALSE(windows.isLocked);
    run.Run(5);
    EXPECT_EQ(Happened(), "late");
}

TEST_F(NetworkManagerTest, TheFirstToBindKeepsAnIdAndAnyoneUnbindsIt) {
    Connect();
    // Held by pointer so that it can be destroyed in the middle of the test, while it is bound.
    auto first = std::make_unique<Catcher<SC_CancelWaiting>>();
    Catcher<SC_CancelWaiting> second;
    first->then = [](auto&) { Note("first"); };
    second.then = [](auto&) { Note("second"); };
    auto heard = [&] {
        Notify(SC_CancelWaiting());
        return Happened();
    };
    network.BindHandler(*first);
    // This second binding is ignored without an error, and it does not wait for the id to become
    // free either.
    network.BindHandler(second);
    EXPECT_EQ(heard(), "first");
    // Unbinding goes by the packet id and not by who holds it, so an object that was never bound
    // here silences the first.
    network.UnBindHandler(second);
    EXPECT_EQ(heard(), "");

    network.BindHandler(*first);
    // Destruction unbinds too. The id is free afterwards, and the second can now take it.
    first.reset();
    EXPECT_EQ(heard(), "");
    network.BindHandler(second);
    EXPECT_EQ(heard(), "second");
}

TEST_F(NetworkManagerTest, AFailingHandlerLeavesTheRestForTheNextFrame) {
    Connect();
    Catcher<SC_WaitingNumber> catcher;
    catcher.then = [&](const SC_WaitingNumber& packet) {
        Note(std::to_string(packet.waitingNumber));
        if (packet.waitingNumber == 2) throw std::runtime_error("broken");
        if (packet.waitingNumber == 3) network.UnBindHandler(catcher);
    };
    network.BindHandler(catcher);
    // All four wait for the same frame. The throw at 2 ends that frame's handling after "1 2", and
    // the packet is not handled again. The next frame goes on with 3, whose handler unbinds
    // itself, so 4 finds nobody.
    for (int number : {1, 2, 3, 4}) server.Notify(SC_WaitingNumber{number});
    run.Step();
    EXPECT_EQ(Happened(), "1 2");
    run.Step();
    EXPECT_EQ(Happened(), "3");
    EXPECT_THAT(logged, testing::ElementsAre("broken"));
}

TEST_F(NetworkManagerTest, InTheLoginSceneThePlayerMayRetryOrQuit) {
    const std::string asked = "Connection Error|Data_ReAccess_Confirm|Data_Popup_Button_ReStart|Data_Popup_Button_End";
    Connect();
    network.DisconnectServer(false, true);
    run.Step();
    EXPECT_EQ(windows.Shown(), asked);

    // A connection that is gone again before the next frame is a loss like any other.
    scenes.onConnected = [&](bool) { modules.Cut(); };
    // The retry succeeds and is cut at once by onConnected. Five seconds later the same question
    // must be back, not silence.
    windows.Press();
    run.Run(5.2);
    EXPECT_EQ(windows.Shown(), asked);
    windows.Press(&PopupYesNoParam::onNo);
    EXPECT_TRUE(device.wantsQuit);
}

TEST_F(NetworkManagerTest, WhileAReconnectFailsThePlayerSeesItCanGiveUpAndIsAskedAgain) {
    const std::string asked = "Data_Connect_Off|Data_ReAccess_Confirm|Data_Popup_Button_Ok";
    const std::string askedInLogin =
        "Connection Error|Data_ReAccess_Confirm|Data_Popup_Button_ReStart|Data_Popup_Button_End";
    const std::string connecting = "Data_Connect_Off|Data_TitleStep_ServerAccess|Data_Popup_Button_Cancle";
    // The course is the same in the three scenes, but in the login the question has a button to
    // quit, and giving up leads back to that question instead of loading the login.
    for (SceneType scene : {SceneType::Login, SceneType::Lobby, SceneType::Zone}) {
        SCOPED_TRACE(Format("{0}", scene));
        const std::string& question = scene == SceneType::Login ? askedInLogin : asked;
        scenes.scene = SceneType::Login;
        scene == SceneType::Login ? Connect() : scene == SceneType::Lobby ? GoToLobby() : GoToZone();
        modules.refusesConnects = true;
        LoseConnection();
        run.Run(5.2);
        // Two rounds show that the question returns whenever the attempts have run out: a press,
        // the popup with the cancel button by 1.2 seconds, and the question again within the next
        // twenty.
        for (int attempt = 0; attempt < 2; ++attempt) {
            EXPECT_EQ(windows.Shown(), question);
            windows.Press();
            run.Run(1.2);
            EXPECT_EQ(windows.Shown(), connecting);
            run.Run(20);
        }

        windows.Press();
        run.Run(2);
        modules.refusesConnects = false;
        // Lives until the end of the pass, where its destruction frees SC_Login for the next one.
        SceneThatSignsIn awaiting;
        run.Run(2);
        EXPECT_EQ(windows.Shown(), "");
        EXPECT_TRUE(network.IsConnected());

        modules.refusesConnects = true;
        LoseConnection();
        run.Run(5.2);
        windows.Press();
        run.Run(2);
        // Drops earlier notes, so that what follows can come from giving up alone.
        Happened();
        // Two seconds after the retry the popup on screen is the one with the cancel button, so
        // this press gives up.
        windows.Press();
        EXPECT_FALSE(network.IsConnected());
        EXPECT_EQ(Happened(), scene == SceneType::Login ? "" : "LoadLogin");
        EXPECT_EQ(windows.Shown(), scene == SceneType::Login ? askedInLogin : "");
        modules.refusesConnects = false;
        // LoadLogin is merely noted in this test, so the arrival in the login has to be reported
        // by hand before the next pass.
        network.OnLoadLogin();
    }
}

TEST_F(NetworkManagerTest, WhoIsDeadWhenTheConnectionGoesReturnsToTheLogin) {
    const HaltZone::Replaced halt(HaltZone::Player, Noting("halt"));
    GoToZone();
    player.isDead = true;
    LoseConnection();
    run.Run(5.1);
    // A dead player gets another text than the usual question, and the press leads to the login
    // instead of a reconnect.
    EXPECT_EQ(windows.Shown(), "Data_Connect_Off|Data_Connect_Off_ReAccess|Data_Popup_Button_Ok");
    windows.Press();
    run.Run(20);
    // The player is halted before the scene is loaded, and in twenty seconds neither happens
    // twice.
    EXPECT_EQ(Happened(), "halt LoadLogin");
    EXPECT_EQ(windows.Shown(), "");
}

TEST_F(NetworkManagerTest, ConnectingWhileASceneLoadsLeadsToTheLoginByOnePopup) {
    scenes.isLoading = true;
    modules.refusesConnects = true;
    network.ConnectServer(demo::DemoServer::Address, server.Port());
    // Ten seconds have room for several refused attempts and for the popup of a loss. Still a
    // single popup may appear, and it offers the login instead of another try.
    run.Run(10);
    EXPECT_EQ(windows.Shown(), "Data_Connect_Off|Data_LoginBack|Data_Popup_Button_Ok");
    windows.Press();
    EXPECT_EQ(Happened(), "LoadLogin");
    EXPECT_FALSE(network.IsConnected());
}

TEST_F(NetworkManagerTest, WhateverGoesWrongInWhicheverOrderThePlayerGetsBack) {
    GoToLobby();
    SceneThatSignsIn awaiting;
    Catcher<SC_Select_Character> answers;
    network.BindHandler(answers);
    // All but giving up.
    auto press = [&] {
        // The cancel button is left alone because it would lead to the login, and the rounds could
        // then no longer show a recovery.
        if (!windows.popups.empty() && windows.popups.back().yes != "Data_Popup_Button_Cancle") windows.Press();
    };
    // The fixed seed makes the row of events the same in each run, so a round that fails can be
    // repeated.
    Random random(1);
    const std::function<void()> events[] = {
        [&] { modules.Cut(); },
        [&] { modules.refusesConnects = !modules.refusesConnects; },
        [&] { modules.delay = random.Between(0.0f, 2.0f); },
        [&] { server.SendBytes(FrameOf(110, "\x12\x7F").substr(0, random.Between(1, 12))); },
        [&] { Ignore({ePacketId::CS_Select_Character}); },
        [&] { network.Send(CS_Select_Character()); },
        [&] { network.SendPacketWithTimeoutDelegate(CS_Select_Character(), nullptr, 1); },
        [&] { run.Run(random.Between(0.0f, 6.0f)); },
        [&] { run.Step(); },
        press,
    };
    // What one round leaves behind, such as an open popup, a lock or half a frame, is carried into
    // the next until the recovery below has cleared it.
    for (int round = 0; round < 100; ++round) {
        for (int i = 0; i < 20; ++i) events[random.Below(std::size(events))]();
        ASSERT_LE(windows.popups.size(), 1) << round;

        // From here on nothing hinders the client: connects are accepted without delay and no
        // request is ignored. It has to recover by its own means, with at most one press in each
        // attempt.
        modules.refusesConnects = false;
        modules.delay = 0;
        Ignore({});
        // Half a frame may make a whole one with the first answer; then only the second request finds the damage.
        for (int attempt = 0; attempt < 3; ++attempt) {
            // Cleared each time, so that the check below needs an answer to the last request and
            // an earlier one does not count.
            answers.last.reset();
            network.Send(CS_Select_Character());
            // Outlasts the thirty seconds until silence counts as a loss and the five until a cut
            // is told, even if one follows the other.
            run.Run(36);
            press();
            run.Run(2);
        }
        ASSERT_TRUE(answers.last && !windows.isLocked && windows.popups.empty()) << round;
    }
}

TEST_F(NetworkManagerTest, KicksTellWhyAndAreNotTakenForALoss) {
    auto other = static_cast<eUserKickType>(9);
    struct Case {
        SC_UserKick kick;
        const char* shown;
        bool quits = false;
    };
    // The fourth case has both a message and a time-out and shows the message, so the message goes
    // first, then the time-out, then the general text. The default kick is the one that quits.
    const Case cases[] = {
        {{}, "UI_Btn_Notice_Title|UI_UserKickOut|UI_Common_Confirm", true},
        {{.userKickType = eUserKickType::UserKickByNotPlaying},
         "UI_Btn_Notice_Title|UI_AutoShutDown_Desc|UI_Common_Confirm"},
        {{.userKickType = other, .userLogoutType = eUserLogoutType::TimeOut},
         "UI_AutoShutDown_Title|UI_AutoShutDown_Desc|UI_Common_Button_1"},
        {{.notifyMessage = "Elsewhere", .userKickType = other, .userLogoutType = eUserLogoutType::TimeOut},
         "Data_Connect_Off|Elsewhere|Data_Popup_Button_Ok"},
        {{.userKickType = other}, "Data_Connect_Off|Data_Connect_Off_ReAccess|Data_Popup_Button_Ok"},
    };
    for (const Case& c : cases) {
        scenes.scene = SceneType::Login;
        GoToLobby();
        Notify(c.kick);
        EXPECT_FALSE(network.IsConnected());
        // Ten seconds are more than the five after which a loss opens its own popup. The reason
        // for the kick must still be what is shown.
        run.Run(10);
        EXPECT_EQ(windows.Shown(), c.shown);
        windows.Press();
        // The exchange resets the flag, so that a quit in one case is not counted for the next.
        EXPECT_EQ(std::exchange(device.wantsQuit, false), c.quits);
        EXPECT_EQ(Happened(), c.quits ? "" : "LoadLogin");
        network.OnLoadLogin();
    }

    Connect();
    // The same kick ended the connection in the lobby, but after a mere connect it leaves the
    // connection open.
    Notify(cases[1].kick);
    EXPECT_TRUE(network.IsConnected());
}

TEST_F(NetworkManagerTest, LeavingAZoneLeadsToTheNextOneOrToTheLobby) {
    const ReturnToLobby::Replaced attackInfo(ReturnToLobby::AttackInfo, Noting("return"));
    const LeaveGame::Replaced leave(LeaveGame::Party, Noting("leave"));
    const ClearZone::Replaced clear(ClearZone::Player, [](eZoneChangeType type) { Note(Format("clear:{0}", type)); });
    GoToZone();
    Overhear();
    Notify(SC_ZoneLeave{Result::FailedZoneEnter, eZoneChangeType::GotoLobby});
    Notify(SC_ZoneEnter{Result::FailedZoneEnter});
    Notify(SC_ZoneEnterSub{Result::Success});
    Notify(SC_ZoneEnterSub{Result::NotFoundZone});
    // One of the four answers leaves a note. The failed leave and the failed enter change nothing,
    // and a success has nothing to tell.
    EXPECT_EQ(Happened(), "toast:NotFoundZone");

    network.Send(CS_ZoneLeave{eZoneChangeType::Resurrection});
    run.Run(0.2);
    // The answer to the leave makes the client go on by itself: the old zone is cleared before the
    // next one is asked for, and loading comes last.
    EXPECT_EQ(Happened(), "CS_ZoneLeave clear:Resurrection CS_ZoneEnter LoadZone");
    // The enter request names ZoneMove although the leave named Resurrection, so the type is not
    // passed on.
    EXPECT_EQ(DataProtoModel::Read<CS_ZoneEnter>(lastBody).zoneChangeType, eZoneChangeType::ZoneMove);
    Notify(SC_ZoneLeave{Result::Success, eZoneChangeType::GotoLobby});
    EXPECT_EQ(Happened(), "return LoadLobby leave clear:GotoLobby");
    Notify(SC_ZoneLeave{Result::Success, eZoneChangeType::Logout});
    // A logout loads the lobby as well, but the AttackInfo hook runs on GotoLobby and not here.
    EXPECT_EQ(Happened(), "LoadLobby leave clear:Logout");
}

TEST_F(NetworkManagerTest, TheChatSignsInByItsKeyAndIsAskedForAgainWhenLost) {
    GameChat::Replaced<TestChat> chat;
    GoToZone();
    std::string key = Ask<SC_GetChattingServerInfo>(CS_GetChattingServerInfo()).sessionKey;
    Catcher<SC_LoginChattingServer> login;
    network.BindChatHander(login);
    // Starts after the key has been fetched, so that the request for it is not among the notes.
    Overhear();
    network.ConnectChatServer(key);
    run.Run(0.5);
    // The test sends no sign-in: the client does it by itself once the chat link stands, with the
    // key it was given.
    EXPECT_EQ(Happened(), "CS_LoginChattingServer");
    EXPECT_EQ(DataProtoModel::Read<CS_LoginChattingServer>(lastBody).sessionKey, key);
    EXPECT_EQ(login.last.value().result, Result::Success);

    Catcher<SC_ChattingReport> report;
    // The 3 is read from the request and not from the reply, which shows that answers on the chat
    // link are matched to their requests too.
    report.then = [&](auto&) { Note(std::to_string(network.Answered<CS_ChattingReport>().value().reportChatIdx)); };
    network.BindChatHander(report);
    network.SendChattingPacket(CS_ChattingReport{.reportChatIdx = 3});
    run.Run(0.2);
    EXPECT_EQ(Happened(), "CS_ChattingReport 3");

    Ignore({ePacketId::CS_LeaveLobby});
    network.Send(CS_LeaveLobby());
    server.Disconnect(eClientSessionType::chat);
    // Twenty seconds stay below the thirty after which the ignored request would lose the game
    // connection. The chat's loss must not touch the lock that belongs to that connection.
    run.Run(20);
    EXPECT_EQ(Happened(), "CS_LeaveLobby OnLost");
    EXPECT_TRUE(windows.isLocked);
    // Settles the request that is still waiting, as the next minute would otherwise count as
    // silence of the game server.
    Catch<SC_LeaveLobby>([&] { server.Notify(SC_LeaveLobby()); });

    // Separate losses add up.
    network.ConnectChatServer(key);
    run.Run(60);
    server.Disconnect(eClientSessionType::chat);
    run.Run(9);
    EXPECT_EQ(Happened(), "CS_LoginChattingServer OnLost");
    // The first loss led to no retry within twenty seconds. After the second it comes between nine
    // and ten, although a minute with a good link lay between them.
    run.Run(1);
    EXPECT_EQ(Happened(), "RetryConnect");
}

TEST_F(NetworkManagerTest, ChatKeysWithoutAnAddressConnectNothing) {
    std::string port = std::to_string(server.ChatPort());
    // In turn these are no base64, no comma after the port, no address, a comma before the colon,
    // a port that is no number, and port zero.
    const std::string keys[] = {
        "not base64!",           ToBase64("127.0.0.1:" + port),  ToBase64(":" + port + ",secret"),
        ToBase64("a,b:" + port), ToBase64("127.0.0.1:x,secret"), ToBase64("127.0.0.1:0,")};
    for (const std::string& key : keys) {
        network.ConnectChatServer(key);
        run.Run(0.2);
        EXPECT_FALSE(network.IsChatConnected()) << key;
    }
    // One line is logged for each key, and it must not repeat what stands behind the comma.
    EXPECT_EQ(logged.size(), std::size(keys));
    EXPECT_THAT(logged, testing::Each(testing::Not(testing::HasSubstr("secret"))));
}

TEST_F(NetworkManagerTest, TheServerHearsOfPausesButNotOfThoseForAPromotion) {
    Connect();
    Overhear();
    Client& client = Client::Instance();
    auto pause = [&](bool paused) {
        FrameLoop::Pause(paused);
        run.Run(0.1);
        return Happened();
    };
    EXPECT_EQ(pause(true), "CS_BackgroundApp");
    client.IsOpenEventPromotion = true;
    client.CheckBackgroundByPromotion();
    client.CheckBackgroundByPromotion();
    // With the promotion open, the two calls and another pause together send one CS_ForegroundApp
    // and no second CS_BackgroundApp.
    EXPECT_EQ(pause(true), "CS_ForegroundApp");
    EXPECT_FALSE(client.IsBackgroundMode());
    EXPECT_EQ(pause(false), "CS_ForegroundApp");
}

TEST_F(NetworkManagerTest, WithoutAConnectionASecondSignInOffersOnlyToQuit) {
    // There is no connection to sign in on, so the popup has a single button, and that one quits.
    PermissionManager::Instance().OnReConnectLoginNetwork(true);
    EXPECT_EQ(windows.Shown(), "Data_Popup_Title_CommonError|SystemMessage_Network_Error|Data_Popup_Button_Ok");
    windows.Press();
    EXPECT_TRUE(device.wantsQuit);
}

TEST_F(NetworkManagerTest, DesktopGraphicsGiveAnEmulatorAway) {
    auto isEmulator = [&](const char* graphics, int largestTexture) {
        // Destroys the old instance, so that the next call of Instance() makes a new one and
        // judges the device afresh.
        PermissionManager::Instance().Object().Destroy();
        device.graphicsName = graphics;
        device.largestTexture = largestTexture;
        return PermissionManager::Instance().IsEmulator();
    };
    EXPECT_FALSE(isEmulator("Phone 640", 32000));
    // Either sign is enough: a largest texture of 32768, one more than is passed above under the
    // same name, or a telling name with a small texture.
    EXPECT_TRUE(isEmulator("Phone 640", 32768));
    EXPECT_TRUE(isEmulator("GL (Emulated)", 4096));
    // Pairs of upper-case hex digits joined by hyphens. The trailing question mark lets an empty
    // address pass as well.
    EXPECT_THAT(PermissionManager::GetMacAddress(), testing::MatchesRegex("([0-9A-F]{2}(-[0-9A-F]{2})*)?"));
}
