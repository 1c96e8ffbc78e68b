/*
 * Builds the popups that login and lobby share and hands them to UIManager. The typed confirmation
 * loads its phrase once and uses it both as the hint in the input field and as the text that Yes
 * compares with.
 */
#include "client/startup/StartupPopups.h"

#include "client/core/text/Localization.h"
#include "client/ui/PopupInputParam.h"
#include "client/ui/UIManager.h"
#include "engine/ui/Button.h"

namespace vanta {
namespace {

std::string Without(std::string text, std::string_view letters) {
    std::erase_if(text, [letters](char letter) { return letters.find(letter) != letters.npos; });
    return text;
}

}

void ShowTypedConfirmation(TypedConfirmation question) {
    std::string phrase = Localization::Get(question.phrase);
    PopupSimpleExtendParam popup;
    popup.title = question.title;
    popup.body = question.body;
    popup.placehold = Localization::Format("UI_DeleteCharacter_Text", phrase);
    popup.yes = question.yes;
    popup.no = "UI_Common_Button_2";
    popup.onInputChange = [](const std::string& text, Button& yes) { yes.SetInteractable(!text.empty()); };
    popup.onYesWithString = [question, phrase](const std::string& text) {
        // The ignored letters are taken out of both sides, so with a space ignored "delete it"
        // matches "deleteit". Upper and lower case still differ.
        if (Without(text, question.ignored) == Without(phrase, question.ignored)) return question.onConfirmed();
        ShowRefusal(Localization::Get("UI_DeleteCharacter_Text_Fail"));
    };
    UIManager::Instance().ShowPopup(std::move(popup));
}

void ShowMaintenance(std::function<void()> onClosed) {
    auto popup =
        PopupOKParam::Localized("Data_Server_Check_Title", "Data_Server_Check_Desc", "Data_Popup_Button_Ok", onClosed);
    // The OK button was given a copy of the callback above, so it can be moved here. Moving it
    // first would leave the button with an empty one.
    popup.onDismissed = std::move(onClosed);
    UIManager::Instance().ShowPopup(std::move(popup));
}

void ShowRefusal(std::string body) {
    UIManager::Instance().ShowOKPopup(Localization::Get("OBRANTIX_IVENTORY_BAG_WARNING"), std::move(body),
                                      Localization::Get("UI_Common_Confirm"));
}

}
