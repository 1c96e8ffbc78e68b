/*
 * Draws an entry of the menu and reports clicks on it by index. The card is reused for different
 * entries, so the click handler is set once in Init and reads _index, which UpdateItemData renews.
 */
#include "client/features/quests/UICardQuestMenu.h"

#include "client/ui/UIUtil.h"
#include "engine/ui/Button.h"

namespace vanta {

REGISTER_KIND(UICardQuestMenu, "UI/Quest/UICardQuestMenu.prefab");

void UICardQuestMenu::UpdateItemData(const ListData& data) {
    Object().SetActive(static_cast<bool>(data));
    const QuestMenuEntry* entry = data.Get<QuestMenuEntry>();
    if (!entry) return;
    _index = entry->index;
    SetText("txt_name_0", entry->name);
    SetText("txt_name_1", entry->name);
    SetActive("obj_lock", entry->isLock);
    SetActive("obj_select", entry->isSelected);
    SetActive("obj_unselect", !entry->isSelected);
    SetActive("obj_reddot", entry->hasRedDot);
    // A locked entry cannot be clicked, so its index does not reach onClickCB from here.
    UIUtil::Interactable(Element<Button>("btn_click"), !entry->isLock);
}

void UICardQuestMenu::Init() {
    SetButtonClickHandler("btn_click", [this] {
        if (onClickCB) onClickCB(_index);
    });
}

}
