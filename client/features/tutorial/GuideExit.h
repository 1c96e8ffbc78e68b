#pragma once

#include "client/Namespace.h"
#include "engine/ui/ElementPart.h"

namespace vanta {

// The button by which the player leaves a guide. It is where its template puts it, below the HUD's gauges; over a
// window that fills the screen it is in the title bar, where only the end of the title is free.
class GuideExit : public ElementPart {
protected:
    void OnCreated() override { _home = Element().AnchoredPosition(); }
    void OnLateFrame() override;

private:
    Vector2 _home;
};

}
