/*
 * Takes a line of text and enables yes while it holds something besides spaces; both buttons just
 * close the popup.
 */
#include "client/features/friends/UIPopupCallUpSetting.h"

#include "client/ui/UIUtil.h"
#include "engine/ui/InputField.h"

namespace vanta {

REGISTER_KIND(UIPopupCallUpSetting, "UI/Friends/UIPopupCallUpSetting.prefab");

void UIPopupCallUpSetting::Init() {
    SetCloseButton("btn_no");
    SetCloseButton("btn_yes", eUISoundType::buttonClick);
    UIUtil::Interactable(Element<Button>("btn_yes"), false);
    Element<InputField>("input")->Changed.Add([this](const std::string& msg) {
        UIUtil::Interactable(Element<Button>("btn_yes"), msg.find_first_not_of(' ') != msg.npos);
    });
    Element<InputField>("input")->Ended.Add([this](const std::string& msg) { OnInputComplete(msg); });
}

void UIPopupCallUpSetting::OnInputComplete(const std::string& msg) {
    std::string joined = msg;
    // Spaces are taken out when the input ends, not while typing: "ab cd" then becomes "abcd" in
    // the field.
    std::erase(joined, ' ');
    Element<InputField>("input")->SetText(joined);
}

}
