/*
 * Keeps the element at its home position, or aligns its right end with that of the title while a
 * top bar is in sight. The shift is measured from the current place, so it is zero once both ends
 * meet.
 */
#include "client/features/tutorial/GuideExit.h"

#include "client/ui/UITopStateBar.h"

namespace vanta {

REGISTER_KIND(GuideExit);

void GuideExit::OnLateFrame() {
    Ref<UITopStateBar> bar = UITopStateBar::InSight();
    if (!bar) return Element().SetAnchoredPosition(_home);
    auto rightEnd = [](const Rectangle& element) {
        auto corners = element.Corners();
        return (corners[2] + corners[3]) / 2;
    };
    Object().SetPosition(Object().Position() + rightEnd(*bar->Element<Rectangle>("lbl_title")) - rightEnd(Element()));
}

}
