#pragma once

#include <string>

#include "client/protocol/enums/Option.h"

namespace vanta {

// Texts that the settings window's views share.
struct UIOptionString {
    // Of a page, in its tab's sub-menu.
    static std::string ToMenuName(eControlSubMenu menu);
    static std::string ToMenuName(eExplorationSubMenu menu);
    static std::string ToMenuName(eShowingSubMenu menu);
    static std::string ToMenuName(eSystemSubMenu menu);
    static std::string ToMenuName(eNotifySubMenu menu);
    static std::string ToMenuName(eAccountSubMenu menu);

    static std::string GetStringOnOff(bool on);
};

}
