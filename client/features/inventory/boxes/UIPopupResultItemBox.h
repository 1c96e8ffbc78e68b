#pragma once

#include "client/features/inventory/boxes/UIItemBoxBase.h"

namespace vanta {

// What has come out of boxes. New results take the place of those that are shown. Closing it lets the next box be
// opened at once.
class UIPopupResultItemBox : public UIItemBoxBase {
public:
    void SetData(const Items& results, Row<ItemData> box, int boxCount);

protected:
    void Init() override;
    void OnDelete() override;
    void OnItemSelectConfirmed() override { Close(); }
};

}
