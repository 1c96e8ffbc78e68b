#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Maths.h"

struct SDL_TouchFingerEvent;
struct SDL_Window;
union SDL_Event;

namespace engine {

// The program's window. What the player and the system do to it goes to Input, Device and the frame loop, which it
// needs to be there before. SDL_VIDEODRIVER=offscreen opens one without a display.
class Window {
public:
    explicit Window(const std::string& title, int width = 1600, int height = 900);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    // False where there is no display; the log says why.
    bool IsOpen() const { return _window; }

    // Takes in what has happened, and carries out what the program wants of the device.
    void Update();
    // Whether the program is in the background, where no frames are to run.
    bool IsPaused() const { return _paused; }
    // Sleeps until something happens.
    void Wait();

private:
    void Take(const SDL_Event& event);
    void TakeFinger(const SDL_TouchFingerEvent& event);
    void SetPaused(bool paused);
    void SetFocused(bool focused);
    void ReadScreen();
    Vector2 FromMouse(int x, int y) const;

    SDL_Window* _window = nullptr;
    bool _paused = false;
    // The system's numbers of the fingers that touch, each at the place that is its number here.
    std::vector<int64_t> _fingers;
};

}
