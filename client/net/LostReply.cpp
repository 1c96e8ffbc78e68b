/*
 * Waits in a routine on the network manager, and runs the action if the loss of replies is told
 * while the game connection is gone.
 */
#include "client/net/LostReply.h"

#include <utility>

#include "client/net/NetworkManager.h"

namespace vanta {
namespace {

Routine ActWhenLost(AwaitedReply reply, std::function<void()> act) {
    Subscription lost = NetworkManager::Instance().OnReplyLost.Subscribe([&] {
        // The exchange leaves an empty function behind, so `act` cannot run twice.
        if (reply.HasEnded() && !NetworkManager::Instance().IsConnected()) std::exchange(act, [] {})();
    });
    co_await While([&] { return reply.IsAwaited(); });
    // That it is lost is told a moment later.
    co_await NextFrame();
}

}

void WhenLost(AwaitedReply reply, std::function<void()> act) {
    if (reply.IsAwaited()) NetworkManager::Instance().StartRoutine(ActWhenLost(std::move(reply), std::move(act)));
}

}
