/*
 * Lays out the assistant's window: a top row with tabs, pause, height and close, and below it the
 * chosen tab. The toolbar's index is cast straight to ViewerType, which holds because the
 * constructor adds the tabs in that order.
 */
#include "client/tools/devkit/viewer/MViewerGUI.h"

#include <algorithm>

#include "engine/base/Clock.h"

namespace vanta {

MViewerGUI::MViewerGUI() {
    constexpr float TabWidth = 88;
    for (ViewerType type : EnumValues<ViewerType>()) {
        _toolbar.addItem(EnumName(type), VArevorSkinManager::Style("Button"),
                         {TabWidth, VArevorSkinManager::ButtonHeight});
    }
    _toolbar.setSelectedIndex(static_cast<int>(ViewerType::LOG));
}

void MViewerGUI::Draw() {
    constexpr float Margin = 10;
    // The top row can always be reached.
    constexpr float LeastHeight = 36;
    Vector2 screen = VArevorSkinManager::ScreenSize();
    // On a screen 400 high, a share of 0.75 gives 300, 1 is held to 380 and 0 is raised to 36.
    float height = std::max(std::min(screen.y * _windowHeight, screen.y - 2 * Margin), LeastHeight);
    Gui::Window window("Developer assistant", {Margin, Margin, screen.x - 2 * Margin, height}, Gui::WindowKind::Fixed,
                       VArevorSkinManager::Style("Box"));
    DrawTopRow();
    if (Gui::SpaceLeft().y <= VArevorSkinManager::ButtonHeight) return;
    switch (static_cast<ViewerType>(_toolbar.selectedIndex())) {
        case ViewerType::LOG:
            return _logGUI.Draw();
        case ViewerType::WATCH:
            return _watchGUI.Draw();
        case ViewerType::COMMAND:
            return _commandGUI.Draw();
    }
}

void MViewerGUI::DrawTopRow() {
    constexpr Vector2 Button{30, 25};
    Gui::Row row;
    _toolbar.Draw();
    // Read from the clock each time, so the button follows a pause that was changed elsewhere.
    bool isPaused = Clock::TimeScale() == 0;
    if (Gui::Toggle("<b>||</b>", isPaused, VArevorSkinManager::Style("Button"), Button)) {
        Clock::SetTimeScale(isPaused ? 0 : 1);
    }
    constexpr float MostWidth = 160;
    constexpr float Gap = 8;
    // With 150 left, the slider takes 150 - 30 - 8 = 112, so the close button still fits.
    Gui::Slider("Height", _windowHeight, 0, 1, {std::min(Gui::SpaceLeft().x - Button.x - Gap, MostWidth), Button.y});
    Gui::AlignRight(Button.x);
    if (Gui::Button("X", VArevorSkinManager::Style("Button"), Button)) ActionClose();
}

}
