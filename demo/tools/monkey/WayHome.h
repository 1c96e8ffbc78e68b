#pragma once

#include <string>
#include <vector>

#include "demo/tools/Newcomer.h"
#include "demo/tools/monkey/Diary.h"
#include "engine/base/Random.h"
#include "engine/ui/Button.h"

namespace vanta {

// Back to the plain HUD from wherever the player is, by the back key and the buttons that the screens offer. It knows
// no single window: where the back key changes nothing, it tries the buttons one by one.
class WayHome {
public:
    WayHome(Newcomer& player, Random& random, Diary& diary) : _player(player), _random(random), _diary(diary) {}

    // Throws if it does not get there. Also returns when the game is to quit.
    void Go();

private:
    static bool IsHome();
    // A lock or a loading page is shown, and time alone helps.
    static bool IsBusy();
    // A window over that of the lobby or the login.
    static bool HasSomethingToClose();
    // The scene, and the windows that are in the way.
    static std::string Where();
    // Those that lead on come first.
    static std::vector<Ref<Button>> WaysOut();
    void Try(int& attempt);
    bool ClosePageOrTool();
    static bool IsWithoutCharacter();
    void CreateCharacter();

    Newcomer& _player;
    Random& _random;
    Diary& _diary;
};

}
