#pragma once

#include "client/features/buffs/UIBuffSummary.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// A row of the buff window. A touch opens the details.
class UICardBuff : public UIBuffSummary, public IReusableItem {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Card; }

    // Marks the row if it shows that buff, or another one of its set. Null marks none.
    void SetSelect(const Buff& buff);

    void UpdateItemData(const ListData& data) override;

protected:
    void Init() override;

private:
    void OnClickSelect();
};

}
