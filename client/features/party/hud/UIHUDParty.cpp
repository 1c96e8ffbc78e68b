/*
 * Shows the other members and the open invitations as small cards while the player has a party. A
 * change of members or invitations rebuilds the cards, but new stats only update those that are
 * there. FollowParty opens and closes the whole element.
 */
#include "client/features/party/hud/UIHUDParty.h"

#include <algorithm>

#include "client/features/party/PartyLook.h"
#include "client/features/party/PartyManager.h"
#include "client/features/party/PartyPopups.h"
#include "client/features/party/UIWidgetPartyPopup.h"
#include "client/ui/UIManager.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(UIHUDParty, "UI/Party/UIHUDParty.prefab");

namespace {

// One less than a full party, because the player has no card here.
constexpr size_t MostCards = PartyManager::MaxMembers - 1;

}

void UIHUDParty::FollowParty() {
    UIManager& ui = UIManager::Instance();
    PartyManager::Instance().HaveParty() ? ui.ShowUI(GetID()) : ui.CloseUI(GetID());
}

void UIHUDParty::Init() {
    _cards.emplace(Element("obj_content"), true);
    _cards->OnReloaded = [this](int index, UIHUDPartyCard& card) {
        auto place = static_cast<size_t>(index);
        // Members come first: with 2 others and 1 invitation, index 2 is _invited[0].
        place < _members.size() ? card.SetData(_members[place]) : card.SetData(_invited[place - _members.size()]);
    };
    SetButtonClickHandler("btn_invite", AskWhomToInvite);
    SetButtonClickHandler("btn_partypopup", [] { UIManager::Instance().ShowUI<UIWidgetPartyPopup>(nullptr); });
    // Must last while the element is closed, or nothing would open it again when the player joins
    // a party.
    ListenUntilDestroyed(PartyManager::Instance().OnMyPartyMemberChange, [this] { FollowParty(); });
}

void UIHUDParty::OnShow() {
    PartyManager& party = PartyManager::Instance();
    ListenWhileShown(party.OnMyPartyMemberChange, [this] { ShowCards(); });
    ListenWhileShown(party.OnPartyInviteWaiting, [this] { ShowCards(); });
    ListenWhileShown(party.OnMyPartyStatChange, [this](const PartyMembers& members) {
        for (const Ref<UIHUDPartyCard>& card : _cards->Cards()) {
            auto* member = FindBy(members, card->CharacterId(), &InstancePartyMember::charId);
            // Cards of invited characters find no member and are left alone.
            if (member) card->SyncHPMP(*member);
        }
    });
    ShowCards();
}

void UIHUDParty::ShowCards() {
    const PartyManager& party = PartyManager::Instance();
    _members = party.GetOtherMembers();
    _invited = party.GetInviteWaitMembers();
    size_t count = std::min(_members.size() + _invited.size(), MostCards);
    _cards->Reload(static_cast<int>(count));
    // With no cards anybody sees the button; with one or more only the leader does, and only while
    // there is room. So a member who is not the leader loses it as soon as one card is shown.
    SetActive("btn_invite", count == 0 || (count < MostCards && party.AmILeader()));
    PartyLoot loot = party.CheckCurrentDistributionAndItemRank();
    SetText("txt_distribution",
            Format("{0}/{1}", PartyLook::DistributionName(loot.distributionType), PartyLook::RankName(loot.itemRank)));
}

}
