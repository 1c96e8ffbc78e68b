/*
 * Builds a number from key presses, holds it between 0 and the request's maximum, and hands it to
 * a callback. ShowPad opens the pad and SetRequest sets it up, after which all keys go through
 * SetNumber. It ends in one of two ways: OnClickOK runs fn, and Close runs onCancel.
 */
#include "client/ui/popups/UIKeyPadPopup.h"

#include <algorithm>

#include "client/core/text/Localization.h"
#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(UIKeyPadPopup, "UI/Shop/UIKeyPadPopup.prefab");

void UIKeyPadPopup::ShowPad(Request request) {
    if (request.maxNumber <= 0 || !request.fn) return;
    UIManager& windows = UIManager::Instance();
    // The windows are noted at the time of asking and tested once the pad is there. If one has
    // gone, the pad closes without having stored the request, so neither of its callbacks runs.
    windows.ShowUI<UIKeyPadPopup>([request = std::move(request), inUse = windows.WindowsInUse()](UIKeyPadPopup& pad) {
        // The window that asks may have closed before this one was loaded.
        bool isWanted = std::ranges::all_of(inUse, [](int id) { return UIManager::Instance().IsActiveUI(id); });
        isWanted ? pad.SetRequest(request) : pad.Close();
    });
}

void UIKeyPadPopup::Close() {
    // Taken out before closing, so that it runs after the pad is closed and may open another.
    std::function<void()> onCancel = std::move(_request.onCancel);
    UIBase::Close();
    if (onCancel) onCancel();
}

void UIKeyPadPopup::Init() {
    SetActive("img_block", false);
    SetCloseButton("btn_close");
    for (int digit = 0; digit <= 9; ++digit) {
        SetButtonClickHandler(
            Format("btn_num{0}", digit), [this, digit] { SetNumber(_currentNumber * int64_t{10} + digit); },
            eUISoundType::buttonClick2);
    }
    SetButtonClickHandler("btn_reset", [this] { SetNumber(0); });
    SetButtonClickHandler("btn_del", [this] { SetNumber(_currentNumber / 10); });
    SetButtonClickHandler("btn_max", [this] { SetNumber(_request.maxNumber); });
    SetButtonClickHandler("btn_left", [this] { SetNumber(_currentNumber - 1); }, eUISoundType::buttonClick2);
    SetButtonClickHandler("btn_right", [this] { SetNumber(_currentNumber + int64_t{1}); }, eUISoundType::buttonClick2);
    SetButtonClickHandler("btn_ok", [this] { OnClickOK(); });
}

void UIKeyPadPopup::SetRequest(const Request& request) {
    _request = request;
    SetText("txt_title", request.title.empty() ? Localization::Get("UI_Keypad_PopUp_Title") : request.title);
    if (request.eCustomPosType != eUIPositionType::None && request.dependentRect) {
        ApplyCustomPosition(request.eCustomPosType, *request.dependentRect);
    }
    for (const char* key : {"btn_left", "btn_right", "btn_max"}) SetActive(key, request.mode == eKeyPadMode::Counting);
    SetActive("img_block", request.isBackBlock);
    // Comes after _request is stored, since it reads the maximum and the mode. It also writes the
    // first text.
    SetNumber(_currentNumber);
}

// Moves the pad sideways from the middle of the given rectangle and leaves its height as it is.
// For a rectangle 400 wide and a pad 300 wide the offset is -400 for the left positions, 50 for
// Center and 400 for the others.
void UIKeyPadPopup::ApplyCustomPosition(eUIPositionType customPos, const Rectangle& dependentRootRect) {
    using enum eUIPositionType;
    _eUIPosType = customPos;
    Ref<Rectangle> root = Element<Rectangle>("rect_Root");
    float offset = dependentRootRect.Width();
    if (customPos == Left || customPos == LeftSub || customPos == LeftNext) offset = -offset;
    if (customPos == Center) offset = (offset - root->Width()) / 2;
    // By way of the screen, since the two may have different parents and anchors.
    std::array<Vector3, 4> corners = dependentRootRect.Corners();
    // Opposite corners, so their mean is the middle.
    Vector3 middle = (corners[0] + corners[2]) / 2;
    float x = root->Object().Parent()->Get<Rectangle>()->FromScreen({middle.x, middle.y}).x;
    root->SetAnchoredPosition({x + offset, root->AnchoredPosition().y});
}

void UIKeyPadPopup::SetNumber(int64_t number) {
    // The limits are in order because ShowPad refuses a maximum of 0 or less.
    _currentNumber = static_cast<int>(std::clamp<int64_t>(number, 0, _request.maxNumber));
    SetText("lbl_result", Format(_request.mode == eKeyPadMode::Counting ? "{0:N0}" : "{0}", _currentNumber));
}

void UIKeyPadPopup::OnClickOK() {
    // Where zero is not allowed, the pad stays open and waits for another number.
    if (_currentNumber == 0 && !_request.allowZero) return;
    // First, so that the answer may ask for another number.
    std::function<void(int)> fn = std::move(_request.fn);
    // The base's Close, since the pad's own would run onCancel as well.
    UIBase::Close();
    if (fn) fn(_currentNumber);
}

}
