#pragma once

#include "engine/base/Event.h"
#include "engine/input/PointerEvent.h"
#include "engine/ui/ScrollView.h"

namespace engine {

// Makes a scroll view snap to whole pages, which are as long as its viewport and lie side by side or one below the
// other. A release goes to the nearest page, a quick swipe or the wheel to the next one.
class PageSnap : public Component, public DragHandler, public WheelHandler {
public:
    using Needs = ScrollView;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("pageLimit", &PageSnap::pageLimit);
        member("NextPage", &PageSnap::NextPage);
        member("PreviousPage", &PageSnap::PreviousPage);
    }

    // Raised with the new page when it changes.
    Event<int> Changed;

    // The number of pages that can be reached; 0 = all that the content holds.
    int pageLimit = 0;
    int PageCount() const;
    int Page() const { return _page; }

    // Clamped to the last page.
    void TurnTo(int page);
    void JumpTo(int page);
    // Wraps around from the last page to the first.
    void NextPage();
    void PreviousPage();

    void OnDragBegin(PointerEvent& event) override;
    void OnDragEnd(PointerEvent& event) override;
    void OnWheel(Vector2 turn) override;

protected:
    void OnEnabled() override;
    void OnFrame() override;

private:
    struct Way {
        // The axis along which the pages follow one another.
        Axis axis = Axis::Horizontal;
        // From the first page to the last one, in units and in pages.
        float length = 0;
        int pages = 0;
    };

    Way Measure() const;
    // Where the view is, in pages.
    float Place() const;
    void MoveTo(float place);
    void Choose(int page);

    int _page = 0;
    bool _turning = false;
    // As it was in the last frame.
    float _length = 0;
    float _dragStart = 0;
    double _dragBegan = 0;
};

}
