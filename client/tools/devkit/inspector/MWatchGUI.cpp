#include "client/tools/devkit/inspector/MWatchGUI.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "client/tools/devkit/MDebug.h"
#include "client/tools/devkit/inspector/MInstanceWindow.h"
#include "client/tools/devkit/inspector/MStaticWatchWindow.h"
#include "client/tools/devkit/inspector/MWatchItem.h"
#include "engine/text/Markup.h"

namespace vanta {
namespace {

constexpr Vector2 WatchButtonSize{120, 22};

std::string_view WatchBadge(WatchType type) {
    switch (type) {
        case WatchType::ONCE:
            return "Once";
        case WatchType::CONTINUE:
            return "Continue";
        case WatchType::INSTANCE:
            return "Instance";
        default:
            return "";
    }
}

bool PressWithIcon(std::string_view text, std::string_view icon, Vector2 corner) {
    constexpr float IconSide = 14;
    constexpr float Margin = (WatchButtonSize.y - IconSide) / 2;
    Gui::MoveTo(corner);
    bool isPressed = Gui::Button(text, VArevorSkinManager::Style("Button"), WatchButtonSize);
    Gui::MoveTo(corner + Vector2{2 * Margin, Margin});
    Gui::Image(VArevorSkinManager::Icon(icon), {IconSide, IconSide});
    return isPressed;
}

}

void MWatchGUI::Draw() {
    constexpr float Gap = 10;
    Vector2 top = Gui::Position();
    float right = top.x + Gui::SpaceLeft().x;
    if (PressWithIcon(" StaticWatch", "magnifire_on", {right - 2 * WatchButtonSize.x - Gap, top.y})) {
        MStaticWatchWindow::Show();
    }
    if (PressWithIcon(" SystemInfo", "dot", {right - WatchButtonSize.x, top.y})) {
        MInstanceWindow::ShowWindow({.instance = MObject::StaticsOf("SystemInfo"), .alias = {}});
    }
    Gui::MoveTo(top + Vector2{0, VArevorSkinManager::ButtonHeight});
    _scrollView.Draw();
}

int MWatchGUI::MWatchDataScrollView::ItemCount() const {
    return static_cast<int>(MDebug::watchItemList().size());
}

void MWatchGUI::MWatchDataScrollView::DrawItem(int index, Rect area) {
    using Skin = VArevorSkinManager;
    constexpr float BadgeWidth = 64;
    constexpr float InspectWidth = 30;
    constexpr float RemoveWidth = 20;
    constexpr float Gap = 6;
    std::vector<std::shared_ptr<MWatchItem>>& items = MDebug::watchItemList();
    // One above it may just have been removed.
    if (index >= ItemCount()) return;
    std::shared_ptr<MWatchItem> item = items[index];
    bool canInspect = item->watchType() != WatchType::ONCE;
    area.height -= 2;
    Gui::Fill(area, Skin::Style("LogDataBox").background);

    float top = area.y + 7;
    float height = area.height - 14;
    Gui::MoveTo({Gap, top});
    Gui::Label(WatchBadge(item->watchType()), Skin::Style("LogLevel").With(Skin::lightstGrayColor),
               {BadgeWidth, height});
    float left = Gap + BadgeWidth + Gap;
    float right = area.width - InspectWidth - RemoveWidth - 3 * Gap;
    float nameWidth = (right - left) * 0.4f;
    std::string name = item->alias().empty() ? "" : "[" + item->alias() + "] ";
    Gui::MoveTo({left, top});
    Gui::Label(EscapeMarkup(name + item->variableName()), Skin::Style("LogLabel"), {nameWidth, height});
    Gui::MoveTo({left + nameWidth, top});
    std::string value = item->ToString();
    if (value != MInstanceItem::DestroyedNotice) value = EscapeMarkup(value);
    Gui::Label(value, Skin::Style("LogLabel"), {right - left - nameWidth, height});

    Gui::MoveTo({right + Gap, top});
    if (canInspect && Gui::ImageButton("inspect", Skin::Icon("magnifire_on"), {InspectWidth, height}) && !isDrag()) {
        MInstanceWindow::ShowWindow({.instance = item->instance(), .alias = item->alias()});
    }
    Gui::MoveTo({area.width - RemoveWidth - Gap, top});
    if (Gui::Button("X", Skin::Style("Button"), {RemoveWidth, height}) && !isDrag()) {
        items.erase(items.begin() + index);
    }
}

}
