/*
 * Runs the fight against a boss as a cycle of phases: none, gathering, fight, return and none
 * again. Step moves it on when the time in _end is up, the boss is beaten or the guests are gone.
 * Announce starts or shifts the gathering, Admit lets players in during it, and Tell repeats the
 * current phase to a client.
 */
#include "demo/server/Subjugation.h"

#include "client/data/loaders/dungeon/LoaderPunitiveData.h"
#include "client/protocol/Punitive.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"

namespace vanta::demo {
namespace {

// From the server's start to the first call, and from a fight to the next one.
constexpr TimeSpan FirstPeace(2 * TimeSpan::TicksPerMinute);
constexpr TimeSpan Peace(15 * TimeSpan::TicksPerMinute);
// So that clients have time for all their alerts.
constexpr double SecondsToGather = 240;
// How long the guests still have after the outcome.
constexpr TimeSpan ReturnTime(15 * TimeSpan::TicksPerSecond);

const Tick stepSubjugation([](World& world) { world.subjugation.Step(); });

}

void Subjugation::Announce(double seconds, double fightSeconds) {
    // Relies on the order of the enum: fight and return come after gathering.
    if (_phase > Phase::Gathering) return;
    // The row is chosen and the zone opened only once per cycle. A second call during the
    // gathering just sets new times and tells the players again.
    if (_phase == Phase::None) {
        _data = Tables::Get<LoaderPunitiveData>().GetPunitiveDataList().at(0);
        _zone.Open(_data->PunitiveZone, _data->TargetId);
        _phase = Phase::Gathering;
    }
    _end = _world.now + TimeSpan::FromSeconds(seconds);
    _fightTime = TimeSpan::FromSeconds(fightSeconds);
    for (const auto& [uId, player] : _world.players) {
        if (player.IsInGame()) Call(player);
    }
}

void Subjugation::Tell(const Player& player) const {
    // Those who are not guests hear only of the gathering, which they can still join.
    bool isGuest = _zone.Has(player);
    if (_phase == Phase::Gathering) {
        Call(player);
        if (isGuest) player.Send(SC_PunitiveZoneEnter{Result::Success, _data->Id, _data->DoorTriggerID});
    }
    if (!isGuest) return;
    if (_phase == Phase::Fight) player.Send(SC_PunitiveStartNotify{_data->Id, _end});
    if (_phase == Phase::Return) player.Send(SC_PunitiveResultNotify{_isSuccess, _data->Id, _end});
}

void Subjugation::Admit(Player& player, int32_t id) const {
    // The phase is checked first, since there is no row in _data before the first announcement.
    if (_phase != Phase::Gathering || id != _data->Id) throw Refusal(Result::CanNotPlayPunitiveTime);
    // The way is found before anything is sent, so a refusal from there leaves the client without
    // a false success.
    Destination destination = _zone.FindWay(player, player.Hero().info.charProfile.maxLevel);
    player.Send(SC_PunitiveZoneEnter{Result::Success, id, _data->DoorTriggerID});
    SendToZone(player, destination);
}

void Subjugation::Step() {
    _zone.Step();
    DateTime now = _world.now;
    if (_phase == Phase::None) {
        // While events are off, the next call is pushed ahead at each step. Once they are on, the
        // first one comes two minutes later.
        if (!_world.conditions.holdsEvents || _next == DateTime()) _next = now + FirstPeace;
        if (now >= _next) Announce(SecondsToGather);
        return;
    }
    if (_phase == Phase::Gathering) _zone.KeepPeace();
    // Victory is checked before the empty zone and the clock, so a boss beaten in the last moment
    // still counts.
    if (_phase == Phase::Fight && _zone.IsWon()) return Decide(true);
    // A gathering may wait without guests. If nobody has come when the fight begins, the next step
    // ends it here.
    if (_phase > Phase::Gathering && _zone.Guests().empty()) return End();
    if (now < _end) return;
    if (_phase == Phase::Gathering) return Begin();
    _phase == Phase::Fight ? Decide(false) : End();
}

void Subjugation::Call(const Player& player) const {
    if (!player.Hero().tutorial) player.Send(SC_PunitiveNotify{_data->Id, _end});
}

void Subjugation::Begin() {
    _phase = Phase::Fight;
    // Must be set before the guests are told, as Tell sends this time.
    _end = _world.now + _fightTime;
    for (const Player* guest : _zone.Guests()) Tell(*guest);
}

void Subjugation::Decide(bool isSuccess) {
    _phase = Phase::Return;
    _end = _world.now + ReturnTime;
    _isSuccess = isSuccess;
    if (isSuccess) _zone.Reward();
    for (const Player* guest : _zone.Guests()) Tell(*guest);
}

void Subjugation::End() {
    // Close comes after this, while the zone still knows its guests.
    for (const Player* guest : _zone.Guests()) guest->Send(SC_PunitiveEndNotify());
    _zone.Close();
    _phase = Phase::None;
    _next = _world.now + Peace;
}

}
