/*
 * Shows one entry on a card that the list reuses, and reports touches through onSelect and onAdd.
 * UpdateItemData keeps the id of the entry shown, and the click handler reads it at the press. An
 * id of 0 turns the card into the place that adds somebody.
 */
#include "client/features/friends/UICardFriendList.h"

#include "client/core/text/PlainText.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

REGISTER_KIND(UICardFriendList, "UI/Friends/UICardFriendList.prefab");

void UICardFriendList::UpdateItemData(const ListData& data) {
    const auto* entry = data.Get<FriendListEntry>();
    Object().SetActive(entry != nullptr);
    if (!entry) return;
    _charId = entry->charId;
    bool isAdd = _charId == 0;
    SetActive("obj_add", isAdd);
    SetActive("btn_bg", !isAdd);
    SetActive("obj_member", !isAdd);
    SetActive("obj_select", entry->isSelected);
    // The place that adds somebody is neither online nor offline, so both marks stay off.
    SetActive("obj_logout", !isAdd && !entry->isConnected);
    SetActive("img_connect", !isAdd && entry->isConnected);
    SetActive("obj_observation", entry->isWatched);
    SetActive("txt_memo", !entry->memo.empty());
    SetText("txt_memo", PlainText(entry->memo));
    SetText("txt_name", PlainText(entry->name));
    Element<DynamicIcon>("obj_classicon")->ShowIcon(UIUtil::GetClassFillterIconId(entry->characterClass));
}

void UICardFriendList::Init() {
    // A double tap counts once, because the window takes a second touch of the same card as
    // clearing the selection.
    SetButtonClickHandler("btn_bg", UIBaseFunction::OncePerDoubleTap([this] { onSelect(_charId); }));
    SetButtonClickHandler("obj_add", [this] { onAdd(); });
}

}
