/*
 * Copies the target's size into the size delta of its own element each frame, and leaves it alone
 * while there is no target.
 */
#pragma once

#include "client/Namespace.h"
#include "engine/ui/ElementPart.h"

namespace vanta {

// Keeps its element as large as another one.
class UIResizer : public ElementPart {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("Target", &UIResizer::Target);
    }

    Ref<Rectangle> Target;

protected:
    void OnFrame() override {
        if (Target) Element().SetSizeDelta(Target->Size());
    }
};

}
