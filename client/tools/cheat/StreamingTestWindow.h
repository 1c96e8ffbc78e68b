#pragma once

#include "client/Namespace.h"
#include "engine/base/Event.h"
#include "engine/base/Maths.h"
#include "engine/object/ComponentKind.h"

namespace vanta {

// For a test scene: loads the tables from their JSON form by itself, and lists the scenes of all zones.
class StreamingTestWindow : public Component {
protected:
    void OnEnabled() override;
    void OnStarted() override { StartRoutine(LoadTables()); }
    void OnDisabled() override { _drawing.Leave(); }

private:
    static Routine LoadTables();
    void Draw();

    Vector2 _scrolled;
    Subscription _drawing;
};

}
