#pragma once

#include "client/features/pvp/UIPvpSubPanel.h"
#include "client/protocol/enums/Pvp.h"

namespace vanta {

// The player's fights, the latest first: all of them, or those of one outcome.
class UISub_PvpHistoryMyHistory : public UIPvpSubPanel {
public:
    void UpdateUI() override;

protected:
    void Init() override;

private:
    void OnChangedToggleFilter(ePvpHistoryFilter filter);

    ePvpHistoryFilter _filter = ePvpHistoryFilter::All;
};

}
