#include <filesystem>

#include "engine/device/ScriptedSdk.h"
#include "tests/TestFolder.h"
#include "tests/engine/object/ObjectWorld.h"

using namespace engine;

using ScriptedSdkTest = ObjectWorld;

TEST_F(ScriptedSdkTest, RepliesAtOnceAndAnswersLater) {
    ScriptedSdk sdk(Json::Parse(R"({
        "Settings.getZone": {"reply": {"getZone": "test"}},
        "News.show": {"answers": [{"event": "OPEN"}, {"event": "CLOSE", "resultAPI": {"errorCode": -6}}]}
    })"));
    Subscription listener = sdk.Called.Subscribe([](const std::string& answer) { calls += answer + "\n"; });

    EXPECT_EQ(sdk.CallNative(R"({"class": "Settings", "method": "getZone"})"), R"({"getZone":"test"})");
    EXPECT_EQ(sdk.CallNative(R"({"class": "News", "method": "show", "handler": 0})"), "{}");
    EXPECT_EQ(sdk.CallNative(R"({"class": "Unknown", "method": "show", "handler": 1})"), "{}");
    EXPECT_EQ(sdk.CallNative("nonsense"), "{}");
    EXPECT_EQ(calls, "");
    run.Step();
    EXPECT_EQ(calls,
              R"({"class":"News","method":"show","handler":0,"resultAPI":{"errorCode":0,"code":0},"event":"OPEN"})"
              "\n"
              R"({"class":"News","method":"show","handler":0,"resultAPI":{"errorCode":-6},"event":"CLOSE"})"
              "\n");
}

TEST_F(ScriptedSdkTest, APageIsAnsweredWhenItIsClosed) {
    ScriptedSdk sdk(Json::Parse(R"({"News.show": {"page": "News", "answers": [{"event": "CLOSE"}]}})"));
    Subscription listener = sdk.Called.Subscribe([](const std::string&) { calls += "answer "; });
    std::function<void()> close;
    sdk.showPage = [&](const std::string& page, std::function<void()> whenClosed) {
        calls += page + " ";
        close = std::move(whenClosed);
    };
    sdk.CallNative(R"({"class": "News", "method": "show"})");
    run.Step();
    EXPECT_EQ(calls, "News ");
    close();
    run.Step();
    EXPECT_EQ(calls, "News answer ");
}

TEST_F(ScriptedSdkTest, VariablesChangeWithTheAnswersAndAreKept) {
    TestFolder home;
    std::string file = home.path + "/state";
    Json table = Json::Parse(R"({
        "variables": {"player": {"id": "$guest", "friends": "$friends"}, "friends": []},
        "Account.show": {"reply": "$player"},
        "Account.signIn": {"newGuest": true},
        "Account.invite": [
            {"when": {"friends": ["Ann"]}, "reply": {"is": "full"}},
            {"when": {"name": "Ann"}, "set": {"friends": ["Ann"]}, "reply": "$player"}
        ]
    })");
    auto ask = [&](ScriptedSdk& sdk, std::string_view method, std::string_view name = "") {
        return sdk.CallNative(Json(Json::Object{{"class", "Account"}, {"method", method}, {"name", name}}).ToText());
    };
    // An id that an earlier version has stored.
    Files::Write(file, "7");
    {
        ScriptedSdk sdk(table, file);
        EXPECT_EQ(ask(sdk, "invite", "Bob"), "{}");
        EXPECT_EQ(ask(sdk, "invite", "Ann"), R"({"id":7,"friends":["Ann"]})");
    }
    ScriptedSdk sdk(table, file);
    EXPECT_EQ(ask(sdk, "invite", "Ann"), R"({"is":"full"})");
    EXPECT_EQ(ask(sdk, "show"), R"({"id":7,"friends":["Ann"]})");
    ask(sdk, "signIn");
    EXPECT_NE(ask(sdk, "show"), R"({"id":7,"friends":["Ann"]})");
}

TEST_F(ScriptedSdkTest, AFileWithoutAGuestIsKeptAside) {
    TestFolder home;
    std::string file = home.path + "/state";
    Json table = Json::Parse(R"({"Account.show": {"reply": "$guest"}})");
    const std::string show = R"({"class": "Account", "method": "show"})";
    for (const char* damaged : {"", R"({"guest":7,"frie)", R"({"guest"z7})", R"({"gueSt":7})", "[7]"}) {
        Files::Write(file, damaged);
        std::string guest = ScriptedSdk(table, file).CallNative(show);
        EXPECT_EQ(Files::Read(file + ".damaged"), damaged);
        EXPECT_EQ(ScriptedSdk(table, file).CallNative(show), guest);
    }
}

TEST_F(ScriptedSdkTest, AWriteThatFailsLosesNothingAndIsTriedAgain) {
    TestFolder home;
    std::string file = home.path + "/state";
    Files::Write(file, R"({"guest":7})");
    ScriptedSdk sdk(Json::Parse(R"({"Push.agree": {"set": {"agrees": true}}})"), file);
    // The disk is full.
    std::filesystem::create_symlink("/dev/full", file + ".new");
    sdk.CallNative(R"({"class": "Push", "method": "agree"})");
    EXPECT_EQ(Files::Read(file), R"({"guest":7})");
    sdk.CallNative("{}");
    EXPECT_EQ(Files::Read(file), R"({"guest":7,"agrees":true})");
}
