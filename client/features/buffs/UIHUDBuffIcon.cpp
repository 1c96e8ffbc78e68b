#include "client/features/buffs/UIHUDBuffIcon.h"

#include <cmath>
#include <utility>

#include "client/features/buffs/IntegratedBuff.h"
#include "client/features/buffs/UIHUDBuffContainer.h"
#include "client/ui/UIManager.h"
#include "engine/base/Clock.h"
#include "engine/ui/Image.h"

namespace vanta {

REGISTER_KIND(UIHUDBuffIcon, "UI/Buff/UIHUDBuffIcon.prefab");

namespace {

constexpr float BlinkTime = 3;

// Between a quarter and 1.
float AlphaOfBlinking() {
    constexpr double Cycle = 0.75;
    double phase = std::fmod(Clock::GameTime(), Cycle) / Cycle;
    return static_cast<float>(0.25 + 0.75 * std::abs(2 * phase - 1));
}

}

void UIHUDBuffIcon::SetData(Buff buff) {
    _buff = std::move(buff);
    _iconImg->SetColor(Color());
    if (_buff->icon != 0) UIManager::Instance().LoadIconSpriteAsync(_buff->icon, _iconImg);
}

void UIHUDBuffIcon::UpdateBlinking() {
    if (_buff->UseApplyTimeMax <= 0) return;
    _iconImg->SetColor({1, 1, 1, _buff->RemainTime() < BlinkTime ? AlphaOfBlinking() : 1});
}

void UIHUDBuffIcon::OnPush() {
    _buff.reset();
    _iconImg->SetEnabled(false);
}

void UIHUDBuffIcon::Init() {
    _iconImg = Element<Image>("img_icon");
    _iconImg->SetEnabled(false);
    SetButtonClickHandler("img_icon", UIHUDBuffContainer::ShowWidgetBuff);
}

}
