#pragma once

#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "client/ui/UINeighbours.h"
#include "demo/tools/Player.h"
#include "demo/tools/SampleGame.h"
#include "engine/base/Lists.h"
#include "engine/content/Content.h"
#include "engine/content/ContentFaults.h"
#include "engine/input/PointerEvents.h"
#include "engine/motion/Motion.h"
#include "engine/sound/Sound.h"
#include "engine/ui/Interface.h"
#include "engine/world/WorldDrawing.h"
#include "tests/TestFolder.h"
#include "tests/Warnings.h"
#include "tests/client/Happened.h"

namespace vanta {

// The sample game's UI in a zone, and a player. A unit is a pixel. A warning that a test does not take out of the log
// fails it.
class UIWorld : public testing::Test {
protected:
    UIWorld() {
        happened.clear();
        StartSampleInterface(run);
        // Exceptions are only logged.
        Debug::SetExceptionTracking(false);
    }
    ~UIWorld() override { EXPECT_EQ(Logged(), ""); }

    static UIManager& UI() { return UIManager::Instance(); }

    // A template of the test's own, beside the sample's.
    void Write(const std::string& address, std::string_view text) { _folder.Write(address, text); }

    // Puts elements on the canvas of the HUD.
    Ref<SceneObject> Show(std::string_view text) {
        std::string address = Format("Test/Shown{0}", ++_shown);
        Write(address, text);
        return content.Instantiate(address, UI().GetCanvas(eUIDrawType::HUD)).Wait();
    }

    // Where an element is seen.
    static Rect OnScreen(const SceneObject& element) {
        std::array<Vector3, 4> corners = element.Get<Rectangle>()->Corners();
        return {corners[0].x, corners[0].y, corners[2].x - corners[0].x, corners[2].y - corners[0].y};
    }
    static Rect OnScreen(std::string_view key) { return OnScreen(*SceneObject::FindActive(key)); }

    // Runs until loads have finished, one popup has given way to the next, and a tap is no half of a double tap.
    void Settle() { run.Run(PointerEvents::DoubleTapTime); }

    void Tap(Player::Place place) {
        player.Tap(place);
        Settle();
    }

    void Back() {
        player.Hit(Key::Escape);
        Settle();
    }

    static bool IsShown(std::string_view key) { return static_cast<bool>(SceneObject::FindActive(key)); }

    // Of the first label with this key that is shown.
    static std::string TextOf(std::string_view key) {
        return IsShown(key) ? SceneObject::FindActive(key)->Get<Label>()->Text() : "(none)";
    }

    // What was logged since the last call.
    std::string Logged() { return _warnings.Take(); }

private:
    const TestFolder _folder;
    int _shown = 0;
    Warnings _warnings;

protected:
    Device device;
    Input input;
    PointerEvents pointers;
    Content content{_folder.Mirror("demo/content"), "client/resources"};
    Motion motion;
    Sound sound;
    WorldDrawing world;
    Interface interface;
    GamePlayer::Replaced<SamplePlayer> knight;
    GameScenes::Replaced<SampleScenes> scenes;
    SteppedRun run;
    Player player{run};
};

}
