/*
 * Redraws the share and text of the cooldown every frame until GetCooldown returns nothing, then
 * hides them.
 */
#include "client/features/quickslots/UIQuickslotCoolingView.h"

namespace vanta {

Routine UIQuickslotCoolingView::CountDown() {
    while (std::optional<Cooldown> left = GetCooldown()) {
        SetActive("cooldown", true);
        Element<Image>("cooldown")->SetFill(left->share);
        SetText("cooldowntext", left->text);
        co_await NextFrame();
    }
    SetActive("cooldown", false);
}

}
