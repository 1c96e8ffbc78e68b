#pragma once

#include "client/protocol/enums/Ui.h"

namespace vanta {

struct HUDMenuItem;
struct UIConfig;

// Opens the feature behind each entry of the menus, also for shortcuts, the back key and other windows. Only a touch on
// an entry heeds its lock.
struct HUDMenu {
    // Ignored while a screen is open or a window is loading.
    static void OnBtnCallback(eMenuType type);
    static void OnBtnCallback(const HUDMenuItem& menu);
    // Whether the menus lead there yet. If not, the player is told what unlocks it.
    static bool CheckUnlocked(eMenuType type);
    // Tells the player what unlocks it.
    static void OnBtnLocked(const UIConfig& configData);
    // Asks whether to return to the characters.
    static void OnBtnLobby();
    // No entry of the menus leads there.
    static void OnBtnMorph();
    // Developers' commands, behind buttons that are never seen.
    static void OnBtnCheat();

    // Also true without a character.
    static bool IsPCDead();
};

}
