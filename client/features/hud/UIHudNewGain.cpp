/*
 * Shows an amount of experience or gold with digit grouping, for as long as the prefab's default
 * animation lasts, then hands the object back to the pool of its own kind.
 */
#include "client/features/hud/UIHudNewGain.h"

#include "client/ui/UIManager.h"
#include "engine/base/Format.h"
#include "engine/motion/ClipPlayer.h"

namespace vanta {

REGISTER_KIND(UIHudNewExp, "UI/HUD/UIHudNewExp.prefab");
REGISTER_KIND(UIHudNewGold, "UI/HUD/UIHudNewGold.prefab");

void UIHudNewGain::PushPool() {
    UIManager::Instance().PushPoolObject(this, Kind());
}

void UIHudNewGain::Init() {
    Asset<AnimationClip> clip = Element<ClipPlayer>("ani_play")->DefaultClip();
    // Without a clip the lifetime stays at its default of 1.
    if (clip) _lifeTime = clip->Length();
}

void UIHudNewGain::OnShow() {
    // It also ends while the canvas is hidden.
    CancelCalls();
    CallLater("PushPool", _lifeTime, [this] { PushPool(); });
}

void UIHudNewExp::SetExp(int64_t exp) {
    SetText("lbl_exp", Format("{0:N0}", exp));
}

void UIHudNewGold::SetGold(int64_t gold) {
    SetText("lbl_gold", Format("{0:N0}", gold));
}

}
