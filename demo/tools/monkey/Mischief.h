#pragma once

#include <optional>
#include <string>

#include "demo/tools/Newcomer.h"
#include "demo/tools/SampleServers.h"
#include "demo/tools/monkey/Diary.h"
#include "demo/tools/monkey/Fate.h"
#include "engine/base/Random.h"

namespace vanta {

// All that a player may do to the game, at random. It prefers what it has touched least.
class Mischief {
public:
    // The menu's entry, if there is one, is the only one that it opens by itself.
    Mischief(Newcomer& player, SampleServers& servers, Random& random, Diary& diary, const std::string& menuEntry)
        : _player(player), _servers(servers), _random(random), _diary(diary), _menuEntry(menuEntry) {}

    void DoOne();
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
    void TypeName();
    void Resize();
    void Disconnect();
    void MeetFate() { _fate.Strike(); }
    void TeamUp();
    void UseFromBag();
    void Wait();
    void Rest();
    // What the tutorial points at.
    void FollowGuide();

    // The least touched of some things that react to touches, wherever they are hit; or any point.
    Target Choose();
    // Nothing if none of them ends with that.
    std::optional<Target> ChooseAmong(int most, std::string_view ending = {});
    std::optional<Target> TargetIn(const Rectangle& element);
    Vector2 AnyPoint();
    Key AnyKey();

    Newcomer& _player;
    SampleServers& _servers;
    Random& _random;
    Diary& _diary;
    const std::string& _menuEntry;
    // The entry of the menu that it has opened last, and opens again.
    std::string _favorite;
    Fate _fate{_servers, _random, _diary};
};

}
