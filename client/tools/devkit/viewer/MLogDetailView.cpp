#include "client/tools/devkit/viewer/MLogDetailView.h"

#include "client/tools/devkit/viewer/MLogDataScrollView.h"
#include "engine/device/Device.h"

namespace vanta {

void MLogDetailView::Draw(const MLogData& data) {
    using Skin = VArevorSkinManager;
    {
        constexpr Vector2 Swatch{14, 20};
        Gui::Row row;
        Gui::Label("Category : ", Skin::Style("Label"));
        Vector2 corner = Gui::Position();
        Gui::Fill({corner.x, corner.y, Swatch.x, Swatch.y}, MLogDataScrollView::CategoryColor(data.category));
        Gui::Space(Swatch);
        Gui::Label(EnumName(data.category), Skin::Style("WhiteBoldLabel"), {100, 0});
        Gui::Label("LogLevel : ", Skin::Style("Label"));
        GuiStyle level = Skin::Style("WhiteBoldLabel");
        level.text = MLogDataScrollView::LevelColor(data.level);
        Gui::Label(MLogDataScrollView::LevelName(data.level), level);
    }
    DrawMessage(data.message);
    _logStackFrameView.Draw(data.stackDataList);
}

void MLogDetailView::DrawMessage(const std::string& message) {
    using Skin = VArevorSkinManager;
    constexpr Vector2 CopySize{60, 24};
    constexpr float Share = 0.35f;
    Vector2 left = Gui::SpaceLeft();
    Gui::Row row;
    {
        Gui::Scroll scroll("message", {left.x - CopySize.x - 4, left.y * Share}, _messagePosition, Skin::deepGrayColor);
        GuiStyle style = Skin::Style("LogLabel");
        style.cuts = false;
        style.wraps = true;
        Gui::Label(message, style, {Gui::SpaceLeft().x, 0});
    }
    if (Gui::Button("copy", Skin::Style("Button"), CopySize)) Device::Instance().writeClipboard(message);
}

}
