#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

#include "client/protocol/Battle.h"
#include "client/protocol/Item.h"
#include "client/protocol/enums/Packet.h"
#include "client/protocol/enums/Zone.h"
#include "client/wire/PacketData.h"
#include "demo/server/Chat.h"
#include "demo/server/Records.h"
#include "demo/server/Sight.h"

namespace vanta::demo {

class World;
class Zone;
struct Actor;

// How far a player has come. SignedIn also covers what follows it.
enum class Stage {
    SignedOut,
    // The account's deletion has been requested, and can be cancelled or confirmed.
    Leaving,
    SignedIn,
    // A server group has been chosen, and no zone is entered.
    Lobby,
    Zone,
    // In a zone, or between two of them: for what a client would take for empty if it were refused.
    Game,
};

// Someone who has signed in. A lost connection changes nothing about it for some minutes, so that the client can
// resume. Records are looked up at each use: no reference into them outlives a request.
class Player {
public:
    // What a request changes about the player, apart from the records.
    struct Place {
        Stage stage = Stage::SignedOut;
        // 0 for none.
        int32_t groupId = 0;
        // The character that is being played, or was selected for it.
        int64_t charId = 0;
        // Where that character stands, and its id there.
        int32_t zoneId = 0;
        // Of the zone, if there are many of its kind.
        int64_t instance = 0;
        int32_t zId = 0;
        // It is to enter another zone, and is kept there already. It stays so until it arrives.
        bool isLeaving = false;
        // The server group for which the player is queueing, or 0, and the position there.
        int32_t awaitedGroupId = 0;
        int32_t queueLength = 0;
        // A success of which all are to be told, once its client has shown it.
        std::optional<ItemPacket> forged;
    };

    // While its character is in a dungeon.
    struct DungeonVisit {
        // The character's id there. With another one it is another visit.
        int32_t zId = 0;
        // Up to when the time there has been counted.
        DateTime counted;
        // When its client last learned how much is left. Without one it is told at once.
        std::optional<DateTime> told;
        // When it is sent out, if that is settled.
        std::optional<DateTime> end;
    };

    // The last shop of which its client has asked what the player has bought there.
    struct ShopVisit {
        int32_t shopId = 0;
        // When it last learned that.
        DateTime told;
    };

    Player(World& world, int64_t uId) : world(world), uId(uId) {}

    World& world;
    // The account's id, which is the publisher's id of the player.
    const int64_t uId;
    // Of the last sign-in: a client that resumes must present it.
    int64_t visitorKey = 0;
    DateTime signInTime;
    // When there last was a connection.
    DateTime lastSeen;
    Place place;
    // What all are told of its items does not name it.
    bool hidesName = false;
    Sight sight;
    // What its client shows.
    eWeatherType toldWeather{};
    SC_DeadInfo lastDeath;
    int64_t toldExp = 0;
    // When the rewards of quests for which its bag had no room are tried again.
    DateTime nextReward;
    // Up to when the time that it spends in its zone has been counted.
    DateTime countedTime;
    std::optional<DungeonVisit> dungeonVisit;
    std::optional<ShopVisit> shopVisit;
    Talk talk;
    // Only of scripted players: when they next ask somebody to join them, or to be their friend; of the rival, when he
    // mocks somebody again.
    DateTime nextOffer;
    // The character of which its friends know that it is online, or 0.
    int64_t toldOnline = 0;

    bool IsAt(Stage stage) const {
        if (stage == Stage::Game) return IsInGame();
        return stage == Stage::SignedIn ? place.stage >= Stage::SignedIn : place.stage == stage;
    }

    // With the character that is being played: in a zone, or between two of them.
    bool IsInGame() const;

    AccountRecord& Account() const;
    // On the player's server group.
    HouseholdRecord& Household() const;
    CharacterRecord* FindCharacter(int64_t charId) const;
    // The one that is being played; throws if there is none.
    CharacterRecord& Hero() const;
    // Where it stands, and the character as all see it; they throw if it is in no zone.
    Zone& CurrentZone() const;
    Actor& Body() const;
    bool SharesZone(const Player& other) const;
    // It is there, or on its way.
    bool Visits(int32_t zoneId, int64_t instance) const;
    // The instance of that zone in which it is, or to which it is on its way.
    std::optional<int64_t> FindVisit(int32_t zoneId) const;

    // Its client is ready, and does not leave the zone.
    bool IsPlaying() const;

    bool IsConnected(eClientSessionType server = eClientSessionType::game) const;
    // The server itself plays for them. They are as other players, but have no client.
    bool IsScripted() const { return uId < 0; }
    bool IsPlayed() const { return IsScripted() || IsConnected(); }
    // To the player's client, if it is connected.
    template <Packet T>
    void Send(const T& packet, eClientSessionType server = eClientSessionType::game) const {
        PacketData frame;
        frame.Serialize(packet);
        SendBytes(frame.GetBuffers(), server);
    }

private:
    void SendBytes(std::string_view frame, eClientSessionType server) const;
};

}
