#pragma once

#include "engine/ui/Rectangle.h"

namespace engine {

// A component of an interface element.
class ElementPart : public Component {
public:
    using Needs = Rectangle;

    Rectangle& Element() const;
};

}
