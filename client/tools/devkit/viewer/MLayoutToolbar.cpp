#include "client/tools/devkit/viewer/MLayoutToolbar.h"

#include "engine/base/Log.h"

namespace vanta {

void MLayoutToolbar::addItem(std::string_view label, const GuiStyle& style, Vector2 size) {
    _buttonList.push_back({std::string(label), style, size});
}

void MLayoutToolbar::setSelectedIndex(int index) {
    if (index < 0 || index >= std::ssize(_buttonList)) return Log::Warning("selectedIndex out of range");
    _selectedIndex = index;
}

void MLayoutToolbar::Draw() {
    Gui::Row row;
    for (int i = 0; i < std::ssize(_buttonList); ++i) {
        const ActionButton& button = _buttonList[i];
        bool isSelected = i == _selectedIndex;
        if (Gui::Toggle(button.label, isSelected, button.style, button.size)) _selectedIndex = i;
    }
}

}
