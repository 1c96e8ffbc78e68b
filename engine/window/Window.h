#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/base/WorkerTask.h"

struct SDL_TouchFingerEvent;
struct SDL_Window;
union SDL_Event;

namespace engine {

class GraphicsDevice;

// The program's window. Its input and system events go to Input, Device and the frame loop, which must exist before it.
// SDL_VIDEODRIVER=offscreen opens one without a display.
//
// The screen is never narrower than 4:3: a narrower window letterboxes it.
class Window {
public:
    // Without a size it is 1600 x 900, or as much of that as the display has room for.
    explicit Window(const std::string& title, int width = 0, int height = 0);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    // False where there is no display; the reason is logged.
    bool IsOpen() const { return _window; }

    // The window's graphics device, which must be destroyed before the window. Where the system cannot render, it only
    // counts the calls.
    std::unique_ptr<GraphicsDevice> OpenGraphics();
    // Shows what has been drawn.
    void Present();

    // Polls the events, and applies the program's requests to the device.
    void Update();
    // Whether the program is in the background, where no frames are to run.
    bool IsPaused() const { return _paused; }
    // False while it is minimised or hidden.
    bool IsVisible() const;
    // Blocks until an event arrives.
    void Wait();

private:
    void Take(const SDL_Event& event);
    void TakeFinger(const SDL_TouchFingerEvent& event);
    void SetPaused(bool paused);
    void SetFocused(bool focused);
    void ReadScreen();
    // Network and battery, in a worker: drivers may take their time.
    void ReadDevice();
    void SetTypingPlace(std::optional<Rect> place);
    Vector2 FromMouse(int x, int y) const;
    // From window pixels, with the origin at the top left, to screen pixels.
    Vector2 ToScreen(Vector2 inWindow) const;
    Vector2 SizeInPixels() const;
    // The system uses window units, which may be several pixels each (high DPI).
    Vector2 PixelsInUnit() const;

    SDL_Window* _window = nullptr;
    // The OpenGL ES context. Null if the system has none.
    void* _graphics = nullptr;
    bool _paused = false;
    std::optional<Rect> _typingPlace;
    WorkerTask _deviceReading;
    // By real time.
    double _nextDeviceReading = 0;
    // The system's ids of the fingers that are down, indexed by our finger number.
    std::vector<int64_t> _fingers;
};

}
