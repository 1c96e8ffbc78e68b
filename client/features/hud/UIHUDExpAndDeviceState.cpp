/*
 * Shows level and experience as they change, and looks at the device's network and battery every
 * two seconds. Refresh sets the level first, because SetUILevel works out the range of experience
 * on which OnExpChange bases its percentage. Hiding the window drops the subscriptions and the
 * remembered level and percentage, so the next showing computes them anew.
 */
#include "client/features/hud/UIHUDExpAndDeviceState.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "client/core/Waiters.h"
#include "client/core/util/BitFlag.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterExp.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/features/character/UIWidgetStatEquips.h"
#include "client/player/PlayerInfo.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UIHUDExpAndDeviceState, "UI/HUD/UIHUDExpAndDeviceState.prefab");

namespace {

int64_t AccumulatedExp(int32_t level) {
    constexpr int LevelGroup = 1;
    return CellOf(DataManager::Get<LoaderCharacterExp>().GetExpData(LevelGroup, level), &CharacterExp::AccumulateExp);
}

}

void UIHUDExpAndDeviceState::Refresh() {
    // Dropping the old subscriptions first keeps a repeated Refresh from listening twice.
    _progress.clear();
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!pc || !IsActiveAndEnabled()) return;
    _progress.push_back(pc->CharacterInfo.OnCharacterInfoChangeDel.Subscribe(
        [this](const CharacterInfo& info, eUserActorDirtyFlag flag) {
            if (BitFlag::Is(flag, eUserActorDirtyFlag::Levelup)) SetUILevel(info.Level());
        }));
    // Must come before the experience subscription, which reports at once and needs the range of
    // this level.
    SetUILevel(pc->Level());
    // Both are told at once.
    PlayerInfo& info = PlayerInfo::Instance();
    _progress.push_back(
        info.AddOnCharacterPointChangeDel([this](int32_t points) { SetActive("statRedDot", points > 0); }));
    _progress.push_back(info.AddOnExpChangeDel([this](int64_t exp) { OnExpChange(exp); }));
}

std::string UIHUDExpAndDeviceState::GetExpString(double percent, int32_t level) {
    Row<ConstantConfig> steps = DataManager::Get<LoaderConstantConfig>().GetConstantCofigData("ExpDecimalPoint");
    // The higher step is tested first. With steps of 50 and 70, level 75 gets six decimals, level
    // 60 four and level 10 two; without the row it is two.
    if (steps && level >= steps->Value2) return Format("{0:F6}%", percent);
    if (steps && level >= steps->Value1) return Format("{0:F4}%", percent);
    return Format("{0:F2}%", percent);
}

void UIHUDExpAndDeviceState::Init() {
    SetActive("statRedDot", false);
    for (const char* icon : {"img_wifi", "img_cellular", "img_notreachable"}) SetActive(icon, false);
    SetButtonClickHandler("btn_OpenCharacterDetail", [] { UIManager::Instance().ShowUI<UIWidgetStatEquips>(nullptr); });
}

void UIHUDExpAndDeviceState::OnShow() {
    Refresh();
    StartRoutine(_networkCheckCo, UpdateNetworkState());
}

void UIHUDExpAndDeviceState::OnHide() {
    _progress.clear();
    // Neither 0 nor -1 occurs as a shown level or percentage, so the next showing passes both
    // checks for unchanged values.
    _currLevel = 0;
    _lastDisplayedExp = -1;
}

void UIHUDExpAndDeviceState::SetUILevel(int32_t level) {
    SetText(LevelText, Format("{0}", level));
    if (std::exchange(_currLevel, level) == level) return;
    // The table holds totals. If level 9 ends at 1000 and level 10 at 1500, level 10 starts at
    // 1000 and takes 500; a total of 1250 is then 50%.
    _startEXP = level > 1 ? AccumulatedExp(level - 1) : 0;
    _leftEXP = AccumulatedExp(level) - _startEXP;
    // The same experience is another share of the new range, so the gauge is redrawn without
    // waiting for the next gain.
    OnExpChange(PlayerInfo::Instance().Exp());
}

void UIHUDExpAndDeviceState::OnExpChange(int64_t currExp) {
    // The last level has no experience to gain.
    double ratio = _leftEXP > 0 ? static_cast<double>(currExp - _startEXP) / static_cast<double>(_leftEXP) : 0;
    // Rounded to seven decimals of a percent, so smaller changes do not redraw: a ratio of
    // 0.1234567894 gives 12.3456789. Experience below the start of the level shows as 0.
    double percent = std::max(std::nearbyint(ratio * 1e9) / 1e7, 0.0);
    if (std::exchange(_lastDisplayedExp, percent) == percent) return;
    SetText("txt_exp", GetExpString(percent, _currLevel));
    Element<Image>(ExpBar)->SetFill(static_cast<float>(ratio));
}

Routine UIHUDExpAndDeviceState::UpdateNetworkState() {
    while (true) {
        ShowNetwork(Device::Instance().network);
        ShowBattery(Device::Instance().battery);
        co_await Waiters::Seconds(2);
    }
}

// A device that is offline from the beginning shows no icon.
void UIHUDExpAndDeviceState::ShowNetwork(NetworkKind network) {
    if (std::exchange(_lastNetwork, network) == network) return;
    SetActive("img_wifi", network == NetworkKind::Local);
    SetActive("img_cellular", network == NetworkKind::Carrier);
    SetActive("img_notreachable", network == NetworkKind::None);
}

// A level of 0.576 fills the gauge to 0.57.
void UIHUDExpAndDeviceState::ShowBattery(const Battery& battery) {
    // In whole percents, so that the gauge is seldom drawn anew.
    Element<Image>("img_battery")->SetFill(std::trunc(battery.level * 100) / 100);
    SetActive("img_battery_charge", battery.isCharging);
}

}
