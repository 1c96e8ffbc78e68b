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

// The part of the window that the program draws on, in pixels.
struct Screen {
    int width = 1920;
    int height = 1080;
    ScreenOrientation orientation = ScreenOrientation::LandscapeLeft;
    // The area clear of notches and rounded corners, from the bottom left.
    Rect safeArea{0, 0, 1920, 1080};
    // The height of the black bars above and below it, in a window that is too narrow. All positions count without
    // them.
    int barHeight = 0;
    // In pixels per inch. 0 if nothing is to grow with it, as in a window.
    float density = 0;

    Vector2 Size() const { return {static_cast<float>(width), static_cast<float>(height)}; }
};

// How it reaches others: over its own network or a carrier's, or not at all.
enum class NetworkKind { None, Carrier, Local };

// A device without a battery always has a full one.
struct Battery {
    // From 0 to 1.
    float level = 1;
    bool isCharging = false;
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

// The device that the program runs on: what it reports, and what the program requests of it. The window writes the
// former and reads the latter, and the graphics device adds its own properties; without them the values stay as tests
// set them.
class Device : public Module<Device> {
public:
    Device();

    Screen screen;
    // The player's language: English, Korean or Chinese, and any other by its two-letter code.
    std::string language = "English";
    std::string graphicsName;
    int largestTexture = 0;
    // Whether it draws into textures of half floats.
    bool drawsHalfFloats = false;
    bool isDevelopmentBuild;
    // These two are some seconds old.
    NetworkKind network = NetworkKind::Local;
    Battery battery;
    // The system wants memory back.
    Event<> LowMemory;

    bool screenMaySleep = true;
    // The orientations that auto-rotation may use.
    std::vector<ScreenOrientation> allowedOrientations;
    // Frames per second; -1 for as many as there can be.
    int targetFrameRate = 60;
    // Only phones have it.
    std::optional<AdaptivePerformance> performance;
    // Once, shortly. Computers do not vibrate, so it is only counted.
    void Vibrate() { ++vibrations; }
    int vibrations = 0;
    bool wantsQuit = false;
    // The program ends after this frame.
    static void Quit() { Instance().wantsQuit = true; }
    // Where the player is typing, in screen pixels; nullopt otherwise. The system shows its on-screen keyboard, and the
    // IME candidate list beside this rectangle.
    std::optional<Rect> typingPlace;
    // The clipboard. The window connects both to the system's clipboard.
    std::function<std::string()> readClipboard = [this] { return _clipboard; };
    std::function<void(const std::string&)> writeClipboard = [this](const std::string& text) { _clipboard = text; };
    // Attached to crash reports.
    std::map<std::string, std::string> crashNotes;

    // The machine and its system, for whoever looks into a fault on it.
    struct Description {
        std::string model;
        std::string name;
        // "Desktop" or "Handheld".
        std::string type;
        // The same as long as the system is not installed anew.
        std::string uniqueId;
        std::string system;
        int processorCount = 0;
        std::string processor;
        int megabytes = 0;
    };
    static Description Describe();

    enum class AddressKind { V4, V6 };
    // This machine's IP addresses.
    static std::vector<std::string> HostAddresses(AddressKind kind = AddressKind::V4);
    // The MAC address of the first interface that has one of them; empty if there is none.
    static std::vector<uint8_t> HardwareAddress();
    // By this machine's interfaces, whether or not anyone answers there. Thread-safe.
    static NetworkKind FindNetwork();

private:
    std::string _clipboard;
};

}
