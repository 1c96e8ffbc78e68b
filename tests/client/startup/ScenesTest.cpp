// The way from scene to scene, and what may come between.

#include <gmock/gmock.h>

#include "client/core/util/ServerTime.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/net/NetworkManager.h"
#include "client/net/PermissionManager.h"
#include "client/player/ZonePlayer.h"
#include "client/player/camera/CameraManager.h"
#include "client/player/navigation/PathfindManager.h"
#include "client/protocol/Option.h"
#include "client/startup/StartupNeighbours.h"
#include "client/startup/lobby/ZoneCharacterLobby.h"
#include "client/ui/UINeighbours.h"
#include "client/zone/objects/CharacterAim.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/streaming/ZoneStreaming.h"
#include "demo/tools/QuietNeighbours.h"
#include "engine/content/ContentFaults.h"
#include "tests/client/Happened.h"
#include "tests/client/startup/StartWorld.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;
using testing::HasSubstr;

// Breaks the way between login, lobby and zone at chosen points and checks where the player ends
// up. A test reaches the selection or a zone, prepares the disturbance through Conditions(),
// Faults() or the network, then acts through Me() or calls a manager directly. The outcome is read
// from controls, popup texts, the connection and LoadedScenes(), where a scene left behind shows
// as a surplus name. Packets on the ignored list stay unanswered until the list changes, so it is
// set after the steps that must still succeed and lifted before the recovery.
class ScenesTest : public StartWorld {
protected:
    void EnterSelection() {
        EnterLobby();
        Me().Create(eCharacterClass::Knight, "Ada");
    }

    // A space follows each name, so the expected strings end in one too, as in "02Lobby lobby_A02
    // ". The names keep the order of Scenes::Loaded(), and a surplus scene fails the comparison as
    // well as a missing one.
    static std::string LoadedScenes() {
        std::string names;
        for (const Ref<Scene>& scene : Scenes::Loaded()) names += scene->Name() + " ";
        return names;
    }

    // The player agrees to connect again, and sees that nothing comes of it.
    void LoseAndFindTheServerSilent() {
        // Both sign-in packets are on the list, so whichever the client sends stays unanswered
        // although it can connect. Nothing here lifts this: the caller answers by hand with Notify
        // or changes the list before the recovery.
        Conditions().ignored = {ePacketId::CS_OrrinLogin, ePacketId::CS_OrrinLogin_AOS};
        servers->game.Disconnect();
        AwaitText("Data_ReAccess_Confirm");
        Me().Push("btn_yes");
        AwaitText("Data_TitleStep_ServerAccess");
    }

    // From a lost connection on, nobody looks at a picture without a sign.
    void ExpectSignUntilAsked() {
        // Adds 0.1 for each step without indicator or logo and starts again at 0 when one of them
        // is seen, so short gaps pass and one of about a second fails. The ASSERT leaves only this
        // helper; the calling test goes on.
        for (double without = 0; !Me().Sees("btn_yes"); Me().Wait(0.1)) {
            without = Me().Sees("indicator") || Me().Sees("logo") ? 0 : without + 0.1;
            ASSERT_LT(without, 1);
        }
        EXPECT_FALSE(Me().Sees("imageFade"));
    }

    void PressOnIntoZone() {
        PressOnUntil([] { return SceneLoader::Instance().IsZone(); });
        Me().AwaitZone();
    }
};

// Takes the note by value so that the suspended coroutine has its own copy; a reference to the
// caller's temporary would dangle. The target is a reference and has to live until the routine has
// run. The wait comes first, so nothing is appended during the call itself.
Routine NoteLater(std::string& notes, std::string note) {
    co_await NextFrame();
    notes += note;
}

TEST_F(ScenesTest, WhereverTheServerHangsUpOrFallsSilentThereIsAWayOn) {
    using enum ePacketId;
    EnterSelection();
    for (bool isSilent : {false, true}) {
        for (ePacketId step : {CS_OrrinLogin_AOS, CS_Select_ServerGroup, CS_UserInfo, CS_Select_Character, CS_ZoneEnter,
                               CS_ZoneMySpawn, CS_ZonePlayReady}) {
            SCOPED_TRACE(Format("{0} {1}", step, isSilent));
            Start();
            (isSilent ? Conditions().ignored : Conditions().hangsUpAt) = {step};
            // Only the first time.
            Conditions().overhear = [this, step, heard = 0](std::string_view frame) mutable {
                // Lifts the silence by counting: the first packet of this kind makes heard 1 and
                // changes nothing, the second makes it 2 and empties the list. The lambda is
                // mutable because heard lives in it. A hang-up needs no lifting, since hangsUpAt
                // is empty once the server has carried it out.
                if (PacketHeader::Read(frame).id == step && ++heard > 1) Conditions().ignored.clear();
            };
            Me().Await("obj_gamerating");
            EXPECT_NO_THROW(PressOnIntoZone());
            EXPECT_EQ(LoadedScenes(), "Village ");
            Logged();
        }
    }
}

TEST_F(ScenesTest, WhoLosesTheConnectionWhileTheFirstZoneLoadsCanJoinAgain) {
    EnterSelection();
    Conditions().ignored = {ePacketId::CS_ZoneMySpawn};
    // With "Zone/" the zone's content hangs, with "Zone/Village_streaming" only that part of it,
    // and with "nothing" the content can load and it is the unanswered CS_ZoneMySpawn that keeps
    // the entry open. The connection is thus lost at three different depths of the same load.
    for (auto held : {"Zone/", "Zone/Village_streaming", "nothing"}) {
        SCOPED_TRACE(held);
        game->content.Faults().Hold(held);
        Me().Push("btnJoin");
        Me().Wait(6);
        servers->game.Disconnect();
        AwaitText("Data_ReAccess_Confirm");
        Me().Push("btn_yes");
        game->content.Faults().Clear();
        Me().AwaitSelection();
        EXPECT_EQ(LoadedScenes(), "02Lobby lobby_A02 ");
    }
    Conditions().ignored = {};
    Me().EnterZone();
}

TEST_F(ScenesTest, WhoLosesTheConnectionBetweenTwoZonesCanJoinAgain) {
    using enum ePacketId;
    EnterSelection();
    for (bool isSilent : {false, true}) {
        for (ePacketId step : {CS_ZoneLeave, CS_ZoneEnter, CS_ZoneMySpawn}) {
            SCOPED_TRACE(Format("{0} {1}", step, isSilent));
            // A way out of which the server says nothing is only over.
            if (isSilent && step == CS_ZoneLeave) continue;
            // The zone is entered before the disturbance is set, because the entry itself goes
            // through CS_ZoneEnter and CS_ZoneMySpawn and would be caught by it. Each run ends in
            // the selection, so the next one has to enter anew.
            Me().EnterZone();
            (isSilent ? Conditions().ignored : Conditions().hangsUpAt) = {step};
            ZoneManager::SendZoneLeave(eZoneChangeType::ZoneMove);
            AwaitText("Data_ReAccess_Confirm");
            Conditions().ignored = {};
            // The lobby may still be loading.
            Me().Wait(2);
            EXPECT_FALSE(Me().Sees("imageFade"));
            Me().Push("btn_yes");
            EXPECT_NO_THROW(Me().AwaitSelection());
            EXPECT_EQ(LoadedScenes(), "02Lobby lobby_A02 ");
            Logged();
        }
    }
}

TEST_F(ScenesTest, ABlackScreenShowsThatSomethingGoesOnUntilThePlayerIsAsked) {
    EnterSelection();
    Me().EnterZone();
    // Two silences for two stages: without CS_ZoneMySpawn the zone change stays black, and without
    // CS_UserInfo the first reconnect reaches the lobby but gets no characters. The list is
    // emptied just before the second btn_yes, so that this reconnect can finish.
    Conditions().ignored = {ePacketId::CS_ZoneMySpawn, ePacketId::CS_UserInfo};
    ZoneManager::SendZoneLeave(eZoneChangeType::ZoneMove);
    Me().Await("imageFade");
    Me().Wait(1.5);
    EXPECT_TRUE(Me().Sees("indicator"));
    // The second time it is already in the lobby, which has no characters yet.
    for (int loss = 0; loss < 2; ++loss) {
        servers->game.Disconnect();
        ExpectSignUntilAsked();
        if (loss == 1) Conditions().ignored = {};
        Me().Push("btn_yes");
    }
    Me().AwaitSelection();
}

TEST_F(ScenesTest, WhoLosesTheConnectionWhileEnteringTheWorldSeesASignUntilAsked) {
    EnterSelection();
    for (ePacketId step : {ePacketId::CS_Select_Character, ePacketId::CS_ZoneEnter, ePacketId::CS_ZoneMySpawn}) {
        SCOPED_TRACE(Format("{0}", step));
        Conditions().hangsUpAt = {step};
        Me().Push("btnJoin");
        Me().Await("the loss", [] { return !NetworkManager::Instance().IsConnected(); });
        ExpectSignUntilAsked();
        EXPECT_FALSE(Me().Sees("logo"));
        Me().Push("btn_yes");
        Me().AwaitSelection();
    }
    Me().EnterZone();
}

TEST_F(ScenesTest, OnTheWayOutOfTheWorldNobodyIsAskedWhetherToLeaveIt) {
    EnterSelection();
    for (bool isToLogin : {false, true}) {
        Me().EnterZone();
        isToLogin ? SceneLoader::ReturnToLogin() : ZoneManager::SendZoneLeave(eZoneChangeType::GotoLobby);
        Me().Await("the way out", [] { return !ZonePlayer::FindPC(); });
        Me().Hit(Key::Escape);
        isToLogin ? Me().AwaitLogin() : Me().AwaitSelection();
        EXPECT_FALSE(Me().Sees("btn_yes"));
    }
}

TEST_F(ScenesTest, TheNoticeOfAMaintenanceIsSeenByWhomItHasThrownOutOnTheWay) {
    EnterSelection();
    for (bool isInGame : {false, true}) {
        SCOPED_TRACE(isInGame);
        if (isInGame) Me().EnterZone();
        Conditions().hangsUpAt = {ePacketId::CS_ZoneMySpawn};
        isInGame ? ZoneManager::SendZoneLeave(eZoneChangeType::ZoneMove) : Me().Push("btnJoin");
        AwaitText("Data_ReAccess_Confirm");
        // The server still takes the sign-in, but its group is closed.
        Conditions().overhear = [this](std::string_view frame) {
            // Set anew with each frame: a sign-in makes it false and passes, CS_Select_ServerGroup
            // makes it true and is turned away. The last value stays when the hook goes, which is
            // why the flag is reset by hand after the hook is removed.
            Conditions().isUnderMaintenance = PacketHeader::Read(frame).id == ePacketId::CS_Select_ServerGroup;
        };
        Me().Push("btn_yes");
        AwaitText("Data_Server_Check_Desc");
        Me().Wait(2);
        EXPECT_FALSE(Me().Sees("imageFade"));
        Me().Push("btn_yes");
        AwaitText("Data_LoginBack");
        Me().Push("btn_yes");
        Me().AwaitLogin();
        Conditions().overhear = nullptr;
        Conditions().isUnderMaintenance = false;
        Me().Push("btn_lobby");
        Me().AwaitSelection();
    }
}

TEST_F(ScenesTest, WhoIsThrownOutWhileTheNextZoneLoadsCanAnswerTheNotice) {
    EnterSelection();
    Me().EnterZone();
    game->content.Faults().Hold("Zone/");
    ZoneManager::SendZoneLeave(eZoneChangeType::ZoneMove);
    Me().Await("imageFade");
    // Kicked by a direct call while the zone's content is still held. The hold is not lifted
    // afterwards, so the notice, the press and the way to the login have to work although the load
    // does not end.
    NetworkManager::Instance().ProcessUserKick("Elsewhere");
    Me().Wait(3);
    EXPECT_FALSE(Me().Sees("imageFade"));
    Me().Push("btn_yes");
    Me().AwaitLogin();
}

TEST_F(ScenesTest, AServerThatSaysNothingToASecondSignInCountsAsLost) {
    EnterSelection();
    for (bool isInZone : {false, true}) {
        if (isInZone) Me().EnterZone();
        LoseAndFindTheServerSilent();
        // Of its two answers in a zone only one comes.
        if (isInZone) servers->game.Notify(SC_Login{.result = Result::Success, .loginType = eLoginType::FastZoneLogin});
        AwaitText("Data_ReAccess_Confirm");
        Conditions().ignored = {};
        Me().Push("btn_yes");
        Me().Wait(2);
        EXPECT_FALSE(Me().Sees("btn_yes"));
        EXPECT_TRUE(NetworkManager::Instance().IsConnected());
    }
}

TEST_F(ScenesTest, AReconnectDuringTheEntryDoesNotEndWithoutTheCharacters) {
    EnterSelection();
    for (bool isRefused : {false, true}) {
        SCOPED_TRACE(isRefused);
        Conditions().ignored = {ePacketId::CS_ZoneEnter};
        Me().Push("btnJoin");
        Me().Wait(3);
        servers->game.Disconnect();
        AwaitText("Data_ReAccess_Confirm");
        // The list is replaced, not extended: zone entry is answered again but CS_UserInfo is not,
        // so the client is connected without its characters. Silence brings the question again, a
        // refusal the way to the login. The refused run comes last because the other one ends in
        // the selection, where btnJoin is.
        Conditions().ignored = {ePacketId::CS_UserInfo};
        Me().Push("btn_yes");
        Me().Wait(0.5);
        if (isRefused) servers->game.Notify(SC_UserInfo{.result = Result::InternalError});
        AwaitText(isRefused ? "Data_LoginBack" : "Data_ReAccess_Confirm");
        Conditions().ignored = {};
        Me().Push("btn_yes");
        isRefused ? Me().AwaitLogin() : Me().AwaitSelection();
    }
}

TEST_F(ScenesTest, NoLimitOfALostConnectionEndsTheAttemptsToReconnect) {
    EnterSelection();
    for (ePacketId unanswered : {ePacketId::CS_OrrinLogin_AOS, ePacketId::CS_ZonePlayReady}) {
        SCOPED_TRACE(Format("{0}", unanswered));
        Conditions().ignored = {unanswered};
        Conditions().overhear = [unanswered](std::string_view frame) {
            if (PacketHeader::Read(frame).id == unanswered) Note("asked");
        };
        // Starts after the conditions are set, so the silence already meets the first packet of
        // this kind. PressOnUntil stops when that packet has been sent; the client then waits for
        // an answer, and this wait must not cut short the later attempts to reconnect.
        Start();
        PressOnUntil([] { return !Happened().empty(); });
        Me().Wait(15);
        servers->network.refusesConnects = true;
        servers->game.Disconnect();
        AwaitText("Data_ReAccess_Confirm");
        Me().Wait(4);
        Me().Push("btn_yes");
        Me().Wait(10);
        EXPECT_EQ(TextOf("txt_body"), Localization::Get("Data_TitleStep_ServerAccess"));
        servers->network.refusesConnects = false;
        Conditions().ignored = {};
    }
}

TEST_F(ScenesTest, WhoseAccountIsToBeDeletedCanThinkAboutItInTheZone) {
    EnterSelection();
    Me().EnterZone();
    for (bool isRefused : {false, true}) {
        LoseAndFindTheServerSilent();
        servers->game.Notify(SC_Login{.result = Result::LeaveWaitTime, .remainLeaveSeconds = 1000});
        // Of the 1000 seconds 40 pass without an answer, and thinking must not count as a silent
        // server. Only the unanswered CS_CancelLeaveAccount after btn_no does.
        Me().Wait(40);
        Conditions().ignored = {ePacketId::CS_CancelLeaveAccount};
        Me().Push("btn_no");
        if (isRefused) servers->game.Notify(SC_CancelLeaveAccount{Result::InternalError});
        AwaitText(isRefused ? "Data_LoginBack" : "Data_ReAccess_Confirm");
    }
    Me().Push("btn_yes");
    Me().AwaitLogin();
}

TEST_F(ScenesTest, WhoIsThrownOutDuringALessonCanAnswerTheNotice) {
    EnterSelection();
    Me().EnterZone();
    Me().Await("a guide", [] { return TutorialContents::Instance().Screens().IsTutorialUIShow(); });
    Me().Wait(1);
    NetworkManager::Instance().ProcessUserKick("Elsewhere");
    AwaitText("Elsewhere");
    Me().Push("btn_yes");
    Me().AwaitLogin();
}

TEST_F(ScenesTest, ALostConnectionAtTheCreationKeepsWhatWasChosen) {
    EnterLobby();
    Conditions().hangsUpAt = {ePacketId::CS_Create_Character};
    Me().ChooseClass(eCharacterClass::Cleric);
    Me().OpenLooks();
    Me().TypeName("Mira");
    Me().ConfirmName();
    AwaitText("Data_ReAccess_Confirm");
    Me().Push("btn_yes");
    Me().Wait(1);
    // The name is only confirmed again, not typed: the creation and its input must have survived
    // the reconnect for "Mira" to appear in the selection. The hang-up was used up by the first
    // attempt, so this one goes through.
    Me().ConfirmName();
    Me().AwaitSelection();
    EXPECT_EQ(TextOf("txtUserName"), "Mira");
}

TEST_F(ScenesTest, AConnectionPopupThatGoesUnansweredComesAgain) {
    // Escape closes the popup without an answer, so btn_yes is gone 0.2 seconds later; then the
    // same text has to come back by itself. Only this second popup is answered, and what follows
    // depends on its text: reconnect, login or quitting.
    auto backOutOf = [&](const std::string& text) {
        AwaitText(text);
        Me().Wait(0.2);
        Me().Hit(Key::Escape);
        Me().Wait(0.2);
        EXPECT_FALSE(Me().Sees("btn_yes"));
        AwaitText(text);
        Me().Push("btn_yes");
    };
    EnterSelection();
    servers->game.Disconnect();
    backOutOf("Data_ReAccess_Confirm");
    Me().Wait(1);
    EXPECT_TRUE(NetworkManager::Instance().IsConnected());

    NetworkManager::Instance().ProcessUserKick("Elsewhere");
    backOutOf("Elsewhere");
    Me().AwaitLogin();
    servers->game.Notify(SC_UserKick());
    backOutOf("UI_UserKickOut");
    EXPECT_TRUE(game->device.wantsQuit);
}

TEST_F(ScenesTest, AnOpenQuestionDoesNotHideThatTheConnectionIsLost) {
    EnterSelection();
    Me().Push("btnAdd");
    Me().Await("btn_yes");
    servers->game.Disconnect();
    AwaitText("Data_ReAccess_Confirm");
    Me().Push("btn_yes");
    Me().Wait(2);
    EXPECT_TRUE(NetworkManager::Instance().IsConnected());
    EXPECT_FALSE(Me().Sees("btn_yes"));
}

// Runs its tests once from the selection and once from a zone, so a body may not rely on controls
// that only one of them has.
class LobbyOrZoneTest : public ScenesTest, public testing::WithParamInterface<eCurrentSceneType> {
protected:
    void SetUp() override {
        EnterSelection();
        if (GetParam() == eCurrentSceneType::Zone) PressOnIntoZone();
    }
};

INSTANTIATE_TEST_SUITE_P(Scenes, LobbyOrZoneTest, testing::Values(eCurrentSceneType::Lobby, eCurrentSceneType::Zone));

TEST_P(LobbyOrZoneTest, ANoticeDoesNotFollowThePlayerIntoTheNextLogin) {
    NetworkManager::Instance().ProcessUserKick("First");
    NetworkManager::Instance().ProcessUserKick("Second");
    Me().Push("btn_yes");
    Me().AwaitLogin();
    Me().Wait(3);
    EXPECT_FALSE(Me().Sees("btn_yes"));
    // The second notice was still waiting when the first led to the login and must have been
    // dropped. That must not swallow later popups, so a real loss is tried afterwards.
    servers->game.Disconnect();
    AwaitText("Data_ReAccess_Confirm");
}

TEST_P(LobbyOrZoneTest, AServerThatIsDownForLongIsWaitedForOrGivenUp) {
    auto isAsked = [] { return TextOf("txt_body") == Localization::Get("Data_ReAccess_Confirm"); };
    auto isTold = [] { return TextOf("txt_body") == Localization::Get("Data_TitleStep_ServerAccess"); };
    servers->network.refusesConnects = true;
    servers->game.Disconnect();
    for (int attempt = 0; attempt < 2; ++attempt) {
        Me().Await("the question", isAsked);
        Me().Push("btn_yes");
        Me().Await("the notice", isTold, 2);
    }
    // From here on nobody presses anything: the attempts go on under the notice, and once connects
    // are accepted one has to succeed and leave the player in the same scene.
    servers->network.refusesConnects = false;
    Me().Wait(2);
    EXPECT_FALSE(Me().Sees("btn_yes"));
    EXPECT_TRUE(NetworkManager::Instance().IsConnected());
    EXPECT_EQ(SceneLoader::Instance().CurrentSceneType(), GetParam());

    servers->network.refusesConnects = true;
    servers->game.Disconnect();
    Me().Await("the question", isAsked);
    Me().Push("btn_yes");
    Me().Await("the notice", isTold);
    // The same button means different things: on the question it starts the attempts, on the
    // notice it gives them up. The way then leads to the login, which needs a server too, so
    // connects are accepted again before AwaitLogin.
    Me().Push("btn_yes");
    AwaitText("Data_TitleStep_ServerLoginReStart");
    EXPECT_FALSE(Me().Sees("btn_yes"));
    servers->network.refusesConnects = false;
    Me().AwaitLogin();
}

TEST_P(LobbyOrZoneTest, WhoComesBackAfterTheDeviceHasSleptGoesByTheServersClockAgain) {
    TroskUtil::SetServerTime(TroskUtil::ServerTime() - TimeSpan::FromMinutes(10));
    servers->game.Disconnect();
    AwaitText("Data_ReAccess_Confirm");
    Me().Push("btn_yes");
    Me().Wait(2);
    EXPECT_NEAR((servers->game.world.now - TroskUtil::ServerTime()).TotalSeconds(), 0, 1);
}

TEST_P(LobbyOrZoneTest, AReconnectThatIsDroppedAtOnceAsksAgainAndDoesNotQuit) {
    NetworkManager::Instance().DisconnectServer(false, false);
    PermissionManager::Instance().OnReConnectLoginNetwork(false);
    AwaitText("SystemMessage_Network_Error");
    AwaitText("Data_ReAccess_Confirm");
    Me().Push("btn_yes");
    Me().Wait(3);
    if (Me().Sees("btn_yes")) Me().Push("btn_yes");
    EXPECT_TRUE(NetworkManager::Instance().IsConnected());
    EXPECT_FALSE(game->device.wantsQuit);
}

TEST_P(LobbyOrZoneTest, AServerThatHangsUpAtOnceIsTriedAgain) {
    servers->game.Disconnect();
    AwaitText("Data_ReAccess_Confirm");
    {
        // Cuts the connection in the Answers phase of each frame for as long as the subscription
        // lives. The end of the block ends it, and from then on the client has two seconds to
        // connect without another press.
        Subscription hangUps = FrameLoop::At(Phase::Answers).Subscribe([this] { servers->game.Disconnect(); });
        Me().Push("btn_yes");
        Me().Wait(3);
        EXPECT_FALSE(ShowsText("SystemMessage_Network_Error"));
    }
    Me().Wait(2);
    EXPECT_TRUE(NetworkManager::Instance().IsConnected());
    EXPECT_FALSE(Me().Sees("btn_yes"));
}

TEST_F(ScenesTest, AConnectionPopupThatALoginSceneDropsDoesNotSilenceTheNext) {
    EnterSelection();
    servers->game.Disconnect();
    Me().Wait(3);
    SceneLoader::Instance().LoadLogin();
    Me().AwaitLogin();
    servers->game.Disconnect();
    AwaitText("Data_ReAccess_Confirm");
}

// The list of characters, which comes again after a lost connection, leads to the selection.
TEST_F(ScenesTest, AStageThatIsGivenUpOnItsWayIsNotLeftOver) {
    EnterSelection();
    std::string scenes = LoadedScenes();
    // Sweeps the moment of the interruption: with steps of 0.05 seconds the character list is
    // asked for between 0 and 39 * 0.05 = 1.95 seconds after the stage began to change. The checks
    // are ASSERTs because each round starts from the state the last one left.
    for (int frames = 0; frames < 40; ++frames) {
        SCOPED_TRACE(frames);
        Lobby().MoveLobbyType(eLobbyMoveType::Create);
        for (int i = 0; i < frames; ++i) game->run.Step(0.05f);
        Lobby().ReqUserInfo();
        Me().Wait(1);
        Me().AwaitSelection();
        ASSERT_EQ(LoadedScenes(), scenes);
        ASSERT_FALSE(UIManager::Find<UILobbyCreate>());
    }
}

TEST_F(ScenesTest, ARefusedEntryGivesTheSelectionBack) {
    EnterSelection();
    Conditions().ignored = {ePacketId::CS_ZoneEnter};
    Me().Push("btnJoin");
    servers->game.Notify(SC_ZoneEnter{Result::NotFoundCharacter});
    AwaitText("UIPK_NotFoundCharacter");
    EXPECT_TRUE(Me().Sees("marks"));

    Conditions().ignored = {};
    Me().Wait(1);
    Me().Push("btnJoin");
    Me().AwaitZone();
    EXPECT_EQ(TakeSent<CS_SetGameOption>().size(), 1u);
}

TEST_F(ScenesTest, ARefusedCharacterLooksAtTheCameraAgain) {
    EnterSelection();
    Conditions().ignored = {ePacketId::CS_Select_Character};
    Me().Push("btnJoin");
    servers->game.Notify(SC_Select_Character{Result::NotFoundCharacter});
    Me().Wait(5);
    EXPECT_TRUE(Lobby().GetCharacter(1)->Object().Get<CharacterAim>()->IsOn());
}

TEST_F(ScenesTest, TheMarksAreBackOnTheirSlotsAfterAReconnectDuringTheEntry) {
    EnterSelection();
    Ref<SceneObject> mark = SceneObject::FindActive("marks")->Child(1);
    Vector3 place = mark->Position();
    Conditions().hangsUpAt = {ePacketId::CS_Select_Character};
    Me().Push("btnJoin");
    AwaitText("Data_ReAccess_Confirm");
    Me().Push("btn_yes");
    Me().Wait(3);
    EXPECT_NEAR(mark->Position().x, place.x, 0.5);
    EXPECT_NEAR(mark->Position().y, place.y, 0.5);
}

TEST_F(ScenesTest, ABarredPlayerOrAClosedServerLeadsBackToTheLogin) {
    EnterSelection();
    Conditions().ignored = {ePacketId::CS_Select_Character};
    for (auto [result, text] :
         {std::pair(Result::UserBlock, "Data_User_Block_01"), {Result::Maintenance, "Data_Server_Check_Desc"}}) {
        Me().Push("btnJoin");
        servers->game.Notify(SC_Select_Character{result});
        AwaitText(text);
        // The server hangs up while the notice is open. In the next six seconds no reconnect
        // question may take its place, since the btn_yes that follows has to lead to the login and
        // not to a new attempt.
        servers->game.Disconnect();
        Me().Wait(6);
        Me().Push("btn_yes");
        Me().AwaitLogin();
        Me().Push("btn_lobby");
        Me().AwaitSelection();
    }
}

TEST_F(ScenesTest, OnlyAutomaticPlayThatIsLeftToItselfSavesTheBattery) {
    struct Fighter : QuietPlayer {
        bool isAuto = false;
        bool IsInZone() override { return true; }
        bool IsActing() override { return true; }
        bool IsAutoBattle() override { return isAuto; }
    };
    struct Menu : QuietHUD {
        int savings = 0;
        void OnMenuButton(eMenuType menu) override { savings += menu == eMenuType::BatterySaving; }
    };
    EnterSelection();
    PressOnIntoZone();
    GamePlayer::Replaced<Fighter> player;
    GameHUD::Replaced<Menu> menu;
    // Seventy idle seconds of manual play must not save, nor count once automatic play is switched
    // on. The tap then separates two spells of 9 seconds. The last 30 make 39 untouched seconds in
    // a row, and by then the menu must have been called exactly once.
    Idle(70);
    player.isAuto = true;
    Idle(9);
    Me().Tap({10, 500});
    Idle(9);
    EXPECT_EQ(menu.savings, 0);
    Idle(30);
    EXPECT_EQ(menu.savings, 1);
    EXPECT_TRUE(TakeSent<CS_Logout>().empty());
}

TEST_F(ScenesTest, AZoneThatIsNotThereLeadsBackToTheLogin) {
    EnterSelection();
    for (bool isInZone : {false, true}) {
        if (isInZone) PressOnIntoZone();
        servers->game.Notify(SC_ZoneEnter{Result::Success, 404});
        AwaitText("Data_LoginBack");
        Me().AwaitLogin();
        EXPECT_FALSE(Me().Sees("img_progress"));
        EXPECT_EQ(LoadedScenes(), "01Login ");
        EXPECT_THAT(Logged(), HasSubstr("there is no zone 404"));
    }
}

TEST_F(ScenesTest, NoZoneStaysThatComesTooLateOrIsReplacedWhileItLoads) {
    EnterSelection();
    game->content.Faults().Hold("Zone/");
    Me().Push("btnJoin");
    Me().Wait(5);
    SceneLoader::Instance().LoadLogin();
    Me().AwaitLogin();
    // The zone's content comes free only when the login is already there, so a load that was given
    // up has to throw away what arrives late.
    game->content.Faults().Clear();
    Me().Wait(1);
    EXPECT_EQ(LoadedScenes(), "01Login ");

    Me().Push("btn_lobby");
    Me().AwaitSelection();
    PressOnIntoZone();
    // Each entry comes 0.7 seconds after the last and may meet a load that is still running. Only
    // the last number counts: 3 ends in "Cave ", with neither the village nor a second cave beside
    // it.
    for (int zone : {3, 1, 3}) {
        servers->game.Notify(SC_ZoneEnter{Result::Success, zone});
        Me().Wait(0.7);
    }
    Me().Wait(5);
    EXPECT_EQ(LoadedScenes(), "Cave ");

    game->content.Faults().Hold("Zone/Village_streaming");
    servers->game.Notify(SC_ZoneEnter{Result::Success, 1});
    Me().Wait(2);
    NetworkManager::Instance().Send(CS_ZoneLeave{eZoneChangeType::GotoLobby});
    Me().Wait(2);
    game->content.Faults().Clear();
    Me().AwaitSelection();
    EXPECT_EQ(LoadedScenes(), "02Lobby lobby_A02 ");
    EXPECT_TRUE(UIManager::Instance().GetBillboardCanvas()->IsActive()) << "the zone's load had hidden it";
}

TEST_F(ScenesTest, AZoneIsReadyOnlyWithItsCharacterAndCanBeLeftForAnotherOrTheLobby) {
    auto scenery = [] { return ZoneStreaming::Instance().Object().Children(); };
    EnterSelection();
    Conditions().overhear = [](std::string_view frame) {
        if (PacketHeader::Read(frame).id != ePacketId::CS_ZonePlayReady) return;
        Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
        // Notes the name at the moment the client reports itself ready, or "nobody" if the
        // character or its model is still missing. Two complete entries give "Ada Ada".
        Note(pc && pc->Model() ? pc->GetDisplayName() : "nobody");
    };
    Me().Push("btnJoin");
    Me().AwaitZone();
    EXPECT_TRUE(PathfindManager::Instance().HasMesh());
    ASSERT_FALSE(scenery().empty());
    Ref<SceneObject> former = scenery().front();

    int entered = 0;
    Subscription entries = SceneLoader::Instance().OnZoneEnter.Subscribe([&](const auto&) { ++entered; });
    int64_t mostAtOnce = 0;
    Subscription frames = FrameLoop::At(Phase::Layout).Subscribe([&] {
        auto isZone = [](const auto& root) { return root->Name() == "StaticZoneObjects" && root->IsActive(); };
        // An overlap of the old and the new zone could last a few frames and be gone at the end,
        // so the active zone roots are counted in each frame and the highest number is kept.
        mostAtOnce = std::max(mostAtOnce, std::ranges::count_if(Scenes::LiveRoots(), isZone));
    });
    NetworkManager::Instance().Send(CS_ZoneLeave{eZoneChangeType::ZoneMove});
    Me().Wait(7);
    EXPECT_EQ(entered, 1);
    EXPECT_EQ(mostAtOnce, 1) << "two zones may lie in the same place";
    EXPECT_EQ(Happened(), "Ada Ada");
    EXPECT_EQ(LoadedScenes(), "Village ");
    EXPECT_TRUE(!former && !scenery().empty());

    NetworkManager::Instance().Send(CS_ZoneLeave{eZoneChangeType::GotoLobby});
    Me().AwaitSelection();
    EXPECT_EQ(LoadedScenes(), "02Lobby lobby_A02 ");
    EXPECT_EQ(TextOf("txtLocationName"), Localization::Get("Zone_Landing"));
}

TEST_F(ScenesTest, ASequenceThatBeginsWhileTheLastOneEndsKeepsItsWork) {
    Start();
    Me().AwaitLogin();
    LoadingManager& loading = LoadingManager::Instance();
    std::string notes;
    loading.Loading(eLoadingType::Fade, NoteLater(notes, "a"));
    Me().Wait(0.8);
    // The rest needs exactly this moment: the work of the first sequence is done but its fade
    // still runs. The second sequence and the added action must then both run, in turn, giving
    // "abc".
    ASSERT_TRUE(notes == "a" && loading.isLoading());
    loading.Loading(eLoadingType::Fade, NoteLater(notes, "b"));
    loading.AddAction(NoteLater(notes, "c"));
    Me().Wait(2);
    EXPECT_EQ(notes, "abc");
    EXPECT_FALSE(loading.isLoading() || Me().Sees("imageFade"));
}

TEST_F(ScenesTest, ATeleportNarrowsTheViewForItsLength) {
    Start();
    Me().AwaitLogin();
    Ref<CameraView> view = CameraManager::CreateInScene(Scenes::Active()).currentCamera();
    // Read before the teleport, because both comparisons refer to it: a usual angle of 60 must
    // become 45 while the picture is black and be 60 again a second later.
    float usual = view->fieldOfView;
    LoadingManager::Instance().Loading(eLoadingType::MoveInZone);
    Me().Await("imageFade");
    EXPECT_EQ(view->fieldOfView, usual - 15);
    Me().Wait(1);
    EXPECT_EQ(view->fieldOfView, usual);
}

}
}
