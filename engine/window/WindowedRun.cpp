#include "engine/window/WindowedRun.h"

#include <algorithm>
#include <chrono>
#include <thread>

#include "engine/base/Clock.h"
#include "engine/device/Device.h"
#include "engine/object/FrameLoop.h"
#include "engine/window/Window.h"

namespace engine {
namespace {

// After a long halt the world goes on where it stood, instead of leaping.
constexpr double LongestFrameTime = 1.0 / 3;

double FrameTime() {
    int rate = Device::Instance().targetFrameRate;
    return rate > 0 ? 1.0 / rate : 0;
}

}

void WindowedRun::Run() {
    double next = Clock::RealTime();
    double last = next - FrameTime();
    while (true) {
        _window.Update();
        if (Device::Instance().wantsQuit) return;
        if (_window.IsPaused()) {
            _window.Wait();
            continue;
        }
        // Frames go on in a minimised window, so that connections stay alive.
        FrameLoop::SetVisible(_window.IsVisible());
        double now = Clock::RealTime();
        FrameLoop::Step(std::min(now - last, LongestFrameTime));
        if (FrameLoop::IsDrawn()) _window.Present();
        last = now;
        // From when it was due, not from when it began: a late waking delays no frame but its own.
        next = std::max(next + FrameTime(), Clock::RealTime());
        std::this_thread::sleep_for(std::chrono::duration<double>(next - Clock::RealTime()));
    }
}

}
