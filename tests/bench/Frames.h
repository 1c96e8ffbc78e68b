#pragma once

#include <array>
#include <chrono>
#include <utility>
#include <vector>

#include "engine/graphics/CountingDevice.h"
#include "engine/object/FrameLoop.h"

namespace bench {

// It does not even take note of what is drawn.
class IdleDevice : public engine::CountingDevice {
    void DrawMesh(const engine::DrawCall&) override {}
};

// The time from the end of one phase to the end of the next.
class Phases {
public:
    Phases() {
        for (size_t phase = 0; phase < _seconds.size(); ++phase) {
            _ends.push_back(engine::FrameLoop::At(static_cast<engine::Phase>(phase)).Subscribe([this, phase] {
                auto now = std::chrono::steady_clock::now();
                _seconds[phase] += std::chrono::duration<double>(now - std::exchange(_last, now)).count();
            }));
        }
    }

    double Milliseconds(engine::Phase phase) const { return _seconds[static_cast<size_t>(phase)] * 1000; }

private:
    std::array<double, static_cast<size_t>(engine::Phase::Count)> _seconds{};
    std::chrono::steady_clock::time_point _last = std::chrono::steady_clock::now();
    std::vector<engine::Subscription> _ends;
};

}
