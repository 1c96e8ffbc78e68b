/*
 * Checks how the client and the platform SDK talk to each other in JSON. What a wrapper asks is
 * kept in asked, an answer goes in through Say, which also steps a frame, and what the listeners
 * are told gathers in heard. Requests with a listener take numbers from 0 upwards as their
 * handler, and an answer finds its listener by class, method and that number. The last two tests
 * read results and records straight from JSON, without a scripted SDK.
 */
#include <gtest/gtest.h>

#include "client/platform/sdk/AuthV4.h"
#include "client/platform/sdk/PlatformHelper.h"
#include "client/platform/sdk/Promotion.h"
#include "client/platform/sdk/Push.h"
#include "engine/base/Strings.h"
#include "engine/device/ScriptedSdk.h"
#include "engine/object/ObjectRun.h"
#include "tests/Warnings.h"

namespace vanta::orrin {
namespace {

class SdkTest : public testing::Test {
protected:
    SdkTest() {
        sdk.Asked.Add([this](const Json& request) { asked = request; });
    }

    // With a result of success, unless it has one.
    void Say(std::string_view answer) {
        Json json = Json::Parse(answer);
        // An empty object reads as a success, whereas null would read as a failure, as the cases
        // of ResultAPITest show.
        if (!json.Find("resultAPI")) json.Set("resultAPI", Json::Object());
        sdk.Say(json);
        run.Step();
    }

    // Empties heard as well, so that the next check sees just what has come since.
    std::string Heard() { return std::exchange(heard, ""); }

    ScriptedSdk sdk;
    SteppedRun run;
    Json asked;
    std::string heard;
};

TEST_F(SdkTest, RequestsCarryTheirMembersInOrderAndOnlyListenersTakeANumber) {
    auto anyone = [](const auto&...) {};
    // Cuts off the beginning that the requests share. The rest is compared as text, which also
    // fixes the order of the members.
    auto request = [&] { return ReplaceAll(asked.ToText(), R"({"targetObject":"ORRINEnginePlugin",)", ""); };
    AuthV4::signIn(ProviderType::AUTO, anyone);
    EXPECT_EQ(request(),
              R"("class":"AuthV4","method":"signIn","platform":"engine","handler":0,"providerType":"AUTO"})");
    // Without a listener the request has no handler and uses up no number: the next request with
    // one gets 1, after the 0 of signIn.
    AuthV4::Helper::achievementsIncrement("a", 2);
    EXPECT_EQ(
        request(),
        R"("class":"AuthV4Helper","method":"achievementsIncrement","platform":"engine","achievementId":"a","value":2})");
    AuthV4::Helper::achievementsIncrement("a", 2, anyone);
    EXPECT_EQ(asked["handler"].AsInt(), 1);
    // With a listener the same value goes under another name than achievementId.
    EXPECT_EQ(asked["incrementalAchievementId"].AsText(), "a");
    Promotion::getBannerInfo(PromotionCampaignType::EVENT, PromotionBannerType::GREAT, anyone);
    EXPECT_EQ(asked["campaignType"].AsText() + asked["bannerType"].AsText(), "eventgreat");
    AuthV4::showChatbotInquiry(R"({"a":1})", anyone);
    // The text is escaped once more before it becomes a member, so backslashes are still in it
    // after the request has been parsed.
    EXPECT_EQ(asked["additionalInfo"].AsText(), R"({\"a\":1})");
    PlatformHelper::share({}, anyone);
    // Without media the member is an empty array and is not left out.
    EXPECT_EQ(asked["shareMedia"].ToText(), "[]");
    Logger::log("\t\"é");
    EXPECT_EQ(asked["msg"].AsText(), R"(\t\"\u00e9)");
}

TEST_F(SdkTest, AListenerHearsItsOwnAnswerOnce) {
    auto listen = [this](const ResultAPI&, const std::optional<PlayerInfo>& player) {
        heard += player ? Format("{0} {1} {2};", player->playerId, player->playerToken, player->GetProviderType())
                        : "nobody;";
    };
    // These two take the numbers 0 and 1. The answers below come in the opposite order, so a
    // listener cannot be found by its turn.
    AuthV4::signIn(ProviderType::AUTO, listen);
    AuthV4::showSignIn(listen);
    // None of these four answers fits: the first has no number, the second another class, the
    // third another method and the last a number that was never given out.
    Say(R"({"class":"AuthV4","method":"signIn"})");
    Say(R"({"class":"Other","method":"signIn","handler":0})");
    Say(R"({"class":"AuthV4","method":"other","handler":0})");
    Say(R"({"class":"AuthV4","method":"signIn","handler":7})");
    EXPECT_EQ(Heard(), "");

    // In the second round both listeners are gone already, so the same answers are not heard
    // again.
    for (int twice = 0; twice < 2; ++twice) {
        // A playerInfo without members counts as no player.
        Say(R"({"class":"AuthV4","method":"showSignIn","handler":1,"playerInfo":{}})");
        // 9000000000 does not fit into 32 bits, so the id has to be read as a wider number.
        Say(R"({"class":"AuthV4","method":"signIn","handler":0,"playerInfo":{"playerId":9000000000,"playerToken":"t",
                "providerInfoData":[{"providerType":3},{"providerType":2},{"providerType":3}]}})");
    }
    EXPECT_EQ(Heard(), "nobody;9000000000 t GOOGLE;");
}

TEST_F(SdkTest, WhatTheDeviceShowsByItselfIsToldBack) {
    Push::registerLocalPush({.noticeId = 5, .title = "The mill", .after = 60},
                            [this](const ResultAPI&, const LocalPush& push) {
                                heard += Format("{0} {1} {2};", push.noticeId, push.title, push.after);
                            });
    // The request spells it noticeID, while the answer below says noticeId.
    EXPECT_EQ(asked["localPush"]["noticeID"].AsInt(), 5);
    Say(R"({"class":"Push","method":"registerLocalPush","handler":0,
            "localPush":{"noticeId":5,"title":"The mill","after":60}})");
    Push::setForegroundPush({true, false}, [this](const ResultAPI&, const PushSetting& setting) {
        heard += Format("{0} {1}", setting.useForegroundRemotePush, setting.useForegroundLocalPush);
    });
    // The listener is told what the answer says and not what was asked for: the member for remote
    // pushes is absent here and reads as False, although the request had true.
    Say(R"({"class":"Push","method":"setForegroundPush","handler":1,"pushSetting":{"useForegroundLocalPush":true}})");
    EXPECT_EQ(Heard(), "5 The mill 60;False True");
}

TEST_F(SdkTest, WhatIsNoJsonStaysOutOfTheLog) {
    Warnings warnings;
    // The text ends within a string and cannot be parsed. The warning must not quote it, since
    // such a text may hold a token.
    ORRINEnginePlugin::Instance().callEngine(R"({"playerToken": "secret)");
    EXPECT_EQ(warnings.Take(), "the SDK has said something that is no JSON");
}

TEST_F(SdkTest, AViewHearsEachOfItsEventsOnceAndEngagementAll) {
    Promotion::showNews("", [this](const ResultAPI&, PromotionEventType event) { heard += Format("{0} ", event); });
    // Three of the seven are heard. Small letters do for close, the three events after it bring
    // nothing new, and the second OPEN is dropped as a repetition.
    for (auto event : {"close", "EXIT", "GOBACK", "", "OPEN", "OPEN", "FINISH_PLAYBACK"}) {
        Say(Format(R"({{"class":"Promotion","method":"showNews","handler":0,"promotionEventType":"{0}"}})", event));
    }
    EXPECT_EQ(Heard(), "CLOSE OPEN FINISH_PLAYBACK ");

    Promotion::setEngagementListener([this](const ResultAPI&, auto type, auto state, const Json& param) {
        heard += Format("{0} {1} {2};", type, state, param["a"].AsInt());
    });
    // The listener stays for both events, unlike those of requests. Here small letters do not do:
    // coupon falls back to EVENT_TYPE. The state is absent and reads as BEGIN.
    for (auto type : {"COUPON", "coupon"}) {
        Say(Format(
            R"({{"class":"Promotion","method":"setEngagementHandler","handler":1,"engagementEventType":"{0}","param":{{"a":4}}}})",
            type));
    }
    EXPECT_EQ(Heard(), "COUPON BEGIN 4;EVENT_TYPE BEGIN 4;");
}

TEST(ResultAPITest, OnlyTheCoarseCodeDecidesSuccess) {
    // errorCode alone decides: 20 is a success although code names a network error, and -5 is a
    // failure although its code is Success. A code without a name, such as 7, becomes
    // CommonUnknown, and an errorCode that is no number is a failure.
    const std::tuple<const char*, bool, Code> cases[] = {
        {"{}", true, Code::Success},
        {R"({"errorCode":20,"code":-1200055})", true, Code::AuthV4NetworkError},
        {R"({"errorCode":-5})", false, Code::Success},
        {R"({"errorCode":-5,"code":0})", false, Code::Success},
        {R"({"errorCode":7,"code":7})", false, Code::CommonUnknown},
        {R"({"errorCode":"none"})", false, Code::Success},
        {"null", false, Code::CommonUnknown},
    };
    for (auto [text, isSuccess, code] : cases) {
        ResultAPI result(Json::Parse(text));
        EXPECT_EQ(result.isSuccess(), isSuccess) << text;
        EXPECT_EQ(result.code, code) << text;
    }
    ResultAPI exit(Json::Parse(R"({"errorCode":-8,"code":-1200052,"errorMessage":"x","latencyMs":3})"));
    EXPECT_TRUE(exit.needExit());
    EXPECT_EQ(
        exit.toString(),
        "ResultAPI { errorCode = RESPONSE_FAIL, Code = AuthV4MaintenanceActionExit_DoExit, msg = x, latencyMs = 3 }\n");
}

TEST(SdkRecordsTest, TheSdksOdditiesAreSmoothedOver) {
    // After parsing, a backslash still stands before each slash of the link and has to go. The
    // word NULL counts as no text.
    auto banner = PromotionBannerInfo::Read(Json::Parse(R"({"linkUrl":"http:\\/\\/a","interworkData":"NULL"})"));
    EXPECT_EQ(banner.linkUrl + banner.interworkData, "http://a");
    // Read as pairs of hexadecimal digits: 41 is the letter A, fF is the byte 255, and 4z is no
    // number and adds nothing.
    EXPECT_EQ(AppInvitationData::Read(Json::Parse(R"({"qrcode":"41fF4z"})")).qrcode, "A\xFF");
    // The colour arrives as a text that itself holds JSON and has to leave as an object.
    Json push = LocalPush::Read(Json::Parse(R"({"noticeId":5,"icon_color":"{\"r\":1}"})")).TOJSON();
    EXPECT_EQ(push["noticeID"].AsInt(), 5);
    EXPECT_EQ(push["icon_color"]["r"].AsInt(), 1);
}

}
}
