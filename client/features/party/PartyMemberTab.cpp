/*
 * Shows the members, the open invitations and, if there is room, one free place as a row of cards,
 * with the buttons and loot rules beside them. Events of the PartyManager lead to ShowCards, which
 * stores copies of both lists and then reloads the cards; Fill reads those copies, so they must be
 * set first. The selection is a character id kept here and not in the cards, so it outlives a
 * reload. ToRemove turns it into both the caption and the action of the kick-or-leave button.
 */
#include "client/features/party/PartyMemberTab.h"

#include <algorithm>
#include <utility>

#include "client/features/party/PartyLook.h"
#include "client/features/party/PartyManager.h"
#include "client/features/party/PartyPopups.h"
#include "client/ui/ButtonCaption.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(PartyMemberTab);

void PartyMemberTab::Init() {
    _cards.emplace(Element("obj_partycontent"), true);
    _cards->OnReloaded = [this](int index, UICardParty& card) { Fill(index, card); };
    SetButtonClickHandler("btn_kickorleave", [this] { KickOrLeave(); });
    SetButtonClickHandler("btn_changeleader", [this] { AskToChangeLeader(_selected); });
    SetButtonClickHandler("btn_setting", [this] {
        if (!PartyManager::Instance().MayDecide()) return PartyManager::Tell("UIPK_NotPartyLeader");
        onSetting();
    });
}

void PartyMemberTab::OnShow() {
    PartyManager& party = PartyManager::Instance();
    ListenWhileShown(party.OnMyPartyMemberChange, [this] {
        // The partition is stable, so the others keep their order: A, B, C with C as leader become
        // C, A, B.
        PartyMembers members = PartyManager::Instance().GetMyPartyMembers();
        // From now on the leader comes first.
        std::ranges::stable_partition(members, &InstancePartyMember::IsPartyLeader);
        ShowCards(std::move(members));
    });
    // ShowCards takes its list by value, so it gets a copy of _members here and the order on
    // screen stays.
    ListenWhileShown(party.OnPartyInviteWaiting, [this](const InviteWaitData&, eInviteWaiting state) {
        // Whoever has accepted is about to be a member, and stays selected.
        if (state != eInviteWaiting::Accepted) ShowCards(_members);
    });
    ListenWhileShown(party.OnMyPartyStatChange, [this] { ShowButtons(); });
    ListenWhileShown(party.OnLootChange, [this] { ShowLoot(); });
    _selected = 0;
    ShowCards(party.GetMyPartyMembers());
}

void PartyMemberTab::ShowCards(PartyMembers members) {
    const PartyManager& party = PartyManager::Instance();
    _members = std::move(members);
    _invited = party.GetInviteWaitMembers();
    bool isListed = party.IsPartyMember(_selected) || party.FindInvitation(_selected);
    // Must come before Reload, because Fill marks the selected card by this id.
    if (!isListed || !party.MayDecide()) _selected = 0;
    bool hasPlace = party.CheckMemberAndRequestCount() < PartyManager::MaxMembers;
    // With 3 members, 1 invitation and room left this makes 5 cards: 0 to 2 are members, 3 is
    // _invited[0], 4 is the free place.
    _cards->Reload(static_cast<int>(_members.size() + _invited.size()) + (hasPlace ? 1 : 0));
    ShowButtons();
    ShowLoot();
}

void PartyMemberTab::Fill(int index, UICardParty& card) {
    auto place = static_cast<size_t>(index);
    if (place < _members.size()) {
        card.SetData(_members[place]);
    } else if (place < _members.size() + _invited.size()) {
        card.SetData(_invited[place - _members.size()]);
    } else {
        card.SetInviteMode();
    }
    // Touching the selected card again selects nobody. The handler is set on each fill, since a
    // card drops it when it goes back to the pool.
    card.onSelect = [this](int64_t charId) { Select(charId == _selected ? 0 : charId); };
    // The free place has the id 0 as well; without the first test it would look selected while
    // nobody is.
    card.SetSelect(_selected != 0 && card.CharacterId() == _selected);
}

void PartyMemberTab::Select(int64_t charId) {
    _selected = charId;
    for (const Ref<UICardParty>& card : _cards->Cards()) {
        card->SetSelect(charId != 0 && card->CharacterId() == charId);
    }
    ShowButtons();
}

void PartyMemberTab::ShowButtons() {
    const PartyManager& party = PartyManager::Instance();
    const InstancePartyMember* selected = party.GetPartyMember(_selected);
    UIUtil::Interactable(Element<Button>("btn_kickorleave"), party.HaveParty());
    // Somebody who is only invited is no party member, so the pointer is null and the button stays
    // off.
    UIUtil::Interactable(Element<Button>("btn_changeleader"), party.AmILeader() && selected && !selected->isLogout);
    ShowCaption(*this, "btn_kickorleave", "txt_kickorleave",
                ToRemove() != 0 ? "UI_Party_PopUp_Button_Kick" : "UI_Party_PopUp_Button_Secession");
}

int64_t PartyMemberTab::ToRemove() const {
    return PartyManager::Instance().AmILeader() ? _selected : 0;
}

void PartyMemberTab::ShowLoot() {
    PartyLoot loot = PartyManager::Instance().CheckCurrentDistributionAndItemRank();
    Color rankColor = PartyLook::RankColor(loot.itemRank);
    SetText("txt_currentdistribution", PartyLook::DistributionSetting(loot.distributionType));
    SetText("txt_currentitemrank", PartyLook::LootText(loot.itemRank), rankColor);
    SetImageColor("img_currentitemrankdot", rankColor);
}

// Asks ToRemove again at the touch, by the same rule as the caption: 0 leaves the party, any other
// id is kicked.
void PartyMemberTab::KickOrLeave() {
    PartyManager& party = PartyManager::Instance();
    ToRemove() != 0 ? party.SendPartyLeaderCommand(ePartyLeaderCommand::Kick, ToRemove()) : party.SendLeave();
}

}
