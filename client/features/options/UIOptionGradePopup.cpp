/*
 * Closes the popup from either of two buttons, the second with its own click sound.
 */
#include "client/features/options/UIOptionGradePopup.h"

namespace vanta {

REGISTER_KIND(UIOptionGradePopup, "UI/Options/UIOptionGradePopup.prefab");

void UIOptionGradePopup::Init() {
    SetCloseButton("btn_close");
    SetCloseButton("btn_yes", eUISoundType::buttonClick);
}

}
