/*
 * While debug mode is on, each drawing runs a pick test, which reports its rectangles through
 * AddRectList, and then paints them with their sizes. The list is emptied before each test, so
 * areas of earlier frames don't pile up.
 */
#include "client/tools/cheat/DebugPickObject.h"

#include <string>

#include "client/player/input/PickObject.h"
#include "engine/base/Format.h"
#include "engine/device/Device.h"
#include "engine/gui/Gui.h"

namespace vanta {

REGISTER_KIND(DebugPickObject);

void DebugPickObject::SetDebugMode(bool isDebugMode) {
    _isDebugMode = isDebugMode;
    // Assigning an empty Subscription drops the drawing callback.
    _drawing = isDebugMode ? Gui::Draw([this] { Draw(); }) : Subscription();
    ClearRectList();
}

void DebugPickObject::AddRectList(Rect rect) {
    if (_isDebugMode) _rectList.push_back(rect);
}

void DebugPickObject::Draw() {
    constexpr Color Yellow{1, 1, 0, 0.35f};
    constexpr float LargeFont = 30;
    constexpr float SmallFont = 15;
    // Any test tells of all characters, wherever it looks.
    ClearRectList();
    PickObject::PickScreenPosZcc({});
    // A copy, because the flip below must not alter what RectList returns.
    std::vector<Rect> areas = _rectList;
    // From bottom left to top left: on a screen 1080 high, y 200 with height 100 becomes 780.
    for (Rect& area : areas) area.y = Device::Instance().screen.Size().y - area.y - area.height;
    Gui::Overlay overlay;
    // The fills come before the labels, so that no overlapping area covers a text.
    for (const Rect& area : areas) Gui::Fill(area, Yellow);
    for (const Rect& area : areas) {
        std::string sizes = Format("{0:f0} : {1:f0}", area.width, area.height);
        GuiStyle style{.fontSize = LargeFont, .text = {1, 0, 0, 1}, .alignment = Alignment::Center};
        if (Gui::Measure(sizes, style).x > area.width) style.fontSize = SmallFont;
        Gui::MoveTo({area.x, area.y});
        Gui::Label(sizes, style, {area.width, area.height});
    }
}

}
