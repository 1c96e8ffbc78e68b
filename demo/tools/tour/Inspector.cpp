// Developers watch values, inspect the objects behind them, and change what they find.

#include <string>

#include "client/player/ZonePlayer.h"
#include "client/tools/devkit/MDebug.h"
#include "client/tools/devkit/VArevorMain.h"
#include "client/tools/devkit/inspector/MObject.h"
#include "client/tools/devkit/inspector/MWatchItem.h"
#include "client/tools/devkit/viewer/MViewer.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "demo/tools/tour/Tools.h"
#include "demo/tools/tour/Tour.h"
#include "engine/gui/Gui.h"

namespace vanta {
namespace {

int CountShown(std::string_view text) {
    int count = 0;
    while (Gui::Find(text, count)) ++count;
    return count;
}

// It is drawn last, and its cross is in sight.
void CloseLatestInspector(Guide& guide) {
    TapTool(guide, "X", CountShown("X") - 1);
}

void CloseInspectors(Guide& guide) {
    while (SceneObject::FindActive("[VArevor InstanceWindow]")) CloseLatestInspector(guide);
}

// By its editor.
void ChangeValue(Guide& guide, std::string_view member, std::string value, std::string_view stage) {
    constexpr int Longest = 12;
    TapTool(guide, member);
    TapTool(guide, "Edit Value");
    guide.Hit(Key::End);
    for (int i = 0; i < Longest; ++i) guide.Hit(Key::Backspace);
    guide.Type(std::move(value));
    guide.Reach(stage);
    TapTool(guide, "Change");
}

void WatchValues(Guide& guide, Ref<SceneObject> lantern) {
    ZoneCharacterPC& hero = *ZonePlayer::Instance().PC();
    MDebug::watchItemList().clear();
    MDebug::WatchContinue("position", &hero.Object(), "walker");
    MDebug::WatchContinue("HP", &hero, "hero");
    MDebug::WatchOnce("step", "before the walk");
    MDebug::WatchInstance(lantern, "lantern");
    TapTool(guide, "WATCH");
    guide.Reach("watched");
    guide.Hold(Key::S, 1);
    MDebug::WatchOnce("step", "after the walk");
    guide.Reach("walked");
}

void InspectHero(Guide& guide) {
    TapTool(guide, "inspect", 1);
    guide.Reach("hero");
    TapTool(guide, "Object");
    guide.Reach("object");
    CloseInspectors(guide);
}

// A class is found by a part of its name, and leads to its only object, and that to its views and its rain.
void ChangeView(Guide& guide) {
    TapTool(guide, " StaticWatch");
    TapTool(guide, "StaticWatch name");
    guide.Type("cameraman");
    guide.Reach("found");
    TapTool(guide, "<b><color=orange>CameraMan</color></b>ager");
    // The first one is the badge of the watched object.
    TapTool(guide, "Instance", 1);
    TapTool(guide, "cameraList");
    guide.Reach("list");
    TapTool(guide, "[0]");
    TapTool(guide, "Declared only", CountShown("Declared only") - 1);
    ChangeValue(guide, "fieldOfView", "15", "number");
    guide.Reach("near", 1);
    for (int i = 0; i < 2; ++i) CloseLatestInspector(guide);
    TapTool(guide, "rainObject");
    ChangeValue(guide, "active", "true", "flag");
    guide.Reach("rain", 1);
    CloseInspectors(guide);
}

const Tour inspector(
    "inspector",
    [](Guide& guide) {
        Ref<SceneObject> lantern = SceneObject::Create("Lantern");
        VArevorMain::Instance().viewer().isOpen = true;
        guide.Wait(0.1);
        WatchValues(guide, lantern);
        InspectHero(guide);
        ChangeView(guide);
        TapTool(guide, "inspect", 2);
        lantern->Destroy();
        guide.Reach("destroyed");
        CloseInspectors(guide);
        TapTool(guide, " SystemInfo");
        guide.Reach("system");
        CloseInspectors(guide);
        MDebug::watchItemList().clear();
        VArevorMain::Instance().Object().Destroy();
    },
    Tour::Begin::InZone);

}
}
