#pragma once

#include <optional>
#include <vector>

#include "client/features/party/UICardPartyRequest.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// The tab of the party window with those who have invited the player.
class PartyRequestTab : public UICard {
public:
    // With their pool, before the window is deleted.
    void RemoveCards() { _cards->Dispose(true); }

protected:
    void Init() override;
    void OnShow() override;
    // The player has seen them.
    void OnHide() override;

private:
    void ShowCards();

    std::vector<PartyRequestData> _requests;
    std::optional<CachedCards<UICardPartyRequest>> _cards;
    // The cards are being filled since the tab is shown, and not since a request has come or gone.
    bool _isOpening = false;
};

}
