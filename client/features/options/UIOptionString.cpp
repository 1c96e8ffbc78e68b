/*
 * Looks up the texts of the settings pages, mostly by keys made of a running number.
 */
#include "client/features/options/UIOptionString.h"

#include "client/core/text/Localization.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

// The numbers run on from tab to tab, and `first` is where a tab begins. In the tab that begins at
// 5, the page with the value 1 gets SettingMenu_SubMenu_6, and the next tab begins at 7. Another
// page in one tab would therefore shift the tabs after it.
template <class SubMenu>
std::string MenuName(int first, SubMenu menu) {
    return Localization::Get(Format("SettingMenu_SubMenu_{0}", first + static_cast<int>(menu)));
}

}

std::string UIOptionString::ToMenuName(eControlSubMenu menu) {
    return MenuName(1, menu);
}

std::string UIOptionString::ToMenuName(eExplorationSubMenu menu) {
    return MenuName(4, menu);
}

std::string UIOptionString::ToMenuName(eShowingSubMenu menu) {
    return MenuName(5, menu);
}

std::string UIOptionString::ToMenuName(eSystemSubMenu menu) {
    return MenuName(7, menu);
}

std::string UIOptionString::ToMenuName(eNotifySubMenu menu) {
    // These two are numbered the other way round.
    return Localization::Get(menu == eNotifySubMenu::System ? "SettingMenu_SubMenu_10" : "SettingMenu_SubMenu_9");
}

std::string UIOptionString::ToMenuName(eAccountSubMenu menu) {
    return MenuName(11, menu);
}

std::string UIOptionString::GetStringOnOff(bool on) {
    return Localization::Get(on ? "SettingMenu_Btn_ON" : "SettingMenu_Btn_OFF");
}

}
