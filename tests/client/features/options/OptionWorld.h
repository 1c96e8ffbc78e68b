#pragma once

#include <functional>
#include <string>
#include <vector>

#include "client/features/options/UIOptionWindow.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {

// The veteran in the village, who opens the settings. A view's test lists its settings once:
//
//     TEST_F(ShowingTest, EachLastsARestart) {
//         ExpectKept(eOptionUIMenu::Showing, 1, {
//             {.press = "tgl_0_CameraShake"},
//             {.press = "tgl_0_DamageFont", .acts = [] { return !AreNumbersShown(); }},
//         });
//     }
class OptionWorld : public PlayWorld {
protected:
    struct Setting {
        // A toggle that is off at first, or with `isOnAtFirst` a check box,
        std::string press;
        // or a button, and the label which then has this text.
        std::string label = "";
        std::string text = "";
        bool isOnAtFirst = false;
        // What the choice changes in the game: false before, true afterwards.
        std::function<bool()> acts = nullptr;
    };

    OptionWorld() {
        servers->sdk.Asked.Add([this](const Json& request) {
            if (request.Find("handler")) asked = request;
        });
    }

    void OpenWindow() {
        if (!Me().Sees("btn_menu_Setting")) Me().Push("btn_menu_Menu");
        Me().Push("btn_menu_Setting");
        Me().Await("obj_topmenu");
        Me().Wait(0.5);
    }
    void OpenPage(eOptionUIMenu tab, int page) {
        if (!UIManager::Instance().GetActiveUI<UIOptionWindow>()) OpenWindow();
        Me().Push(Format("tgl_topmenu_{0}", EnumName(tab)));
        Me().Tap(*SceneObject::FindActive("obj_menu")->Child(page)->Get<Rectangle>());
        Me().Wait(0.3);
    }
    void Press(const std::string& key) {
        Me().ScrollTo(key);
        Me().Tap(key);
        Me().Wait(0.2);
    }
    void CloseWindow() {
        Me().Hit(Key::Escape);
        Me().Await("the HUD", [] { return !UIManager::Instance().GetUI<UIOptionWindow>(); });
    }
    // The game ends, and begins anew on the same device.
    void Restart() {
        LaunchEngine();
        QuickStart::EnterLobby(Me());
        EnterZone();
    }

    void SdkSays(std::string_view method, std::string_view response) {
        servers->sdk.Script(method, Json::Parse(response));
    }
    // To the last request with a listener, which has heard nothing yet.
    void AnswerLate(std::string_view members) {
        Json answer = Json::Parse(members);
        for (auto name : {"class", "method", "handler"}) answer.Set(name, asked[name]);
        if (!answer.Find("resultAPI")) answer.Set("resultAPI", Json::Object());
        servers->sdk.Say(answer);
        Me().Wait(0.2);
    }

    // Each setting of a page lasts a restart, and changes what it stands for.
    void ExpectKept(eOptionUIMenu tab, int page, const std::vector<Setting>& settings) {
        OpenPage(tab, page);
        for (const Setting& setting : settings) {
            Expect(setting, false);
            Press(setting.press);
            Expect(setting, true);
        }
        CloseWindow();
        Restart();
        OpenPage(tab, page);
        for (const Setting& setting : settings) Expect(setting, true);
    }

    // The last request to the SDK that has a listener.
    Json asked;

    static bool IsOn(std::string_view toggle) { return SceneObject::FindActive(toggle)->Get<Toggle>()->IsOn(); }

private:
    static void Expect(const Setting& setting, bool chosen) {
        SCOPED_TRACE(setting.press + (chosen ? " afterwards" : " before"));
        bool isChosen =
            setting.label.empty() ? IsOn(setting.press) != setting.isOnAtFirst : TextOf(setting.label) == setting.text;
        EXPECT_EQ(isChosen, chosen);
        if (setting.acts) EXPECT_EQ(setting.acts(), chosen);
    }
};

}
