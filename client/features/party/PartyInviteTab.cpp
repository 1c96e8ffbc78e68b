/*
 * Lists online friends or guild members as cards and invites the selected one, or several of the
 * guild at once. Events of the friend, guild and party managers rebuild the list of the sub-tab in
 * view: ShowFriends or ShowGuild fills the candidates, ShowCards reloads the cards, and Select
 * marks one of them. Shown depends on _subTab, so the selection and FindCandidate refer to the
 * visible list alone.
 */
#include "client/features/party/PartyInviteTab.h"

#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/features/friends/FriendManager.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/party/PartyManager.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(UICardPartyFriendGuild, "UI/Party/UICardPartyFriendGuild.prefab");
REGISTER_KIND(PartyInviteTab);

// Init must have run, as it creates both lists of cards.
void PartyInviteTab::RemoveCards() {
    _guild.cards->Dispose();
    _friends.cards->Dispose(true);
}

void PartyInviteTab::Init() {
    _friends.cards.emplace(Element("obj_friendcontent"), true);
    _guild.cards.emplace(Element("obj_guildcontent"));
    for (List* list : {&_friends, &_guild}) {
        // Runs for a card when it is ready, which may be after Select has gone through the cards.
        // So the mark is set here too.
        list->cards->OnReloaded = [this, list](int index, UICardPartyFriendGuild& card) {
            const Candidate& shown = list->candidates[static_cast<size_t>(index)];
            card.SetData(shown.charId, shown.name, shown.characterClass);
            // A tap on the selected card takes the selection back.
            card.onSelect = [this](int64_t charId) { Select(charId == _selected ? 0 : charId); };
            card.SetSelect(shown.charId == _selected);
        };
    }
    SetTabHandler("tgl_invitefriend", [this] { ShowSubTab(eInviteSubTab::Friend); });
    SetTabHandler("tgl_inviteguild", [this] { ShowSubTab(eInviteSubTab::Guild); });
    SetButtonClickHandler("btn_invite", [this] { InviteSelected(); });
    SetButtonClickHandler("btn_autoinvite", [] { NetworkManager::Instance().Send(CS_GetPartyGuildInviteList()); });
}

void PartyInviteTab::OnShow() {
    // Rebuilds the sub-tab in view alone. The other one is rebuilt when ShowSubTab opens it.
    auto refresh = [this] { _subTab == eInviteSubTab::Friend ? ShowFriends() : ShowGuild(); };
    FriendManager& friends = FriendManager::Instance();
    ListenWhileShown(friends.OnFriendInfoSyncAll, refresh);
    ListenWhileShown(friends.OnFriendInfoSync, refresh);
    GuildManager& guild = GuildManager::Instance();
    ListenWhileShown(guild.OnMyGuildMemberReceive, refresh);
    ListenWhileShown(guild.CloseHandler, refresh);
    ListenWhileShown(guild.OnGuildNotify, refresh);
    PartyManager& party = PartyManager::Instance();
    ListenWhileShown(party.OnMyPartyMemberChange, refresh);
    ListenWhileShown(party.OnPartyInviteWaiting, refresh);
    // The answer to btn_autoinvite. If the player has gone to the friends meanwhile it is dropped,
    // because InviteGuild checks the ids against the shown list.
    ListenWhileShown(party.OnGuildInviteList, [this](const std::vector<int64_t>& members) {
        if (_subTab == eInviteSubTab::Guild) InviteGuild(members);
    });
    // Silently, so that the handler doesn't open the sub-tab a second time besides the call below.
    Element<Toggle>("tgl_invitefriend")->SetOnSilently(true);
    ShowSubTab(eInviteSubTab::Friend);
}

// Shows what is known at once and asks the server for news, which comes in through the listeners
// of OnShow. _subTab has to be set first, since ShowCards and Select work on the list it picks.
void PartyInviteTab::ShowSubTab(eInviteSubTab tab) {
    _subTab = tab;
    SetActive("obj_friendlist", tab == eInviteSubTab::Friend);
    SetActive("obj_guildlist", tab == eInviteSubTab::Guild);
    _selected = 0;
    if (tab == eInviteSubTab::Guild) {
        if (GuildManager::Instance().HaveGuild()) GuildManager::SendGuildMemberInfo();
        return ShowGuild();
    }
    ShowFriends();
    FriendManager::Instance().SendFriendAction(eFriendActionType::InfoFriend);
}

void PartyInviteTab::ShowFriends() {
    const auto& characters = DataManager::Get<LoaderCharacterBase>();
    _friends.candidates.clear();
    for (const InstanceFriend& person : FriendManager::Instance().GetFriends()) {
        if (!person.isConnected || PartyManager::Instance().IsPartyMember(person.charId)) continue;
        _friends.candidates.push_back({.charId = person.charId,
                                       .name = person.charName,
                                       .characterClass = characters.GetCharacterClass(person.charTableId)});
    }
    SetActive("obj_nofriendnotice", _friends.candidates.empty());
    ShowCards();
}

void PartyInviteTab::ShowGuild() {
    const GuildManager& guild = GuildManager::Instance();
    const auto& characters = DataManager::Get<LoaderCharacterBase>();
    _guild.candidates.clear();
    for (const auto& [charId, member] : guild.GetMyMembers()) {
        // The guild's list includes the player, who is left out here along with members who are
        // offline or already in the party.
        if (!member.isLogin || GuildManager::IsMe(charId) || PartyManager::Instance().IsPartyMember(charId)) continue;
        _guild.candidates.push_back({.charId = charId,
                                     .name = member.charName,
                                     .characterClass = characters.GetCharacterClass(member.charTableId)});
    }
    SetActive("txt_noguildmembernotice", _guild.candidates.empty());
    SetText("txt_noguildmembernotice",
            Localization::Get(guild.HaveGuild() ? "UI_Party_Message_NoneOnlineGuildMember" : "UI_Chatting_NoGuild"));
    UIUtil::Interactable(Element<Button>("btn_autoinvite"),
                         !_guild.candidates.empty() && PartyManager::Instance().MayDecide());
    ShowCards();
}

// Keeps the selection across a rebuild while that character is still listed. If the selected
// friend goes offline, it falls back to 0 and the invitation bar is hidden.
void PartyInviteTab::ShowCards() {
    Shown().cards->Reload(static_cast<int>(Shown().candidates.size()));
    Select(FindCandidate(_selected) ? _selected : 0);
}

// With 0 no candidate is found, so no card stays marked and the bar with the name is hidden.
void PartyInviteTab::Select(int64_t charId) {
    _selected = charId;
    for (const Ref<UICardPartyFriendGuild>& card : Shown().cards->Cards()) {
        card->SetSelect(card->CharacterId() == charId);
    }
    const Candidate* selected = FindCandidate(charId);
    SetActive("obj_acceptinvitation", selected != nullptr);
    if (selected) SetText("txt_acceptinvitation", PlainText(selected->name));
}

void PartyInviteTab::InviteSelected() {
    if (_selected != 0 && PartyManager::Instance().ValidateInviteState(_selected)) Invite(_selected);
}

// Invites in the order of the server's list. Of the ids 5, 8 and 9, where 5 is already invited and
// 8 isn't listed, only 9 gets an invitation. An id without an invitation after Invite was refused,
// which ends the loop, as does a full party.
void PartyInviteTab::InviteGuild(const std::vector<int64_t>& members) {
    const PartyManager& party = PartyManager::Instance();
    for (int64_t charId : members) {
        if (!FindCandidate(charId) || party.FindInvitation(charId)) continue;
        Invite(charId);
        // The next one would be refused, too, and the player be told again.
        if (!party.FindInvitation(charId) || !party.HasRoom()) return;
    }
}

void PartyInviteTab::Invite(int64_t charId) {
    const Candidate* candidate = FindCandidate(charId);
    if (candidate) PartyManager::Instance().Invite(charId, candidate->name, candidate->characterClass);
}

// The pointer leads into the shown list and holds only until that list is rebuilt.
const PartyInviteTab::Candidate* PartyInviteTab::FindCandidate(int64_t charId) {
    const std::vector<Candidate>& candidates = Shown().candidates;
    return FindBy(candidates, charId, &Candidate::charId);
}

}
