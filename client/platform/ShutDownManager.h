#pragma once

#include <optional>

#include "client/core/Singleton.h"

namespace vanta {

// Watches whether the player does anything, by real time. One who is idle for long in the lobby or a zone is logged
// out; one who leaves the fighting to automatic play gets the battery-saving screen.
class ShutDownManager : public PersistentSingleton<ShutDownManager> {
public:
    // Reads the limits, and restarts the idle timer. False while the tables are not loaded.
    bool Init();
    // When the player's option has changed.
    void SetBatterySavingWaitingTime();
    // The battery-saving screen has closed, maybe without a touch: it comes back after the same wait.
    void OnBatterySavingEnded();
    void ResetState();
    // Seconds since the player did anything; 0 while that is not watched.
    double CurrentWaitingTime() const;
    static void ProcessLogOut();

protected:
    void OnFrame() override;

private:
    static bool CanCheckShutdown();
    void CheckShutdown();
    void CheckBatterySaving();

    std::optional<double> _lastInputTime;
    std::optional<double> _batterySavingLastInputTime;
    // In seconds. Without a wait the battery is never saved.
    double _nonPlayerShutDownTime = 6000;
    double _nonPlayerBatterySavingTime = 0;
    bool _tryDisconnect = false;
    bool _initialized = false;
};

}
