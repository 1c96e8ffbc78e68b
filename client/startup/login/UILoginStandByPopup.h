#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// The player's place in the queue for a server group. It stays until the server has agreed that he leaves it.
class UILoginStandByPopup : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    void SetData(int32_t waitingCount);

protected:
    void Init() override;
};

}
