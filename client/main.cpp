#include <memory>
#include <string>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/input/Input.h"
#include "engine/input/PointerEvents.h"
#include "engine/motion/Motion.h"
#include "engine/net/HttpClient.h"
#include "engine/net/TcpNetwork.h"
#include "engine/physics/Physics.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundDevice.h"
#include "engine/text/FallbackFonts.h"
#include "engine/ui/Interface.h"
#include "engine/window/Window.h"
#include "engine/window/WindowedRun.h"
#include "engine/world/WorldDrawing.h"

using namespace engine;

namespace {

struct Options {
    std::string home = ".home";
    std::string content = "demo/content";
    std::string resources = "client/resources";
};

// --home DIR --content DIR --resources DIR
bool ReadOptions(int count, char** arguments, Options& options) {
    for (int i = 1; i < count; i += 2) {
        std::string name = arguments[i];
        std::string* value = name == "--home"        ? &options.home
                             : name == "--content"   ? &options.content
                             : name == "--resources" ? &options.resources
                                                     : nullptr;
        if (!value || i + 1 == count) {
            Log::Error("usage: vanta [--home DIR] [--content DIR] [--resources DIR]");
            return false;
        }
        *value = arguments[i + 1];
    }
    return true;
}

}

int main(int count, char** arguments) {
    Options options;
    if (!ReadOptions(count, arguments, options)) return 2;
    if (!Files::CreateFolder(options.home)) return 1;
    Folders::Set({.writable = options.home, .shipped = options.resources, .application = options.content});

    Device device;
    Input input;
    PointerEvents pointerEvents;
    Preferences preferences(options.home + "/preferences.json");
    TcpNetwork network;
    HttpClient http;
    Content content(options.content, options.resources);
    FallbackFonts fonts({content.LoadNow<Font>("Font/NanumSquareR"), content.LoadNow<Font>("Font/NanumBarunGothic")});
    Physics physics;
    Motion motion;
    Sound sound(SoundDevice::Open());

    Window window("Vanta");
    if (!window.IsOpen()) return 1;
    std::unique_ptr<GraphicsDevice> graphics = window.OpenGraphics();
    WorldDrawing world;
    Interface interface;
    WindowedRun run(window);
    content.LoadScene("00CI");
    run.Run();
}
