#pragma once

#include <memory>
#include <string>

#include "engine/content/Content.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/gui/Gui.h"
#include "engine/input/Input.h"
#include "engine/input/PointerEvents.h"
#include "engine/motion/Motion.h"
#include "engine/physics/Physics.h"
#include "engine/sound/Sound.h"
#include "engine/text/FallbackFonts.h"
#include "engine/ui/Interface.h"
#include "engine/window/Window.h"
#include "engine/world/WorldDrawing.h"

namespace engine {

// A window and all modules of the engine but the network, in an order that suits them. For whole programs; a test
// declares the few modules that it needs.
class Engine {
public:
    struct Settings {
        std::string title;
        // 0 for the usual size of a window.
        int width = 0;
        int height = 0;
        std::string content = "demo/content";
        // The base URL from which further content is downloaded, into `home`.
        std::string webContent;
        std::string resources = "client/resources";
        // Where preferences and downloads are kept. Without it preferences are not saved.
        std::string home;
        bool silent = false;
    };
    explicit Engine(const Settings& settings);

    Window& GetWindow() { return _window; }

private:
    Device _device;
    Input _input;
    PointerEvents _pointerEvents;
    Preferences _preferences;
    Content _content;
    FallbackFonts _fonts;
    Physics _physics;
    Motion _motion;
    Sound _sound;
    Window _window;
    std::unique_ptr<GraphicsDevice> _graphics;
    WorldDrawing _world;
    Interface _interface;
    Gui _gui;
};

}
