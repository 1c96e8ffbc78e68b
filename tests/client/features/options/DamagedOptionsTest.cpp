// What the device has stored may be damaged, or be that of another version of the game.

#include <limits>
#include <regex>

#include "client/core/Client.h"
#include "client/platform/options/VantaOptions.h"
#include "engine/ui/ToggleGroup.h"
#include "tests/client/features/options/OptionWorld.h"

namespace vanta {
namespace {

// Overwrites the settings declared in the two option headers with damaged values, restarts the
// client, lets it play for a while and then looks at each page of the window. The declarations are
// found in the source text, so a new setting in the same form is covered without a change here.
// Values are stored before the restart, because it is their loading that is tested.
class DamagedOptionsTest : public OptionWorld {
protected:
    struct Damage {
        int32_t number;
        float fraction;
        std::string text;
    };

    // All settings that the sources declare get such a value, each of its type.
    static void Store(const Damage& damage) {
        // The first half matches a group with its scope, the second a setting with its type, and a
        // setting belongs to the last group before it. Options("A", OptionSaveType::eDevice) and
        // then OPTION(float, B) give the key "device_A_B".
        static const std::regex declarations(R"re(Options\("(\w+)", OptionSaveType::(\w+)|OPTION\(([\w:]+), (\w+))re");
        std::string sources = *Files::ReadText("client/platform/options/SettingOptions.h") +
                              *Files::ReadText("client/platform/options/FeatureOptions.h");
        Preferences& preferences = Preferences::Instance();
        std::string group;
        int count = 0;
        for (std::sregex_iterator found(sources.begin(), sources.end(), declarations), end; found != end; ++found) {
            const std::smatch& match = *found;
            if (match[1].matched) {
                group = PrefixOf(match[2]) + "_" + match[1].str();
                continue;
            }
            std::string key = group + "_" + match[4].str();
            if (match[3] == "float") {
                preferences.SetFloat(key, damage.fraction);
            } else if (match[3] == "std::string") {
                preferences.SetText(key, damage.text);
            } else {
                // Every type but float and std::string is stored as an integer.
                preferences.SetInt(key, damage.number);
            }
            ++count;
        }
        // Should the pattern stop matching the headers, nothing would be damaged and the test
        // would pass for no reason.
        EXPECT_GT(count, 100);
    }

    // Each choice has been made, and each amount is one that the player could choose.
    static void ExpectSensiblePage() {
        SceneObject& window = UIManager::Instance().GetActiveUI<UIOptionWindow>()->Object();
        for (const Ref<ToggleGroup>& group : window.FindAll<ToggleGroup>()) {
            bool isChoice = !group->mayAllBeOff && !group->Toggles().empty();
            if (isChoice) EXPECT_TRUE(group->On()) << group->Object().Name();
        }
        for (const Ref<Slider>& slider : window.FindAll<Slider>()) {
            std::string name = slider->Object().Name();
            // A slider and its label share what follows the last underscore, so a name ending in
            // _HPAuto leads to lbl_target_HPAuto.
            std::string label = "lbl_target_" + name.substr(name.rfind('_') + 1);
            if (!Newcomer::Sees(label)) continue;
            int shown = std::atoi(TextOf(label).c_str());
            EXPECT_TRUE(0 <= shown && shown <= 100) << name << " shows " << TextOf(label);
        }
    }

private:
    static std::string PrefixOf(const std::string& scope) {
        if (scope == "eDevice") return "device";
        // From here on an account is needed, and for the character's scope a selected character,
        // so Store has to run in the game.
        const AccountInfo& account = Client::Account();
        return scope == "eAccount" ? std::to_string(account.UID())
                                   : std::string(account.CurrentSelectCharacter()->name);
    }
};

TEST_F(DamagedOptionsTest, TheGameStartsAndPlaysAndTheWindowShowsWhatCanBe) {
    constexpr int32_t Least = std::numeric_limits<int32_t>::min();
    constexpr int32_t Most = std::numeric_limits<int32_t>::max();
    constexpr float Endless = std::numeric_limits<float>::infinity();
    // Besides extreme numbers there are lists with negative entries, a number too large for 32
    // bits, bytes that no valid UTF-8 contains, separators with nothing between them, and a very
    // long run of digits.
    const Damage damages[] = {
        {Least, -Endless, ""},
        {-1, -0.5f, "-1:-1:-1 -1:-1 -1 "},
        {Most, 1e30f, "99999999999:1:1 2147483647 \xFF\xC0 : :: "},
        {5, std::numeric_limits<float>::quiet_NaN(), std::string(10'000, '7')},
    };
    for (const Damage& damage : damages) {
        SCOPED_TRACE(damage.number);
        Store(damage);
        Restart();
        EXPECT_EQ(VantaOptions::minimap.savedRadarScale, 2) << "nothing else would repair it";
        Controller().AutoPlay().StartAutoBattle();
        Me().Wait(20);
        for (eOptionUIMenu tab : EnumValues<eOptionUIMenu>()) {
            if (tab == eOptionUIMenu::Max) continue;
            OpenPage(tab, 0);
            auto isThere = [](const Ref<SceneObject>& entry) { return entry->IsActive(); };
            // Entries that are not active are no pages of this tab.
            auto pages = std::ranges::count_if(SceneObject::FindActive("obj_menu")->Children(), isThere);
            for (int page = 0; page < pages; ++page) {
                OpenPage(tab, page);
                ExpectSensiblePage();
            }
        }
        CloseWindow();
    }
}

}
}
