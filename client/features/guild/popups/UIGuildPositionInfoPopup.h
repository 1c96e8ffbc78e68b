#pragma once

#include <optional>

#include "client/features/guild/popups/UICardGuildPositionInfo.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// Shows what each grade of a guild may do, under the titles that the player's guild gives them.
class UIGuildPositionInfoPopup : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

protected:
    void Init() override;

private:
    std::optional<CachedCards<UICardGuildPositionInfo>> _cardList;
};

}
