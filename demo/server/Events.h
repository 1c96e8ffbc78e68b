#pragma once

#include <cstdint>
#include <initializer_list>
#include <set>
#include <utility>
#include <vector>

#include "client/data/records/Event.h"
#include "client/protocol/UserEvent.h"
#include "client/protocol/enums/Goods.h"
#include "demo/server/Deed.h"
#include "demo/server/Player.h"

namespace vanta::demo {

// The only code that changes how far a character is in events, and in the attendance that never ends. A day begins at
// five in the morning: then the character attends, is paid anew for its time in the game, and comes to the next daily
// missions if it has finished the last ones. UserEventPacket says what is kept of each type.
class Events {
public:
    // Of a character whose player is away, and is not told.
    Events(World& world, HouseholdRecord& household, CharacterRecord& character)
        : _world(world), _household(household), _character(character) {}
    // Of the one that the player plays.
    explicit Events(Player& player) : Events(player.world, player.Household(), player.Hero()) { _player = &player; }

    // All that run, as they are now.
    std::vector<UserEventPacket> List();
    // The same, without the time that has passed since the last step.
    std::vector<UserEventPacket> AllRunning() const;
    // What comes with time. Call it at least every other minute of play.
    void Step();
    // Several names for one deed.
    void Count(std::initializer_list<Deed> deeds, int64_t count = 1);
    // By event or mission. It is kept from now on, and its place does not change.
    UserEventPacket& Find(UserEventType type, int32_t id);

    // What the player asks for. They throw a Refusal.
    void ClaimStep(int32_t eventId, int32_t step, bool isPremium);
    // Pays for all up to that one.
    void BuySteps(int32_t eventId, int32_t lastStep);
    // Event 0 is the attendance that never ends. Returns what has been taken, as a RewardConfirmId.
    int32_t ClaimAttendance(int32_t eventId, int32_t attendId);
    // The same for each attendId.
    OrderedMap<int32_t, int32_t> ClaimAllAttendance();
    // With 0 minutes, all that wait.
    void ClaimTime(int32_t eventId, int32_t minutes);
    void ClaimDay(int32_t eventId, int32_t day);
    void ClaimDailyMission(int32_t missionId);
    void ClaimMission(int32_t missionId);
    void Exchange(int32_t eventId, int32_t offerId, int32_t count);
    // Of all that has changed. The client does not ask after a reward.
    void Tell();

private:
    using Key = std::pair<UserEventType, int32_t>;
    // Asks for deeds of this type with `which`, or with anything if that is 0.
    struct Mission {
        Key key;
        eSubType type{};
        int32_t which = 0;
        int32_t goal = 0;
    };

    // Throws a Refusal if it does not run.
    const EventHubPageInfo& Running(int32_t eventId) const;
    // The product that opens the second row of a pass has been bought.
    bool HasTicket(const EventHubPageInfo& event) const;
    // Nothing is kept for it yet if the character has done nothing.
    UserEventPacket Read(Key key) const;
    // Those that the character can work on.
    std::vector<Mission> MissionsOf(const EventHubPageInfo& event) const;
    void Advance(UserEventPacket& mission, int32_t goal, int64_t count);
    void AdvancePass(UserEventPacket& pass, UserEventPacket& mission, int64_t count);

    void PassTime();
    void BeginDay(const EventHubPageInfo& event, UserEventPacket& progress);
    void Attend(eAttendType type, UserEventPacket& attendance);
    void CountTime(UserEventPacket& time);
    void Pay(const std::vector<int32_t>& rewardConfirmIds, eItemFromType origin);
    void Note(const UserEventPacket& changed) { _changed.insert({changed.eventType, changed.eventId}); }

    World& _world;
    HouseholdRecord& _household;
    CharacterRecord& _character;
    Player* _player = nullptr;
    std::set<Key> _changed;
};

}
