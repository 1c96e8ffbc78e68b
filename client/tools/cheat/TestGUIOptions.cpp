/*
 * Draws a developer's menu with buttons to hide it, pick a target frame rate and reach the camera
 * options. OnStarted derives the text sizes from the screen, OnFrame keeps a smoothed frame time,
 * and Draw shows it and flips the flags that open the submenus.
 */
#include "client/tools/cheat/TestGUIOptions.h"

#include <algorithm>
#include <string>
#include <utility>

#include "client/player/camera/CameraManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/device/Device.h"
#include "engine/gui/Gui.h"

namespace vanta {

REGISTER_KIND(TestGUIOptions);

namespace {

// One whose text may change while it is pressed.
bool ChangingButton(std::string_view name, std::string_view text, const GuiStyle& style) {
    // Taken before the button is drawn, because the label must go to the same place afterwards.
    Vector2 place = Gui::Position();
    Vector2 size = Gui::Measure(text, style);
    // The button is known by its fixed name and drawn without text. Were it known by its text, a
    // rate that changes between press and release could lose the click.
    Gui::Id id(name);
    bool isPressed = Gui::Button("", style, size);
    Gui::MoveTo(place);
    Gui::Label(text, style.With({0, 0, 0, 0}), size);
    return isPressed;
}

}

void TestGUIOptions::OnEnabled() {
    _drawing = Gui::Draw([this] { Draw(); });
}

void TestGUIOptions::OnStarted() {
    // fFont_Size divides the height, so a larger value makes smaller text: 1080 with 54 gives 20,
    // hence 40 for titles and 30 for the submenu. At least 1 is used, to avoid dividing by zero.
    float line = Device::Instance().screen.Size().y / static_cast<float>(std::max(fFont_Size, 1));
    _titleButton = _subButton = Gui::ButtonStyle;
    _titleButton.alignment = _subButton.alignment = Alignment::TopLeft;
    _titleButton.fontSize = 2 * line;
    _subButton.fontSize = 1.5f * line;
}

void TestGUIOptions::OnFrame() {
    // Moves a tenth of the way to the newest frame time, so one slow frame barely shows: from
    // 0.020, a frame of 0.030 gives 0.021.
    _deltaTime += (Clock::UnscaledFrameTime() - _deltaTime) * 0.1f;
}

void TestGUIOptions::Draw() {
    Gui::Overlay overlay;
    if (Gui::Button(_isHidden ? "UnHide" : "Hide", _titleButton)) _isHidden = !_isHidden;
    if (_isHidden) return;

    // Guards against dividing by zero before a frame time has been gathered. 0.020 seconds give a
    // rate of 50.
    float rate = _deltaTime > 0 ? 1 / _deltaTime : 0;
    std::string rates = Format("FPS:{0:00.00} / {1}", rate, Device::Instance().targetFrameRate);
    if (ChangingButton("FPS", rates, _titleButton)) _showsFrameRates = !_showsFrameRates;
    if (_showsFrameRates) FPS();
    if (Gui::Button("CameraView", _titleButton)) _showsCameras = !_showsCameras;
    CameraManager* cameras = CameraManager::Existing();
    // The flag stays set while there is no CameraManager, and the options appear once one exists.
    if (_showsCameras && cameras) cameras->DebugingCameraView(_subButton);
}

void TestGUIOptions::FPS() const {
    constexpr std::pair<const char*, int> Rates[] = {{"unlimit", -1}, {"120", 120}, {"60", 60}, {"30", 30}, {"15", 15}};
    for (const auto& [text, rate] : Rates) {
        // Each button is drawn until one is pressed. A press sets the rate and skips the remaining
        // buttons for that pass.
        if (!Gui::Button(text, _subButton)) continue;
        Device::Instance().targetFrameRate = rate;
        return;
    }
}

}
