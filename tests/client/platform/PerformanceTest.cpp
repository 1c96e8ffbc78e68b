/*
 * Sends warnings of heat and demands for an interval through the performance manager and compares
 * the interval that comes out, where 2 means that every second frame is drawn.
 */
#include <gtest/gtest.h>

#include "client/platform/PerformanceManager.h"
#include "engine/object/ObjectRun.h"

namespace vanta {
namespace {

using enum ThermalWarning;

TEST(PerformanceTest, HeatHalvesTheFramesThatAreDrawn) {
    struct Case {
        int frameRate;
        std::vector<ThermalWarning> warnings;
        // Asked for after them, unless it is 0.
        int demand;
        int interval;
    };
    // The larger of the heat's interval and the demanded one wins: 2 against 1 gives 2, and 2
    // against 3 gives 3. At a rate of 30 heat changes nothing. NoWarning ends ThrottlingImminent,
    // but Throttling only if ThrottlingImminent has come in between.
    const Case cases[] = {
        {60, {ThrottlingImminent}, 0, 2},
        {30, {Throttling}, 0, 1},
        {60, {ThrottlingImminent, NoWarning}, 0, 1},
        {60, {Throttling}, 1, 2},
        {60, {Throttling}, 3, 3},
        {60, {Throttling, NoWarning}, 0, 2},
        {60, {Throttling, ThrottlingImminent, NoWarning}, 0, 1},
    };
    for (const Case& each : cases) {
        Device device;
        device.performance.emplace();
        device.targetFrameRate = each.frameRate;
        SteppedRun run;
        PerformanceManager& manager = PerformanceManager::Instance();
        run.Step();
        for (ThermalWarning warning : each.warnings) {
            device.performance->Warned(warning);
            // Time passes after each warning, so that they take effect one after the other.
            run.Run(0.2);
        }
        if (each.demand != 0) manager.SetDemandedInterval(each.demand);
        run.Run(0.2);
        EXPECT_EQ(manager.GetDemandInterval(), each.interval) << &each - cases;
    }
}

}
}
