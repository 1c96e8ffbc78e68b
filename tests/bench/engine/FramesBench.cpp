/*
 * Times a frame of 10,000 spinning components against a plain loop of virtual calls, then how much
 * longer a frame takes while 10,000 routines wait.
 */
#include <memory>

#include "engine/base/Clock.h"
#include "engine/object/FrameLoop.h"
#include "engine/object/ObjectRun.h"
#include "engine/object/SceneObject.h"
#include "tests/bench/Comparison.h"
#include "tests/bench/engine/Benchmarks.h"

using namespace engine;

namespace {

constexpr int Count = 10'000;

class Spinner : public Component {
public:
    float angle = 0;

protected:
    void OnFrame() override { angle += Clock::FrameTime(); }
};

// Virtual, so that the plain loop also pays for an indirect call on each object.
class PlainBase {
public:
    virtual ~PlainBase() = default;
    virtual void OnFrame() = 0;
};

class PlainSpinner : public PlainBase {
public:
    float angle = 0;
    void OnFrame() override { angle += Clock::FrameTime(); }
};

// Far longer than the benchmark's steps of 0.01 seconds add up to, so no routine wakes and only
// the waiting is measured.
Routine WaitsLong() {
    co_await Seconds(1'000'000);
}

}

void BenchFrames() {
    SteppedRun run;
    std::vector<std::unique_ptr<PlainBase>> plain;
    for (int i = 0; i < Count; ++i) {
        SceneObject::Create("spinner")->Add<Spinner>();
        plain.push_back(std::make_unique<PlainSpinner>());
    }
    bench::Compare(
        "frames", [] { FrameLoop::Step(0.01); },
        [&] {
            for (auto& spinner : plain) spinner->OnFrame();
        },
        500);
}

void BenchWaitingRoutines() {
    SteppedRun run;
    Ref<Spinner> host = SceneObject::Create("host")->Add<Spinner>();
    auto step = [] { FrameLoop::Step(0.01); };
    double before = bench::Seconds(step);
    // The fastest of 101 steps, here and below, so that a disturbed step does not distort the
    // small difference between the two.
    for (int i = 0; i < 100; ++i) before = std::min(before, bench::Seconds(step));
    for (int i = 0; i < Count; ++i) host->StartRoutine(WaitsLong());
    double with = bench::Seconds(step);
    for (int i = 0; i < 100; ++i) with = std::min(with, bench::Seconds(step));
    std::printf("%-28s %.2f us more a frame for %d of them\n", "waiting routines", (with - before) * 1e6, Count);
}
