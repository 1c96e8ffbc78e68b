#pragma once

#include "demo/server/Player.h"
#include "demo/tools/SampleServers.h"
#include "demo/tools/monkey/Diary.h"
#include "engine/base/Random.h"

namespace vanta {

// What befalls the player in the world, good or bad, far more often than in a real evening.
class Fate {
public:
    Fate(SampleServers& servers, Random& random, Diary& diary) : _servers(servers), _random(random), _diary(diary) {}

    // Without effect while the player is in no zone.
    void Strike();

private:
    using Blow = void (Fate::*)(demo::Player&);

    void FindItem(demo::Player& player);
    void Win(demo::Player& player);
    void Lose(demo::Player& player);
    void LoseDuel(demo::Player& player);
    void Suffer(demo::Player& player);
    void CallToArms(demo::Player& player);

    SampleServers& _servers;
    Random& _random;
    Diary& _diary;
};

}
