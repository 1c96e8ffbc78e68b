#pragma once

#include <optional>

#include "engine/base/Event.h"
#include "engine/input/PointerEvent.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/ScrollBar.h"

namespace engine {

// What happens at the ends of the content: it overshoots and springs back, or it stops. Looping lists have no ends.
DECLARE_ENUM(ScrollMovement, int32_t, Elastic, Clamped, Endless);

// Shows a part of something larger, which the player drags, flings, or moves by the wheel or a scroll bar. In a
// direction in which the content fits into the element around it, it rests where its pivot says.
//
// It clips to its rectangle and receives touches everywhere within it.
class ScrollView : public Graphic, public DragHandler, public WheelHandler {
public:
    using Needs = RectMask;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("touchable", &ScrollView::touchable);
        member("content", &ScrollView::_content);
        member("horizontal", &ScrollView::horizontal);
        member("vertical", &ScrollView::vertical);
        member("movement", &ScrollView::movement);
        member("wheelStep", &ScrollView::wheelStep);
        member("horizontalBar", &ScrollView::HorizontalBar, &ScrollView::SetHorizontalBar);
        member("verticalBar", &ScrollView::VerticalBar, &ScrollView::SetVerticalBar);
    }

    // The position has changed. Raised inside the call when code sets it.
    Event<Vector2> Moved;

    // Whether it moves by itself and by the player. Code can always move it.
    bool horizontal = true;
    bool vertical = true;
    ScrollMovement movement = ScrollMovement::Elastic;
    // For a notch of the mouse wheel, in units.
    float wheelStep = 80;

    // The first child, unless another element is set.
    Ref<Rectangle> Content() const;
    void SetContent(Ref<Rectangle> content) { _content = content; }
    // The viewport: the element around the content, through which it is seen.
    Ref<Rectangle> Opening() const;
    // Hidden while all of the content is seen.
    const Ref<ScrollBar>& HorizontalBar() const { return _horizontalBar; }
    void SetHorizontalBar(Ref<ScrollBar> bar);
    const Ref<ScrollBar>& VerticalBar() const { return _verticalBar; }
    void SetVerticalBar(Ref<ScrollBar> bar);

    // From 0 to 1: 0 at the left and at the bottom, 1 at the right and at the top. Content that fits is at the left and
    // at the top.
    Vector2 Position() const { return {Position(Axis::Horizontal), Position(Axis::Vertical)}; }
    float Position(Axis axis) const;
    void SetPosition(Vector2 position);
    void SetPosition(Axis axis, float position);

    // Of the content, in units per second. It slows down by itself.
    Vector2 Velocity() const { return _velocity; }
    void SetVelocity(Vector2 velocity) { _velocity = velocity; }
    void Stop() { _velocity = {}; }

    // Code may move the content under the finger: the drag continues from there.
    bool IsDragged() const { return static_cast<bool>(_finger); }
    void OnBeforeDrag(PointerEvent& event) override;
    void OnDragBegin(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnDragEnd(PointerEvent& event) override;
    void OnWheel(Vector2 turn) override;

protected:
    void OnLateFrame() override;
    void OnDisabled() override;

private:
    // In one direction.
    struct Extent {
        float content = 0;
        float opening = 0;
        // Where the content rests if it fits.
        float pivot = 0;
        // From the lower edge of the viewport to that of the content.
        float start = 0;

        // How much of the content is hidden.
        float Hidden() const { return content - opening; }
    };

    Subscription Follow(const Ref<ScrollBar>& bar, Axis axis);
    bool MayMove(Axis axis) const { return axis == Axis::Horizontal ? horizontal : vertical; }
    Extent Measure(Axis axis) const;
    // Clamps `start` to the ends.
    float Within(const Extent& extent, float start) const;
    void MoveBy(Axis axis, float distance);
    // Inertial movement after the release.
    void Glide(Axis axis, float seconds);
    void Tell();

    Ref<Rectangle> _content;
    Ref<ScrollBar> _horizontalBar;
    Ref<ScrollBar> _verticalBar;
    Subscription _horizontalBarChanged;
    Subscription _verticalBarChanged;

    Vector2 _velocity;
    // Nullopt before the first frame.
    std::optional<Vector2> _told;

    Ref<PointerEvent> _finger;
    Vector2 _fingerAt;
    // Where the finger has pulled the start of the content to, and where that actually is.
    Vector2 _wanted;
    Vector2 _shown;
    // By the finger, in this frame.
    Vector2 _pulled;
};

}
