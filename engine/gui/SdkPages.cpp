/*
 * Shows one page at a time over the darkened screen, from the SDK's call of showPage until the
 * button or Escape closes it. Open subscribes to drawing and input, and Close ends both before it
 * tells the SDK.
 */
#include "engine/gui/SdkPages.h"

#include <utility>

#include "engine/device/Device.h"
#include "engine/gui/Gui.h"
#include "engine/input/Input.h"
#include "engine/object/FrameLoop.h"

namespace engine {

SdkPages::SdkPages(ScriptedSdk& sdk) : _sdk(sdk) {
    _sdk.showPage = [this](const std::string& page, std::function<void()> close) { Open(page, std::move(close)); };
}

void SdkPages::Open(const std::string& page, std::function<void()> close) {
    // The page before gets its callback before its successor takes over.
    Close();
    _page = page;
    _close = std::move(close);
    _drawing = Gui::Draw([this] { Draw(); });
    _input = FrameLoop::At(Phase::Input).Subscribe([this] {
        if (Input::Instance().TakeKey(Key::Escape)) Close();
    });
}

void SdkPages::Close() {
    _drawing = {};
    _input = {};
    // Emptied before the call, so that closing again, even from within the callback, does not call
    // it twice.
    if (auto close = std::exchange(_close, {})) close();
}

void SdkPages::Draw() {
    // In units of a screen that is 1080 high.
    constexpr Vector2 Size{760, 300};
    constexpr Vector2 ButtonSize{320, 80};
    constexpr float Margin = 40;
    constexpr GuiStyle Title{.fontSize = 40, .bold = true, .alignment = Alignment::Center};
    Vector2 pixels = Device::Instance().screen.Size();
    // On a screen of 2560 by 1440 the scale is 4/3, which makes it 1920 units wide.
    float scale = pixels.y / 1080;
    Gui::Scale units(scale);
    Vector2 screen = pixels / scale;
    Gui::Window shade("##sdk", {0, 0, screen.x, screen.y}, Gui::WindowKind::Fixed, {.background = {0, 0, 0, 0.6f}});
    Vector2 corner = (screen - Size) / 2;
    Gui::Fill({corner.x, corner.y, Size.x, Size.y}, {0.16f, 0.16f, 0.16f, 1});
    Gui::MoveTo(corner + Vector2{Margin, Margin});
    Gui::Label(_page, Title, {Size.x - 2 * Margin, 100});
    Gui::MoveTo({(screen.x - ButtonSize.x) / 2, corner.y + Size.y - Margin - ButtonSize.y});
    GuiStyle button = Gui::ButtonStyle;
    button.fontSize = 30;
    button.alignment = Alignment::Center;
    if (Gui::Button("OK", button, ButtonSize)) Close();
}

}
