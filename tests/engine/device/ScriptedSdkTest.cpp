#include "engine/device/ScriptedSdk.h"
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
