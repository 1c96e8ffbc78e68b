/*
 * Shows a message with one or two buttons and remembers what each is to do. Show appends to the
 * two action lists, a click hands one of them to Answer, and disabling the object empties both.
 */
#include "client/startup/login/LoginPopup.h"

#include "client/core/text/Localization.h"
#include "client/ui/UIBaseFunction.h"

namespace vanta {

REGISTER_KIND(LoginPopup);

void LoginPopup::Show(std::string_view title, std::string_view body, Choice ok, Choice cancel) {
    Object().SetActive(true);
    _btnCancle->Object().SetActive(!cancel.caption.empty());
    UIBaseFunction::SetText(_txtTitle, title);
    UIBaseFunction::SetText(_txtBody, body);
    UIBaseFunction::SetText(_txtBtnOK, Localization::Get(ok.caption));
    UIBaseFunction::SetText(_txtBtnCancle, Localization::Get(cancel.caption));
    if (ok.action) _onOK.push_back(std::move(ok.action));
    if (cancel.action) _onCancle.push_back(std::move(cancel.action));
}

void LoginPopup::OnCreated() {
    _btnOK->Clicked.Add([this] { Answer(_onOK); });
    _btnCancle->Clicked.Add([this] { Answer(_onCancle); });
}

void LoginPopup::OnDisabled() {
    _onOK.clear();
    _onCancle.clear();
}

// Takes a copy because hiding leads to OnDisabled, which clears the members. An action may also
// call Show again without disturbing this loop.
void LoginPopup::Answer(Actions actions) {
    Hide();
    for (const auto& action : actions) action();
}

}
