// Frames in which 100 players fight 100 monsters in the village, against the same crowd standing: a ratio of 0.5 says
// that a fight doubles a frame's cost. Before that, how long the longest frame is in which a skill is seen for the
// first time. The graphics card's share is left out.

#include <algorithm>
#include <limits>

#include "tests/bench/Allocations.h"
#include "tests/bench/Comparison.h"
#include "tests/bench/Fight.h"

using namespace vanta;

namespace {

constexpr int FramesPerSecond = bench::VillageRun::FramesPerSecond;
constexpr int Pairs = 100;

using Fight = bench::FightOn<bench::VillageRun>;

void MeasureFirstCasts(Fight& fight) {
    constexpr int Classes = 6;
    fight.Gather(Classes);
    std::vector<double> frames;
    double longest = 0;
    for (int skill = 0; skill < Fight::SkillsOfClass; ++skill) {
        for (int pair = 0; pair < Classes; ++pair) {
            fight.Cast(pair, skill);
            for (int frame = 0; frame < FramesPerSecond * 2; ++frame) {
                auto play = [&] { fight.Play(1); };
                frames.push_back(bench::Seconds(play));
                longest = std::max(longest, frames.back());
            }
        }
    }
    std::ranges::nth_element(frames, frames.begin() + frames.size() / 2);
    std::printf("first casts: longest frame %.2f ms, median %.2f ms\n", longest * 1000,
                frames[frames.size() / 2] * 1000);
}

void MeasureFight(Fight& fight) {
    constexpr int Rounds = 5;
    constexpr int Seconds = Fight::SkillsOfClass;
    fight.Gather(Pairs);
    fight.Strike(Seconds);
    double standing = std::numeric_limits<double>::max();
    double fighting = standing;
    for (int round = 0; round < Rounds; ++round) {
        auto stand = [&] { fight.Play(Seconds * FramesPerSecond); };
        auto strike = [&] { fight.Strike(Seconds); };
        fighting = std::min(fighting, bench::Seconds(strike));
        fight.Play(3 * FramesPerSecond);
        standing = std::min(standing, bench::Seconds(stand));
    }
    std::printf("a frame of %d against %d: standing %.3f ms, fighting %.3f ms\n", Pairs, Pairs,
                standing * 1000 / (Seconds * FramesPerSecond), fighting * 1000 / (Seconds * FramesPerSecond));
    std::printf("ratio fight-against-standing %.2f\n", standing / fighting);
    long before = bench::allocations;
    fight.Strike(Seconds);
    std::printf("%.1f allocations in a frame\n", (bench::allocations - before) / double(Seconds * FramesPerSecond));
}

}

int main() {
    Fight fight;
    MeasureFirstCasts(fight);
    MeasureFight(fight);
}
