#pragma once

#include <vector>

#include "client/features/inventory/boxes/UIItemBoxBase.h"

namespace vanta {

// The player chooses one of the things in a box.
class UIPopupItemBox : public UIItemBoxBase {
public:
    void SetData(const ItemPtr& box);

protected:
    void Init() override;
    void OnClickSlot(const ItemPtr& item) override;
    // Several boxes lead on to the choice of how many.
    void OnItemSelectConfirmed() override;

private:
    int64_t _boxSerial = 0;
    Items _rewards;
    // The reward group of each of them.
    std::vector<int> _groupIds;
};

}
