/*
 * Asks the player to confirm who will receive a mail. Set fills in the texts and the picture and
 * keeps the callback. The yes button runs that callback and closes the popup, while btn_close and
 * img_block only close it.
 */
#include "client/features/mail/UIUserInfoPopup.h"

#include <utility>

#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/guild/LoaderGuildCrest.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UIUserInfoPopup, "UI/Mail/UIUserInfoPopup.prefab");

void UIUserInfoPopup::Set(const FoundSenderInfo& info, std::function<void()> onYes, eMailType type) {
    // Every type other than User is shown as a guild, with its own texts and no class name.
    bool isCharacter = type == eMailType::User;
    SetText("receiveInfoTitle", Localization::Get(isCharacter ? "UI_Mail_ReceiveCharacter_Information"
                                                              : "UI_Mail_ReceiveGuild_Information"));
    SetText("mailPopupComment",
            Localization::Get(isCharacter ? "UI_Mail_SendCharacter_Guide" : "UI_Mail_SendGuild_Guide"));
    SetText("userName", PlainText(info.name));
    SetActive("className", isCharacter);
    Ref<Image> icon = Element<Image>("classIcon");
    if (isCharacter) {
        SetText("className", UIUtil::GetClassName(info.characterClass));
        UIUtil::SetClassSpriteIcon(icon, info.characterClass);
    } else {
        // The crest goes into the same element that holds the class picture of a character.
        UIManager::Instance().LoadIconSpriteAsync(DataManager::Get<LoaderGuildCrest>().GetIconId(info.crestId), icon);
    }
    _onYes = std::move(onYes);
}

void UIUserInfoPopup::Init() {
    SetCloseButton("btn_close");
    SetCloseButton("img_block");
    SetButtonClickHandler("btn_yes", [this] { OnYes(); });
}

void UIUserInfoPopup::OnYes() {
    // The callback may be empty, and then yes only closes the popup.
    if (_onYes) _onYes();
    Close();
}

}
