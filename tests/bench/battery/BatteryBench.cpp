// What share of a frame's work the battery-saving screen saves against the plain HUD, while the veteran stands in the
// village. The graphics card's share is left out; the draw calls of both tell of it. The phases are those of the frame.

#include <algorithm>
#include <cstdio>

#include "client/features/hud/LockUIBatterySaving.h"
#include "client/features/hud/menu/HUDMenu.h"
#include "client/ui/UIManager.h"
#include "tests/bench/VillageRun.h"

using namespace vanta;

namespace {

constexpr int Rounds = 20;
constexpr int Frames = 2 * bench::VillageRun::FramesPerSecond;
constexpr const char* PhaseNames[] = {"input",     "answers", "fixed steps", "timers",
                                      "animation", "layout",  "drawing",     "finishing"};

// In milliseconds for each frame.
struct Cost {
    double phases[std::size(PhaseNames)] = {};
    int drawCalls = 0;

    double Whole() const {
        double sum = 0;
        for (double phase : phases) sum += phase;
        return sum;
    }
};

// Keeps the fastest round, since the machine does other things too.
void Measure(bench::VillageRun& village, Cost& best) {
    Cost cost;
    bench::Phases measured;
    village.Play(Frames);
    for (size_t i = 0; i < std::size(PhaseNames); ++i) {
        cost.phases[i] = measured.Milliseconds(static_cast<Phase>(i)) / Frames;
    }
    cost.drawCalls = GraphicsDevice::Instance().Counts().drawCalls;
    if (best.Whole() == 0 || cost.Whole() < best.Whole()) best = cost;
}

}

int main() {
    bench::VillageRun village;
    Cost plain;
    Cost saving;
    for (int round = 0; round < Rounds; ++round) {
        village.player.Wait(1);
        Measure(village, plain);
        HUDMenu::OnBtnCallback(eMenuType::BatterySaving);
        village.player.Wait(1);
        Measure(village, saving);
        UIManager::Find<LockUIBatterySaving>()->DeleteSelf();
    }
    for (size_t i = 0; i < std::size(PhaseNames); ++i) {
        std::printf("%-12s %6.1f us, saving %6.1f us\n", PhaseNames[i], plain.phases[i] * 1000,
                    saving.phases[i] * 1000);
    }
    std::printf("%-12s %6d, saving %6d\n", "draw calls", plain.drawCalls, saving.drawCalls);
    std::printf("the battery-saving screen saves %.0f%% of a frame's work\n",
                (1 - saving.Whole() / plain.Whole()) * 100);
}
