#pragma once

#include "engine/object/ObjectRun.h"

namespace engine {

class Window;

// A run in a window: frames follow the real-time clock.
class WindowedRun : public ObjectRun {
public:
    explicit WindowedRun(Window& window) : _window(window) {}

    // Until the player or the program wants to quit.
    void Run();

private:
    Window& _window;
};

}
