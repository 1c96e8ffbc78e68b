/*
 * Decides who gets a drop and hands it over. TakeDrop gives it straight to the finder unless the
 * rules of the finder's party share it; then ShareOut gathers the members who are near, keeps
 * those with room, lets ChooseReceiver pick one and passes the item to Give. Only after Give has
 * succeeded does the party change: its last receiver and, if the leader had no room, its
 * distribution. A failure leaves both as they were.
 */
#include "demo/server/Loot.h"

#include <algorithm>
#include <iterator>
#include <vector>

#include "client/data/loaders/item/LoaderItemData.h"
#include "demo/server/Deeds.h"
#include "demo/server/Drops.h"
#include "demo/server/Goods.h"
#include "demo/server/Tables.h"
#include "demo/server/World.h"

namespace vanta::demo {
namespace {

using Result = ePacketCommonResult;
using Players = std::vector<Player*>;

constexpr int32_t HighestRoll = 100;

Result Give(Player& player, const ItemData& item, int64_t count) {
    Result result = Goods(player, {eItemFromType::Drop}).GiveAll({{.itemId = item.ItemId, .count = count}});
    // The deed counts for whoever receives the item, which need not be the finder, and only once
    // it has been given.
    if (result == Result::Success && !player.IsScripted()) Deeds(player).PickUp(item, count);
    return result;
}

bool IsAmong(const Players& players, const Player* player) {
    return std::ranges::count(players, player) > 0;
}

// Whoever comes after the last receiver; those who are not ready now are passed over.
Player* NextInTurn(const Party& party, const Players& ready) {
    Players order;
    std::ranges::transform(party.members, std::back_inserter(order), &Party::Member::player);
    auto last = std::ranges::find(order, party.lastReceiver, &Player::uId);
    // Puts the member after the last receiver first: with A, B, C and B as the last, the order
    // becomes C, A, B, so B gets it again only if neither C nor A is ready. If the last receiver
    // is not among the members, the order stays as it is.
    if (last != order.end()) std::ranges::rotate(order, last + 1);
    return *std::ranges::find_if(order, [&](const Player* player) { return IsAmong(ready, player); });
}

// The highest roll wins.
Player* Roll(const Party& party, const Players& ready) {
    SC_PartyRandomRollResult news;
    for (const Player* player : ready) {
        news.rollResultList.push_back({player->place.charId, player->world.dice.Below(HighestRoll) + 1});
    }
    party.Send(news);
    // On a tie the one who comes first in the list wins, since max_element returns the first of
    // equals.
    return party.Find(std::ranges::max_element(news.rollResultList, {}, &RollResultInfo::resultValue)->charId);
}

// Whom the rules name among those who are near and have room; else the finder.
Player* ChooseReceiver(const Party& party, Player& finder, const Players& ready) {
    // The finder still has to try, so that Give returns the reason why it fails. This also keeps
    // an empty list away from NextInTurn and Roll, which dereference what they find in it.
    if (ready.empty()) return &finder;
    switch (party.rules.distribution) {
        case ePartyDistributionType::InTurn:
            return NextInTurn(party, ready);
        case ePartyDistributionType::Random:
            return Roll(party, ready);
        case ePartyDistributionType::Leader:
            return IsAmong(ready, party.leader) ? party.leader : &finder;
        default:
            return &finder;
    }
}

// The receiver learns it from the bag.
void TellOthers(const Party& party, const Player& receiver, const ItemData& item, int64_t count) {
    for (const Party::Member& member : party.members) {
        if (member.player == &receiver) continue;
        member.player->Send(SC_PartyNotify{.reason = ePartyCommandReason::PickupItem,
                                           .characterName = receiver.Hero().info.charProfile.name,
                                           .itemId = item.ItemId,
                                           .itemCount = count});
    }
}

Result ShareOut(Party& party, Player& finder, const ItemData& item, int64_t count) {
    Players near = finder.world.parties.Near(finder);
    Players ready = near;
    std::erase_if(ready, [&](Player* player) {
        return Goods(*player).CheckRoom({{.itemId = item.ItemId, .count = count}}) != Result::Success;
    });
    Player& receiver = *ChooseReceiver(party, finder, ready);
    Result result = Give(receiver, item, count);
    if (result != Result::Success) return result;
    // Near but not ready means that the leader has no room. A leader who is merely far away leaves
    // the rules unchanged.
    bool isLeaderFull = IsAmong(near, party.leader) && !IsAmong(ready, party.leader);
    if (party.rules.distribution == ePartyDistributionType::Leader && isLeaderFull) {
        party.rules.distribution = ePartyDistributionType::Free;
        finder.world.parties.Tell(party, ePartyCommandReason::LeaderInventoryFull);
    }
    party.lastReceiver = receiver.uId;
    TellOthers(party, receiver, item, count);
    return result;
}

}

ePacketCommonResult TakeDrop(Player& finder, const Drop& drop) {
    const ItemData& item = *Tables::Get<LoaderItemData>().GetItemData(drop.itemId);
    // A drop that belongs to no party is not shared, even if the finder is in one.
    Party* party = drop.ownerPartyId == 0 ? nullptr : finder.world.parties.Of(finder);
    bool isShared = party && item.ItemRank >= party->rules.itemRank && item.ItemCategory != eItemCategory::Currency;
    return isShared ? ShareOut(*party, finder, item, drop.count) : Give(finder, item, drop.count);
}

}
