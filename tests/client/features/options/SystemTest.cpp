// The graphics and the volumes: what they change in the game, and how presets and single levels go together.

#include <gmock/gmock.h>

#include "client/core/sound/SoundManager.h"
#include "client/core/util/DevicePrefs.h"
#include "client/platform/options/GraphicOptions.h"
#include "client/platform/options/VantaOptions.h"
#include "client/zone/streaming/ZoneStreaming.h"
#include "client/zone/visual/EffectManager.h"
#include "engine/world/WorldDrawing.h"
#include "tests/client/features/options/OptionWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;

// Checks the graphics page and the volume page against the game itself: the drawing settings, the
// effects, the frame rate and the volumes of the sound sources. Presets and single levels
// influence each other, so Shown reads the whole page as one row of numbers that a test can
// compare at a glance. Two stores are involved: the preset lies in DevicePrefs, while the levels
// belong to the account's options. SetPreset(-1) is the step that makes the game take up what is
// stored.
class OptionSystemTest : public OptionWorld {
protected:
    // Of all rows of the graphics, the preset first.
    static std::vector<int> Shown() {
        std::vector<int> levels;
        for (eSystemToggleOption option : EnumValues<eSystemToggleOption>()) {
            if (option == eSystemToggleOption::Max) continue;
            // Stays -1 if no toggle of the row is on, which no expectation here accepts. The
            // reference is safe to hold because the list does not grow again until the next
            // option.
            int& level = levels.emplace_back(-1);
            for (int i = 0; i < GraphicOptions::GetToggleCount(option); ++i) {
                // A toggle that is not on the page gives null and is skipped.
                Ref<SceneObject> toggle = SceneObject::FindActive(Format("tgl_{0}_{1}", i, EnumName(option)));
                if (toggle && toggle->Get<Toggle>()->IsOn()) level = i;
            }
        }
        return levels;
    }

    static bool ScenerySeemsShaded() {
        for (const Ref<Renderer>& renderer : ZoneStreaming::Instance().Object().FindAll<Renderer>()) {
            if (renderer->castsShadow) return true;
        }
        return false;
    }

    static float VolumeOf(eSoundType type) { return SoundManager::Source().GetSource(type)->volume; }
};

TEST_F(OptionSystemTest, EachOfTheGraphicsLastsARestart) {
    // Starts from High, where no level is 0, so every toggle pressed below is off at first. The
    // rows then go to Ultra and lower one level after another. The preset has to stay at 3
    // meanwhile, since ExpectKept looks at its toggle again after the restart.
    DevicePrefs::SetInt("PresetGraphic", GraphicOptions::High);
    GraphicOptions::SetPreset(-1);
    ExpectKept(eOptionUIMenu::System, 0,
               {
                   {.press = "tgl_3_GraphicLevel"},
                   {.press = "tgl_0_Resolution", .acts = [] { return WorldDrawing::Instance().renderScale < 0.7f; }},
                   {.press = "tgl_0_Texture", .acts = [] { return WorldDrawing::Instance().quality == 0; }},
                   {.press = "tgl_0_Shadow", .acts = [] { return !ScenerySeemsShaded(); }},
                   {.press = "tgl_0_Effect", .acts = [] { return EffectManager::Instance().EffectQuality == 0; }},
                   {.press = "tgl_0_PostEffect", .acts = [] { return !WorldDrawing::Instance().highDynamicRange; }},
                   {.press = "tgl_0_Frame", .acts = [] { return Device::Instance().targetFrameRate == 30; }},
               });
}

TEST_F(OptionSystemTest, ALevelThatThePresetLacksLeavesIt) {
    OpenPage(eOptionUIMenu::System, 0);
    // The order is that of eSystemToggleOption, with the preset first and the shadow fifth. The
    // page begins with preset 1, the middle one.
    EXPECT_THAT(Shown(), ElementsAre(1, 1, 1, 2, 1, 1, 1));
    Press("tgl_0_GraphicLevel");
    EXPECT_THAT(Shown(), ElementsAre(0, 0, 0, 1, 1, 0, 0));
    Press("tgl_2_Shadow");
    // Preset 0 has shadow level 1, so choosing 2 leaves it: the preset jumps to 3 while the other
    // levels stay as low as they were.
    EXPECT_THAT(Shown(), ElementsAre(3, 0, 0, 1, 2, 0, 0));
    EXPECT_EQ(DevicePrefs::GetInt("PresetGraphic"), GraphicOptions::Ultra);
    // Its levels are stored, too, which a game that is killed now starts with.
    VantaOptions::system.Cancel();
    EXPECT_EQ(VantaOptions::system.shadow, 2);
    // Choosing a preset again replaces single levels too: the second number goes from 0 to 2.
    Press("tgl_2_GraphicLevel");
    EXPECT_THAT(Shown(), ElementsAre(2, 2, 1, 2, 2, 1, 1));
    EXPECT_EQ(DevicePrefs::GetInt("PresetGraphic"), GraphicOptions::High);
}

TEST_F(OptionSystemTest, StoredNonsenseCountsAsTheDefault) {
    // One value below the range, the first one above it (Ultra is 3), and one far outside.
    for (int nonsense : {-2, 4, 1'000'000}) {
        DevicePrefs::SetInt("PresetGraphic", nonsense);
        GraphicOptions::SetPreset(-1);
        EXPECT_EQ(VantaOptions::system.preset, GraphicOptions::Middle);
        EXPECT_EQ(VantaOptions::system.quality, 2);
    }
}

TEST_F(OptionSystemTest, AnAccountWithoutLevelsOfItsOwnBeginsWithTheDefault) {
    // The device remembers Ultra, but the account loaded next has no levels stored. It must get
    // the default levels and not those of Ultra.
    DevicePrefs::SetInt("PresetGraphic", GraphicOptions::Ultra);
    VantaOptions::LoadAccountOptions("another");
    GraphicOptions::SetPreset(-1);
    EXPECT_EQ(VantaOptions::system.frame, 1);
    EXPECT_EQ(VantaOptions::system.quality, 2);
    // Then they are its own.
    VantaOptions::system.frame = 0;
    // Taking up the stored preset a second time must not overwrite the frame level that the
    // account has by now.
    GraphicOptions::SetPreset(-1);
    EXPECT_EQ(VantaOptions::system.frame, 0);
    EXPECT_EQ(DevicePrefs::GetInt("PresetGraphic"), GraphicOptions::Ultra);
}

TEST_F(OptionSystemTest, EachVolumeLastsARestart) {
    // Returns a function that holds its own copy of the type, so it can be called later.
    auto isSilent = [](eSoundType type) { return [type] { return VolumeOf(type) == 0; }; };
    OpenPage(eOptionUIMenu::System, 1);
    struct Case {
        const char* option;
        eSoundType type;
    };
    constexpr Case Cases[] = {
        {"BGMVolume", eSoundType::BackGroundSound}, {"UIVolume", eSoundType::UISound},
        {"EffectVolume", eSoundType::EffectSound},  {"EnvironmentVolume", eSoundType::AmbientSound},
        {"VoiceVolume", eSoundType::Voice},         {"AlramVolume", eSoundType::Alarm}};
    for (const Case& each : Cases) {
        SCOPED_TRACE(each.option);
        std::string toggle = Format("tgl_off_{0}", each.option);
        // In spite of its name, tgl_off being on means that the sound is heard. The press below
        // turns it off and the volume falls to 0.
        EXPECT_TRUE(IsOn(toggle) && !isSilent(each.type)());
        Press(toggle);
        EXPECT_TRUE(!IsOn(toggle) && isSilent(each.type)());
    }
    // The master volume is lowered as well, so that the restart has to keep both it and the
    // silenced sounds.
    Press("btn_minus_MasterVolume");
    CloseWindow();
    Restart();
    OpenPage(eOptionUIMenu::System, 1);
    for (const Case& each : Cases) EXPECT_TRUE(!IsOn(Format("tgl_off_{0}", each.option)) && isSilent(each.type)());
    EXPECT_EQ(TextOf("lbl_target_MasterVolume"), "79%");

    Press("tgl_off_UIVolume");
    // The source gets the product of both volumes: the sound's own, which is full again, times the
    // master's 0.79.
    EXPECT_FLOAT_EQ(VolumeOf(eSoundType::UISound), 0.79f);
    Press("tgl_off_MasterVolume");
    EXPECT_EQ(VolumeOf(eSoundType::UISound), 0);
    // Silencing the master leaves the toggles of the single sounds alone, so their choice is still
    // there when it comes back.
    EXPECT_TRUE(IsOn("tgl_off_UIVolume"));
}

}
}
