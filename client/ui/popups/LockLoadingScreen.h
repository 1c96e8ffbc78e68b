#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// An input lock that covers the screen, and dissolves when it closes.
class LockLoadingScreen : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Lock; }

    void SetHide() { StartRoutine(_dissolving, Dissolve()); }

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override;

private:
    Routine Dissolve();

    Asset<Material> _mat;
    RoutineHandle _dissolving;
};

}
