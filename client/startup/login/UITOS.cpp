/*
 * Collects the player's agreement to the terms and then lets the login go on. Init gathers the
 * toggles, and each change of one makes OnToggleCheck decide whether btnOK can be pressed. That
 * button only reveals the final check, whose own button continues the login and closes the window.
 */
#include "client/startup/login/UITOS.h"

#include "client/core/text/Localization.h"
#include "client/core/util/DevicePrefs.h"
#include "client/startup/login/LoginManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"

namespace vanta {

REGISTER_KIND(UITOS, "UI/Login/UITOS.prefab");

void UITOS::Init() {
    for (int term = 1; term <= 3; ++term) {
        _tgCheckList.push_back(Element<Toggle>(Format("toggleCheck_{0}", term)));
        // The new value is ignored, because the button depends on all the toggles together.
        UIBaseFunction::SetToggleChangeHandler(_tgCheckList.back(), [this](bool) { OnToggleCheck(); });
        SetButtonClickHandler(Format("btnDetail_{0}", term), [this, term] { OnBtnTOSDetail(term); });
    }
    SetButtonClickHandler("btnCheckAll", [this] { CheckAll(true); });
    SetButtonClickHandler("btnOK", [this] { SetActive("objFinalCheckGroup", true); });
    SetButtonClickHandler("btnFinalCheck", [this] { OnBtnFinalCheck(); });
    SetButtonClickHandler("btnTOSDetailOK", [this] { SetActive("objTOSDetailGroup", false); });
}

void UITOS::OnShow() {
    CheckAll(false);
    // Called directly because toggles that are already off may report no change.
    OnToggleCheck();
    SetActive("objTOSDetailGroup", false);
    SetActive("objFinalCheckGroup", false);
}

void UITOS::CheckAll(bool on) {
    for (const Ref<Toggle>& toggle : _tgCheckList) toggle->SetOn(on);
}

void UITOS::OnToggleCheck() {
    // An empty list would count as all on, so Init must have filled it first.
    Element<Button>("btnOK")->SetInteractable(std::ranges::all_of(_tgCheckList, &Toggle::IsOn));
}

// Two lookups: the term's number is formatted into one text, and the result is the key of the text
// to show.
void UITOS::OnBtnTOSDetail(int detailID) {
    // The text may itself name that of each of the terms.
    SetText("txtTOSDetail", Localization::Get(Localization::Format("UI_Featured_Tos_terms", detailID)));
    SetActive("objTOSDetailGroup", true);
}

void UITOS::OnBtnFinalCheck() {
    // Without a LoginManager there is no step to advance, but the agreement is still stored and
    // the window closed.
    if (LoginManager* login = LoginManager::Existing()) login->NextStep();
    DevicePrefs::SetInt("TOSCheck", 1);
    Close();
}

}
