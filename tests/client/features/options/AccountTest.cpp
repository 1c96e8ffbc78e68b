// The Account tab of the settings, against an SDK that agrees, refuses, or says nothing for a while.

#include "client/core/Client.h"
#include "client/core/text/L10NTextManager.h"
#include "client/features/hud/menu/HUDMenu.h"
#include "client/features/options/UIOptionWindow.h"
#include "client/net/PermissionManager.h"
#include "client/protocol/Login.h"
#include "engine/content/Content.h"
#include "engine/content/ContentFaults.h"
#include "engine/device/Device.h"
#include "engine/input/PointerEvents.h"
#include "tests/client/features/options/OptionWorld.h"

namespace vanta {
namespace {

// Drives the account page by its buttons while the SDK's answers are scripted, and checks what the
// player is told, which provider the login info names and what the client signs in with
// afterwards. The names of the methods asked are gathered in one string, which Open empties, so a
// test counts only what follows its last Open. A script of "{}" leaves a request unanswered until
// the test hands in an answer with AnswerLate. Where other requests may come between, the test
// keeps the request from asked and puts it back before answering.
class AccountTest : public OptionWorld {
protected:
    AccountTest() {
        // A space follows each name, so two links read "connect connect " and one comparison
        // checks names, number and order.
        servers->sdk.Asked.Add([this](const Json& request) { requests += request["method"].AsText() + " "; });
    }

    void Open() {
        OpenPage(eOptionUIMenu::Account, 0);
        requests.clear();
    }
    // For buttons that ask back. A test that needs something to happen between the question and
    // the yes uses Press and Push by itself.
    void Confirm(const std::string& key) {
        Press(key);
        Me().Push("btn_yes");
    }
    void SdkWorks(std::string_view method) {
        servers->sdk.Script(method, Json::Parse(*Files::Read("demo/data/sdk.json"))[method]);
    }
    // Restores the connect script first, since a test may have replaced it, and returns only once
    // btn_logout shows, which a guest does not see.
    void Link() {
        SdkWorks("AuthV4Helper.connect");
        Press("btn_googlelogin");
        Me().Await("btn_logout");
    }
    // What the client signs in with after its connection was cut.
    std::string Reconnect() {
        // Logins sent before the cut are dropped here, and all that follow are strung together
        // below, so a second login would lengthen the result and fail the comparison.
        TakeSent<CS_OrrinLogin>();
        PlayWorld::Reconnect();
        EXPECT_TRUE(SceneLoader::Instance().IsZone() && ServerPlayer().IsAt(demo::Stage::Zone));
        std::string used;
        for (const CS_OrrinLogin& login : TakeSent<CS_OrrinLogin>()) {
            used += Format("{0} {1} {2}", login.player_id, login.playerToken.Value(), login.did.Value());
        }
        return used;
    }
    static std::string Linked() {
        return Format("{0}", PermissionManager::Instance().GetLogininfo().GetProviderType());
    }

    std::string requests;
};

TEST_F(AccountTest, AGuestLinksAndUnlinksAndGetsBackInAfterEither) {
    Open();
    EXPECT_EQ(TextOf("lbl_name") + " " + TextOf("lbl_serverName"), Hero().CharacterInfo.Name + " Dusk");
    EXPECT_EQ(TextOf("txt_linkinfo"), "게스트");
    EXPECT_FALSE(Me().Sees("btn_logout") || Me().Sees("btn_disconnect"));

    Press("btn_facebooklogin");
    AwaitText("SystemMessage_2142");
    EXPECT_EQ(TextOf("txt_linkinfo"), "게스트");

    Press("btn_googlelogin");
    AwaitText("SystemMessage_2141");
    EXPECT_EQ(TextOf("txt_linkinfo"), "구글");
    EXPECT_TRUE(Me().Sees("btn_logout"));
    // Already linked, so a second provider is turned down, and the sign-in below still uses the
    // same player, token and device.
    Press("btn_applelogin");
    AwaitText("SystemMessage_AccountLink_Overlap");
    EXPECT_EQ(Reconnect(), "1 demo demo-device");

    Open();
    EXPECT_EQ(TextOf("txt_linkinfo"), "구글");
    Confirm("btn_disconnect");
    AwaitText("SystemMessage_2145");
    EXPECT_EQ(TextOf("txt_linkinfo") + TextOf("lbl_uid"), "게스트1");
    EXPECT_FALSE(Me().Sees("btn_logout"));
    EXPECT_EQ(Reconnect(), "1 demo demo-device");
}

TEST_F(AccountTest, WhatTheSdkRefusesIsToldAndChangesNothing) {
    constexpr std::string_view Refused = R"({"answers":[{"resultAPI":{"errorCode":-5,"code":-1200055}}]})";
    // An error counts even when the answer names the right player, 1.
    constexpr std::string_view RefusedWithoutReason =
        R"({"answers":[{"resultAPI":{"errorCode":-5},"playerInfo":{"playerId":1}}]})";
    constexpr std::string_view LinkedNobody = R"({"answers":[{}]})";
    // No error, but the link is for player 2 while player 1 is signed in, so it is told as a
    // failure too.
    constexpr std::string_view LinkedAnother = R"({"answers":[{"playerInfo":{"playerId":2}}]})";
    Open();
    for (std::string_view response : {Refused, RefusedWithoutReason, LinkedNobody, LinkedAnother}) {
        SdkSays("AuthV4Helper.connect", response);
        Press("btn_googlelogin");
        AwaitText("SystemMessage_2143");
        EXPECT_EQ(Linked(), "GUEST");
        Me().Wait(5);
    }
    Link();
    for (std::string_view response : {Refused, RefusedWithoutReason}) {
        SdkSays("AuthV4Helper.disconnect", response);
        Confirm("btn_disconnect");
        AwaitText("SystemMessage_2148");
        Me().Wait(5);
    }
    SdkSays("AuthV4Helper.signOut", Refused);
    Confirm("btn_logout");
    Me().Wait(1);
    EXPECT_EQ(Linked(), "GOOGLE");
    EXPECT_TRUE(SceneLoader::Instance().IsZone() && Me().Sees("UIOptionWindow"));
}

TEST_F(AccountTest, AnAnswerMayComeLateOrNever) {
    Open();
    SdkSays("AuthV4Helper.connect", "{}");
    Press("btn_googlelogin");
    // Nothing waits for it.
    Press("btn_applelogin");
    EXPECT_EQ(requests, "connect connect ");
    Me().Hit(Key::Escape);
    Me().Wait(1);
    EXPECT_FALSE(Me().Sees("UIOptionWindow"));

    Open();
    // This reaches a window that was closed and opened since the request. Its token and device
    // replace the old ones, so the next sign-in sends "1 new d".
    AnswerLate(
        R"({"playerInfo":{"playerId":1,"playerToken":"new","did":"d","providerInfoData":[{"providerType":9}]}})");
    EXPECT_EQ(Linked(), "SIGNIN_APPLE");
    EXPECT_TRUE(Me().Sees("btn_disconnect"));
    Me().Hit(Key::Escape);
    Me().Wait(1);
    EXPECT_EQ(Reconnect(), "1 new d");

    Open();
    SdkSays("AuthV4Helper.disconnect", "{}");
    Confirm("btn_disconnect");
    // Meanwhile somebody else has signed in.
    PermissionManager::Instance().SetLoginInfo({.orrinPlayerInfo = {{.playerId = 2}, "other"}});
    // No error means that unlinking worked, but for player 1. The login info of player 2 has to
    // stay untouched, which its token shows.
    AnswerLate("{}");
    EXPECT_EQ(PermissionManager::Instance().GetLogininfo().orrinPlayerInfo.playerToken, "other");
}

TEST_F(AccountTest, AFailureThatIsAnsweredWhileTheLoginLoadsIsNotTold) {
    // A key in place of a text fails each of these tests.
    Open();
    SdkSays("AuthV4Helper.connect", "{}");
    Press("btn_googlelogin");
    Json link = asked;
    SceneLoader::ReturnToLogin();
    // With these files held back the texts stay missing once they are dropped, so the failure
    // below arrives when telling it could only show a key.
    Content::Instance().Faults().Hold("Data/Localization/");
    Me().Await("the texts to load anew", [] { return !L10NTextManager::Instance().Find("Data_TitleStep_Start"); });
    asked = link;
    AnswerLate(R"({"resultAPI":{"errorCode":-5}})");
    Content::Instance().Faults().Clear();
    Me().AwaitLogin();
}

TEST_F(AccountTest, LoggingOutLeadsToTheLoginAndBackIntoTheGame) {
    Open();
    Link();
    Controller().Battles().SetBattleState(true);
    for (auto key : {"btn_logout", "btn_lobby"}) {
        Confirm(key);
        AwaitText("SystemMessage_328");
        Me().Wait(5);
    }
    // The one request is from Link, so in battle both buttons are refused before the SDK is asked.
    EXPECT_EQ(requests, "connect ");
    EXPECT_FALSE(Me().Sees("UIOptionWindow"));
    Controller().Battles().SetBattleState(false);

    SdkSays("AuthV4Helper.signOut", "{}");
    // The player goes to the lobby while signing out is unanswered. In the first round the answer
    // comes during the character selection, in the second after entering a zone again.
    for (bool isBack : {false, true}) {
        Open();
        Confirm("btn_logout");
        Confirm("btn_lobby");
        Me().AwaitSelection();
        if (isBack) Me().EnterZone();
        AnswerLate("{}");
        Me().Wait(1);
        EXPECT_TRUE(TakeSent<CS_Logout>().empty()) << "who has left by then stays, in the lobby or the next zone";
        if (!isBack) Me().EnterZone();
    }
    SdkWorks("AuthV4Helper.signOut");

    Vector3 place = Hero().Position();
    Open();
    Confirm("btn_logout");
    Me().AwaitLogin();
    EXPECT_TRUE(ServerPlayer().IsAt(demo::Stage::SignedIn));
    Me().JoinServer(1);
    Me().EnterZone();
    EXPECT_LT(Distance(Hero().Position(), place), 1);
}

TEST_F(AccountTest, NobodyIsSignedOutWhoCouldNotSignInAgain) {
    constexpr std::string_view Changing = "SystemMessage_AccountLink_Changing";
    auto expectRefused = [&](const std::string& button, std::string_view reason) {
        requests.clear();
        Confirm(button);
        AwaitText(std::string(reason));
        EXPECT_EQ(requests, "");
        Me().Wait(5);
    };
    Open();
    Link();
    for (auto method : {"AuthV4Helper.disconnect", "AuthV4Helper.signOut"}) SdkSays(method, "{}");
    Confirm("btn_disconnect");
    expectRefused("btn_logout", Changing);
    AnswerLate(R"({"resultAPI":{"errorCode":-5}})");

    Confirm("btn_logout");
    expectRefused("btn_disconnect", Changing);
    AnswerLate(R"({"resultAPI":{"errorCode":-5}})");

    for (auto [button, told] :
         {std::pair("btn_logout", "SystemMessage_Logout_Guest"), {"btn_disconnect", "SystemMessage_2145"}}) {
        // The question is already open when the unlink succeeds, so the check has to be made on
        // the yes, not only on the press. The pause matters for 2145, which a successful unlink
        // tells as well.
        Confirm("btn_disconnect");
        Press(button);
        AnswerLate("{}");
        Me().Wait(5);
        requests.clear();
        Me().Push("btn_yes");
        AwaitText(told);
        EXPECT_EQ(requests, "");
        Link();
    }

    // A new sign-in ends the wait, but not what the answer means.
    Confirm("btn_disconnect");
    Json unlink = asked;
    SceneLoader::ReturnToLogin();
    Me().AwaitLogin();
    Me().JoinServer(1);
    Me().EnterZone();
    Open();
    // The unlink of the earlier session is still unanswered, yet signing out is asked at once.
    Confirm("btn_logout");
    EXPECT_EQ(requests, "signOut ");
    SceneLoader::ReturnToLogin();
    Me().AwaitLogin();
    asked = unlink;
    AnswerLate("{}");
    // The late answer has made the account a guest's after all, so changing accounts brings up the
    // text for guests.
    Me().Push("btn_accountchange");
    AwaitText("UI_LOGIN_GUEST_Delete_Desc");
}

TEST_F(AccountTest, TheWayToThePublishersPages) {
    Open();
    Press("btn_orrinplayidcopy");
    Me().Push("btn_yes");
    EXPECT_EQ(Device::Instance().readClipboard(), "1");

    for (auto key : {"btn_security", "btn_security", "btn_helpDesk", "btn_policy", "btn_community", "btn_coupon"}) {
        Press(key);
        // Taps closer together than this count as one double tap, and btn_security comes twice in
        // a row.
        Me().Wait(PointerEvents::DoubleTapTime);
    }
    EXPECT_EQ(requests,
              "showDeviceManagement sendEvent showDeviceManagement showInquiry showTerms getZone showCustomContents "
              "setAdditionalInfo getZone showCustomContents ");
    EXPECT_EQ(asked["customType"].AsText() + asked["contentsKey"].AsText(), "DIRECT204182");

    requests.clear();
    for (int i = 0; i < 2; ++i) Me().Tap("btn_policy");
    EXPECT_EQ(requests, "showTerms ") << "a double tap opens it once";
}

}
}
