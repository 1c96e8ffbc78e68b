#pragma once

#include <optional>

#include "client/features/guild/popups/UICardGuildBenefits.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// What each level brings a guild, for members and for those who look for a guild.
class UIGuildBenefitPopup : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

protected:
    void Init() override;

private:
    std::optional<CachedCards<UICardGuildBenefits>> _cards;
};

}
