/*
 * Moves a scroll view to whole pages and remembers which one is chosen. Positions are counted in
 * pages: Measure derives their axis and number from the content and the viewport, Place reads the
 * view's position and MoveTo sets it. TurnTo only chooses a page and lets OnFrame glide there,
 * while JumpTo moves at once. A drag interrupts the gliding, and its end starts it anew.
 */
#include "engine/ui/PageSnap.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "engine/object/SceneObject.h"

namespace engine {

REGISTER_KIND(PageSnap);

namespace {

// A swipe takes less time and goes farther, in pages.
constexpr double SwipeTime = 0.3;
constexpr float SwipeLength = 0.05f;
// Seconds until e times nearer.
constexpr float TurningTime = 0.08f;
// In pages. What is nearer than this is there.
constexpr float PageTolerance = 0.001f;

}

int PageSnap::PageCount() const {
    // Measure counts the steps from the first page to the last, so there is one page more, and at
    // least one even without content.
    int count = Measure().pages + 1;
    return pageLimit > 0 ? std::min(pageLimit, count) : count;
}

void PageSnap::TurnTo(int page) {
    // The page counts as chosen from here on: Changed is raised before the view has arrived.
    _turning = true;
    Choose(page);
}

void PageSnap::JumpTo(int page) {
    _turning = false;
    page = std::clamp(page, 0, PageCount() - 1);
    // Moving comes before choosing, so that those who follow Changed find the view in its new
    // place.
    MoveTo(static_cast<float>(page));
    Choose(page);
}

void PageSnap::NextPage() {
    TurnTo((_page + 1) % PageCount());
}

void PageSnap::PreviousPage() {
    // Adding the count keeps the sum from going below 0 on the first page.
    TurnTo((_page + PageCount() - 1) % PageCount());
}

void PageSnap::OnDragBegin(PointerEvent&) {
    _turning = false;
    _dragStart = Place();
    _dragBegan = Clock::GameTime();
}

void PageSnap::OnDragEnd(PointerEvent&) {
    float place = Place();
    float way = place - _dragStart;
    // A drag from 1.0 to 1.1 within 0.2 seconds is a swipe and leads to page 2; a slower one goes
    // back to page 1. After a whole page or more, the nearest page counts.
    bool swiped = Clock::GameTime() - _dragBegan < SwipeTime && std::abs(way) > SwipeLength && std::abs(way) < 1;
    TurnTo(static_cast<int>(std::lround(swiped ? _dragStart + std::copysign(1.0f, way) : place)));
}

void PageSnap::OnWheel(Vector2 turn) {
    float way = turn.x - turn.y;
    // Turns of the wheel are ignored while a page is still turning, so a burst of them does not
    // skip pages.
    if (!_turning && way != 0) TurnTo(_page + (way > 0 ? 1 : -1));
}

void PageSnap::OnEnabled() {
    Object().Get<ScrollView>()->wheelStep = 0;
}

void PageSnap::OnFrame() {
    ScrollView& view = *Object().Get<ScrollView>();
    Way way = Measure();
    bool sameLength = std::exchange(_length, way.length) == way.length;
    if (view.IsDragged()) return;
    // After a change of length the same position means another place in pages, so the view returns
    // to its page without gliding.
    if (!sameLength) return JumpTo(_page);
    if (!_turning) return;
    float place = Place();
    // From beyond the ends it springs back by itself.
    if (place < 0 || place > way.pages) return;
    view.Stop();
    // The distance shrinks by a factor that depends on the time passed, so the pace is the same at
    // any frame rate: after 0.08 seconds, 0.37 of it is left.
    float left = (place - _page) * std::exp(-Clock::FrameTime() / TurningTime);
    if (std::abs(left) < PageTolerance) left = 0;
    _turning = left != 0;
    MoveTo(_page + left);
}

PageSnap::Way PageSnap::Measure() const {
    const ScrollView& view = *Object().Get<ScrollView>();
    Ref<Rectangle> opening = view.Opening();
    if (!opening) return {};
    Vector2 hidden = view.Content()->Size() - opening->Size();
    // The pages follow the axis with more hidden content. A content of 900 by 200 in a viewport of
    // 300 by 200 hides 600 by 0, which makes 2 steps along the horizontal axis.
    Axis axis = hidden.x > hidden.y ? Axis::Horizontal : Axis::Vertical;
    float length = Along(hidden, axis);
    float page = Along(opening->Size(), axis);
    return {axis, length, length > 0 && page > 1 ? static_cast<int>(std::lround(length / page)) : 0};
}

float PageSnap::Place() const {
    Way way = Measure();
    float position = Object().Get<ScrollView>()->Position(way.axis);
    // Vertical positions run the other way: page 0 is at position 1.
    return way.pages * (way.axis == Axis::Horizontal ? position : 1 - position);
}

void PageSnap::MoveTo(float place) {
    Way way = Measure();
    float share = way.pages > 0 ? place / way.pages : 0;
    Object().Get<ScrollView>()->SetPosition(way.axis, way.axis == Axis::Horizontal ? share : 1 - share);
}

void PageSnap::Choose(int page) {
    page = std::clamp(page, 0, PageCount() - 1);
    if (std::exchange(_page, page) != page) Changed(page);
}

}
