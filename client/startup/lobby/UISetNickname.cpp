/*
 * Takes a typed name through local checks and a confirmation to a creation request. The input
 * field filters each letter by length, and OnBtnOK then tests the whole name before it opens the
 * yes/no popup. Only a yes leads to RequestCreation, which sends the name with the class and the
 * looks chosen in UILobbyCreate. The window stays open until the server's reply: success hides it,
 * and a failure returns the focus to the field with the name still in it.
 */
#include "client/startup/lobby/UISetNickname.h"

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/social/LoaderBannedWord.h"
#include "client/net/NetworkManager.h"
#include "client/platform/sdk/Analytics.h"
#include "client/startup/lobby/LobbyManager.h"
#include "client/startup/lobby/LobbyViews.h"
#include "client/startup/lobby/UILobbyCreate.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Unicode.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"

namespace vanta {

REGISTER_KIND(UISetNickname, "UI/Lobby/UISetNickname.prefab");

// A letter is let in unchecked while the text before it has fewer than two UTF-16 units; after
// that, the text is measured with the letter already added. With "a" in the field any second
// letter passes, while a third is judged on all three letters.
char32_t UISetNickname::ValidTitleLength(const std::string& text, size_t, char32_t letter) {
    std::string longer = text;
    AppendLetter(longer, letter);
    return Utf16View(text).Length() < 2 || VantaCommon::IsStringLengthValid(longer, 16, 8, 2, 1) ? letter : 0;
}

void UISetNickname::Init() {
    IsUseBackButton = true;
    _inputNickname = Element<InputField>("inputNickname");
    _inputNickname->filter = ValidTitleLength;
    _inputNickname->trimmed = true;
    ListenUntilDestroyed(_inputNickname->Ended, [this] {
        if (UIManager::IsInputSummit(_inputNickname)) OnBtnOK();
    });
    SetButtonClickHandler("btnOK", [this] { OnBtnOK(); });
    SetButtonClickHandler("btnClose", [this] { Hide(); }, eUISoundType::closeBtnClick);
    SetButtonClickHandler("btnBackground", [this] { Hide(); });
}

// SetData has to come before the name is confirmed, since the class is derived from the character
// it sets.
void UISetNickname::OnShow() {
    // The second of two quick taps on the button that has opened this falls beside it.
    SetButtonBlock("btnBackground", 0.4f);
    Element<Button>("btnOK")->SetInteractable(true);
    _inputNickname->TakeFocus();
}

void UISetNickname::OnHide() {
    _inputNickname->SetTextSilently({});
}

// A refused name falls through to the last line, which puts the player back into the field. The
// popup's branch returns before that, so the field does not take the focus from the popup.
void UISetNickname::OnBtnOK() {
    UIManager& ui = UIManager::Instance();
    std::string name = _inputNickname->Text();
    if (name.empty()) {
        ui.ShowSystemMessageLocalized("UI_Lobby_Create_PopUp_Fail_2");
    } else if (DataManager::Get<LoaderBannedWord>().HasNameBannedWord(name)) {
        ui.ShowSystemMessageLocalized("UI_InsultsFilter_Name");
    } else if (!LoaderBannedWord::CheckValidForName(name)) {
        ui.ShowPacketResultMessage(ePacketCommonResult::InvalidCharacterName);
    } else {
        // The name is captured by value, so what is confirmed is what was checked, whatever the
        // field holds by then.
        auto create = Guarded([this, name] { RequestCreation(name); });
        return ui.ShowPopup(PopupYesNoParam{"UI_Lobby_Select_PopUp_Title_1",
                                            Localization::Format("UI_Lobby_Create_ConfirmPopup", name),
                                            "UI_Lobby_Create_PopUp_OK_1", "UI_Lobby_Create_PopUp_Cancel_1", create});
    }
    _inputNickname->TakeFocus();
}

void UISetNickname::RequestCreation(const std::string& name) {
    Ref<UILobbyCreate> creation = UIManager::Find<UILobbyCreate>();
    eCharacterClass classType = ClassOfCharacter(_characterBaseId);
    if (!creation || classType == eCharacterClass::None) return;
    // Subscribed before the request is sent, so that the reply cannot come before its listener.
    _creationReply = LobbyManager::Instance().OnCreateCharacter.Subscribe(Guarded([this](ePacketCommonResult result) {
        result == ePacketCommonResult::Success ? Hide() : _inputNickname->TakeFocus();
    }));
    SendFunnelLog(FunnelStep::NameConfirmed);
    NetworkManager::Instance().Send(CS_Create_Character{name, classType, creation->GetCustomInfo()});
    SetButtonBlock("btnOK", 0.2f);
}

}
