/*
 * Shows a popup whose two buttons both do no more than close it, with yes disabled from the start.
 */
#include "client/features/friends/UIPopupCallUp.h"

#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UIPopupCallUp, "UI/Friends/UIPopupCallUp.prefab");

void UIPopupCallUp::Init() {
    SetCloseButton("btn_no");
    SetCloseButton("btn_yes", eUISoundType::buttonClick);
    UIUtil::Interactable(Element<Button>("btn_yes"), false);
}

}
