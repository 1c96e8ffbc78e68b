#pragma once

#include <array>
#include <string>

#include "client/features/options/CombineSliderOptionContainer.h"
#include "client/features/options/UIViewOption.h"
#include "client/platform/sdk/Push.h"
#include "client/protocol/enums/Option.h"

namespace vanta {

class NotifyToggleContainer : public ToggleOptionContainer<eNotifyToggleOption> {
public:
    void SetInitValue() override;

protected:
    void OnChangedToggle(int index, bool isOn) override;
};

class AlramToggleContainer : public ToggleOptionContainer<eAlramToggleOption> {
protected:
    void SetInitValue() override;
    void OnChangedToggle(int index, bool isOn) override;
    std::string GetCustomName(int index) const override;
};

class AlramSliderContatiner : public CombineSliderOptionContainer<eAlramSlideOption> {
protected:
    int GetDefaultSlideValue() const override;
    void OnChangedSlideValue(int value) override;
};

// What the player is notified of, and which alarms sound.
class UIOptionNotify : public UIViewOption {
public:
    // The SDK knows whether the player wants push notifications, by day and by night. `notify` follows its replies.
    static void GetPush();
    static void SetPush(bool on, bool night);

    void Init() override;
    void ApplyOptions() override;

    // For what the rows show, which an SDK that is slow to answer does not know yet.
    void AskForPush();
    // At night there are only notifications for those who want them at all.
    void SetPushToggleRule(bool enable);
    void SetEnable(eAlramToggleOption option, bool enable);
    // What else belongs to the alarm of this switch is faded while it neither sounds nor vibrates.
    void SetGroupEnable(eAlramToggleOption option);

private:
    static void onRemotePush(const orrin::ResultAPI& result, const orrin::RemotePush& remotePush, bool showMessage);

    void ShowPush();
    NotifyToggleContainer& Row(eNotifyToggleOption option);
    AlramToggleContainer& Row(eAlramToggleOption option);

    std::array<NotifyToggleContainer, static_cast<size_t>(eNotifyToggleOption::Max)> notifyToggleContainer;
    std::array<AlramToggleContainer, static_cast<size_t>(eAlramToggleOption::Max)> alramToggleContainer;
    std::array<AlramSliderContatiner, static_cast<size_t>(eAlramSlideOption::Max)> alramSlideContaniner;
};

}
