#pragma once

#include "client/core/Singleton.h"
#include "engine/device/Device.h"

namespace vanta {

// Keeps the device cool: draws fewer frames where that is enough or the device is hot, while the game updates in all of
// them. On a device without adaptive performance only the interval applies, and the levels are -1.
class PerformanceManager : public PersistentSingleton<PerformanceManager> {
public:
    // Draws one frame in `val`, from the next drawn one on. While the device throttles, the rate is never raised.
    void SetDemandedInterval(int val);
    static int GetDemandInterval() { return FrameLoop::DrawInterval(); }

    static void SetCPUBoost(bool enable);
    // The lowest for a window that covers the world, else half of the highest.
    static void SetCPU_GPU_Level(bool fullUI);
    static int GetCPULevel() { return Service() ? Service()->cpuLevel : -1; }
    static int GetGPULevel() { return Service() ? Service()->gpuLevel : -1; }
    static float GetTemperatureLevel() { return Service() ? Service()->temperature : -1; }
    ThermalWarning GetCurrentThermal() const { return _currentLevel; }

protected:
    void OnStarted() override;
    void OnFocused(bool focused) override;
    void OnQuit() override { FrameLoop::SetDrawInterval(1); }

private:
    static std::optional<AdaptivePerformance>& Service() { return Device::Instance().performance; }
    static Routine ChangeInterval(int val);
    void OnThermalEvent(ThermalWarning level);

    ThermalWarning _currentLevel = ThermalWarning::NoWarning;
    RoutineHandle _setIntervalCoroutin;
    Subscription _warnings;
};

}
