#pragma once

#include "client/core/Singleton.h"
#include "engine/base/Event.h"
#include "engine/gui/GuiStyle.h"

namespace vanta {

// For a test scene: shows how many frames there are in a second, and sets how many there may be; switches cameras.
class TestGUIOptions : public SceneSingleton<TestGUIOptions> {
public:
    // Lines that fit on the screen. Those of the main buttons are twice as high.
    int fFont_Size = 50;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("fFont_Size", &TestGUIOptions::fFont_Size);
    }

protected:
    void OnEnabled() override;
    void OnStarted() override;
    void OnFrame() override;
    void OnDisabled() override { _drawing.Leave(); }

private:
    void Draw();
    void FPS() const;

    GuiStyle _titleButton;
    GuiStyle _subButton;
    bool _isHidden = false;
    bool _showsFrameRates = false;
    bool _showsCameras = false;
    // Of a frame, in seconds; smoothed.
    float _deltaTime = 0;
    Subscription _drawing;
};

}
