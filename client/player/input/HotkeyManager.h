#pragma once

#include <vector>

#include "client/core/Singleton.h"
#include "client/protocol/enums/Player.h"
#include "engine/input/Key.h"

namespace vanta {

// The shortcuts of the keyboard in a zone, as the resource "KeyData" lists them.
class HotkeyManager : public Singleton<HotkeyManager> {
public:
    HotkeyManager();

    // Call once per frame: carries out those whose key has gone down.
    void UpdateManager() const;

private:
    struct HotKey {
        eHotkey hotKey;
        Key keyCode;
    };

    static void ActiveHotkey(eHotkey hotkey);

    std::vector<HotKey> _hotkeyList;
};

}
