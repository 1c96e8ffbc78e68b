/*
 * Wraps a member's buff in a new IntegratedBuff, the form in which the base class of the icon
 * takes it.
 */
#include "client/features/party/hud/UIHUDPartyBuffIcon.h"

#include "client/features/buffs/IntegratedBuff.h"

namespace vanta {

REGISTER_KIND(UIHUDPartyBuffIcon, "UI/Party/UIHUDPartyBuffIcon.prefab");

void UIHUDPartyBuffIcon::OnReloaded(const SkillBuffInstance& buff) {
    auto shown = std::make_shared<IntegratedBuff>();
    shown->SetData(buff);
    UIHUDBuffIcon::OnReloaded(shown);
}

}
