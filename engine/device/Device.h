#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Maths.h"
#include "engine/base/Module.h"

namespace engine {

enum class ScreenOrientation { Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight };

// In pixels.
struct Screen {
    int width = 1920;
    int height = 1080;
    ScreenOrientation orientation = ScreenOrientation::LandscapeLeft;
    // What no notch and no round corner covers, from the bottom left.
    Rect safeArea{0, 0, 1920, 1080};

    Vector2 Size() const { return {static_cast<float>(width), static_cast<float>(height)}; }
};

enum class ThermalWarning { NoWarning, ThrottlingImminent, Throttling };

// Trades speed against heat.
struct AdaptivePerformance {
    // The device chooses the levels by itself.
    bool isAutomatic = false;
    // More speed for a while.
    bool boostsCpu = false;
    int cpuLevel = 0;
    int gpuLevel = 0;
    int highestCpuLevel = 0;
    int highestGpuLevel = 0;
    // From 0 to 1, where the device has to slow down.
    float temperature = 0;
    Event<ThermalWarning> Warned;
};

// The device that the program runs on: what it reports, and what the program wants of it. The window writes the one and
// reads the other, whoever draws adds the graphics; without them the values stay as tests set them.
class Device : public Module<Device> {
public:
    Device();

    Screen screen;
    // The player's: English, Korean or Chinese, and any other by its two letters.
    std::string language = "English";
    std::string graphicsName;
    int largestTexture = 0;
    bool isDevelopmentBuild;

    bool screenMaySleep = true;
    // The ways in which the screen follows when the device is turned.
    std::vector<ScreenOrientation> allowedOrientations;
    // Frames in a second.
    int targetFrameRate = 60;
    // Only phones have it.
    std::optional<AdaptivePerformance> performance;
    bool wantsQuit = false;
    // The program ends after this frame.
    static void Quit() { Instance().wantsQuit = true; }
    // Where the player writes text, in pixels of the screen; none while nobody does. The system shows its keyboard, and
    // its choice of characters beside this place.
    std::optional<Rect> typingPlace;
    // What the player copies from one text to another. The window leads both to the system's clipboard, where other
    // programs find it.
    std::function<std::string()> readClipboard = [this] { return _clipboard; };
    std::function<void(const std::string&)> writeClipboard = [this](const std::string& text) { _clipboard = text; };
    // Goes with the report of a crash.
    std::map<std::string, std::string> crashNotes;

    enum class AddressKind { V4, V6 };
    // The addresses of this machine in its networks.
    static std::vector<std::string> HostAddresses(AddressKind kind = AddressKind::V4);
    // Of the first interface that leads to one of them; empty if there is none.
    static std::vector<uint8_t> HardwareAddress();

private:
    std::string _clipboard;
};

}
