#pragma once

#include "client/features/dungeon/views/DungeonCard.h"

namespace vanta {

// The tab of a view.
class UICardDungeonTop : public DungeonCard {
public:
    UICardDungeonTop() : DungeonCard("top_button") {}

    void UiSetData(std::string_view menuName) { SetText("top_name_text", menuName); }
    void Refresh() override { SetActive("top_select_image", IsSelected()); }
};

}
