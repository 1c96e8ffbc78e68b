/*
 * Asks the player for short guild texts and turns down those with a banned word. The question from
 * AskForGuildIntroduction runs its answer through CheckGuildText before the caller's callback gets
 * it.
 */
#include "client/features/guild/popups/GuildTexts.h"

#include "client/data/DataManager.h"
#include "client/data/loaders/social/LoaderBannedWord.h"
#include "client/ui/UIManager.h"

namespace vanta {

void AskForGuildIntroduction(std::function<void(const std::string& text)> onText) {
    PopupInputFieldParam question;
    question.title = "UI_GuildMember_Message";
    question.body = "UI_GuildMember_Message_PopUp_Desc_1";
    question.placehold = "UI_GuildMember_Message_PopUp_Desc_2";
    question.byteLengthLimit = 32;
    question.inputFieldStringLimit = 16;
    question.onYesWithString = [onText = std::move(onText)](const std::string& text) {
        // A refused text ends the matter: the player gets the system message, and onText is not
        // called.
        if (CheckGuildText(text)) onText(text);
    };
    UIManager::Instance().ShowPopup(std::move(question));
}

bool CheckGuildText(const std::string& text) {
    if (!DataManager::Get<LoaderBannedWord>().HasNameBannedWord(text)) return true;
    UIManager::Instance().ShowSystemMessageLocalized("UIPK_InappropriateWordsNotUsed");
    return false;
}

}
