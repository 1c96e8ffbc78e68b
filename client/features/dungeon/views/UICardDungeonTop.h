/*
 * A tab card that shows a menu name and turns on an image while it is selected.
 */
#pragma once

#include "client/ui/cards/TabCard.h"

namespace vanta {

// The tab of a view.
class UICardDungeonTop : public TabCard {
public:
    UICardDungeonTop() : TabCard("top_button") {}

    void UiSetData(std::string_view menuName) { SetText("top_name_text", menuName); }
    void Refresh() override { SetActive("top_select_image", IsSelected()); }
};

}
