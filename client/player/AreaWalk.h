#pragma once

#include <functional>
#include <optional>
#include <string>

#include "client/Namespace.h"
#include "engine/base/Maths.h"
#include "engine/base/Routine.h"

namespace vanta {

class ZonePlayer;

// A long walk of the player's character to a place, with a line on the screen that tells how far it still is.
class AreaWalk {
public:
    struct Order {
        // The place may move.
        std::function<Vector3()> dest;
        std::string msg;
        // Asked twice a second: 0 goes on, 1 gives up, 2 has arrived.
        std::function<int()> onChecker;
        int targetId = 0;
        // Receives whether it has arrived. May be empty.
        std::function<void(bool)> endCallback;
        bool showRemainDistance = false;
    };

    explicit AreaWalk(ZonePlayer& player) : _player(player) {}

    // The walk before it ends first.
    void Start(Order order);
    void Stop() { End(false); }
    bool IsWalking() const { return _isWalking; }

private:
    Routine Walk(Order order, int number);
    // The last one is that to which it has sent the character.
    void Step(const Order& order, std::optional<Vector3>& lastDest);
    void ShowRest(const Order& order, Vector3 dest) const;
    void End(bool hasArrived);

    ZonePlayer& _player;
    bool _isWalking = false;
    std::function<void(bool)> _endCallback;
    // Counts them, as one may be replaced by its own callbacks.
    int _number = 0;
    RoutineHandle _coWalk;
};

}
