#pragma once

#include "client/Namespace.h"
#include "engine/ui/Graphic.h"

namespace vanta {

// Shows nothing and takes touches, so that a control can be larger under the finger than it looks.
class ButtonCollider : public Graphic {};

}
