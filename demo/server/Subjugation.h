#pragma once

#include "client/data/Row.h"
#include "client/data/records/Dungeon.h"
#include "demo/server/BossZone.h"
#include "engine/base/DateTime.h"

namespace vanta::demo {

// Now and then volunteers are called to a fight against the boss of the table PunitiveData. They gather before a gate,
// which their clients open when the fight begins.
class Subjugation {
public:
    explicit Subjugation(World& world) : _world(world), _zone(world) {}

    static constexpr double FightSeconds = 300;

    // It begins in so many seconds, whatever the conditions are, and takes at most so long. Volunteers who have been
    // called already learn of the new time; once a fight has begun, there is no effect.
    void Announce(double seconds, double fightSeconds = FightSeconds);
    // To a client that knows nothing of it.
    void Tell(const Player& player) const;
    // Throws a Refusal if the player cannot join now.
    void Admit(Player& player, int32_t id) const;
    void Step();

private:
    enum class Phase { None, Gathering, Fight, Return };

    // Nobody is called away from the tutorial.
    void Call(const Player& player) const;
    void Begin();
    void Decide(bool isSuccess);
    void End();

    World& _world;
    BossZone _zone;
    Row<PunitiveData> _data;
    Phase _phase{};
    // Of the phase.
    DateTime _end;
    TimeSpan _fightTime;
    bool _isSuccess = false;
    // When volunteers are called again.
    DateTime _next;
};

}
