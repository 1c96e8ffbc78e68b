#pragma once

#include <array>
#include <memory>

#include "client/player/ZonePlayer.h"

namespace vanta {

// A state of the player's controller. It carries out the command that was taken over last, and is left by
// ZonePlayer::NextState, or when its time is up. While any of this runs, the controller has a character.
class StateBase {
public:
    virtual ~StateBase() = default;
    virtual void OnBegin(ZonePlayer&, PlayerCommand&) {}
    // It may still choose another state to follow.
    virtual void OnEnd(ZonePlayer&, PlayerCommand&) {}
    virtual void OnUpdate(ZonePlayer&, PlayerCommand&, float /*dt*/) {}
    // The server has a skill begin; another state may have followed by now.
    virtual void OnSkillStart(ZonePlayer&) {}

    // By ZonePlayer::eState.
    static std::array<std::unique_ptr<StateBase>, 6> CreateAll();

protected:
    // Ends the command, and returns to standing idle.
    static void ToIdle(ZonePlayer& player, PlayerCommand& cmd);
};

}
