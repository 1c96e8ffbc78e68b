/*
 * Turns one popup into a notice, a question or a text input by adding to the common question and
 * switching between two groups of objects. Each display method first lets DisplayQuestion reset
 * the popup and then overrides buttons and texts, so that order matters. OnHide removes what the
 * request has left behind before the next one uses the popup.
 */
#include "client/ui/popups/UISimplePopup.h"

#include "client/core/text/Localization.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Unicode.h"

namespace vanta {

REGISTER_KIND(UISimplePopup, "UI/Popup/UISimplePopup.prefab");
REGISTER_KIND(UISimplePopup_Extend, "UI/Popup/UISimplePopup_Extend.prefab");

namespace {

// Counts a UTF-16 unit above 127 as two bytes and others as one, so two Latin letters and one
// Korean syllable make 4.
int ByteLength(std::string_view text) {
    int length = 0;
    for (char16_t unit : Utf16View(text)) length += unit > 127 ? 2 : 1;
    return length;
}

}

void UISimplePopup::DisplayOK(const PopupOKParam& param) {
    // onOK is given as No too, so the close button runs it as well.
    DisplayYesNo(
        {.yes = param.OK, .onYes = param.onOK, .onNo = param.onOK, .canTouchBackground = param.canTouchBackground});
    // Written as they are, whereas DisplayQuestion looks its texts up in Localization.
    SetText("txt_title", param.title);
    SetText("txt_body", param.body);
    SetActive("btn_no", false);
    _shownOK = param;
}

void UISimplePopup::DisplayYesNo(const PopupYesNoParam& param) {
    DisplayQuestion(param);
    ShowInput(false);
}

void UISimplePopup::DisplaySimpleInput(const PopupInputFieldParam& param) {
    DisplayQuestion(param);
    ShowInput(true);
    SetText("InputBody", Localization::Get(param.body));
    SetText("InputPlaceholder", Localization::Get(param.placehold));

    Ref<InputField> field = Element<InputField>("InputField");
    field->SetText("");
    field->characterLimit = param.inputFieldStringLimit;
    field->content = param.contentType;
    field->trimmed = true;
    // The limit is tested before the letter, so the last one may pass it by a byte.
    field->filter = [limit = param.byteLengthLimit](const std::string& text, size_t, char32_t letter) {
        // A zero character rejects the letter. With a limit of 10, a text of 9 still takes a
        // two-byte letter and ends at 11, after which nothing more is accepted.
        return limit == 0 || ByteLength(text) < limit ? UIUtil::isValidateChar(letter) : U'\0';
    };
    Listen(field->Ended, param.onInputComplete);

    Element<Button>("btn_yes")->SetInteractable(!param.yesBtnLock);
    // Replaces the handler from DisplayQuestion, which knows nothing of the text. The text is read
    // when yes is pressed, not now.
    SetButtonClickHandler("btn_yes", Answering([field, onYes = param.onYesWithString] {
                              if (onYes) onYes(std::string(field->Text()));
                          }));
    field->TakeFocus();
}

void UISimplePopup::OnHide() {
    _shownOK.reset();
    if (Ref<InputField> field = GetUIEventObject<InputField>("InputField")) {
        // Listeners add up, so without this the next request would also run the checks of this
        // one.
        field->Ended.Clear();
        field->Changed.Clear();
    }
    UICommonPopup::OnHide();
}

void UISimplePopup::OnStackBackBtn(BackButton& back) {
    Ref<Button> no = Element<Button>("btn_no");
    // An OK notice has its No button hidden, so it stops here and its action does not run.
    if (!no->IsActiveAndEnabled()) return;
    back = {false, false};
    no->Clicked();
}

// Gives the check the yes button along with the text, so that it can enable or disable it. An
// empty check adds nothing.
void UISimplePopup::Listen(Event<const std::string&>& event, PopupInputFieldParam::Check check) {
    if (!check) return;
    event.Add(
        [check = std::move(check), yes = Element<Button>("btn_yes")](const std::string& text) { check(text, *yes); });
}

void UISimplePopup::ShowInput(bool shown) {
    SetActive("MessageOnlyObject", !shown);
    SetActive("InputFieldObject", shown);
}

void UISimplePopup_Extend::DisplaySimplePopupExtend(const PopupSimpleExtendParam& param) {
    DisplaySimpleInput(param);
    // Added after the field has been emptied, so the check first runs on what the player types.
    // Until then yes stays off.
    Listen(Element<InputField>("InputField")->Changed, param.onInputChange);
    Element<Button>("btn_yes")->SetInteractable(false);
}

}
