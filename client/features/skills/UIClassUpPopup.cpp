/*
 * Fills the popup with a class icon and name and closes it after 3.5 seconds.
 */
#include "client/features/skills/UIClassUpPopup.h"

#include "client/core/text/Localization.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UIClassUpPopup, "UI/Skill/UIClassUpPopup.prefab");

void UIClassUpPopup::SetData(eCharacterClass characterClass) {
    constexpr float SecondsShown = 3.5f;
    UIUtil::SetClassSpriteIcon(Element<Image>("img_classicon"), characterClass);
    SetText("lbl_classname",
            Format("<color=white>{0}</color> {1}", UIUtil::GetClassName(characterClass), Localization::Get("달성!")));
    // If the popup is filled again while it is open, the old call must not close it early.
    CancelCalls();
    CallLater("Close", SecondsShown, [this] { Close(); });
}

}
