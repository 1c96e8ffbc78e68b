#pragma once

#include "client/ui/UIBase.h"
#include "engine/ui/Slider.h"

namespace vanta {

class UIMinimap;

// Magnification and transparency of the older minimap. Its one button goes through three magnifications.
class UIMinimapScalar : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Widget; }

    void ChangeMag1() { ChangeMag(0); }
    void ChangeMag2() { ChangeMag(1); }
    void ChangeMag3() { ChangeMag(2); }
    // A share of the range that the constants allow.
    void SetAlpha(float alpha);
    void ShowMenubar(bool enable) { SetActive("menuobj", enable); }
    bool IsMenuShow() { return Element("menuobj")->IsActiveSelf(); }

protected:
    void Init() override;
    void OnShow() override;
    void OnStackBackBtn(BackButton& back) override;

private:
    // Null unless it is open.
    static Ref<UIMinimap> MinimapInst();
    void ChangeMag(int step);

    Ref<Slider> _alphaSlider;
    // The least and the most.
    Vector2 _alphaMinMax{0.1f, 0.8f};
};

}
