#pragma once

#include <cstdint>

#include "client/features/worldmap/InstanceTeleport.h"
#include "client/ui/UIBase.h"
#include "engine/ui/InputField.h"

namespace vanta {

// Gives a saved place another name, beginning with the one that it has.
class UIPopupWayPointEdit : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    void SetData(const InstanceTeleport& place);

protected:
    void Init() override;

private:
    void OnClickYes();

    int64_t _idx = 0;
    Ref<InputField> _input;
};

}
