#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// A dial that fills in the course of the zone's day, and again in that of its night.
class UIClock : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }

protected:
    void Init() override;
    void OnFrame() override;

private:
    void UpdateTimeUI();
    // Position, frame rate, times and the device's load, for developers.
    void UpdateDebugText();

    bool _isForDevelopers = false;
    // In seconds: since the dial was last set, and smoothed of the last frames.
    float _timeChecker = 0;
    float _deltaTime = 0;
};

}
