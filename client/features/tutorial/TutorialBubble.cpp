/*
 * Places a bubble beside the rectangle of its parent and turns the tail back towards it. Positions
 * are measured from the middle of the highlight, so the safe area of the screen is converted to
 * that system first.
 */
#include "client/features/tutorial/TutorialBubble.h"

#include <algorithm>

#include "engine/device/Device.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Rectangle.h"

namespace vanta {

REGISTER_KIND(TutorialBubble);

namespace {

// In UI units.
constexpr float DistanceFromHighlight = 40;
constexpr float DistanceFromScreenEdge = 16;
// Keeps the tail off the rounded corners.
constexpr float TailFromCorner = 28;

Vector2 DirectionOf(BubbleSide side) {
    switch (side) {
        case BubbleSide::Left:
            return {-1, 0};
        case BubbleSide::Right:
            return {1, 0};
        case BubbleSide::Top:
            return {0, 1};
        case BubbleSide::Bottom:
            return {0, -1};
    }
    return {};
}

// Where there is no room, the low end counts.
float Within(float value, float low, float high) {
    return std::max(low, std::min(value, high));
}

}

void TutorialBubble::OnLateFrame() {
    Ref<SceneObject> parent = Object().Parent();
    Ref<Rectangle> highlight = parent ? parent->Get<Rectangle>() : nullptr;
    if (!highlight) return;
    const Rect& safe = Device::Instance().screen.safeArea;
    Vector2 half = Element().Size() / 2;
    Vector2 edge = half + Vector2{DistanceFromScreenEdge, DistanceFromScreenEdge};
    // Between these its middle may be, from that of the highlight.
    Vector2 low = highlight->FromScreen({safe.x, safe.y}) + edge;
    Vector2 high = highlight->FromScreen({safe.x + safe.width, safe.y + safe.height}) - edge;

    Vector2 to = DirectionOf(Side);
    // From middle to middle: for a highlight 100 wide and a bubble 200 wide, 50 + 40 + 100 = 190.
    Vector2 distance = highlight->Size() / 2 + Vector2{DistanceFromHighlight, DistanceFromHighlight} + half;
    Vector2 place{to.x * distance.x, to.y * distance.y};
    // Only the axis of the side decides. The other one is merely clamped below, as is the opposite
    // side if it has no room either.
    bool hasRoom = to.x != 0 ? place.x >= low.x && place.x <= high.x : place.y >= low.y && place.y <= high.y;
    if (!hasRoom) place = -place;
    place = {Within(place.x, low.x, high.x), Within(place.y, low.y, high.y)};
    Element().SetAnchoredPosition(place);

    if (!Tail) return;
    // Seen from the bubble, the highlight lies at -place. With the bubble at x = -190 and half a
    // width of 100, the tail goes to x = 100, its right edge; along that edge it keeps off the
    // corners.
    Vector2 reach = half - (to.x != 0 ? Vector2{0, TailFromCorner} : Vector2{TailFromCorner, 0});
    Tail->SetAnchoredPosition({Within(-place.x, -reach.x, reach.x), Within(-place.y, -reach.y, reach.y)});
}

}
