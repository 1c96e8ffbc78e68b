#include "client/tools/devkit/inspector/MToolWindow.h"

#include <algorithm>

#include "client/tools/devkit/VArevorSkinManager.h"
#include "engine/base/Format.h"
#include "engine/gui/Gui.h"

namespace vanta {

void MToolWindow::OnEnabled() {
    static int opened = 0;
    _number = ++opened;
    _drawing = Gui::Draw([this] { Draw(); });
}

void MToolWindow::Draw() {
    constexpr float Margin = 10;
    constexpr float Padding = 6;
    constexpr Vector2 Step{28, 20};
    constexpr int Places = 5;
    Gui::Scale scale(VArevorSkinManager::Scale());
    std::string name = Format("##tool{0}", _number);
    Vector2 screen = VArevorSkinManager::ScreenSize();
    Vector2 size = WantedSize();
    size = {std::min(size.x, screen.x - 2 * Margin), std::min(size.y, screen.y - 2 * Margin)};
    GuiStyle style = VArevorSkinManager::Style("ModalBox");
    if (IsModal()) {
        Gui::Window shade(name, {0, 0, screen.x, screen.y}, Gui::WindowKind::Fixed, style.With({0, 0, 0, 0.5f}));
        Vector2 corner = (screen - size) / 2;
        Gui::Fill({corner.x - Padding, corner.y - Padding, size.x + 2 * Padding, size.y + 2 * Padding},
                  style.background);
        Gui::MoveTo(corner);
        Vector2 unmoved;
        Gui::Scroll box("box", size, unmoved);
        DrawContents();
    } else {
        // From the lower right on, where the assistant's own window ends.
        Vector2 corner = screen - size - Vector2{Margin, Margin} - Step * static_cast<float>(_number % Places);
        Rect area{std::max(corner.x, Margin), std::max(corner.y, Margin), size.x, size.y};
        Gui::Window window(name, area, Gui::WindowKind::Loose, style);
        DrawContents();
    }
}

void MToolWindow::DrawContents() {
    constexpr Vector2 CloseSize{30, VArevorSkinManager::ButtonHeight};
    constexpr float Gap = 4;
    bool isClosed;
    {
        Gui::Row row;
        GuiStyle title = VArevorSkinManager::Style("WhiteBoldLabel");
        title.cuts = true;
        Gui::Label(Title(), title, {Gui::SpaceLeft().x - CloseSize.x - Gap, CloseSize.y});
        Gui::AlignRight(CloseSize.x);
        isClosed = Gui::Button("X", VArevorSkinManager::Style("Button"), CloseSize);
    }
    if (isClosed) {
        Close();
    } else {
        DrawInside();
    }
}

}
