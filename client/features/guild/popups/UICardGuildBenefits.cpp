/*
 * Fills one card with a guild level: for level 5 it looks up UI_GuildLevel_Up5 and
 * UI_GuildLevel_Up5_Skill, so a new level needs both texts.
 */
#include "client/features/guild/popups/UICardGuildBenefits.h"

#include "client/core/text/Localization.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICardGuildBenefits, "UI/Guild/UICardGuildBenefits.prefab");

void UICardGuildBenefits::SetData(int level) {
    SetText("txt_level", Format("{0}", level));
    SetText("txt_function", Localization::Get(Format("UI_GuildLevel_Up{0}", level)));
    SetText("txt_effect", Localization::Get(Format("UI_GuildLevel_Up{0}_Skill", level)));
}

}
