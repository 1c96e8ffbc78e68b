// The steps of the player's own character.

#include "client/protocol/Movement.h"

#include "demo/server/Requests.h"

namespace vanta::demo {
namespace {

// The client announces its way a fraction of a second ahead.
constexpr float LongestStep = 10;

// The client moves its character at once, and reports it. Accepted steps need no reply.
void Move(Player& player, const CS_UserMove& request) {
    Actor& body = player.Body();
    // Before its client is ready it may still report steps in the zone that it has left.
    if (request.moveInfoList.empty() || body.isHidden || body.IsDead()) return;
    const UserMoveInfo& step = request.moveInfoList.back();
    // Its client has taken it before it knew of the blow.
    if (step.state == eMoveType::Move && player.world.now < body.heldUntil) return;
    Vector2 position = step.curPos.GetPosition2D();
    std::optional<Vector2> destination = player.CurrentZone().FindGround(step.destPos.GetPosition2D());
    bool isPossible = destination && !IsKeptFrom(body, eBuffConfig::Move) &&
                      (*destination - position).Length() < LongestStep && body.Follow(position, step.curPos.Angle());
    if (!isPossible) {
        body.Stop();
        return player.Send(SC_UserMove{Result::FailedMove, body.ToCharacter().position});
    }
    step.state == eMoveType::Move ? body.Walk({*destination}) : body.Stop();
}

const Requests movementRequests = {{Stage::Zone, Move}};

}
}
