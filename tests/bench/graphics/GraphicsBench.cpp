// Frames a second at each graphics preset, in the village and in a fight there. On a machine without a graphics card
// they tell how playable the game is; each frame is read back, as such a machine copies it into the window. The
// processor's time hardly changes when the machine is busy with other things.

#include <algorithm>
#include <ctime>
#include <iterator>

#include "client/platform/options/GraphicOptions.h"
#include "engine/graphics/Picture.h"
#include "tests/bench/Comparison.h"
#include "tests/bench/Fight.h"

using namespace vanta;

namespace {

constexpr int Pairs = 12;
constexpr int Rounds = 2;

using Fight = bench::FightOn<bench::VillageOn<bench::DrawnEngine>>;

double MillisecondsOf(clockid_t clock) {
    timespec time;
    clock_gettime(clock, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

template <class Play>
void Measure(const char* what, Play playSecond) {
    constexpr int Presets[] = {GraphicOptions::Low, GraphicOptions::Middle, GraphicOptions::High};
    for (int preset : Presets) {
        GraphicOptions::SetPreset(preset);
        // Compiles its shaders.
        playSecond();
        constexpr clockid_t Clocks[] = {CLOCK_MONOTONIC, CLOCK_THREAD_CPUTIME_ID, CLOCK_PROCESS_CPUTIME_ID};
        double least[] = {1e9, 1e9, 1e9};
        for (int round = 0; round < Rounds; ++round) {
            double starts[3];
            std::transform(std::begin(Clocks), std::end(Clocks), starts, MillisecondsOf);
            playSecond();
            for (int i = 0; i < 3; ++i)
                least[i] = std::min(least[i], (MillisecondsOf(Clocks[i]) - starts[i]) / Fight::FramesPerSecond);
        }
        const DrawCounts& counts = GraphicsDevice::Instance().Counts();
        std::printf(
            "%-8s preset %d: %5.1f frames a second; of the processor %4.1f ms each, %4.1f with all threads; "
            "%d draw calls, %d triangles\n",
            what, preset, 1000 / least[0], least[1], least[2], counts.drawCalls, counts.triangles);
    }
}

}

int main() {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    // Else it could not be interrupted.
    setenv("SDL_NO_SIGNAL_HANDLERS", "1", 0);
    setlinebuf(stdout);
    Fight fight("demo/content", 1280, 720);
    std::printf("1280 x 720, on %s\n", Device::Instance().graphicsName.c_str());
    Subscription shown =
        FrameLoop::At(Phase::Finishing).Subscribe([] { bench::Keep(GraphicsDevice::Instance().ReadScreen()); });
    Measure("village", [&] { fight.Play(Fight::FramesPerSecond); });
    fight.Gather(Pairs);
    Measure("fight", [&] { fight.Strike(1); });
}
