#pragma once

#include "client/Namespace.h"
#include "engine/base/Enum.h"
#include "engine/ui/ElementPart.h"

namespace vanta {

DECLARE_ENUM(BubbleSide, int32_t, Left, Right, Top, Bottom);

// The words of a guide, beside what its parent highlights, with a tail that points there. They stay on the screen, and
// go to the other side where this one has no room for them.
class TutorialBubble : public ElementPart {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("side", &TutorialBubble::Side);
        member("tail", &TutorialBubble::Tail);
    }

    BubbleSide Side = BubbleSide::Left;
    // A child in the middle of this element.
    Ref<Rectangle> Tail;

protected:
    void OnLateFrame() override;
};

}
