/*
 * Thins out drawn frames on request or on a thermal warning; both ways run ChangeInterval under
 * the one handle _setIntervalCoroutin. The last warning is kept in _currentLevel, which decides
 * whether a request may lower the interval.
 */
#include "client/platform/PerformanceManager.h"

namespace vanta {

void PerformanceManager::SetDemandedInterval(int val) {
    int current = GetDemandInterval();
    // While throttling at interval 2, a request for 1 or 2 is dropped and one for 3 passes.
    if (_currentLevel == ThermalWarning::Throttling && current >= val) return;
    // Stopped even if the interval is already right, or an older change still waiting would
    // override this request.
    _setIntervalCoroutin.Stop();
    if (val != current) StartRoutine(_setIntervalCoroutin, ChangeInterval(val));
}

void PerformanceManager::SetCPUBoost(bool enable) {
    if (Service()) Service()->boostsCpu = enable;
}

void PerformanceManager::SetCPU_GPU_Level(bool fullUI) {
    if (!Service()) return;
    Service()->cpuLevel = fullUI ? 0 : Service()->highestCpuLevel / 2;
    Service()->gpuLevel = fullUI ? 0 : Service()->highestGpuLevel / 2;
}

void PerformanceManager::OnStarted() {
    if (!Service()) return;
    Service()->isAutomatic = true;
    _warnings = Service()->Warned.Subscribe([this](ThermalWarning level) { OnThermalEvent(level); });
}

void PerformanceManager::OnFocused(bool focused) {
    if (!focused) return;
    Device::Instance().allowedOrientations = {ScreenOrientation::LandscapeLeft, ScreenOrientation::LandscapeRight};
}

Routine PerformanceManager::ChangeInterval(int val) {
    while (!FrameLoop::IsDrawn()) co_await NextFrame();
    FrameLoop::SetDrawInterval(val);
}

// The level is noted last: the end of a warning that comes straight after throttling leaves the interval as it is.
void PerformanceManager::OnThermalEvent(ThermalWarning level) {
    if (level == ThermalWarning::NoWarning) {
        SetDemandedInterval(1);
    } else if (GetDemandInterval() <= 1 && Device::Instance().targetFrameRate >= 60) {
        // Only a full rate of 60 is halved, to 30 drawn frames; a target of 30 is left alone.
        StartRoutine(_setIntervalCoroutin, ChangeInterval(2));
    }
    _currentLevel = level;
}

}
