#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// The player's position in the queue for a server group. It stays until the server has confirmed leaving the queue.
class UILoginStandByPopup : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    void SetData(int32_t waitingCount);

protected:
    void Init() override;

private:
    static void OnClickWaitingCancel();
};

}
