/*
 * Compares the entries index by index before and after SetData, and has ChangedPlace mark the
 * slots whose row is now another.
 */
#include "client/ui/lists/RenewedRows.h"

#include <algorithm>
#include <utility>

#include "engine/input/ChangedPlace.h"

namespace vanta {

void RenewRows(ReusableScrollRect& list, std::vector<ListData> entries, double noticeTime) {
    ReusableContent& content = list.reusableContent();
    // A copy, since SetData replaces the list that ItemData refers to.
    std::vector<ListData> former = content.ItemData();
    content.SetData(std::move(entries));
    const std::vector<ListData>& present = content.ItemData();

    // From beyond the end the view returns, and all rows move with it: at once, since this brings others.
    Axis axis = content.ScrollAxis();
    float hidden = std::max(0.0f, Along(list.Content()->Size() - list.Opening()->Size(), axis));
    bool returns = !former.empty() && ScrolledDistance(list.Content()->AnchoredPosition(), axis) > hidden + 1;
    if (returns) list.MoveToScroll(static_cast<int>(present.size()));
    // Runs to the longer of the two, so that slots past the new end count as changed: if A is
    // removed from A, B, C, all three indices differ. A list that was empty marks nothing.
    for (size_t i = 0; !former.empty() && i < std::max(former.size(), present.size()); ++i) {
        Ref<Rectangle> slot = content.GetSlot(static_cast<int>(i));
        bool isSame = i < former.size() && i < present.size() && present[i].StandsForSame(former[i]);
        if (slot && (returns || !isSame)) ChangedPlace::Begin(slot->Object(), noticeTime);
    }
}

}
