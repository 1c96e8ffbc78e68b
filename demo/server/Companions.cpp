// What scripted players do with others: they answer invitations and requests for friendship, now and then make their
// own, and go along with the party that they have joined.

#include <algorithm>

#include "demo/server/Characters.h"
#include "demo/server/Friends.h"
#include "demo/server/Goods.h"
#include "demo/server/GuildHalls.h"
#include "demo/server/Health.h"
#include "demo/server/ItemUse.h"
#include "demo/server/Requests.h"
#include "demo/server/Rival.h"
#include "demo/server/ScriptedPlayers.h"
#include "demo/server/Travel.h"
#include "engine/base/Lists.h"

namespace vanta::demo {
namespace {

// They decline whatever they are asked, and ask for nothing.
bool IsLoner(const Player& player) {
    return player.uId == Alaric || player.uId == Garrick;
}

// In seconds.
constexpr double ThinkingTime = 2;
constexpr double CorpseTime = 5;
constexpr double OfferTime = 900;

// In units. They stand so far from whom they follow, and set out when it is farther away.
constexpr float Distance = 2.5f;
constexpr float LongestLag = 4;
constexpr float LongestChase = 25;
// Whom an offer is made to.
constexpr float NearBy = 20;
// Between the sides at which they stand, in degrees.
constexpr float SideAngle = 35;

constexpr int64_t PotionSupply = 10;

bool IsDue(const Player& player, DateTime asked) {
    return player.world.now >= asked + TimeSpan::FromSeconds(ThinkingTime);
}

void AnswerInvitation(Player& player) {
    Parties& parties = player.world.parties;
    auto* invitation = FindBy(parties.Invitations(), &player, &PartyInvitation::invited);
    if (!invitation || !IsDue(player, invitation->start)) return;
    parties.Answer(player, invitation->request.requesterCharId,
                   IsLoner(player) ? ePartyResponseType::Reject : ePartyResponseType::Accept);
}

void AnswerRequests(Player& player) {
    using enum eFriendReserveType;
    bool isAnyDue = std::ranges::any_of(player.Hero().friends, [&player](const auto& entry) {
        return entry.second.relation == Accept && IsDue(player, entry.second.regDate);
    });
    if (!isAnyDue) return;
    Friends friends(player);
    if (IsLoner(player)) return friends.RemoveAll(Accept);
    try {
        friends.AcceptAll();
    } catch (const Refusal&) {
        // One of the two has no room for more friends.
        friends.RemoveAll(Accept);
    }
}

// A player nearby who seems to have time, or null.
Player* FindLonelyPlayer(const Player& player) {
    World& world = player.world;
    for (auto& [uId, other] : world.players) {
        bool isThere = !other.IsScripted() && other.IsPlaying() && other.SharesZone(player);
        if (!isThere || other.Hero().tutorial || HasBlocked(other.Hero(), player.place.charId)) continue;
        const Actor& body = other.Body();
        bool hasTime = !body.IsDead() && !body.IsFighting(world.now) && !world.parties.Of(other);
        if (hasTime && (body.position - player.Body().position).Length() < NearBy) return &other;
    }
    return nullptr;
}

void AskForFriendship(Player& player, const Player& other) {
    try {
        Friends(player).Ask(other.Hero().info.charProfile.name);
    } catch (const Refusal&) {
        // One of the two has no room for more requests.
    }
}

// Some are looking for a party, the others for friends.
void MakeOffer(Player& player) {
    World& world = player.world;
    if (!world.conditions.makesOffers || IsLoner(player) || world.now < player.nextOffer) return;
    bool isFirst = player.nextOffer == DateTime();
    // One after the other, at first.
    player.nextOffer = world.now + TimeSpan::FromSeconds(isFirst ? OfferTime / 4 * -player.uId : OfferTime);
    const Player* other = isFirst ? nullptr : FindLonelyPlayer(player);
    if (!other) return;
    if (player.uId % 2 != 0) {
        world.parties.Invite(player, other->place.charId);
    } else if (!player.Hero().friends.Has(other->place.charId)) {
        AskForFriendship(player, *other);
    }
}

// Whom scripted members go along with: the leader, or else another one who is there. Null if nobody is.
Player* FindGuide(const Party& party) {
    auto isThere = [](const Player* player) { return !player->IsScripted() && player->IsPlaying(); };
    if (isThere(party.leader)) return party.leader;
    auto other = std::ranges::find_if(party.members, isThere, &Party::Member::player);
    return other == party.members.end() ? nullptr : other->player;
}

Vector2 PlaceBeside(const Player& guide, const Player& player) {
    const Actor& body = guide.Body();
    // Each has a side of its own behind the guide.
    float side = static_cast<float>(player.uId + 3) * SideAngle;
    Vector2 place = body.position - DirectionOf(body.angle + side) * Distance;
    return guide.CurrentZone().FindGroundBeside(body.position, place);
}

void Follow(Player& player, const Player& guide) {
    // A guild's hall is for its members alone.
    if (IsHall(guide.place.zoneId)) return;
    Actor& body = player.Body();
    Vector2 ahead = guide.Body().position;
    bool isLeftBehind = !player.SharesZone(guide) || (ahead - body.position).Length() > Sight::LossRange;
    if (isLeftBehind) {
        KeepBuffs(player);
        EnterZone(player, {guide.place.zoneId, PlaceBeside(guide, player), guide.place.instance}).isHidden = false;
        return;
    }
    Vector2 end = body.path.empty() ? body.position : body.path.back();
    if (body.skill || IsKeptFrom(body, eBuffConfig::Move) || (ahead - end).Length() < LongestLag) return;
    player.CurrentZone().Walk(body, PlaceBeside(guide, player));
}

// What all are to fight, what the guide strikes, or what is after one of them. 0 for nothing.
int32_t FindPrey(const Party& party, const Player& guide, const Actor& body) {
    const std::map<int32_t, Actor>& actors = guide.CurrentZone().actors;
    auto canHunt = [&](const Actor& other) {
        return IsPrey(guide.CurrentZone(), body, other) &&
               (other.position - guide.Body().position).Length() < LongestChase;
    };
    auto isPrey = [&](int32_t zId) {
        auto found = actors.find(zId);
        return found != actors.end() && canHunt(found->second);
    };
    if (party.target && isPrey(party.target->zId)) return party.target->zId;
    const std::optional<SkillUse>& blow = guide.Body().skill;
    if (blow && isPrey(blow->targetZid)) return blow->targetZid;
    if (body.hunt && isPrey(body.hunt->preyZid)) return body.hunt->preyZid;
    for (const auto& [zId, actor] : actors) {
        if (!actor.hunt || actor.hunt->preyZid == 0 || !canHunt(actor)) continue;
        auto isAfter = [&](const Party::Member& member) { return member.player->place.zId == actor.hunt->preyZid; };
        if (std::ranges::any_of(party.members, isAfter)) return zId;
    }
    return 0;
}

// False if there is no fight.
bool Fight(Player& player, const Party& party, const Player& guide) {
    Actor& body = player.Body();
    int32_t prey = player.SharesZone(guide) ? FindPrey(party, guide, body) : 0;
    if (!body.hunt) body.hunt.emplace();
    body.hunt->preyZid = prey;
    if (Pursue(player.CurrentZone(), body)) return true;
    body.hunt.reset();
    return false;
}

void Drink(Player& player) {
    const Actor& body = player.Body();
    if (body.HP > body.maxHP / 2 || IsKeptFrom(body, eBuffConfig::ItemUse)) return;
    const std::vector<ItemPacket>& items = player.Hero().items;
    auto* potion = FindBy(items, HealingPotion, &ItemPacket::itemId);
    if (!potion) return Goods(player).Give(HealingPotion, PotionSupply);
    UseItem(player, {.serial = potion->serial, .count = 1});
}

void GoAlong(Player& player, Party& party) {
    World& world = player.world;
    Actor& body = player.Body();
    // When the party is over, it waits as it did at first.
    player.nextOffer = DateTime();
    if (body.IsDead()) {
        if (world.now >= body.deathTime + TimeSpan::FromSeconds(CorpseTime)) Revive(player.CurrentZone(), body);
        return;
    }
    Player* guide = FindGuide(party);
    if (!guide) return;
    bool hasJustJoined = body.stroll.has_value();
    if (hasJustJoined) {
        body.stroll.reset();
        player.talk.nextRemark = world.now + TimeSpan::FromSeconds(ThinkingTime);
        if (party.leader == &player) {
            party.leader = guide;
            world.parties.Tell(party, ePartyCommandReason::ByLeader);
        }
    }
    Drink(player);
    if (!Fight(player, party, *guide)) Follow(player, *guide);
}

// Nobody else is left for whom it would go along.
bool IsAmongScripted(const Party& party) {
    return std::ranges::all_of(party.members, [](const Party::Member& member) { return member.player->IsScripted(); });
}

void BeWithOthers(Player& player) {
    Parties& parties = player.world.parties;
    AnswerInvitation(player);
    AnswerRequests(player);
    Party* party = parties.Of(player);
    if (party && IsAmongScripted(*party)) {
        parties.Remove(player, ePartyCommandReason::ByMember);
        party = nullptr;
    }
    if (party) return GoAlong(player, *party);
    if (player.uId == Garrick) return LiveAlone(player);
    if (!player.Body().stroll || player.Body().IsDead()) GoHome(player);
    MakeOffer(player);
}

const Tick beWithOthers([](World& world) {
    for (auto& [uId, player] : world.players) {
        if (player.IsScripted() && player.IsPlaying()) BeWithOthers(player);
    }
});

}
}
