/*
 * Measures the labels, buttons and toggles of a window and prints those below the least size. Look
 * passes each size in units of the interface to Tell, which turns it into pixels and compares. The
 * set of told names belongs to the object, so one object has to serve all windows if nothing is to
 * be listed twice.
 */
#include "demo/tools/gallery/SmallThings.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

#include "client/ui/widgets/ButtonCollider.h"
#include "engine/ui/Button.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"

namespace vanta {
namespace {

// In pixels of a screen that is 1600 wide.
constexpr float PixelsPerUnit = 1600 / Interface::ReferenceSize.x;
constexpr float LeastTextOfHUD = 22;
constexpr float LeastText = 20;
constexpr float LeastTouch = 64;

// A text that is too long for its place may have shrunk.
float DrawnSize(const Label& label) {
    const std::vector<TextLayout::Line>& lines = label.Placed().Lines();
    if (label.LeastFontSize() == 0 || label.Text().empty() || lines.empty()) return label.FontSize();
    TextLayout unshrunk(label.Text(), {.font = label.GetFont(), .size = label.FontSize(), .wrap = false});
    unshrunk.Place({0, 0, 10000, 10000});
    const TextLayout::Line& line = unshrunk.Lines().front();
    return label.FontSize() * (lines.front().top - lines.front().bottom) / (line.top - line.bottom);
}

// The shorter side of all that a finger may touch.
float TouchSize(const Control& control) {
    const Rectangle& element = control.Element();
    Rect area = element.Area();
    for (const Ref<ButtonCollider>& collider : control.Object().FindAll<ButtonCollider>()) {
        Rect more = element.AreaOf(collider->Element());
        // The far edges are taken before x and y move, since they are reckoned from the old
        // corner.
        float right = std::max(area.x + area.width, more.x + more.width);
        float top = std::max(area.y + area.height, more.y + more.height);
        area.x = std::min(area.x, more.x);
        area.y = std::min(area.y, more.y);
        area.width = right - area.x;
        area.height = top - area.y;
    }
    return std::min(area.width, area.height);
}

}

void SmallThings::Look(const UIBase& window) {
    float leastText = window.GetDrawType() == eUIDrawType::HUD ? LeastTextOfHUD : LeastText;
    for (const Ref<Label>& label : window.Object().FindAll<Label>()) {
        Tell(window, *label, DrawnSize(*label), leastText);
    }
    for (const Ref<Control>& control : window.Object().FindAll<Control>()) {
        bool isTouched = dynamic_cast<const Button*>(control.Get()) || dynamic_cast<const Toggle*>(control.Get());
        if (isTouched) Tell(window, *control, TouchSize(*control), LeastTouch);
    }
}

void SmallThings::Tell(const UIBase& window, const Component& part, float size, float least) {
    // Rounding up is lenient: 21.2 pixels count as 22 and pass in the HUD.
    float pixels = std::ceil(size * PixelsPerUnit);
    if (pixels >= least || !_told.insert(window.Kind().Name() + part.DebugName()).second) return;
    std::printf("too small: %s, %s: %g of %g pixels\n", window.Kind().Name().c_str(), part.DebugName().c_str(), pixels,
                least);
}

}
