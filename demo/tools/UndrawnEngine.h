/*
 * Owns the engine's modules as plain members, so that creating one object sets them all up for a
 * stepped run. Members are built from top to bottom and destroyed in reverse, so their order is
 * part of the code's meaning.
 */
#pragma once

#include <string>

#include "engine/content/Content.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "engine/graphics/CountingDevice.h"
#include "engine/gui/Gui.h"
#include "engine/input/Input.h"
#include "engine/input/PointerEvents.h"
#include "engine/motion/Motion.h"
#include "engine/object/ObjectRun.h"
#include "engine/physics/Physics.h"
#include "engine/sound/Sound.h"
#include "engine/text/FallbackFonts.h"
#include "engine/ui/Interface.h"
#include "engine/world/WorldDrawing.h"

namespace engine {

// The engine's modules with a stepped run, but without a window and a graphics card: what is drawn is only counted.
template <class Graphics = CountingDevice>
struct UndrawnEngine {
    UndrawnEngine(const std::string& home, const std::string& content)
        : preferences(home + "/preferences.json"), content(content, "client/resources") {}

    Device device;
    Input input;
    PointerEvents pointers;
    Preferences preferences;
    Content content;
    // Loads through the content member while this object is still being built, so content has to
    // stay declared above it.
    FallbackFonts fonts{{content.LoadNow<Font>("Font/NanumSquareR"), content.LoadNow<Font>("Font/NanumBarunGothic")}};
    Physics physics;
    Motion motion;
    Sound sound;
    Graphics graphics;
    WorldDrawing world;
    Interface interface;
    Gui gui;
    SteppedRun run;
};

}
