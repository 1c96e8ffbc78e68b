#pragma once

#include <functional>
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
    // The menu's entry, if there is one, stays its favorite.
    Mischief(Newcomer& player, SampleServers& servers, Random& random, Diary& diary, const std::string& menuEntry)
        : _player(player), _servers(servers), _random(random), _diary(diary), _menuEntry(menuEntry) {
        if (!menuEntry.empty()) _favorite = Format("btn_menu_{0} of UIHUDMenuDetail", menuEntry);
    }

    void DoOne();
    // Goes back several times to a button of the HUD or the menu, so that it gets to know what lies behind.
    void OpenFavorite();

private:
    struct Target {
        std::string name;
        Vector2 point;
        // It lies in this one.
        std::string window;
    };
    using Filter = std::function<bool(const Target&)>;
    using Deed = void (Mischief::*)();

    void Touch(const Target& target);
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
    void FillIn();
    void Resize();
    void Disconnect();
    void MeetFate();
    void TeamUp();
    void UseFromBag();
    void Wait();
    void Rest();
    // What the tutorial points at.
    void FollowGuide();

    // The least touched of some things that react to touches, wherever they are hit; or any point.
    Target Choose();
    std::optional<Target> ChooseAmong(int most, const Filter& isWanted);
    std::optional<Target> Find(const std::string& name);
    std::optional<Target> TargetIn(const Rectangle& element);
    Vector2 AnyPoint();
    Key AnyKey();

    Newcomer& _player;
    SampleServers& _servers;
    Random& _random;
    Diary& _diary;
    const std::string& _menuEntry;
    std::string _favorite;
    Fate _fate{_servers, _random, _diary};
};

}
