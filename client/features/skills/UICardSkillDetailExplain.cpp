/*
 * Puts the given text on the card and switches the card off when the text is empty.
 */
#include "client/features/skills/UICardSkillDetailExplain.h"

namespace vanta {

REGISTER_KIND(UICardSkillDetailExplain, "UI/Skill/UICardSkillDetailExplain.prefab");

void UICardSkillDetailExplain::UiSetData(std::string_view text) {
    SetText("txt_description", text);
    Object().SetActive(!text.empty());
}

}
