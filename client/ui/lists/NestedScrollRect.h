#pragma once

#include "client/Namespace.h"
#include "engine/ui/ScrollView.h"

namespace vanta {

// A scroll view within one that scrolls the other way. A drag that begins across its own way is the outer one's, up to
// its end.
class NestedScrollRect : public ScrollView {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        ScrollView::Members(member);
        member("IsNestedScroll", &NestedScrollRect::IsNestedScroll);
    }

    bool IsNestedScroll = true;

    // Makes the content as long as so many children in its grid, row or column.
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
