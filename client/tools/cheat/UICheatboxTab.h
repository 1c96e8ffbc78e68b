/*
 * Puts a category's name on a tab, and on Refresh shows the selected image only if the tab is
 * selected.
 */
#pragma once

#include "client/ui/cards/TabCard.h"

namespace vanta {

// A category of the cheat box.
class UICheatboxTab : public TabCard {
public:
    UICheatboxTab() : TabCard("btn_category") {}

    void SetData(std::string_view category) { SetText("txt_category", category); }
    void Refresh() override { SetActive("img_selected", IsSelected()); }
};

}
