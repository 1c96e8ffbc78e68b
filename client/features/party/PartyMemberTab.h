#pragma once

#include <optional>
#include <vector>

#include "client/features/party/PartyRecords.h"
#include "client/features/party/UICardParty.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// The tab of the party window with the members, those who are invited, and what the leader can do with them.
class PartyMemberTab : public UICard {
public:
    // The player wants to set the rules for loot, and may.
    std::function<void()> onSetting;

    // With their pool, before the window is deleted.
    void RemoveCards() { _cards->Dispose(true); }

protected:
    void Init() override;
    void OnShow() override;

private:
    void ShowCards(PartyMembers members);
    void Fill(int index, UICardParty& card);
    void Select(int64_t charId);
    // 0 if the button leaves the party.
    int64_t ToRemove() const;
    void ShowButtons();
    void ShowLoot();
    void KickOrLeave();

    std::optional<CachedCards<UICardParty>> _cards;
    PartyMembers _members;
    std::vector<InviteWaitData> _invited;
    // 0 for nobody.
    int64_t _selected = 0;
};

}
