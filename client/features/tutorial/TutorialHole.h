#pragma once

#include "client/Namespace.h"
#include "engine/ui/ElementPart.h"

namespace vanta {

// Beside a TutorialFollowTarget that cuts no hole itself: the hole shows "obj_Tutorial" of the target's window, such as
// what has just been made.
class TutorialHole : public ElementPart {
protected:
    void OnLateFrame() override;
};

}
