#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Maths.h"

struct SDL_TouchFingerEvent;
struct SDL_Window;
union SDL_Event;

namespace engine {

class GraphicsDevice;

// The program's window. What the player and the system do to it goes to Input, Device and the frame loop, which it
// needs to be there before. SDL_VIDEODRIVER=offscreen opens one without a display.
//
// The screen is never narrower than 4:3: a narrower window shows it between black bars.
class Window {
public:
    explicit Window(const std::string& title, int width = 1600, int height = 900);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    // False where there is no display; the log says why.
    bool IsOpen() const { return _window; }

    // What draws in this window. It has to go before the window does. Where the system cannot draw, it only counts.
    std::unique_ptr<GraphicsDevice> OpenGraphics();
    // Shows what has been drawn.
    void Present();

    // Takes in what has happened, and carries out what the program wants of the device.
    void Update();
    // Whether the program is in the background, where no frames are to run.
    bool IsPaused() const { return _paused; }
    // False while it is minimised or hidden.
    bool IsVisible() const;
    // Sleeps until something happens.
    void Wait();

private:
    void Take(const SDL_Event& event);
    void TakeFinger(const SDL_TouchFingerEvent& event);
    void SetPaused(bool paused);
    void SetFocused(bool focused);
    void ReadScreen();
    void SetTypingPlace(std::optional<Rect> place);
    Vector2 FromMouse(int x, int y) const;
    // From pixels of the window, counted from its top left, to those of the screen.
    Vector2 ToScreen(Vector2 inWindow) const;
    Vector2 SizeInPixels() const;
    // The system places things in units of the window, which may hold several pixels each.
    Vector2 PixelsInUnit() const;

    SDL_Window* _window = nullptr;
    // Of OpenGL ES. None where the system has none.
    void* _graphics = nullptr;
    bool _paused = false;
    std::optional<Rect> _typingPlace;
    // The system's numbers of the fingers that touch, each at the place that is its number here.
    std::vector<int64_t> _fingers;
};

}
