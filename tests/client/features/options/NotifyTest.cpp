// What the player is notified of, and how alarms sound.

#include <gmock/gmock.h>

#include "client/core/item/InstanceItem.h"
#include "client/core/sound/SoundManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/PlayerAlarms.h"
#include "client/protocol/Option.h"
#include "tests/client/features/options/OptionWorld.h"

namespace vanta {
namespace {

// Checks the two pages of notices and alarms, from the toggle down to what the device and the
// sound sources do. The alarm tests go through After, which calms the alarms, raises one and
// samples voice, alarm sound and vibration for a while. The push tests script the SDK's answers
// instead and watch which consent is asked for. Most state is shared, namely the controller's
// alarms, the device's vibration count and the stored options, so a probe must begin by calming
// what the last one left.
class OptionNotifyTest : public OptionWorld {
protected:
    // What the player notices of an alarm. A voice is a sound, too.
    struct Alarm {
        bool sounds;
        bool speaks;
        bool vibrates;
    };
    Alarm After(const std::function<void(PlayerAlarms&)>& raise) {
        PlayerAlarms& alarms = Controller().Alarms();
        // All is well, and the last alarm is over.
        alarms.CheckHPRateAlram(1);
        alarms.CheckInventoryWeightAlram(0);
        SetPotions(1000);
        Me().Wait(4);
        // Counted after the wait, so that vibrations of earlier alarms and of the calming itself
        // stay out of the result.
        int vibrations = Device::Instance().vibrations;
        raise(alarms);
        auto plays = [](eSoundType type) { return SoundManager::Source().GetSource(type)->IsPlaying(); };
        Alarm alarm{};
        // Fifteen steps of 0.1 seconds watch for 1.5 seconds in all. The results are gathered with
        // |=, since a sound may start late or end before the last step.
        for (int i = 0; i < 15; ++i) {
            Me().Wait(0.1);
            alarm.speaks |= plays(eSoundType::Voice);
            // `speaks` is updated first, so a voice heard in this step counts as a sound in the
            // same step.
            alarm.sounds |= alarm.speaks || plays(eSoundType::Alarm);
        }
        // A count, unlike a state, also tells of a vibration that began and ended between two
        // steps: 3 before and 4 now gives true.
        alarm.vibrates = Device::Instance().vibrations > vibrations;
        return alarm;
    }
    Alarm AfterAnAttack() {
        return After([](PlayerAlarms& alarms) { alarms.AddPvPDamagedAlram(); });
    }
    Alarm AfterAKill() {
        return After([](PlayerAlarms& alarms) { alarms.AddKillAlram(); });
    }
    Alarm WithHealth(float rate) {
        return After([=](PlayerAlarms& alarms) { alarms.CheckHPRateAlram(rate); });
    }
    Alarm WithWeight(float rate) {
        return After([=](PlayerAlarms& alarms) { alarms.CheckInventoryWeightAlram(rate); });
    }
    // SetPotions reaches the same alarms through the controller, so the argument is not needed.
    // After has set 1000 potions before, which makes this a drop to `count`.
    Alarm WithPotions(int count) {
        return After([=](PlayerAlarms&) { SetPotions(count); });
    }
    static void SetPotions(int count) { Controller().Alarms().CheckHPPotionAlram(count); }

    // The SDK answers a change of the consent.
    void Answer(std::string_view answer) { SdkSays("Push.setRemotePush", Format("{{\"answers\": [{0}]}}", answer)); }
};

TEST_F(OptionNotifyTest, EachNoticeLastsARestart) {
    // Rows without `acts` are checked by their toggle alone. For the last one the server's player
    // must not hide the name before the press, and must do so afterwards and after the restart.
    ExpectKept(eOptionUIMenu::Notify, 0,
               {{.press = "tgl_0_FriendConnect"},
                {.press = "tgl_0_WarnningConnect"},
                {.press = "tgl_0_GuildMemberConnect"},
                {.press = "tgl_1_HideGainNotifyName", .acts = [this] { return ServerPlayer().hidesName; }}});
}

TEST_F(OptionNotifyTest, PushNotificationsAreAsTheSdkSays) {
    std::vector<std::string> choices;
    // Requests without a remotePush member are passed over, so `choices` holds the wishes for
    // consent alone, in the order they were sent.
    servers->sdk.Asked.Add([&](const Json& request) {
        if (const Json* push = request.Find("remotePush")) choices.push_back(push->ToText());
    });
    auto chosen = [](const char* option) { return IsOn(Format("tgl_1_{0}", option)); };
    OpenPage(eOptionUIMenu::Notify, 0);
    EXPECT_TRUE(chosen("Push") && !chosen("NightPush"));

    // The script stays in place until the next Answer, so it has to be set before the press that
    // sends the request.
    Answer(R"({"resultAPI": {"errorCode": -1, "code": -1}})");
    Press("tgl_1_NightPush");
    EXPECT_FALSE(chosen("NightPush")) << "refused";

    // The same press as before, now granted. The toggle follows the answer and not the press.
    Answer(R"({"remotePush": {"isAgreeNotice": true, "isAgreeNight": true}})");
    Press("tgl_1_NightPush");
    EXPECT_TRUE(chosen("NightPush"));
    Answer(R"({"remotePush": {"isAgreeNotice": false, "isAgreeNight": false}})");
    // Refusing notices refuses those at night as well: one press sends false for both, and both
    // toggles go off.
    Press("tgl_0_Push");
    EXPECT_FALSE(chosen("Push") || chosen("NightPush"));
    AwaitText(Format("[Quillmere] {0:yyyy.MM.dd} 알림 수신을 거부하셨습니다.", DateTime::Now()));

    // Who wants none gets none at night.
    Press("tgl_1_NightPush");
    EXPECT_FALSE(chosen("NightPush"));
    // ElementsAre is exact in number and order: the refused wish, the granted one, and the
    // refusal. A fourth element would mean that the last press, made while notices are off, had
    // still asked the SDK.
    EXPECT_THAT(choices, testing::ElementsAre(R"({"isAgreeNotice":true,"isAgreeNight":true})",
                                              R"({"isAgreeNotice":true,"isAgreeNight":true})",
                                              R"({"isAgreeNotice":false,"isAgreeNight":false})"));
}

TEST_F(OptionNotifyTest, TheSdkMayAnswerLate) {
    Answer(R"({"remotePush": {"isAgreeNotice": false, "isAgreeNight": false}})");
    OpenPage(eOptionUIMenu::Notify, 0);
    Press("tgl_0_Push");

    // With no answers in the script both presses stay open. The second request must nevertheless
    // carry the notice wished for by the first.
    SdkSays("Push.setRemotePush", "{}");
    Press("tgl_1_Push");
    Press("tgl_1_NightPush");
    // Kept aside because `asked` is overwritten by any later request with a handler, and logging
    // in again may send some.
    Json request = asked;
    EXPECT_EQ(request["remotePush"].ToText(), R"({"isAgreeNotice":true,"isAgreeNight":true})");

    // Outside of zones the window lacks these rows.
    SceneLoader::Instance().LogOut();
    Me().AwaitLogin();
    UIManager::Instance().ShowUI<UIOptionWindow>();
    // AnswerLate copies class, method and handler from `asked`, so the old request has to be back
    // in place for the answer to reach its listener.
    asked = request;
    AnswerLate(R"({"remotePush": {"isAgreeNotice": true, "isAgreeNight": true}})");
    // Read from the options, as there is no toggle to look at here. The late answer must be taken
    // over without one.
    EXPECT_TRUE(VantaOptions::notify.receiveNightPush);
}

TEST_F(OptionNotifyTest, TheWeightsAreThoseThatLimitPickingUp) {
    OpenPage(eOptionUIMenu::Control, 0);
    std::string limits = TextOf("lbl_1_ItemGainWeight") + TextOf("lbl_2_ItemGainWeight");
    OpenPage(eOptionUIMenu::Notify, 1);
    // Both labels are joined, so one comparison covers the two weights and their order.
    EXPECT_EQ(TextOf("lbl_0_Alram_InventoryWeight_Count") + TextOf("lbl_1_Alram_InventoryWeight_Count"), limits);
    EXPECT_TRUE(IsOn("tgl_1_Alram_InventoryWeight_Count"));
}

TEST_F(OptionNotifyTest, EachAlarmLastsARestart) {
    // The rows are pressed in order and build on each other. The weight of 0.7 must vibrate before
    // its row is pressed, so the row that turns that vibration off comes later. Thresholds are
    // probed at their edge: 49 potions vibrate until the limit itself is 49, and a health of 0.405
    // does not vibrate until the limit is 41%. After the restart every row is checked with all
    // choices in force, so a row that silenced the vibration for low health would break the 0.405
    // probe.
    ExpectKept(eOptionUIMenu::Notify, 1,
               {{.press = "tgl_1_Alram_AutoBattleDamage_Detail", .acts = [this] { return AfterAnAttack().speaks; }},
                {.press = "tgl_0_Alram_AutoBattleDamage_Vibe", .acts = [this] { return !AfterAnAttack().vibrates; }},
                {.press = "btn_minus_HPPotionAlram",
                 .label = "lbl_target_HPPotionAlram",
                 .text = "49개",
                 .acts = [this] { return !WithPotions(49).vibrates; }},
                {.press = "tgl_1_Alram_HPPotionCounting_Sound", .acts = [this] { return WithPotions(1).sounds; }},
                {.press = "tgl_0_Alram_HPPotionCounting_Detail", .acts = [this] { return WithPotions(1).speaks; }},
                {.press = "tgl_0_Alram_HPPotionCounting_Once"},
                {.press = "tgl_0_Alram_HPPotionCounting_Vibe", .acts = [this] { return !WithPotions(1).vibrates; }},
                {.press = "btn_plus_HPRateAlram",
                 .label = "lbl_target_HPRateAlram",
                 .text = "41%",
                 .acts = [this] { return WithHealth(0.405f).vibrates; }},
                {.press = "tgl_1_Alram_HPInfo_Sound", .acts = [this] { return WithHealth(0.1f).sounds; }},
                {.press = "tgl_1_Alram_HPInfo_Detail", .acts = [this] { return WithHealth(0.1f).speaks; }},
                {.press = "tgl_0_Alram_HPInfo_Once"},
                {.press = "tgl_0_Alram_InventoryWeight_Count", .acts = [this] { return !WithWeight(0.7f).vibrates; }},
                {.press = "tgl_1_Alram_InventoryWeight_Detail", .acts = [this] { return WithWeight(0.9f).speaks; }},
                {.press = "tgl_0_Alram_InventoryWeight_Once"},
                {.press = "tgl_0_Alram_InventoryWeight_Vibe", .acts = [this] { return !WithWeight(0.9f).vibrates; }},
                {.press = "tgl_0_Alram_Kill_Vibe", .acts = [this] { return !AfterAKill().vibrates; }},
                {.press = "tgl_0_Alram_Kill_Sound", .acts = [this] { return !AfterAKill().sounds; }}});
}

}
}
