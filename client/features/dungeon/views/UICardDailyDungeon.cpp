/*
 * A tab card for one daily dungeon, whose prefab holds a separate set of objects for each state.
 * UiSetData stores the dungeon and its zone, and Refresh then shows one set and hides the others.
 */
#include "client/features/dungeon/views/UICardDailyDungeon.h"

#include "client/core/Neighbours.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"

namespace vanta {

REGISTER_KIND(UICardDailyDungeon, "UI/Dungeon/UICardDailyDungeon.prefab");

void UICardDailyDungeon::UiSetData(Row<DailyDungeon> dungeon) {
    _dungeon = dungeon;
    _zone = DataManager::Get<LoaderZoneSettingData>().GetZoneData(dungeon->ZoneSettingDataID);
    Refresh();
}

void UICardDailyDungeon::Refresh() {
    if (!_dungeon) return;
    for (eState state : {eState::Normal, eState::Selected, eState::Locked}) {
        // States count from 0 but the element names from 1, so Locked, which is 2, uses
        // state_object3, name_text3 and limitlevel_text3.
        int number = static_cast<int>(state) + 1;
        SetActive(Format("state_object{0}", number), state == GetCurrentState());
        SetText(Format("name_text{0}", number), Localization::Get(_dungeon->MenuDesc));
        SetText(Format("limitlevel_text{0}", number),
                Localization::Format("UI_Dungeon_ListLevel", CellOf(_zone, &ZoneSettingData::EntryLevel)));
    }
    // Locked wins over Selected in GetCurrentState, so a locked card that is selected needs this
    // extra mark.
    SetActive("lock_selected_object", IsLocked() && IsSelected());
}

UICardDailyDungeon::eState UICardDailyDungeon::GetCurrentState() const {
    if (IsLocked()) return eState::Locked;
    return IsSelected() ? eState::Selected : eState::Normal;
}

bool UICardDailyDungeon::IsLocked() const {
    return GamePlayer::Get().TopLevel() < CellOf(_zone, &ZoneSettingData::EntryLevel);
}

}
