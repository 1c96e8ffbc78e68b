/*
 * Looks up a player's account, household, character, zone and body anew from the ids in its place,
 * and passes frames to its connections. The lookups throw when an id leads nowhere, so the
 * questions about its state test the stage before they use them.
 */
#include "demo/server/Player.h"

#include <algorithm>
#include <stdexcept>

#include "demo/server/World.h"

namespace vanta::demo {

AccountRecord& Player::Account() const {
    return world.realm.accounts.At(uId);
}

HouseholdRecord& Player::Household() const {
    return Account().households.At(place.groupId);
}

CharacterRecord* Player::FindCharacter(int64_t charId) const {
    for (CharacterRecord& character : Household().characters) {
        if (character.info.charProfile.charId == charId) return &character;
    }
    return nullptr;
}

CharacterRecord& Player::Hero() const {
    if (CharacterRecord* hero = FindCharacter(place.charId)) return *hero;
    throw std::logic_error("the player has selected no character");
}

Zone& Player::CurrentZone() const {
    return world.zones.At(place.zoneId, place.instance);
}

Actor& Player::Body() const {
    return CurrentZone().actors.at(place.zId);
}

bool Player::SharesZone(const Player& other) const {
    return place.zoneId == other.place.zoneId && place.instance == other.place.instance;
}

// While it leaves, two places can count: the zone in which it still stands, and the one that its
// character's record already names. Between two zones, with the stage at Lobby, the record alone
// decides.
bool Player::Visits(int32_t zoneId, int64_t instance) const {
    if (IsAt(Stage::Zone) && place.zoneId == zoneId && place.instance == instance) return true;
    if (!place.isLeaving || !IsInGame()) return false;
    const CharacterRecord& hero = Hero();
    return hero.info.lastZoneId == zoneId && hero.instance == instance;
}

// The record's instance goes first during a journey. On the way from instance 3 of a zone to
// instance 5 of the same one, this gives 5.
std::optional<int64_t> Player::FindVisit(int32_t zoneId) const {
    if (!IsInGame()) return std::nullopt;
    int64_t instance = place.isLeaving ? Hero().instance : place.instance;
    return Visits(zoneId, instance) ? std::optional(instance) : std::nullopt;
}

bool Player::IsInGame() const {
    bool isTravelling = IsAt(Stage::Lobby) && place.isLeaving;
    return (IsAt(Stage::Zone) || isTravelling) && FindCharacter(place.charId);
}

// The order matters: outside a zone Body would throw.
bool Player::IsPlaying() const {
    return IsAt(Stage::Zone) && !place.isLeaving && !Body().isHidden;
}

bool Player::IsConnected(eClientSessionType server) const {
    return std::ranges::any_of(world.sessions, [this, server](const auto& session) {
        return session->player == this && session->server == server;
    });
}

void Player::SendBytes(std::string_view frame, eClientSessionType server) const {
    for (const auto& session : world.sessions) {
        if (session->player == this && session->server == server) session->SendBytes(frame);
    }
}

}
