/*
 * Keeps one walk going through a routine that sends the move command, waits half a second and asks
 * the order's checker how things stand. Each way out of a walk that still counts leads through
 * End, which takes the message off the screen and tells the callback.
 */
#include "client/player/AreaWalk.h"

#include <algorithm>
#include <utility>

#include "client/core/Waiters.h"
#include "client/player/ZonePlayer.h"
#include "client/player/navigation/PathfindManager.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

// With a blow, say, or with what it picks up. Then the command to walk may be refused or dropped.
bool IsBusy(const ZonePlayer& player) {
    using enum ZonePlayer::eState;
    // This relies on the order of eState: whatever comes after Move counts as busy, be it the
    // current state or the next.
    return !player.CanMove() || player.cmdNext().HasCommand() ||
           std::max(player.currentState(), player.nextState()) > Move;
}

}

void AreaWalk::Start(Order order) {
    Stop();
    if (!_player.PC()) {
        if (order.endCallback) order.endCallback(false);
        return;
    }
    if (_player.IsTouchMoving()) _player.StopTouchMove(true);
    if (!order.msg.empty()) UIManager::Instance().SetAODMessage(order.msg);
    _isWalking = true;
    _endCallback = std::move(order.endCallback);
    // The callback has been taken out of the order by now, since End calls it from the member. The
    // number tells this walk from later ones.
    _player.StartRoutine(_coWalk, Walk(std::move(order), ++_number));
}

Routine AreaWalk::Walk(Order order, int number) {
    constexpr float CheckInterval = 0.5f;
    std::optional<Vector3> lastDest;
    bool hasBegun = false;
    while (_player.PC()) {
        // Looked at before the step, because it is this command that may get lost.
        bool isBusy = IsBusy(_player);
        Step(order, lastDest);
        co_await Waiters::Seconds(CheckInterval);
        int result = _player.PC() ? order.onChecker() : 1;
        // The checker itself may stop the walk or start another. Then this routine must leave
        // without End, which would end the new walk.
        if (number != _number || !_isWalking) co_return;
        hasBegun = hasBegun || result == 0;
        bool isToBegin = isBusy && !hasBegun;
        // A 1 is forgiven while the character was busy and the checker has never said 0; the next
        // round tries again. After the first 0, a 1 ends the walk.
        if (result > 1 || (result == 1 && !isToBegin)) co_return End(result > 1);
    }
    End(false);
}

void AreaWalk::Step(const Order& order, std::optional<Vector3>& lastDest) {
    Vector3 dest = order.dest();
    // An empty lastDest differs from every place, so the first step sends the command in any case.
    if (_player.PC()->Loco.IsStop() || dest != lastDest) {
        lastDest = dest;
        _player.CommandMove(eMoveMethod::AutoLong, dest, order.targetId);
    }
    if (order.showRemainDistance) ShowRest(order, dest);
}

void AreaWalk::ShowRest(const Order& order, Vector3 dest) const {
    const Locomotion& loco = _player.PC()->Loco;
    NNInfo start = loco.NNPosition();
    NNInfo end = loco.MakeNNInfo(ToVector2(dest));
    if (!start.HasNode() || !end.HasNode()) return;
    float length = PathfindManager::Instance().CalculatePathLength(start, end, loco.AuthBit());
    // A negative length leaves the text on the screen as it was.
    if (length >= 0) UIManager::Instance().SetAODMessage(order.msg + Format("( {0:N0}m )", length));
}

void AreaWalk::End(bool hasArrived) {
    // Only the first call for a walk gets past this, so its callback runs once at most.
    if (!std::exchange(_isWalking, false)) return;
    _coWalk.Stop();
    UIManager::Instance().DisableAOD();
    // It may order the next walk.
    if (auto endCallback = std::exchange(_endCallback, nullptr)) endCallback(hasArrived);
}

}
