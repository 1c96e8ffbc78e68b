/*
 * Holds the player's party as the server reports it: members, leader and loot rules.
 * SC_PartyNotify brings the whole list, and comparing it with _members decides between a quiet
 * refresh and ChangeMembers, which tells the player, ends invitations and raises
 * OnMyPartyMemberChange. SC_PartyStatSync updates a single member in between. Commands to the
 * server leave the member list untouched. Clear resets the state when the party ends or the player
 * leaves the game, while a lost connection keeps the members.
 */
#include "client/features/party/PartyManager.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "client/core/Client.h"
#include "client/core/GameSteps.h"
#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/core/util/BitFlag.h"
#include "client/core/util/Vectors.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/chat/ChatManager.h"
#include "client/features/hud/nameplates/UINameplateBase.h"
#include "client/features/party/PartyLook.h"
#include "client/net/NetworkManager.h"
#include "client/player/ZonePlayer.h"
#include "client/protocol/CharacterSearch.h"
#include "client/startup/StartupNeighbours.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

// These tie the manager to the steps of the game. On the way in, Init renews what depends on the
// player's character; a halted zone drops only what was pending; leaving the game clears the party
// as well.
const EnterLobby::Step beginParty(EnterLobby::Party, [] { PartyManager::Instance().Init(); });
const EnterGame::Step renewParty(EnterGame::Party, [] { PartyManager::Instance().Init(); });
const TakeOver::Step showParty(TakeOver::Party,
                               [](const MyActorDetailInfoPacket&, Arrival) { PartyManager::Instance().Init(); });
const HaltZone::Step haltParty(HaltZone::Party, [] { PartyManager::Instance().OnConnectionLost(); });
const LeaveGame::Step leaveParty(LeaveGame::Party, [] {
    // Existing, so that leaving doesn't create a manager just to clear it.
    PartyManager* party = PartyManager::Existing();
    if (!party) return;
    party->Clear();
    // The next character need not be the one that was invited.
    party->ForgetRequests();
});

// The key of the message, or empty for none. A kick is checked first, so the player is told of
// their own kick, while their own leaving stays silent.
std::string_view MessageForRemoved(const InstancePartyMember& member, const SC_PartyNotify& packet) {
    if (packet.kickedCharId != 0 && packet.kickedCharId == member.charId) {
        return "SystemMessage_Party_Function_KickNotice";
    }
    if (member.IsMe()) return {};
    return packet.reason == ePartyCommandReason::MemberLogout ? "SystemMessage_Party_Function_LogOutPartyMember"
                                                              : "SystemMessage_Party_Function_SecessionPartyMember";
}

void ShowPickup(const SC_PartyNotify& packet) {
    Row<ItemData> item = DataManager::Get<LoaderItemData>().GetItemData(packet.itemId);
    // An item without data leaves the name empty, but the message is still made.
    std::string name = item ? UIUtil::GetColoredName(*item) : std::string();
    std::string finder = PlainText(packet.characterName.Value());
    std::string message =
        packet.itemCount > 1
            ? Localization::Format("SystemMessage_Party_Chatting_Function_GetStackItem", finder, name,
                                   Format("{0:N0}", packet.itemCount))
            : Localization::Format("SystemMessage_Party_Chatting_Function_GetNoneStackItem", finder, name);
    if (!message.empty()) ChatManager::Instance().AddCustomMessage(eChattingType::Party, message);
}

const InstancePartyMember* FindIn(const PartyMembers& members, int64_t charId) {
    return FindBy(members, charId, &InstancePartyMember::charId);
}

// Those that are not in the other list.
PartyMembers Without(const PartyMembers& members, const PartyMembers& others) {
    PartyMembers rest;
    // Compares by charId alone, so a member whose level or zone has changed counts as the same
    // one. From 1, 2, 3 without 1, 3, 4 only 2 is left.
    std::ranges::copy_if(members, std::back_inserter(rest),
                         [&](const InstancePartyMember& member) { return !FindIn(others, member.charId); });
    return rest;
}

// Clear and ChangeMembers call this after replacing _members, so that a name drawn anew finds the
// new state of the party.
void RefreshNames(const PartyMembers& members) {
    for (const InstancePartyMember& member : members) UINameplateBase::RefreshNameOf(member.charId);
}

}

const PacketHandlers<PartyManager> PartyManager::Handlers = {
    &PartyManager::Process_SC_PartyAction,
    &PartyManager::Process_SC_PartyRequest,
    &PartyManager::Process_SC_PartyNotify,
    &PartyManager::Process_SC_PartyRandomRollResult,
    &PartyManager::Process_SC_GetPartyGuildInviteList,
    &PartyManager::Process_SC_PartyLeaderTarget,
    &PartyManager::Process_SC_PartyOnKick,
    &PartyManager::Process_SC_SearchCharacterName,
    &PartyManager::Process_SC_PartyStatSync,
};

bool InstancePartyMember::IsMe() const {
    return PartyManager::IsMe(charId);
}

bool InstancePartyMember::IsSameZone() const {
    // The zone is that of the last SC_PartyNotify; SC_PartyStatSync doesn't update it.
    return zoneId == SceneLoader::Instance().CurrentZoneId();
}

Ref<ZoneBattleCharacter> InstancePartyMember::GetZC() const {
    return ZoneObjectManager::Instance().FindBattleCharacterByCharId(charId);
}

void PartyManager::OnEnabled() {
    NetworkManager::Instance().BindHandler(*this);
    // When replies are lost, drops the name searches that no longer await one.
    _lostSearches = NetworkManager::Instance().OnReplyLost.Subscribe(
        [this] { std::erase_if(_searches, [](const NameSearch& search) { return !search.reply.IsAwaited(); }); });
}

void PartyManager::OnDisabled() {
    // The network manager may already be gone when this one is disabled, and must not be created
    // again for it.
    if (NetworkManager* network = NetworkManager::Existing()) network->UnBindHandler(*this);
}

void PartyManager::Tell(std::string_view key) {
    UIManager::Instance().ShowSystemMessageLocalized(key);
}

void PartyManager::TellInZone(std::string_view message) {
    if (SceneLoader::Instance().IsZone()) UIManager::Instance().ShowSystemMessage(message);
}

// Outside of a zone only the line in the chat remains.
void PartyManager::TellInZoneAndChat(std::string_view message) {
    TellInZone(message);
    ChatManager::Instance().AddCustomMessage(eChattingType::Party, message);
}

// Runs each time the player's character may be a new object, so the subscription to its level is
// renewed and views get the members' state again.
void PartyManager::Init() {
    if (!HaveParty()) return;
    FollowMyLevel();
    OnMyPartyStatChange(_members);
}

// Falls back to the character selected in the account while there is no PC, unlike IsMe.
int64_t PartyManager::MyCharId() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    return pc ? pc->GetCharacterID() : Client::Account().CurrentSelectCharacterID();
}

// Without a PC nobody is the player. GetOtherMembers then returns the whole party, and
// GetMyPartyMembers keeps the order of _members.
bool PartyManager::IsMe(int64_t charId) {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    return pc && pc->GetCharacterID() == charId;
}

const InstancePartyMember* PartyManager::GetPartyMember(int64_t charId) const {
    return FindIn(_members, charId);
}

// The cast is allowed because _members itself isn't const here. The pointer holds only until the
// next notify replaces the list.
InstancePartyMember* PartyManager::Find(int64_t charId) {
    return const_cast<InstancePartyMember*>(GetPartyMember(charId));
}

PartyMembers PartyManager::GetMyPartyMembers() const {
    PartyMembers members = _members;
    // Swaps rather than shifts: A, B, me, D becomes me, B, A, D. This is done on a copy, so
    // _members keeps its order.
    if (auto* me = FindIf(members, &InstancePartyMember::IsMe)) std::swap(members.front(), *me);
    return members;
}

PartyMembers PartyManager::GetOtherMembers() const {
    PartyMembers members = _members;
    std::erase_if(members, std::mem_fn(&InstancePartyMember::IsMe));
    return members;
}

// Leaves out the height. It is -1 if either of the two has no object in the zone, which IsNear
// takes as not near.
float PartyManager::DistanceTo(int64_t charId) {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    Ref<ZoneBattleCharacter> other = ZoneObjectManager::Instance().FindBattleCharacterByCharId(charId);
    return pc && other ? DistanceXZ(pc->Position(), other->Position()) : -1;
}

bool PartyManager::IsNear(float distance) {
    return distance >= 0 && distance <= DataManager::Get<LoaderConstantConfig>().GetPartyDistance();
}

// Never returns None in either field, so callers can compare with it directly. The stored values
// may still be None.
PartyLoot PartyManager::CheckCurrentDistributionAndItemRank() const {
    PartyLoot loot = HaveParty() ? _loot : _noPartyLoot;
    if (loot.distributionType == ePartyDistributionType::None) loot.distributionType = ePartyDistributionType::Free;
    if (loot.itemRank == eItemRank::None) loot.itemRank = eItemRank::Normal;
    return loot;
}

void PartyManager::UpdateNoPartyDistributionTypeAndItemRank(const PartyLoot& loot) {
    _noPartyLoot = loot;
    OnLootChange();
}

// Does nothing unless the player leads the party. A field left at None means no change and takes
// the party's rule: a command with only Rare, in a party that shares by Random, is sent with
// Random and Rare.
void PartyManager::SendPartyLeaderCommand(ePartyLeaderCommand command, int64_t targetCharId, PartyLoot loot) {
    if (!AmILeader()) return;
    if (loot.distributionType == ePartyDistributionType::None) loot.distributionType = _loot.distributionType;
    if (loot.itemRank == eItemRank::None) loot.itemRank = _loot.itemRank;
    if (command == ePartyLeaderCommand::Kick) MarkWithdrawn(targetCharId);
    NetworkManager::Instance().Send(CS_PartyCommand{.commandType = command,
                                                    .changedType = loot.distributionType,
                                                    .targetCharId = targetCharId,
                                                    .lootItemRank = loot.itemRank});
}

// Only asks the server. The members stay until an answer changes them.
void PartyManager::SendLeave() {
    if (HaveParty()) SendPartyAction(ePartyActionType::Leave, MyCharId());
}

// Keeps members, leader and loot rules, unlike Clear, because the party can outlast the
// connection.
void PartyManager::OnConnectionLost() {
    ForgetRequests();
    // They may never have arrived, or soon be over. Whoever accepts one joins all the same.
    EndInvitations();
    SetLeaderTarget(0);
}

// Also forgets the rules that were set for a next party, and stops following the character's
// level.
void PartyManager::Clear() {
    _leaderCharId = 0;
    _partyId = 0;
    _loot = {};
    _noPartyLoot = {};
    _myLevel = {};
    // The old members are taken out before anything is announced, so listeners and nameplates
    // already find an empty party, while the event can still name those who were in it.
    PartyMembers removed = std::exchange(_members, {});
    SetLeaderTarget(0);
    RefreshNames(removed);
    OnMyPartyMemberChange({.removed = std::move(removed)});
    EndInvitations();
}

void PartyManager::Process_SC_PartyNotify(const SC_PartyNotify& packet) {
    // Has to return before the member list is read, as a pickup is only news for the chat and must
    // not be taken for a change of the party.
    if (packet.reason == ePartyCommandReason::PickupItem) return ShowPickup(packet);
    PartyMembers members;
    for (const PartyMemberPacket& record : packet.memberList) {
        // A leader id of 0 means none, and must not match a record whose id is 0.
        bool isLeader = packet.leaderCharId != 0 && packet.leaderCharId == record.charId;
        InstancePartyMember& member = members.emplace_back(record, isLeader);
        if (!member.IsMe()) continue;
        // IsMe holds only while there is a PC, so it can be used here without a check. The
        // player's own ratios come from it and not from the packet.
        const CharacterStatus& status = ZonePlayer::FindPC()->CharacterStatus;
        member.hpRatio = PartyMemberPacket::Ratio(status.HP(), status.MaxHP());
        member.mpRatio = PartyMemberPacket::Ratio(status.MP(), status.MaxMP());
    }
    // Set before ChangeMembers, whose Clear puts it back to 0 if the party is over.
    _partyId = packet.partyId;
    // Equal size and nobody missing means the same members in whatever order: 1, 2, 3 against 1,
    // 2, 4 has equal size, but 3 is missing. Two empty lists with equal leader and rules are the
    // same too, so no end of the party is announced.
    bool isSame = _leaderCharId == packet.leaderCharId &&
                  _loot == PartyLoot{packet.distributionType, packet.lootItemRank} &&
                  _members.size() == members.size() && Without(_members, members).empty();
    if (isSame) {
        // Still replaced, since levels, zones and ratios may differ.
        _members = std::move(members);
    } else {
        ChangeMembers(packet, members);
    }
    OnMyPartyStatChange(_members);
}

void PartyManager::ChangeMembers(const SC_PartyNotify& packet, const PartyMembers& members) {
    // Must be worked out while _members is still the old list. From 1, 2, 3 to 1, 3, 4, member 4
    // is added and 2 removed.
    PartyChange change{members, Without(members, _members), Without(_members, members)};
    for (const InstancePartyMember& member : change.removed) {
        std::string_view key = MessageForRemoved(member, packet);
        if (!key.empty()) TellInZone(Localization::Format(key, PlainText(member.name.Value())));
    }
    if (members.empty()) {
        TellInZone(Localization::Get("SystemMessage_Party_Disperse"));
        // Clear raises the event for the removed members itself, so the one at the end must not
        // follow.
        return Clear();
    }
    // This and the next three lines keep the old state for the messages below, and have to come
    // before the new one is stored.
    bool isFirst = _members.empty();
    bool wasLeader = AmILeader();
    bool hasNewLeader = std::exchange(_leaderCharId, packet.leaderCharId) != packet.leaderCharId;
    PartyLoot oldLoot = std::exchange(_loot, {packet.distributionType, packet.lootItemRank});
    _members = members;
    FollowMyLevel();
    RefreshNames(change.removed);
    RefreshNames(change.added);
    // Whoever has joined is no longer waited for, be it by an invitation of the player or by a
    // request.
    for (const InstancePartyMember& member : change.added) {
        EndInvitation(member.charId, eInviteWaiting::Accepted, false);
        RemoveRequest(member.charId);
    }
    // Nobody else can join, or not by the player.
    if (members.size() >= MaxMembers || !AmILeader()) EndInvitations();

    if (packet.reason == ePartyCommandReason::LeaderInventoryFull) {
        Tell("UI_Party_Option_Error_01");
    }
    // With a party that is new to the player, one message replaces those for each member, the
    // leader and the rules, which would all seem changed.
    if (isFirst) {
        TellInZone(Localization::Get(AmILeader() ? "SystemMessage_Party_CreationComplete"
                                                 : "SystemMessage_Party_JoinComplete"));
    } else {
        for (const InstancePartyMember& member : change.added) {
            TellInZone(Localization::Format("SystemMessage_Party_Function_PartyJoin", PlainText(member.name.Value())));
        }
        if (hasNewLeader) ShowNewLeader(wasLeader);
        ShowNewLoot(oldLoot);
    }
    // Raised last, when members, leader and rules are stored, because listeners such as
    // PartyLootPanel read them back from here.
    OnMyPartyMemberChange(change);
}

// Expects _leaderCharId and _members to be the new ones. If the leader isn't in the list the name
// stays empty, and the message about handing over is left out.
void PartyManager::ShowNewLeader(bool wasLeader) const {
    const InstancePartyMember* leader = GetPartyMember(_leaderCharId);
    std::string name = leader ? PlainText(leader->name.Value()) : std::string();
    if (wasLeader && leader) TellInZone(Localization::Format("UI_Party_management_02", name));
    TellInZone(Localization::Format("SystemMessage_Party_Function_LeaderChangeNotice", name));
}

// Compares the stored values, so going from None to Free is announced although both are shown as
// Free.
void PartyManager::ShowNewLoot(const PartyLoot& oldLoot) const {
    if (oldLoot.distributionType != _loot.distributionType) {
        TellInZoneAndChat(
            Localization::Format("UI_Party_Change_options_01", PartyLook::DistributionName(_loot.distributionType)));
    }
    if (oldLoot.itemRank != _loot.itemRank) {
        TellInZoneAndChat(Localization::Format("UI_Party_Change_options_02", PartyLook::LootText(_loot.itemRank)));
    }
}

void PartyManager::FollowMyLevel() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!pc) return;
    // Assigning replaces the subscription to an earlier character. Without a PC the old one is
    // kept.
    _myLevel = pc->CharacterInfo.OnCharacterInfoChangeDel.Subscribe(
        [this](const CharacterInfo& info, eUserActorDirtyFlag flag) {
            // Looked up on each event, as a notify replaces the list and a stored pointer would
            // dangle. The level is changed without raising an event.
            InstancePartyMember* me = Find(info.CharId());
            if (me && BitFlag::Is(flag, eUserActorDirtyFlag::Levelup)) me->level = info.Level();
        });
}

void PartyManager::Process_SC_PartyStatSync(const SC_PartyStatSync& packet) {
    InstancePartyMember* member = Find(packet.partyMemberCharId);
    // A sync for somebody who isn't in the list, such as a member who has just left, is ignored.
    if (!member) return;
    member->hpRatio = packet.hpRatio;
    member->mpRatio = packet.mpRatio;
    member->level = packet.level;
    // Passes this one member alone, whereas a notify passes them all. Listeners must not take the
    // list for the whole party.
    OnMyPartyStatChange({*member});
}

void PartyManager::Process_SC_PartyRandomRollResult(const SC_PartyRandomRollResult& packet) {
    std::string text;
    // Goes by the order of the party, not of the results, and leaves out rolls of those who aren't
    // members. Rolls of 57 and 12 by A and B give "A(57), B(12)".
    for (const InstancePartyMember& member : _members) {
        auto* roll = FindBy(packet.rollResultList, member.charId, &RollResultInfo::charId);
        if (!roll) continue;
        if (!text.empty()) text += ", ";
        text += Format("{0}({1})", PlainText(member.name.Value()), roll->resultValue);
    }
    if (!text.empty()) ChatManager::Instance().AddCustomMessage(eChattingType::Party, text);
}

void PartyManager::Process_SC_PartyOnKick(const SC_PartyKick&) {
    // Resets the state at once. An empty notify without leader or rules that comes afterwards then
    // counts as unchanged, so the end of the party isn't announced as well.
    Clear();
    TellInZone(Localization::Get("SystemMessage_Party_Kick"));
}

}
