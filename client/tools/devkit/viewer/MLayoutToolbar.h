#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/Namespace.h"
#include "engine/gui/Gui.h"

namespace vanta {

// A row of buttons, one of which is selected.
class MLayoutToolbar {
public:
    void addItem(std::string_view label, const GuiStyle& style, Vector2 size);
    void Draw();

    // -1 for none.
    int selectedIndex() const { return _selectedIndex; }
    void setSelectedIndex(int index);

private:
    struct ActionButton {
        std::string label;
        GuiStyle style;
        Vector2 size;
    };

    std::vector<ActionButton> _buttonList;
    int _selectedIndex = -1;
};

}
