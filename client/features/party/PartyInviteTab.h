#pragma once

#include <optional>
#include <string>
#include <vector>

#include "client/features/party/UICardPartyFriendGuild.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// The tab of the party window with friends and members of the guild who are online, and whom the player can invite.
class PartyInviteTab : public UICard {
public:
    enum class eInviteSubTab { Friend, Guild };

    // With their pool, before the window is deleted.
    void RemoveCards();

protected:
    void Init() override;
    void OnShow() override;

private:
    struct Candidate {
        int64_t charId = 0;
        std::string name;
        eCharacterClass characterClass{};
    };
    // Those whom the player can invite, and their cards, which may come later.
    struct List {
        std::vector<Candidate> candidates;
        std::optional<CachedCards<UICardPartyFriendGuild>> cards;
    };

    void ShowSubTab(eInviteSubTab tab);
    void ShowFriends();
    void ShowGuild();
    List& Shown() { return _subTab == eInviteSubTab::Friend ? _friends : _guild; }
    void ShowCards();
    void Select(int64_t charId);
    void Invite(int64_t charId);
    void InviteSelected();
    void InviteGuild(const std::vector<int64_t>& members);
    // Null if it is not listed.
    const Candidate* FindCandidate(int64_t charId);

    eInviteSubTab _subTab{};
    List _friends;
    List _guild;
    // 0 for nobody.
    int64_t _selected = 0;
};

}
