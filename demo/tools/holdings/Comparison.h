#pragma once

#include <map>
#include <string>

#include "demo/server/World.h"

namespace vanta {

// Compares what the client has with what the server has, again and again while the game is played.
class Comparison {
public:
    static constexpr int Looks = 12;
    // Of the game's time. They all fit in.
    static constexpr double Seconds = 4;

    // Nothing is on its way for so long: throws if one side has had something in all of these looks that the other one
    // lacks. While the character does not live in a zone, nothing is compared.
    void Look(demo::World& server);

private:
    struct Seen {
        int looks = 0;
        double since = 0;
    };

    static bool IsPlaying(const demo::Player& player);

    // By their descriptions.
    std::map<std::string, Seen> _differences;
};

}
