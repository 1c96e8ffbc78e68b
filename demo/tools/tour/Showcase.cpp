/*
 * Keeps a record, for the whole run, of which kinds of window have been visible at a moment when
 * Note was called. Note goes through the live windows and adds the name of a kind once one of its
 * graphics is neither faded out nor off the screen. Unseen takes the names of all windows and
 * removes the recorded ones, so it is of use after the last call of Note.
 */
#include "demo/tools/tour/Showcase.h"

#include <algorithm>
#include <set>

#include "client/ui/UIBase.h"
#include "demo/tools/WindowKinds.h"
#include "engine/device/Device.h"
#include "engine/object/Scene.h"
#include "engine/ui/FadeGroup.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/ScreenCanvas.h"

namespace vanta {
namespace {

// Built on first use and shared by Note and Unseen. It holds names, not windows, so an entry
// outlives the window that was seen.
std::set<std::string>& SeenWindows() {
    static std::set<std::string> seen;
    return seen;
}

// By itself, or by an element around it.
bool IsFadedOut(const Graphic& graphic) {
    if (graphic.GetColor().a == 0) return true;
    for (Ref<SceneObject> around = &graphic.Object(); around; around = around->Parent()) {
        Ref<FadeGroup> group = around->Get<FadeGroup>();
        if (group && group->Alpha() == 0) return true;
    }
    return false;
}

bool IsOnScreen(const Graphic& graphic) {
    Ref<Rectangle> element = graphic.Object().Get<Rectangle>();
    if (!element || IsFadedOut(graphic)) return false;
    // Corners 0 and 2 lie opposite each other, lower left and upper right. An element from x = -50
    // to x = 0 fails corners[2].x > 0: touching the edge is not enough.
    std::array<Vector3, 4> corners = element->Corners();
    const Screen& screen = Device::Instance().screen;
    return corners[2].x > 0 && corners[2].y > 0 && corners[0].x < screen.width && corners[0].y < screen.height;
}

}

void Showcase::Note() {
    for (const Ref<UIBase>& window : Scenes::FindAllLive<UIBase>()) {
        const std::string& name = window->Kind().Name();
        // A kind already recorded is passed over before its graphics are gathered. Windows that
        // stand under no ScreenCanvas do not count.
        if (SeenWindows().contains(name) || !window->Object().FindAbove<ScreenCanvas>()) continue;
        std::vector<Ref<Graphic>> graphics = window->Object().FindAll<Graphic>();
        if (std::ranges::any_of(graphics, [](const Ref<Graphic>& graphic) { return IsOnScreen(*graphic); })) {
            SeenWindows().insert(name);
        }
    }
}

std::vector<std::string> Showcase::Unseen() {
    std::vector<std::string> unseen = NamesOfWindows([](const UIBase&) { return true; });
    std::erase_if(unseen, [](const std::string& name) { return SeenWindows().contains(name); });
    return unseen;
}

}
