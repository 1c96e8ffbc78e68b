#pragma once

#include <optional>

#include "client/features/buffs/UIBuffSummary.h"
#include "client/features/buffs/UICardBuffDetailStat.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// Tells all about one of the player's buffs, beside the list of them.
class UIWidgetBuffDetail : public UIBuffSummary {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Widget; }
    eUIPositionType GetPositionType() const override { return eUIPositionType::LeftNext; }

    // Null keeps the last one, whose time is no longer followed.
    void SetData(const Buff& buff);

protected:
    void Init() override;
    void OnDelete() override;

private:
    // First the stats, then what the buff keeps its bearer from.
    std::optional<CachedCards<UICardBuffDetailStat>> _lines;
};

}
