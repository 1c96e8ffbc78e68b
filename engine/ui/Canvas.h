#pragma once

#include "engine/ui/Rectangle.h"

namespace engine {

// A surface that is drawn in one piece. The top one of a tree of canvases covers the screen, whatever its size: its
// object is scaled so that the interface's reference size fits, and everything below it counts in interface units.
// Canvases within it are drawn in their order among their siblings; what changes often is best kept on one of its own,
// since a change redraws only its canvas.
class Canvas : public Component {
public:
    using Needs = Rectangle;

    bool IsTop() const;

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class Interface;

    void FitToScreen();
};

}
