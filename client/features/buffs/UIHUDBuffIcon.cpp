/*
 * Shows one buff's icon and blinks it in the last three seconds, reading the time left from the
 * shared entry each frame.
 */
#include "client/features/buffs/UIHUDBuffIcon.h"

#include <cmath>

#include "client/features/buffs/IntegratedBuff.h"
#include "client/features/buffs/UIHUDBuffContainer.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/base/Clock.h"

namespace vanta {

REGISTER_KIND(UIHUDBuffIcon, "UI/Buff/UIHUDBuffIcon.prefab");

namespace {

Color BlinkingColor(float remainTime) {
    constexpr float BlinkTime = 3;
    constexpr double Cycle = 0.75;
    if (remainTime >= BlinkTime) return {};
    // Between a quarter and 1.
    double phase = std::fmod(Clock::GameTime(), Cycle) / Cycle;
    // The opacity is 1 at phase 0, 0.625 at 0.25 and 0.25 at 0.5, then rises again.
    return {1, 1, 1, static_cast<float>(0.25 + 0.75 * std::abs(2 * phase - 1))};
}

}

void UIHUDBuffIcon::OnReloaded(const Buff& buff) {
    _buff = buff;
    _icon = Element<DynamicIcon>("img_icon");
    _icon->ShowIcon(buff->icon);
}

void UIHUDBuffIcon::Init() {
    SetButtonClickHandler("img_icon", UIHUDBuffContainer::ShowWidgetBuff);
}

void UIHUDBuffIcon::OnFrame() {
    // Without a maximum time the icon never blinks, even though RemainTime may be 0.
    if (_buff) _icon->SetColor(_buff->UseApplyTimeMax > 0 ? BlinkingColor(_buff->RemainTime()) : Color());
}

}
