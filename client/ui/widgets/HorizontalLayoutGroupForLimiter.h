#pragma once

#include "client/Namespace.h"
#include "engine/ui/LineLayout.h"

namespace vanta {

// A row that goes on in further lines. Children with a RectSizeLimiter keep their width; the others share what is left.
class HorizontalLayoutGroupForLimiter : public RowLayout {
public:
    void ArrangeWidths() override;
    void ArrangeHeights() override;

private:
    float LineLimit() const { return Element().CurrentSize().x + Padding().right; }

    // Of the children, as the widths were last arranged.
    std::vector<bool> _beginsLine;
};

}
