#include "client/player/movement/WalkProgress.h"

#include "client/player/movement/Locomotion.h"

namespace vanta {

bool WalkProgress::Update(const Locomotion& loco, float seconds) {
    constexpr float Progress = 0.3f;
    // In seconds. Others may hold the character up for one before it squeezes past them.
    constexpr float StandingLimit = 1;
    constexpr float HeldUpLimit = 2;
    // If there is no way into a crowd, it would run around it.
    constexpr float DetourLimit = 4;

    if (loco.IsMoving() && loco.IsOnDetour()) _detourTime += seconds;
    float distance = (_destination - loco.Position2D()).Length();
    if (distance < _nearest - Progress) {
        _nearest = distance;
        _detourTime = 0;
    }
    float limit = loco.IsStop() ? StandingLimit : HeldUpLimit;
    return _standstill.Update(loco.Position2D(), seconds) <= limit && _detourTime <= DetourLimit;
}

}
