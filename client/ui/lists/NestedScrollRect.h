#pragma once

#include "client/Namespace.h"
#include "engine/ui/ScrollView.h"

namespace vanta {

// A scroll view inside one that scrolls on the other axis. A drag that begins across its own axis is forwarded to the
// outer one until it ends.
class NestedScrollRect : public ScrollView {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        ScrollView::Members(member);
        member("IsNestedScroll", &NestedScrollRect::IsNestedScroll);
    }

    bool IsNestedScroll = true;

    // Sizes the content for `count` children in its grid, row or column.
    void PrepareContentsSpaceSize(int count);

    void OnBeforeDrag(PointerEvent& event) override;
    void OnDragBegin(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnDragEnd(PointerEvent& event) override;

private:
    void TellParent(void (DragHandler::*call)(PointerEvent&), PointerEvent& event) const;

    bool _routeToParent = false;
};

}
