// The events and both kinds of attendance.

#include "demo/server/Events.h"

#include "client/data/VantaConst.h"
#include "demo/server/Requests.h"

namespace vanta::demo {
namespace {

// Lets players see their events and claim what these give. Each claim or purchase makes one Events
// object, has it do the work and passes it on to Answer, which sends the reply and then lets the
// same object tell what has changed. The work has to come first: if it throws, Answer is not
// reached and the player gets no success, but the refusal in the packet named in the table.
SC_UserEventList TellEvents(Player& player, const CS_UserEventList&) {
    return {Events(player).List()};
}

// First the reply, then what has come of it.
template <Packet Reply>
void Answer(Player& player, Events& events, const Reply& reply) {
    player.Send(reply);
    events.Tell();
}

void ClaimStep(Player& player, const CS_GetBattlePassReward& request) {
    Events events(player);
    events.ClaimStep(request.eventId, request.clearCount, request.isPremiumReward);
    Answer(player, events, SC_GetBattlePassReward{Result::Success});
}

void BuySteps(Player& player, const CS_BuyBattlePassStep& request) {
    Events events(player);
    events.BuySteps(request.eventId, request.targetStep);
    Answer(player, events, SC_BuyBattlePassStep{Result::Success});
}

void ClaimAttendance(Player& player, const CS_AttendReceiveReward& request) {
    Events events(player);
    // The reward is part of the reply, so the claim has to be made before the packet can be built.
    int32_t reward = events.ClaimAttendance(request.eventId, request.attendId);
    // The kind in the reply depends on the id alone: ATTEND_SYSTEM_ID gives System, any other id
    // Event.
    bool isEvent = request.eventId != VantaConst::ATTEND_SYSTEM_ID;
    Answer(player, events,
           SC_AttendReceiveReward{Result::Success, reward, isEvent ? eAttendType::Event : eAttendType::System});
}

void ClaimAllAttendance(Player& player, const CS_AttendReceiveAllSystemReward&) {
    Events events(player);
    OrderedMap<int32_t, int32_t> taken = events.ClaimAllAttendance();
    Answer(player, events, SC_AttendReceiveAllSystemReward{Result::Success, std::move(taken)});
}

void ClaimTime(Player& player, const CS_GetLoginKeepReward& request) {
    Events events(player);
    // With isAll the client's countTime is ignored and 0 is passed in its place: a request with
    // isAll and countTime 30 claims with 0.
    events.ClaimTime(request.eventId, request.isAll ? 0 : request.countTime);
    Answer(player, events, SC_GetLoginKeepReward{Result::Success});
}

void ClaimDailyMission(Player& player, const CS_GetDailyMissionReward& request) {
    Events events(player);
    // Only the premium claim uses the step; the other goes by the event alone, so a step sent with
    // it has no effect.
    request.isPremiumReward ? events.ClaimDay(request.eventId, request.step)
                            : events.ClaimDailyMission(request.eventId);
    Answer(player, events, SC_GetDailyMissionReward{Result::Success});
}

void ClaimMission(Player& player, const CS_GetEventMissionReward& request) {
    Events events(player);
    events.ClaimMission(request.eventId);
    Answer(player, events, SC_GetEventMissionReward{Result::Success});
}

void Exchange(Player& player, const CS_GetEventExchangeReward& request) {
    Events events(player);
    events.Exchange(request.eventId, request.eventDataId, request.exchangeCount);
    Answer(player, events, SC_GetEventExchangeReward{Result::Success});
}

const Requests eventRequests = {
    {Stage::Zone, TellEvents},
    {Stage::Zone, ClaimStep, RefusedBy<SC_GetBattlePassReward>()},
    {Stage::Zone, BuySteps, RefusedBy<SC_BuyBattlePassStep>()},
    {Stage::Zone, ClaimAttendance, RefusedBy<SC_AttendReceiveReward>()},
    {Stage::Zone, ClaimAllAttendance, RefusedBy<SC_AttendReceiveAllSystemReward>()},
    {Stage::Zone, ClaimTime, RefusedBy<SC_GetLoginKeepReward>()},
    {Stage::Zone, ClaimDailyMission, RefusedBy<SC_GetDailyMissionReward>()},
    {Stage::Zone, ClaimMission, RefusedBy<SC_GetEventMissionReward>()},
    {Stage::Zone, Exchange, RefusedBy<SC_GetEventExchangeReward>()},
};

}
}
