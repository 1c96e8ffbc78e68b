/*
 * Sets up the scrolling reward list and gives the backdrop and both buttons the same task of
 * closing the popup.
 */
#include "client/features/dungeon/popups/UIPopupDungeonRewardList.h"

#include "client/features/dungeon/popups/UICardDungeonRewardList.h"

namespace vanta {

REGISTER_KIND(UIPopupDungeonRewardList, "UI/Dungeon/UIPopupDungeonRewardList.prefab");

void UIPopupDungeonRewardList::Init() {
    for (const char* button : {"dim", "btn_close", "confirm_button"}) SetCloseButton(button);
    _list = Element<ReusableScrollRect>("reward_scroll");
    _list->LoadBaseItem<UICardDungeonRewardList>();
}

}
