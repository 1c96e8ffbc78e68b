/*
 * Fills in a question and passes its outcome to MessageManager. A pressed button goes through
 * Answering to OnAnswer, while a popup that is hidden reports to OnPopupGone with the callback it
 * still holds. Derived popups call DisplayQuestion first and then change what differs.
 */
#include "client/ui/popups/UICommonPopup.h"

#include "client/core/text/Localization.h"
#include "client/ui/UIManager.h"
#include "engine/input/PointerEvents.h"

namespace vanta {

void UICommonPopup::Withdraw() {
    // Before the hiding, since OnHide hands on whatever is still stored here.
    _onDismissed = nullptr;
    Object().SetActive(false);
}

void UICommonPopup::OnHide() {
    // Lets go of what the actions hold.
    for (const char* button : {"btn_yes", "btn_no", "btn_close"}) {
        UIBaseFunction::SetButtonClickHandler(GetUIEventObject<Button>(button), nullptr);
    }
    UIManager* manager = UIManager::Existing();
    if (manager && manager->Messages()) manager->Messages()->OnPopupGone(std::exchange(_onDismissed, nullptr), _owner);
}

void UICommonPopup::DisplayQuestion(const PopupYesNoParam& param) {
    // A finger on its buttons has not meant this question.
    PointerEvents::Instance().CancelClicks(Object());
    Object().SetActive(true);
    Object().SetLast();
    SetActive("img_block", !param.canTouchBackground);
    SetText("txt_title", Localization::Get(param.title));
    SetText("txt_body", Localization::Get(param.body));
    SetText("txt_yes", Localization::Get(param.yes.empty() ? "UI_Btn_Confirm" : param.yes));
    SetText("txt_no", Localization::Get(param.no.empty() ? "UI_Btn_Cancel" : param.no));
    // The popup is reused: an OK notice hides this button and other popups disable yes, so both
    // are set back here.
    SetActive("btn_no", true);
    Element<Button>("btn_yes")->SetInteractable(true);
    SetButtonClickHandler("btn_yes", Answering(param.onYes));
    SetButtonClickHandler("btn_no", Answering(param.onNo), eUISoundType::cancelBtnClick);
    // Closing by this button counts as No and runs the same action.
    SetButtonClickHandler("btn_close", Answering(param.onNo), eUISoundType::cancelBtnClick);
}

std::function<void()> UICommonPopup::Answering(std::function<void()> action) {
    return [this, action = std::move(action)] { UIManager::Instance().Messages()->OnAnswer(*this, action); };
}

}
