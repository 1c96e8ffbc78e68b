/*
 * Fills a row with a blocked name and binds its button, which asks for confirmation before it
 * calls back.
 */
#include "client/features/chat/UICardBlockList.h"

#include <utility>

#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(UICardBlockList, "UI/Chat/UICardBlockList.prefab");

void UICardBlockList::SetData(Unblock callback, const std::string& userName, int64_t charId) {
    SetText("BlockUserName", PlainText(userName));
    // Everything is captured by value and the card not at all, so an answer still concerns this
    // name if the card has since been given another.
    auto ask = [userName, yes = [callback = std::move(callback), userName, charId] { callback(userName, charId); }] {
        UIManager::Instance().ShowPopup(
            PopupYesNoParam{.title = "UI_Chatting_Unblock",
                            .body = Localization::Format("UI_Chatting_UnBlock_Desc", PlainText(userName)),
                            .onYes = yes});
    };
    SetButtonClickHandler("Delete", std::move(ask), eUISoundType::deleteBtnClick);
}

}
