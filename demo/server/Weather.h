#pragma once

#include <map>

#include "client/Namespace.h"
#include "client/protocol/enums/Zone.h"
#include "engine/base/DateTime.h"
#include "engine/base/Random.h"

namespace vanta::demo {

class Player;
class World;

// Rain and sandstorms come and go, everywhere at once, and are felt in the areas for which the table AreaSettingData
// lists them. Players are told when it changes where they are.
class Weather {
public:
    // Where the player's character stands.
    eWeatherType At(const Player& player) const;
    void Step(World& world);

private:
    struct Phase {
        bool isOn = false;
        DateTime end;
    };

    void Turn(eWeatherType type, Phase& phase, DateTime now);

    std::map<eWeatherType, Phase> _phases;
    // Its own, since it depends on how long the server runs.
    Random _random{3};
};

}
