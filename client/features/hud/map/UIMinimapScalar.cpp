/*
 * Lets the player set the scale and transparency of the open minimap. The scales come from
 * constants, and a single button is visible at a time, the one that leads to the next step. The
 * slider's share is mapped onto the allowed range of alpha, and back again when the view is shown.
 * Without an open minimap the settings reach nothing.
 */
#include "client/features/hud/map/UIMinimapScalar.h"

#include "client/data/VantaConst.h"
#include "client/features/hud/map/UIMinimap.h"
#include "client/platform/options/VantaOptions.h"
#include "client/ui/UIManager.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UIMinimapScalar, "UI/HUD/UIMinimapScalar.prefab");

namespace {

constexpr int Magnifications = 3;

// Steps count from 0 but the constants from 1, so step 0 reads MiniMapScaleStep1.
float MagnificationOf(int step) {
    return VantaConst::GetConstaintConfig(Format("MiniMapScaleStep{0}", step + 1), 0);
}

std::string ButtonTo(int step) {
    return Format("magLevel{0}", step + 1);
}

}

void UIMinimapScalar::SetAlpha(float alpha) {
    if (Ref<UIMinimap> minimap = MinimapInst()) {
        // With limits of 0.1 and 0.8, a share of 0.5 gives an alpha of 0.45.
        minimap->SetAlpha(_alphaMinMax.x + (_alphaMinMax.y - _alphaMinMax.x) * alpha);
    }
}

void UIMinimapScalar::Init() {
    IsUseBackButton = true;
    // The constants are percentages: 20 becomes 0.2.
    _alphaMinMax = Vector2{VantaConst::GetConstaintConfig("MinTransparency", 0),
                           VantaConst::GetConstaintConfig("MaxTransparency", 0)} *
                   0.01f;
    SetCloseButton("btn_lock");
    _alphaSlider = Element<Slider>("sldmagnification");
    ListenUntilDestroyed(_alphaSlider->Changed, [this](float alpha) { SetAlpha(alpha); });
    for (int step = 0; step < Magnifications; ++step) {
        SetButtonClickHandler(ButtonTo(step), [this, step] { ChangeMag(step); });
    }
    for (int step = 0; step < Magnifications; ++step) {
        if (VantaOptions::minimap.savedRadarScale == MagnificationOf(step)) return ChangeMag(step);
    }
}

void UIMinimapScalar::OnShow() {
    Ref<UIMinimap> minimap = MinimapInst();
    float range = _alphaMinMax.y - _alphaMinMax.x;
    // The inverse of SetAlpha: with limits of 0.1 and 0.8, an alpha of 0.45 gives 0.5. An empty
    // range is skipped, as it would divide by zero.
    if (minimap && range > 0) _alphaSlider->SetValueSilently((minimap->GetAlpha() - _alphaMinMax.x) / range);
}

void UIMinimapScalar::OnStackBackBtn(BackButton& back) {
    UIBase::OnStackBackBtn(back);
    ShowMenubar(false);
}

Ref<UIMinimap> UIMinimapScalar::MinimapInst() {
    return UIManager::Instance().GetActiveUI<UIMinimap>();
}

void UIMinimapScalar::ChangeMag(int step) {
    for (int other = 0; other < Magnifications; ++other) {
        // Shows the button of the following step. After the last, step 2, (2 + 1) % 3 is 0, so
        // magLevel1 is shown again.
        SetActive(ButtonTo(other), other == (step + 1) % Magnifications);
    }
    if (Ref<UIMinimap> minimap = MinimapInst()) minimap->SetMagnification(MagnificationOf(step));
}

}
