#include "client/tools/devkit/viewer/MCommandGUI.h"

#include "client/tools/devkit/MCommandItem.h"
#include "client/tools/devkit/MDebug.h"
#include "engine/base/Format.h"

namespace vanta {

int MCommandGUI::ItemCount() const {
    return static_cast<int>(MDebug::commandItemList().size());
}

void MCommandGUI::DrawItem(int index, Rect area) {
    using Skin = VArevorSkinManager;
    constexpr Vector2 ButtonSize{100, 25};
    constexpr float Gap = 4;
    // The row may be gone when its command returns.
    std::shared_ptr<MCommandItem> command = MDebug::commandItemList()[index];
    Gui::Fill({area.x, area.y, area.width, area.height - 2}, Skin::Style("LogDataBox").background);
    float top = area.y + (area.height - 2 - ButtonSize.y) / 2;
    float button = area.width - ButtonSize.x - Gap;
    float field = button - ButtonSize.x - Gap;

    Gui::MoveTo({area.x + 8, top});
    GuiStyle name = Skin::Style("Label");
    name.cuts = true;
    Gui::Label(Format("{0}.<b>{1}</b>", command->instanceType(), command->methodName()), name,
               {field - area.x - 8 - Gap, ButtonSize.y});
    if (command->IsFound() && command->TakesText()) {
        Gui::MoveTo({field, top});
        Gui::TextField("param", command->param, Gui::FieldStyle, ButtonSize);
    }
    Gui::MoveTo({button, top});
    GuiStyle style = Skin::Style("Button");
    if (!command->IsFound()) {
        Gui::Label("Not Found", style.With(Skin::AlretButtonColor), ButtonSize);
    } else if (Gui::Button("Invoke", style.With(Skin::brightGrayColor), ButtonSize) && !isDrag()) {
        command->Invoke();
    }
}

}
