/*
 * Asks for a new memo and hands it, with the name, to a callback. SetMemoInfo must have supplied
 * the callback before yes is pressed. The filter judges each letter as it is typed, and the change
 * handler decides whether yes can be pressed.
 */
#include "client/features/friends/UIPopupMemo.h"

#include <utility>

#include "client/data/VantaCommon.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"
#include "engine/ui/InputField.h"

namespace vanta {

REGISTER_KIND(UIPopupMemo, "UI/Friends/UIPopupMemo.prefab");

namespace {

constexpr int MaxAscii = 14;
constexpr int MaxOther = 10;

char32_t FilterMemo(const std::string& text, size_t /*position*/, char32_t letter) {
    // The letter is tried at the end of the text wherever it was typed, and 0 turns it down.
    std::string longer = text;
    AppendLetter(longer, letter);
    return VantaCommon::IsStringLengthValid(longer, MaxAscii, MaxOther, 1, 1) ? letter : 0;
}

}

void UIPopupMemo::SetMemoInfo(std::string name, std::string preMemo, OnMemo callback) {
    _name = std::move(name);
    _preMemo = std::move(preMemo);
    _callback = std::move(callback);
}

void UIPopupMemo::Init() {
    SetCloseButton("btn_close");
    SetCloseButton("btn_no");
    SetButtonClickHandler("btn_yes", [this] { Confirm(); });
    UIUtil::Interactable(Element<Button>("btn_yes"), false);
    Ref<InputField> input = Element<InputField>("input");
    input->filter = FilterMemo;
    input->Changed.Add([this](const std::string& text) {
        // Blanks alone do not count as a memo, but the comparison uses the untrimmed text: "a "
        // differs from "a" and can be sent.
        UIUtil::Interactable(Element<Button>("btn_yes"), !Trim(text).empty() && text != _preMemo);
    });
}

void UIPopupMemo::OnShow() {
    Element<InputField>("input")->TakeFocus();
}

void UIPopupMemo::Confirm() {
    // The callback comes first, since it is given the name and text that belong to this popup.
    _callback(_name, Element<InputField>("input")->Text());
    DeleteSelf();
}

}
