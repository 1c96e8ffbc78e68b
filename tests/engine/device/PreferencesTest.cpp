#include <filesystem>

#include "engine/base/Files.h"
#include "engine/device/Preferences.h"
#include "tests/TestFolder.h"
#include "tests/engine/object/ObjectWorld.h"

using namespace engine;

namespace {

class PreferencesTest : public ObjectWorld {
protected:
    const TestFolder testFolder;
    const std::string& folder = testFolder.path;
    const std::string path = folder + "/preferences.json";
};

}

TEST_F(PreferencesTest, ValuesSurviveARestartWithoutSave) {
    const std::string odd = "key of \"홍길동\"\n\\ = {0}";
    {
        Preferences preferences(path);
        preferences.SetInt(odd, INT32_MIN);
        preferences.SetFloat("volume", 0.1f);
        preferences.SetFloat("whole", 3);
        preferences.SetText("name", "서버\t1");
        preferences.SetText("empty", "");
        preferences.SetInt("gone", 1);
        preferences.Delete("gone");
        FrameLoop::SetVisible(false);
        run.Run(0.1);
        // The program is killed here: what the frames have left on the disk counts.
        std::filesystem::copy(path, path + ".killed");
    }
    for (const std::string& file : {path, path + ".killed"}) {
        Preferences preferences(file);
        EXPECT_EQ(preferences.GetInt(odd), INT32_MIN);
        EXPECT_EQ(preferences.GetFloat("volume"), 0.1f);
        EXPECT_EQ(preferences.GetFloat("whole"), 3.0f);
        EXPECT_EQ(preferences.GetText("name"), "서버\t1");
        EXPECT_TRUE(preferences.Has("empty"));
        EXPECT_EQ(preferences.GetText("empty", "default"), "");
        EXPECT_FALSE(preferences.Has("gone"));
        // Another type reads as the default.
        EXPECT_EQ(preferences.GetInt("whole", 7), 7);
        EXPECT_EQ(preferences.GetText(odd, "none"), "none");
    }
}

TEST_F(PreferencesTest, ADamagedFileIsKeptAside) {
    for (const char* damaged : {"", "{\"ints\": {\"a\": 1", "[]"}) {
        Files::Write(path, damaged);
        {
            Preferences preferences(path);
            EXPECT_FALSE(preferences.Has("a"));
            preferences.SetInt("b", 2);
        }
        EXPECT_EQ(Files::Read(path + ".damaged"), damaged);
        EXPECT_EQ(Preferences(path).GetInt("b"), 2);
    }
}

TEST_F(PreferencesTest, AWriteThatFailsIsTriedAgain) {
    Preferences preferences(folder + "/later/preferences.json");
    preferences.SetInt("a", 1);
    run.Run(1);
    Files::CreateFolder(folder + "/later");
    preferences.Save();
    EXPECT_TRUE(Files::Exists(folder + "/later/preferences.json"));
}
