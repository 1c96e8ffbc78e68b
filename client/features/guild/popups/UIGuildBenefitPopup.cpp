/*
 * Lists the guild levels 1 to 20, one card each; the list counts from 0, so index 0 fills the card
 * of level 1 and index 19 that of level 20.
 */
#include "client/features/guild/popups/UIGuildBenefitPopup.h"

namespace vanta {

REGISTER_KIND(UIGuildBenefitPopup, "UI/Guild/UIGuildBenefitPopup.prefab");

namespace {

constexpr int Levels = 20;

}

void UIGuildBenefitPopup::Init() {
    SetCloseButton("btn_bg", eUISoundType::buttonClick);
    SetCloseButton("btn_close");
    _cards.emplace(Element("obj_benefits"));
    _cards->OnReloaded = [](int index, UICardGuildBenefits& card) { card.SetData(index + 1); };
    _cards->Reload(Levels);
}

}
