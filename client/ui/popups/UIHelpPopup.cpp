/*
 * Shows a text with a yes button and closes when a touch lands beside its background, which it
 * checks every frame.
 */
#include "client/ui/popups/UIHelpPopup.h"

#include "client/ui/NewTouch.h"

namespace vanta {

REGISTER_KIND(UIHelpPopup, "UI/PK/UIHelpPopup.prefab");

void UIHelpPopup::SetData(std::string_view msg, std::string_view title, std::function<void()> onResult) {
    if (!title.empty()) SetText("text_title", title);
    SetText("text_contents", msg);
    // Takes the place of the closing handler from Init, and of one from an earlier call.
    SetButtonClickHandler("btn_yes", onResult ? onResult : [this] { Close(); });
}

void UIHelpPopup::Init() {
    SetCloseButton("btn_yes", eUISoundType::buttonClick);
    SetCloseButton("btnClose");
}

void UIHelpPopup::OnFrame() {
    if (NewTouch::IsBeside(*Element<Rectangle>("obj_bg"))) Close();
}

}
