/*
 * A tab card for one grade, which swaps two objects by whether it is selected.
 */
#include "client/features/dungeon/views/UICardSpecialDungeonGrade.h"

#include "client/core/Neighbours.h"
#include "client/core/text/Localization.h"

namespace vanta {

REGISTER_KIND(UICardSpecialDungeonGrade, "UI/Dungeon/UICardSpecialDungeonGrade.prefab");

void UICardSpecialDungeonGrade::UiSetData(Row<DungeonData> dungeon) {
    _dungeon = dungeon;
    Refresh();
}

void UICardSpecialDungeonGrade::Refresh() {
    if (!_dungeon) return;
    SetActive("selected_object", IsSelected());
    SetActive("normal_object", !IsSelected());
    // Each look has its own label, so both get the name.
    for (const char* name : {"name_text1", "name_text2"}) SetText(name, Localization::Get(_dungeon->DungeonKindName));
}

// Needs a row from UiSetData first; unlike Refresh, it does not check for one.
bool UICardSpecialDungeonGrade::IsLockCondition() const {
    return GamePlayer::Get().TopLevel() < _dungeon->DungeonKindLevel;
}

}
