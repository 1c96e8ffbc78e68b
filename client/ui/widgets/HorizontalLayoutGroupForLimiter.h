#pragma once

#include "client/Namespace.h"
#include "engine/ui/LineLayout.h"

namespace vanta {

// A row layout that wraps. Children with a RectSizeLimiter keep their width; the others share the rest.
class HorizontalLayoutGroupForLimiter : public RowLayout {
public:
    void ArrangeWidths() override;
    void ArrangeHeights() override;

private:
    float LineLimit() const { return Element().CurrentSize().x + Padding().right; }

    // Per child, from the last horizontal layout pass.
    std::vector<bool> _beginsLine;
};

}
