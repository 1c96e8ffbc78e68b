#pragma once

#include "client/Namespace.h"
#include "engine/ui/Graphic.h"

namespace vanta {

// An invisible hit area, so that a control's touch target can be larger than it looks.
class ButtonCollider : public Graphic {};

}
