/*
 * Moves a content element within its parent by drag, wheel, scroll bar or code. Each path measures
 * the content's start against the viewport, limits the new start by Within, applies the difference
 * with MoveBy and ends in Tell, which updates the bars and raises Moved. While a finger holds the
 * content, OnLateFrame derives a velocity from the distance pulled; after the release Glide uses
 * that velocity up and springs back from beyond the ends.
 */
#include "engine/ui/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "engine/object/SceneObject.h"

namespace engine {

REGISTER_KIND(ScrollView);

namespace {

constexpr Axis BothAxes[] = {Axis::Horizontal, Axis::Vertical};

// In units. What is nearer than this is there.
constexpr float Nothing = 0.01f;
// Seconds until e times slower.
constexpr float SlowingTime = 0.5f;
// In units a second.
constexpr float LeastSpeed = 5;
// The larger, the stiffer.
constexpr float Spring = 20;
// Seconds of a drag that its speed is taken from.
constexpr float SpeedMemory = 0.03f;

// How far the content follows a finger that pulls it beyond its end: half the way at first, half the opening at most.
float Stretched(float pull, float opening) {
    // In an opening of 400, a pull of 100 shows as 100 / 2.5 = 40.
    return pull / (2 + 2 * std::abs(pull) / opening);
}

float PullOf(float stretched, float opening) {
    // The inverse of Stretched: 40 in an opening of 400 gives 80 / 0.8 = 100. The lower limit
    // keeps the divisor positive when the content is half an opening or more beyond its end.
    return 2 * stretched / std::max(0.1f, 1 - 2 * std::abs(stretched) / opening);
}

}

Ref<Rectangle> ScrollView::Content() const {
    if (_content) return _content;
    return Object().ChildCount() > 0 ? Object().Child(size_t{0})->Get<Rectangle>() : nullptr;
}

Ref<Rectangle> ScrollView::Opening() const {
    Ref<Rectangle> content = Content();
    Ref<SceneObject> parent = content ? content->Object().Parent() : nullptr;
    return parent ? parent->Get<Rectangle>() : nullptr;
}

void ScrollView::SetHorizontalBar(Ref<ScrollBar> bar) {
    _horizontalBar = bar;
    _horizontalBarChanged = Follow(bar, Axis::Horizontal);
}

void ScrollView::SetVerticalBar(Ref<ScrollBar> bar) {
    _verticalBar = bar;
    _verticalBarChanged = Follow(bar, Axis::Vertical);
}

Subscription ScrollView::Follow(const Ref<ScrollBar>& bar, Axis axis) {
    if (!bar) return {};
    return bar->Changed.Subscribe([this, axis](float value) {
        // Otherwise the content would glide on from where the bar has put it.
        Stop();
        SetPosition(axis, value);
    });
}

float ScrollView::Position(Axis axis) const {
    Extent extent = Measure(axis);
    // Also keeps the division below away from zero.
    if (extent.Hidden() < Nothing) return axis == Axis::Horizontal ? 0 : 1;
    // Exact at the ends.
    if (std::abs(extent.start) < Nothing) return 0;
    if (std::abs(extent.start + extent.Hidden()) < Nothing) return 1;
    return -extent.start / extent.Hidden();
}

void ScrollView::SetPosition(Vector2 position) {
    SetPosition(Axis::Horizontal, position.x);
    SetPosition(Axis::Vertical, position.y);
}

void ScrollView::SetPosition(Axis axis, float position) {
    // Such as a share of nothing.
    if (!std::isfinite(position)) return;
    // Remembers the position before the move, so that Tell raises Moved even if nothing has been
    // told yet.
    if (!_told) _told = Position();
    Extent extent = Measure(axis);
    // With content of 1000 in an opening of 400, position 0.25 asks for a start of -150.
    MoveBy(axis, Within(extent, -position * extent.Hidden()) - extent.start);
    Tell();
}

void ScrollView::OnBeforeDrag(PointerEvent&) {
    Stop();
}

void ScrollView::OnDragBegin(PointerEvent& event) {
    Ref<Rectangle> opening = Opening();
    // A second finger is ignored until the first lets go.
    if (_finger || !opening) return;
    _finger = &event;
    _fingerAt = opening->FromScreen(event.position);
    for (Axis axis : BothAxes) {
        Extent extent = Measure(axis);
        float end = Within(extent, extent.start);
        Along(_shown, axis) = extent.start;
        // Content caught while beyond its end is turned back into the pull that would hold it
        // there, so it does not jump at the first movement.
        Along(_wanted, axis) = end + PullOf(extent.start - end, extent.opening);
    }
}

void ScrollView::OnDrag(PointerEvent& event) {
    Ref<Rectangle> opening = Opening();
    if (_finger.Get() != &event || !opening) return;
    // Measured in the viewport, which unlike the content does not move with the drag.
    Vector2 before = std::exchange(_fingerAt, opening->FromScreen(event.position));
    for (Axis axis : BothAxes) {
        if (!MayMove(axis)) continue;
        Extent extent = Measure(axis);
        float& wanted = Along(_wanted, axis);
        float& shown = Along(_shown, axis);
        // With what code has moved it by since.
        wanted += Along(_fingerAt - before, axis) + extent.start - shown;
        shown = Within(extent, wanted);
        bool givesWay = movement == ScrollMovement::Elastic && extent.Hidden() > 0;
        if (givesWay) shown += Stretched(wanted - shown, extent.opening);
        MoveBy(axis, shown - extent.start);
        // Adds up, as several drag events may arrive before OnLateFrame takes the sum.
        Along(_pulled, axis) += shown - extent.start;
    }
    Tell();
}

void ScrollView::OnDragEnd(PointerEvent& event) {
    // The velocity is kept: Glide carries on with it.
    if (_finger.Get() == &event) _finger = nullptr;
}

void ScrollView::OnWheel(Vector2 turn) {
    Stop();
    // Most mice have a single wheel.
    bool isTall = vertical && Measure(Axis::Vertical).Hidden() > 0;
    // Passes the vertical turn on to the horizontal direction. The sign makes a turn towards the
    // top lead to the left.
    if (!isTall) turn.x -= std::exchange(turn.y, 0);
    for (Axis axis : BothAxes) {
        if (!MayMove(axis)) continue;
        Extent extent = Measure(axis);
        MoveBy(axis, Within(extent, extent.start - Along(turn, axis) * wheelStep) - extent.start);
    }
    Tell();
}

void ScrollView::OnLateFrame() {
    float seconds = Clock::FrameTime();
    // A frame without duration would make the division below fail.
    if (!(seconds > 0) || !Opening()) return;
    if (_finger) {
        // Blends in the newest speed by elapsed time and not by frame count: a frame of 0.03
        // seconds replaces about 63 percent of the old value.
        float share = 1 - std::exp(-seconds / SpeedMemory);
        _velocity += (std::exchange(_pulled, {}) / seconds - _velocity) * share;
    } else {
        for (Axis axis : BothAxes) {
            if (MayMove(axis)) Glide(axis, seconds);
        }
    }
    Tell();
}

void ScrollView::OnDisabled() {
    Graphic::OnDisabled();
    _finger = nullptr;
    Stop();
}

ScrollView::Extent ScrollView::Measure(Axis axis) const {
    Ref<Rectangle> content = Content();
    Ref<Rectangle> opening = Opening();
    if (!opening) return {};
    // Reading the sizes settles the layout, so this has to precede reading the position.
    Extent extent{.content = Along(content->Size(), axis),
                  .opening = Along(opening->Size(), axis),
                  .pivot = Along(content->Pivot(), axis)};
    Vector3 place = content->Object().LocalPosition();
    // Content of 1000 with pivot 1, placed 200 above the middle of an opening of 400, starts at
    // 200 - 1000 + 200 = -600, which is position 1.
    extent.start = Along({place.x, place.y}, axis) - extent.pivot * extent.content +
                   Along(opening->Pivot(), axis) * extent.opening;
    return extent;
}

float ScrollView::Within(const Extent& extent, float start) const {
    if (movement == ScrollMovement::Endless) return start;
    // Content of 300 with pivot 1 in an opening of 400 starts at 100, so it rests against the top.
    if (extent.Hidden() <= 0) return -extent.Hidden() * extent.pivot;
    return std::clamp(start, -extent.Hidden(), 0.0f);
}

void ScrollView::MoveBy(Axis axis, float distance) {
    Ref<Rectangle> content = Content();
    // In an opening without a size the distance may be no number.
    if (!content || !(std::abs(distance) > Nothing / 10)) return;
    Vector2 position = content->AnchoredPosition();
    Along(position, axis) += distance;
    content->SetAnchoredPosition(position);
}

void ScrollView::Glide(Axis axis, float seconds) {
    Extent extent = Measure(axis);
    float& velocity = Along(_velocity, axis);
    float end = Within(extent, extent.start);
    float beyond = extent.start - end;
    if (std::abs(beyond) < Nothing) {
        if (velocity == 0) return;
        // All that follows is exact, however long the frame is.
        float speedLeft = std::exp(-seconds / SlowingTime);
        // The sum of a speed that decays exponentially: 1000 units a second would carry it 500 in
        // total.
        float distance = velocity * SlowingTime * (1 - speedLeft);
        end = Within(extent, extent.start + distance);
        float reached = end - extent.start;
        if (std::abs(distance - reached) < Nothing) {
            MoveBy(axis, distance);
            velocity *= speedLeft;
            if (std::abs(velocity) < LeastSpeed) velocity = 0;
            return;
        }
        // It comes to an end within the frame.
        speedLeft = 1 - reached / (velocity * SlowingTime);
        // Leaves the spring only the time after the end was reached. At 1000 units a second and
        // 100 units from the end, 0.8 of the speed is left, after about 0.11 seconds.
        seconds += SlowingTime * std::log(speedLeft);
        velocity *= speedLeft;
        beyond = 0;
    }
    // Without elastic ends, or if the content fits, it is put at its end at once.
    if (movement == ScrollMovement::Clamped || extent.Hidden() <= 0) {
        velocity = 0;
        beyond = 0;
    } else {
        // A spring that does not swing.
        float push = velocity + Spring * beyond;
        // The solution for a critically damped spring, so a long frame cannot make it overshoot
        // through rounding in steps; the velocity below is the derivative of the distance.
        float left = std::exp(-Spring * seconds);
        beyond = (beyond + push * seconds) * left;
        velocity = (velocity - Spring * push * seconds) * left;
        if (std::abs(beyond) < 0.1f && std::abs(velocity) < LeastSpeed) beyond = velocity = 0;
    }
    MoveBy(axis, end + beyond - extent.start);
}

void ScrollView::Tell() {
    Vector2 position = Position();
    auto show = [this](const Ref<ScrollBar>& bar, Axis axis, float value) {
        if (!bar) return;
        Extent extent = Measure(axis);
        // Less than a unit is rounding.
        bar->Object().SetActive(extent.Hidden() > 1);
        // Content of 1000 in an opening of 400 gives a handle of 0.4.
        bar->SetHandleSize(extent.Hidden() > 0 ? extent.opening / extent.content : 1);
        // Silent, because Changed would come back through Follow and stop the movement.
        bar->SetValueSilently(value);
    };
    show(_horizontalBar, Axis::Horizontal, position.x);
    show(_verticalBar, Axis::Vertical, position.y);
    if (_told && *_told == position) return;
    bool isFirst = !_told;
    // Stored before the event, so a listener that sets the position is compared with the new one.
    _told = position;
    if (!isFirst) Moved(position);
}

}
