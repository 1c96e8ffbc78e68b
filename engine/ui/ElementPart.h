#pragma once

#include "engine/ui/Rectangle.h"

namespace engine {

// A component of a UI element.
class ElementPart : public Component {
public:
    using Needs = Rectangle;

    Rectangle& Element() const;
};

}
