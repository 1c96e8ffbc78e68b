#pragma once

#include <map>
#include <optional>
#include <string>

#include "demo/tools/Newcomer.h"
#include "demo/tools/SampleServers.h"
#include "demo/tools/monkey/Diary.h"
#include "engine/base/Random.h"

namespace vanta {

// All that a player may do to the game, at random.
class Mischief {
public:
    // The menu's entry, if there is one, is the only one that it opens by itself.
    Mischief(Newcomer& player, SampleServers& servers, Random& random, Diary& diary, const std::string& menuEntry)
        : _player(player), _servers(servers), _random(random), _diary(diary), _menuEntry(menuEntry) {}

    void DoOne();
    // Prefers what it has opened least.
    void OpenFromMenu();

private:
    struct Target {
        std::string name;
        Vector2 point;
    };
    using Deed = void (Mischief::*)();

    void Tap();
    void TapTwice();
    void Hold();
    void Drag();
    void TapGround();
    void TapCharacter();
    void HitKey();
    void HoldKey();
    void GoBack();
    void Type();
    void Resize();
    void Disconnect();
    void TeamUp();
    void UseFromBag();
    void Wait();

    // Something that reacts to touches, wherever it is hit.
    Target Choose();
    std::optional<Target> TargetIn(const Rectangle& element);
    Vector2 AnyPoint();
    Key AnyKey();

    Newcomer& _player;
    SampleServers& _servers;
    Random& _random;
    Diary& _diary;
    const std::string& _menuEntry;
    std::map<std::string, int> _menuTaps;
};

}
