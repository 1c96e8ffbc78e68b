// From the SDK's start to the door of the lobby.

#include <gmock/gmock.h>

#include "client/core/Client.h"
#include "client/core/util/DevicePrefs.h"
#include "client/net/NetworkManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/protocol/EventTracking.h"
#include "client/startup/login/LoginManager.h"
#include "client/startup/login/UITOS.h"
#include "engine/base/Answers.h"
#include "engine/content/ContentFaults.h"
#include "tests/client/startup/StartWorld.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;

// Follows the client from the SDK's first call to the login window and the door of the lobby, with
// the SDK and the game server both under the test's control. servers->sdk.Script() decides what an
// SDK method answers, and showPage can keep the answering callback back, so that a test chooses
// its moment. Conditions() sets the game server's silence, queue and maintenance. Several tests
// recognise a change of account by Client::Account().UID(), which then goes up by one.
class SignInTest : public StartWorld {
protected:
    // Format turns doubled braces into single ones, so code -1200055 becomes
    // {"answers":[{"resultAPI":{"errorCode":-5,"code":-1200055}}]}. The popup later shows both
    // numbers, the code first: "(QX-1200055--5)". A code of 0 still fails, because errorCode stays
    // -5.
    void SdkFails(std::string_view method, int code) {
        servers->sdk.Script(
            method, Json::Parse(Format(R"({{"answers":[{{"resultAPI":{{"errorCode":-5,"code":{0}}}}}]}})", code)));
    }
    // Puts back the method's regular script from the demo data in place of what SdkFails set. The
    // failure lasts until then, so a test repairs the method before it presses the button that
    // tries again.
    void SdkWorks(std::string_view method) {
        servers->sdk.Script(method, Json::Parse(*Files::Read("demo/data/sdk.json"))[method]);
    }
    // Its answers wait here.
    std::vector<std::function<void()>> signOuts;
    void SdkSignsOutSlowly() {
        // No guest, who would be asked.
        servers->sdk.Script("AuthV4.signIn", Json::Parse(R"({"answers":[{"playerInfo":{"playerId":"$guest",
            "playerToken":"demo","providerInfoData":[{"providerType":3,"providerUserId":"google-1"}]}}]})"));
        servers->sdk.Script("AuthV4.signOut",
                            Json::Parse(R"({"page":"sign-out","set":{"isSignedIn":false},"answers":[{}]})"));
        // Nothing is answered here: the callback is kept in signOuts, and the client waits until
        // the test calls it. Two sign-outs leave two callbacks, in the order of their requests.
        servers->sdk.showPage = [this](const auto&, std::function<void()> answer) {
            signOuts.push_back(std::move(answer));
        };
    }
    // The SDK answers in the frame in which this reply arrives, but before it is handled.
    template <Packet T>
    void ExpectSignOutToOvertake(const T& reply) {
        servers->game.Notify(reply);
        servers->game.Flush();
        Subscription together = FrameLoop::At(Phase::Answers).Subscribe([this] {
            // The subscription runs in each frame while it lives, so the list is swapped for an
            // empty one before the callbacks run, and each of them is called once. Deliver() then
            // hands their answers on within the same phase. UID 2 at the end shows that the
            // sign-out won over the reply.
            for (const auto& answer : std::exchange(signOuts, {})) answer();
            Answers::Deliver();
        });
        Me().Wait(1);
        Me().AwaitLogin();
        EXPECT_EQ(Client::Account().UID(), 2);
    }
    void SelectWhileTheSdkSignsOut() {
        SdkSignsOutSlowly();
        Start();
        Me().AwaitLogin();
        Me().Push("btn_accountchange");
        // After four seconds of an unanswered sign-out the login can be used again, so the old
        // account goes on to the lobby while the callback still waits in signOuts.
        Me().Wait(4);
        Me().Push("btn_lobby");
        Me().Create(eCharacterClass::Knight, "Ada");
    }
};

TEST_F(SignInTest, TheLoginWindowShowsItsTextsBeforeAndAfterTheDownload) {
    Start();
    // The gateway may take its time.
    Me().Await("a sign", [&] { return TextOf("txt_description") == "준비하는 중..."; }, 1);
    EXPECT_FALSE(Me().Sees("obj_gamerating"));
    Me().Await("obj_gamerating");
    EXPECT_EQ(SceneObject::FindActive("obj_gamerating")->FindAll<Label>().at(1)->Text(), "12세 이용가");
    Me().AwaitLogin();
    EXPECT_EQ(SceneObject::FindActive("btn_lobby")->FindAll<Label>().at(0)->Text(), "게임 시작");
}

TEST_F(SignInTest, EachFailureOfTheSdkIsToldAndTriedAgain) {
    // The three failures are set together but show one after another, in the order setup,
    // maintenance, sign-in, because each popup stops the way until its method is repaired and the
    // button pressed. Escape at the second is no answer: the popup has to be there again.
    SdkFails("AuthV4.setup", 0);
    SdkFails("AuthV4.checkMaintenance", -1200055);
    SdkFails("AuthV4.signIn", -1200104);
    Start();
    AwaitText("플랫폼을 초기화하지");
    SdkWorks("AuthV4.setup");
    Me().Push("btn_ok");

    AwaitText("(QX-1200055--5)");
    Me().Wait(0.2);
    Me().Hit(Key::Escape);
    Me().Wait(0.5);
    AwaitText("(QX-1200055--5)");
    SdkWorks("AuthV4.checkMaintenance");
    Me().Push("btn_yes");

    AwaitText("UI_OrrinLoginError_AuthV4ProviderLoginCancel");
    SdkWorks("AuthV4.signIn");
    Me().Push("btn_ok");
    Me().AwaitLogin();
}

TEST_F(SignInTest, AMaintenanceCheckThatFailsBeforePopupsWorkWaitsForThem) {
    SdkFails("AuthV4.checkMaintenance", -1200056);
    Start();
    AwaitText("(QX-1200056--5)");
    EXPECT_TRUE(Me().Sees("btn_yes"));
    Me().Wait(5);
    EXPECT_FALSE(NetworkManager::Instance().IsConnected());
}

TEST_F(SignInTest, AMaintenanceCheckThatFailsWhileTheTextsLoadAnewHasItsText) {
    Start();
    Me().AwaitLogin();
    std::function<void()> answer;
    servers->sdk.Script("AuthV4.checkMaintenance",
                        Json::Parse(R"({"page":"","answers":[{"resultAPI":{"errorCode":-5,"code":-1200056}}]})"));
    servers->sdk.showPage = [&](const auto&, std::function<void()> close) { answer = std::move(close); };
    game->content.Faults().Hold("Data/Localization/");
    SceneLoader::Instance().LoadLogin();
    // The answer is given exactly while the texts are gone, and the hold is released only after
    // the popup has been checked. Its sentence therefore cannot have come from the held files.
    Me().Await("the loss of the texts", [] { return !L10NTextManager::Instance().Find("Data_TitleStep_Start"); });
    answer();
    AwaitText("네트워크 상태를 확인해 주세요.(QX-1200056--5)");
    game->content.Faults().LetGo();
}

TEST_F(SignInTest, AMaintenanceCheckThatFailsInALaterLoginSceneIsOfferedAgainToo) {
    Start();
    Me().AwaitLogin();
    SdkFails("AuthV4.checkMaintenance", -1200056);
    SceneLoader::Instance().LoadLogin();
    AwaitText("(QX-1200056--5)");
    SdkWorks("AuthV4.checkMaintenance");
    Me().Push("btn_yes");
    Me().AwaitLogin();
}

TEST_F(SignInTest, WithoutAServerItTriesOnAndUnderMaintenanceItQuits) {
    servers->network.refusesConnects = true;
    Conditions().isUnderMaintenance = true;
    Start();
    AwaitText("Data_TitleStep_ServerLoginReStart");
    // Nobody presses a button between the two texts, so the client must have tried again by
    // itself. The hang-up that follows must bring no reconnect question, because under maintenance
    // btn_yes has to quit.
    servers->network.refusesConnects = false;
    AwaitText("Data_Server_Check_Desc");
    servers->game.Disconnect();
    Me().Wait(6);
    EXPECT_FALSE(ShowsText("Data_ReAccess_Confirm"));
    Me().Push("btn_yes");
    EXPECT_TRUE(game->device.wantsQuit);
    Logged();

    Start();
    AwaitText("Data_Server_Check_Desc");
    Me().Wait(0.2);
    Me().Hit(Key::Escape);
    Me().Wait(0.2);
    EXPECT_TRUE(game->device.wantsQuit);
}

TEST_F(SignInTest, TheServerThatWasJoinedIsChosenAgainWhileItHasItsName) {
    Start();
    Me().AwaitLogin();
    EXPECT_EQ(TextOf("txt_lastservername"), "Dawn");
    Me().Push("btn_severlist");
    Me().Push("toggleTab1");
    Me().ChooseCard("obj_servercontent", 1);
    EXPECT_TRUE(Me().Sees("obj_serveridle"));
    Me().Push("btn_lobby");
    Me().Create(eCharacterClass::Cleric, "Mira");

    // The servers have ended too.
    StartServers();
    Start();
    Me().AwaitLogin();
    EXPECT_EQ(TextOf("txt_lastservername"), "Dusk");
    Me().Push("btn_mysever");
    EXPECT_EQ(TextOf("txt_charactername") + TextOf("txt_servername") + TextOf("txt_lastdate"), "MiraDusk2024. 1. 1");

    // The stored name no longer matches a server, so the choice falls back to "Dawn", the one also
    // shown at the first start, and not to "Dusk", which was joined last.
    DevicePrefs::SetString("ServerName", "Renamed");
    Start();
    Me().AwaitLogin();
    EXPECT_EQ(TextOf("txt_lastservername"), "Dawn");
}

TEST_F(SignInTest, AQueueCanBeLeftOrWaitedOut) {
    Conditions().queueLength = 12;
    EnterLobby();
    AwaitText("12");
    Me().Push("btn_waitingcancel");
    EXPECT_FALSE(Me().Sees("btn_waitingcancel"));
    Me().Push("btn_lobby");
    // Changed while the player already waits, so the rank shown has to follow from 12 to 3. The
    // minute after it also shows that a long queue is not taken for a silent server.
    Conditions().queueLength = 3;
    Me().Wait(60);
    EXPECT_EQ(TextOf("txt_serverwaitingrank"), "대기 순번 3번");
    Conditions().queueLength = 0;
    Me().AwaitCreation();
    EXPECT_FALSE(Me().Sees("btn_waitingcancel"));

    // Whoever comes back after a lost connection has waited already.
    Conditions().queueLength = 3;
    // Called to empty the record, so that the count below covers the reconnect alone. One
    // CS_UserInfo although the queue is 3 long means that the returning player was let past it.
    TakeSent<CS_UserInfo>();
    servers->game.Disconnect();
    AwaitText("Data_ReAccess_Confirm");
    Me().Push("btn_yes");
    Me().Wait(2);
    EXPECT_EQ(TakeSent<CS_UserInfo>().size(), 1u);
}

TEST_F(SignInTest, AGuestChangesTheAccountByTypingAndGetsItsOptions) {
    Start();
    Me().AwaitLogin();
    VantaOptions::control.AutoAttack = false;
    VantaOptions::control.Apply();
    // The key begins with the UID, here 1. Account 2 therefore has to get a value of its own for
    // AutoAttack, true, and not the false stored for account 1.
    EXPECT_TRUE(DevicePrefs::HasKey("1_Setting_ControlOptions_AutoAttack"));

    Me().Push("btn_accountchange");
    Me().Write("InputField", "아니요");
    Me().Push("btn_yes");
    AwaitText("UI_DeleteCharacter_Text_Fail");
    Me().Push("btn_yes");
    EXPECT_EQ(Client::Account().UID(), 1);

    Me().Push("btn_accountchange");
    Me().Write("InputField", "동의 합니다");
    Me().Push("btn_yes");
    Me().AwaitLogin();
    EXPECT_EQ(Client::Account().UID(), 2);
    EXPECT_TRUE(VantaOptions::control.AutoAttack);
}

TEST_F(SignInTest, AnAccountThatIsBeingChangedIsLeftOnceAndDoesNotPlay) {
    SdkSignsOutSlowly();
    Start();
    Me().AwaitLogin();
    Me().Push("btn_accountchange");
    Me().Push("btn_accountchange");
    Me().Push("btn_lobby");
    Me().Wait(1);
    ASSERT_TRUE(Me().Sees("btn_lobby"));
    for (const auto& answer : signOuts) answer();
    Me().Wait(1);
    Me().AwaitLogin();
    EXPECT_EQ(Client::Account().UID(), 2);
}

TEST_F(SignInTest, ASignOutThatTakesLongerThanThePlayersPatienceStillLeadsToTheLogin) {
    // How long after the tap on btn_lobby the first sign-out is answered, from 0.02 seconds, when
    // joining has hardly begun, to 5 seconds.
    for (float playedFor : {0.02f, 0.3f, 0.6f, 1.0f, 5.0f}) {
        SCOPED_TRACE(playedFor);
        SdkSignsOutSlowly();
        Start();
        Me().AwaitLogin();
        int64_t former = Client::Account().UID();
        // Of two answers one is late even for that.
        for (int i = 0; i < 2; ++i) {
            // Four seconds are enough for the button to work again, so two sign-outs are open, as
            // at(0) and at(1) need. The first answer leads to the login; the second comes after
            // that and must change nothing, so the UID is former + 1 and not former + 2.
            Me().Push("btn_accountchange");
            Me().Wait(4);
        }
        Me().Tap("btn_lobby");
        Me().Wait(playedFor);
        signOuts.at(0)();
        Me().Wait(3);
        Me().AwaitLogin();
        signOuts.at(1)();
        Me().Wait(3);
        Me().Push("btn_lobby");
        Me().AwaitCreation();
        EXPECT_EQ(Client::Account().UID(), former + 1);
        signOuts.clear();
        StartServers();
    }
}

TEST_F(SignInTest, WhoseJoiningIsAnsweredTogetherWithTheSignOutSignsInAgain) {
    SdkSignsOutSlowly();
    Start();
    Me().AwaitLogin();
    Me().Push("btn_accountchange");
    Me().Wait(4);
    Conditions().ignored = {ePacketId::CS_Select_ServerGroup};
    Me().Push("btn_lobby");
    ExpectSignOutToOvertake(SC_Select_ServerGroup{Result::Success, 1});
}

TEST_F(SignInTest, WhoseEntryIsAnsweredTogetherWithTheSignOutSignsInAgain) {
    SelectWhileTheSdkSignsOut();
    Conditions().ignored = {ePacketId::CS_ZoneEnter};
    Me().Push("btnJoin");
    ExpectSignOutToOvertake(SC_ZoneEnter{Result::Success, 1});
}

TEST_F(SignInTest, WhoseSignOutIsAnsweredWhileTheWayIntoTheZoneBeginsSignsInAgain) {
    SelectWhileTheSdkSignsOut();
    Me().Tap("btnJoin");
    Me().Await("the loading screen", [] { return LoadingManager::Instance().isLoading(); });
    for (const auto& answer : std::exchange(signOuts, {})) answer();
    Me().Wait(1);
    Me().AwaitLogin();
    EXPECT_EQ(Client::Account().UID(), 2);
}

TEST_F(SignInTest, AWindowThatIsStillLoadingDoesNotFollowIntoTheLobby) {
    Start();
    Me().AwaitLogin();
    // Keeps the option window loading while the player goes on to the lobby. The hold ends before
    // the creation screen is awaited, so a late window would have its chance to appear.
    game->content.Faults().Hold("UI/Option");
    Me().Push("btnSettingReal");
    Me().Push("btn_lobby");
    game->content.Faults().LetGo();
    Me().AwaitCreation();
    EXPECT_FALSE(Me().Sees("UIOptionWindow"));
}

TEST_F(SignInTest, WhoHasLeftMissesNoConnection) {
    int signIns = 0;
    Conditions().overhear = [&](std::string_view frame) {
        signIns += PacketHeader::Read(frame).id == ePacketId::CS_OrrinLogin_AOS;
    };
    // Expects ten seconds without a question and without a sign-in. The counter is reset first, so
    // that earlier sign-ins do not count.
    auto expectQuiet = [&] {
        signIns = 0;
        Me().Wait(10);
        EXPECT_FALSE(Me().Sees("btn_yes"));
        EXPECT_EQ(signIns, 0);
    };
    Start();
    Me().AwaitLogin();
    signIns = 0;
    servers->game.Disconnect();
    AwaitText("Data_ReAccess_Confirm");
    Me().Push("btn_yes");
    Me().Wait(2);
    EXPECT_EQ(signIns, 1);

    // A new login scene, in the middle of its download.
    game->content.Faults().Hold("catalogue/check");
    SceneLoader::Instance().LoadLogin();
    Me().Await("obj_gamerating");
    servers->game.Disconnect();
    expectQuiet();
    EXPECT_FALSE(LoginManager::Instance().IsLogin());
    game->content.Faults().LetGo();
    Me().AwaitLogin();

    // The server hangs up on whoever logs out, while the SDK's sign-in screen is still open.
    servers->sdk.Script("AuthV4.showSignIn", Json::Object());
    Conditions().hangsUpAt = {ePacketId::CS_Logout};
    LoginManager::Instance().RealServerLogout();
    // The SDK's script holds no answers, so no new sign-in can complete during these ten seconds.
    // The check of hangsUpAt after it proves that CS_Logout did reach the server and that the
    // quiet is not for want of a hang-up.
    expectQuiet();
    EXPECT_TRUE(Conditions().hangsUpAt.empty()) << "it has been told";
    EXPECT_FALSE(Me().Sees("btn_lobby"));
}

TEST_F(SignInTest, NothingStaysOpenOverALoginThatStartsOver) {
    Start();
    for (auto [button, window] : {std::pair("btn_severlist", "UIServerList"), {"btnSettingReal", "UIOptionWindow"}}) {
        Me().AwaitLogin();
        Me().Push(button);
        Me().Await(window);
        NetworkManager::Instance().ProcessUserKick("Elsewhere");
        Me().Push("btn_yes");
        Me().AwaitLogin();
        EXPECT_FALSE(Me().Sees(window));
    }
}

TEST_F(SignInTest, ASecondSignInUsesTheConnectionThatThereIs) {
    Start();
    Me().AwaitLogin();
    int signIns = 0;
    Conditions().overhear = [&](std::string_view frame) {
        signIns += PacketHeader::Read(frame).id == ePacketId::CS_OrrinLogin_AOS;
    };
    // Calls the handler although the connection still stands, and one sign-in must go out over it.
    // The SDK's sign-out below makes it 2. With the connection closed, the same handler must end
    // in a text and leave the count at 2.
    LoginManager::Instance().OnReConnectedServer();
    Me().Wait(1);
    Me().AwaitLogin();
    EXPECT_EQ(signIns, 1);

    auto signOut = [](const auto& result, const auto& player) {
        LoginManager::Instance().onAuthV4SignOutHelper(result, player);
    };
    orrin::AuthV4::Helper::signOut(signOut);
    Me().Wait(1);
    Me().AwaitLogin();
    EXPECT_EQ(signIns, 2);

    NetworkManager::Instance().DisconnectServer(true, false);
    LoginManager::Instance().OnReConnectedServer();
    AwaitText("Data_TitleStep_ServerLoginFail");
    EXPECT_EQ(signIns, 2);
}

TEST_F(SignInTest, ATouchOnStartDoesNotHideThatTheServerSaysNothingToASecondSignIn) {
    Start();
    Me().AwaitLogin();
    Conditions().ignored = {ePacketId::CS_OrrinLogin_AOS};
    servers->game.Disconnect();
    AwaitText("Data_ReAccess_Confirm");
    Me().Push("btn_yes");
    Me().Wait(2);
    Me().Push("btn_lobby");
    AwaitText("Data_ReAccess_Confirm");
}

TEST_F(SignInTest, AnAccountThatIsToBeDeletedCanBeKeptOrGivenUp) {
    EnterLobby();
    Me().Create(eCharacterClass::Knight, "Ada");
    NetworkManager::Instance().Send(CS_ReserveLeaveAccount());
    AwaitText("Data_Account_delete_Delay_Title");
    Me().Wait(1);
    Me().Push("btn_cancel");
    Me().AwaitLogin();
    EXPECT_EQ(Client::Account().DicCharacterInfoData().Size(), 1u);

    NetworkManager::Instance().Send(CS_ReserveLeaveAccount());
    AwaitText("Data_Account_delete_Delay_Title");
    Me().Wait(60);
    Me().Push("btn_ok");
    AwaitText("Data_Account_Final_delete_Desc");
    Me().Push("btn_ok");
    Me().AwaitLogin();
    EXPECT_TRUE(Client::Account().DicCharacterInfoData().Empty());
}

TEST_F(SignInTest, AReconnectKeepsTheChosenServerAndLeavesNothingElseOpen) {
    auto reconnect = [&] {
        servers->game.Disconnect();
        AwaitText("Data_ReAccess_Confirm");
        Me().Push("btn_yes");
        Me().Wait(3);
    };
    Start();
    Me().AwaitLogin();
    Me().Push("btn_severlist");
    Me().ChooseCard("obj_servercontent", 1);
    Me().Push("btn_severlist");
    Me().Await("UIServerList");
    reconnect();
    EXPECT_FALSE(Me().Sees("UIServerList"));
    EXPECT_EQ(TextOf("txt_lastservername"), "Dusk");

    NetworkManager::Instance().Send(CS_ReserveLeaveAccount());
    AwaitText("Data_Account_delete_Delay_Title");
    Me().Wait(60);
    reconnect();
    // The 60 seconds had passed before the connection was lost, so the way back leads straight to
    // the final question and the waiting does not begin again.
    AwaitText("Data_Account_Final_delete_Desc");
    Me().Push("btn_ok");
    Me().Wait(1);
    EXPECT_EQ(TakeSent<CS_ConfirmLeaveAccount>().size(), 1u);
    Me().AwaitLogin();
}

TEST_F(SignInTest, AServerThatSaysNothingToAnAnswerCountsAsLost) {
    auto expectWayOn = [&] {
        AwaitText("Data_ReAccess_Confirm");
        Conditions().ignored = {};
        Me().Push("btn_yes");
    };
    EnterLobby();
    Me().Create(eCharacterClass::Knight, "Ada");
    NetworkManager::Instance().Send(CS_ReserveLeaveAccount());
    for (auto [answer, request] :
         {std::pair("btn_cancel", ePacketId::CS_CancelLeaveAccount), {"btn_ok", ePacketId::CS_ConfirmLeaveAccount}}) {
        AwaitText("Data_Account_delete_Delay_Title");
        // Until the deletion can be confirmed.
        if (request == ePacketId::CS_ConfirmLeaveAccount) {
            Me().Wait(60);
            Me().Push("btn_ok");
            AwaitText("Data_Account_Final_delete_Desc");
        }
        // Set right before the answer is pressed, for its packet alone. As the server does not act
        // on it, the reconnect brings a question back: the first one after btn_cancel, the final
        // one after btn_ok.
        Conditions().ignored = {request};
        Me().Wait(1);
        Me().Push(answer);
        expectWayOn();
    }
    AwaitText("Data_Account_Final_delete_Desc");
    Me().Wait(1);
    Me().Push("btn_cancel");
    Me().AwaitLogin();

    Conditions().queueLength = 12;
    Conditions().ignored = {ePacketId::CS_CancelWaiting};
    Me().Push("btn_lobby");
    Me().Push("btn_waitingcancel");
    expectWayOn();
    Me().Wait(1);
    EXPECT_FALSE(Me().Sees("btn_waitingcancel"));
}

TEST_F(SignInTest, MilestonesAreReportedOnceOrWhenTheServerSaysSo) {
    std::string events;
    // The names are joined without a separator: "security" from the button, once although it is
    // pressed twice, and "level_30" from the server's packet make "securitylevel_30".
    servers->sdk.Asked.Add([&](const Json& request) { events += request["eventName"].AsText(); });
    Start();
    Me().AwaitLogin();
    Me().Push("btn_security");
    Me().Push("btn_security");
    servers->game.Notify(SC_AdjustEventTrackingInfo{true, eAdjustType::level_30});
    Me().Wait(0.2);
    EXPECT_EQ(events, "securitylevel_30");
}

TEST_F(SignInTest, TheTermsTakeAllThreeChecksAndASecondYes) {
    Start();
    Me().AwaitLogin();
    UIManager::Instance().ShowUI<UITOS>();
    // Checks all three, then takes toggleCheck_2 away again, so btnOK must not bring up the final
    // question. With the check back it does, and after btnFinalCheck TOSCheck is stored as 1.
    Me().Push("btnCheckAll");
    Me().Push("toggleCheck_2");
    Me().Push("btnOK");
    EXPECT_FALSE(Me().Sees("btnFinalCheck"));
    Me().Push("toggleCheck_2");
    Me().Push("btnOK");
    Me().Push("btnFinalCheck");
    EXPECT_EQ(DevicePrefs::GetInt("TOSCheck"), 1);
    EXPECT_FALSE(Me().Sees("UITOS"));
}

}
}
