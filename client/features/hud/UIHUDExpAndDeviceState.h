#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "client/ui/UIBase.h"
#include "engine/device/Device.h"

namespace vanta {

// The character's level and experience; the network and the battery of the device.
class UIHUDExpAndDeviceState : public UIBase {
public:
    // At which the tutorial points.
    static constexpr std::string_view ExpBar = "img_expbar";
    static constexpr std::string_view LevelText = "txt_level";

    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }
    void Refresh() override;
    // With more decimals on higher levels, where a percent takes long.
    static std::string GetExpString(double percent, int32_t level);

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override;

private:
    void SetUILevel(int32_t level);
    void OnExpChange(int64_t currExp);
    Routine UpdateNetworkState();
    void ShowNetwork(NetworkKind network);
    void ShowBattery(const Battery& battery);

    std::vector<Subscription> _progress;
    // The level that the gauge is set up for: where its experience begins, and how much it takes.
    int32_t _currLevel = 0;
    int64_t _startEXP = 0;
    int64_t _leftEXP = 0;
    // In percent.
    double _lastDisplayedExp = -1;
    NetworkKind _lastNetwork = NetworkKind::None;
    RoutineHandle _networkCheckCo;
};

}
